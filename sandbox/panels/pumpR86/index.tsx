import { usePanel } from '../parts/context.ts'
import type { Product } from '../parts/demoAppliance.ts'
import { Icon } from '../parts/Icon.tsx'
import { dark } from '../parts/look.ts'
import { Connection, Page } from '../parts/Page.tsx'
import { panelOf } from '../parts/panelOf.tsx'
import { Screen } from '../published.ts'
import { getRouterParams, getSceneTaskTypes, getStateIcon } from './appExports.ts'
import { Controls } from './Controls.tsx'
import { OverlayPrompt } from './OverlayPrompt.tsx'
import { Status } from './Status.tsx'
import { StatusIcons } from './StatusIcons.tsx'
import { i18n, textsIn } from './texts.ts'
import { usePump } from './usePump.ts'
import { usePumpingRecords } from './usePumpingRecords.ts'
import { Week } from './Week.tsx'

const { StyleSheet, Text, View } = Screen

/** `asleep` is the picture of a pump that is off. */
function PumpPage({ asleep }: { asleep: string }) {
  const panel = usePanel()
  const { canCtrl, device, groupDevices, localeLanguage, look } = panel
  const pump = usePump(panel)
  usePumpingRecords(panel)
  return (
    <Page signs={<StatusIcons pump={pump} />}>
      <View style={{ flex: 1 }}>
        <Status pump={pump} asleep={asleep} />
        {!groupDevices.length && <Week />}
        {/* Connects the pump. `disabled` hides the bright message about the connection, which the dial shows itself. An
            offer of new firmware covers the dial alone: the pump can be paused at any time. */}
        <Connection disabled />
      </View>
      {pump.isRunning && canCtrl && !device?.isVirtual && <OverlayPrompt />}
      {canCtrl ? (
        <Controls pump={pump} />
      ) : (
        <View style={styles.viewOnly}>
          <Icon name="eye" colour={look.soft} />
          <Text style={{ fontSize: 16, color: look.soft }}>{textsIn(localeLanguage)('viewOnly')}</Text>
        </View>
      )}
    </Page>
  )
}

const styles = StyleSheet.create({
  viewOnly: { height: 120, flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8 },
})

/** Always in dark colours: a pump is used at night. */
export const pumpPanel = (product: Product, asleep: string) =>
  panelOf(product, () => <PumpPage asleep={asleep} />, dark)

/** What the app reads of every pump's panel besides its page. */
export const appExports = { getRouterParams, getSceneTaskTypes, i18n }

export default Object.assign(pumpPanel('pumpR86', 'img/asleep.png'), { ...appExports, getStateIcon })
