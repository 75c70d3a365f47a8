import { type PanelProps, SafeArea, Screen } from '../names.ts'
import { Controls } from './Controls.tsx'
import { getRouterParams, getSceneTaskTypes, getStateIcon, i18n } from './forApp.ts'
import { Header } from './Header.tsx'
import { Icon } from './Icon.tsx'
import { Invitation } from './Invitation.tsx'
import { colours } from './look.ts'
import { Status } from './Status.tsx'
import { textsIn } from './texts.ts'
import { usePump } from './usePump.ts'
import { useSessionRecord } from './useSessionRecord.ts'
import { Week } from './Week.tsx'

const { StatusBar, StyleSheet, Text, View } = Screen

/** Other pumps bring the picture along that this one has among its files. */
export function PumpPanel({ screenProps, asleep = 'img/asleep.png' }: PanelProps & { asleep?: string }) {
  const { callService, canCtrl, device, localeLanguage, templateComponents } = screenProps
  const { top, bottom } = SafeArea.useSafeAreaInsets()
  const pump = usePump(screenProps)
  useSessionRecord(screenProps, pump)
  const t = textsIn(localeLanguage)
  const { DeviceCapacityModal } = templateComponents
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: Math.max(bottom, 16) + 4 }]}>
      <Header
        screenProps={screenProps}
        pump={pump}
        t={t}
        name={device?.name ?? ''}
        onBack={() => callService('back')}
      />
      <View style={styles.told}>
        <Status pump={pump} t={t} kit={templateComponents} asleep={asleep} />
        {!screenProps.groupDevices.length && <Week screenProps={screenProps} t={t} />}
        {/* It connects the pump; what there is to say of that stands in the dial, without a bright window. When it
            offers new firmware, it covers the dial alone: the pump can be paused at any time. */}
        {device && <DeviceCapacityModal device={device} disabled />}
      </View>
      {pump.isRunning && canCtrl && <Invitation t={t} permission={templateComponents.pumpIslandPermission} />}
      {canCtrl ? (
        <Controls pump={pump} t={t} />
      ) : (
        <View style={styles.viewOnly}>
          <Icon name="eye" colour={colours.soft} />
          <Text style={styles.viewOnlyText}>{t('viewOnly')}</Text>
        </View>
      )}
      <StatusBar barStyle="light-content" />
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.ground },
  told: { flex: 1 },
  viewOnly: { height: 120, flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: 8 },
  viewOnlyText: { fontSize: 16, color: colours.soft },
})

/** What every pump gives to the app. */
export const forApp = { getRouterParams, getSceneTaskTypes, i18n }

export default Object.assign(PumpPanel, { ...forApp, getStateIcon })
