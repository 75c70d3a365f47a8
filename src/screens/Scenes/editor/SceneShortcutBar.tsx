/*
 * Draws a bar with two cells for the scene in scenes.detail: a button that hands over to siri.add,
 * and a switch for the scene's place on the home page. The Siri state comes in as a prop, the rest
 * from the stores. The switch keeps no state here: a change asks the scenes store for the opposite
 * of isShown, and the new position comes back with the next render.
 */
import { observer } from 'mobx-react'
import { Pressable, View } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { WarningTipBar } from '@/components/frames/WarningTipBar'
import { RowName } from '@/components/rows/rowName'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { openAppSettings } from '@/services/serviceManager'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import type { SiriShortcut } from './useSiriShortcut'

/** Adds a manual scene to the home page and to Siri. */
export const SceneShortcutBar = observer(function SceneShortcutBar({ siri }: { siri: SiriShortcut }) {
  const { homes, scenes, favorites } = useStore()
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const { id, collection } = scenes.detail
  // The detail's own flag wins, even if it is false, because ?? skips only null and undefined.
  // Without a flag the favorites decide: the scene counts as shown if one of them has its id.
  const isShown = collection ?? favorites.data.some(({ sceneId }) => sceneId === id)
  const label = translate('APPEARS_IN_THE_HOME_PAGE_COLLECTION')
  return (
    <View style={styles.bar}>
      {siri.isOffered && !siri.isKnown && !siri.isAllowed && (
        <WarningTipBar
          info={translate('SIRI_PERMISSION_TIP')}
          clickText={translate('GO_TO_ENABLE')}
          onPress={openAppSettings}
          style={styles.tip}
        />
      )}
      <View style={styles.cells}>
        {siri.isOffered && (
          <Pressable accessibilityRole="button" style={[styles.cell, styles.parted]} onPress={siri.add}>
            <FontText style={styles.text}>{translate(siri.isKnown ? 'EDIT_CMD' : 'ADD_TO_SIRI')}</FontText>
            <Svg width={25} height={25} viewBox="0 0 15 15" stroke={tint} strokeLinecap="round">
              <Path d="M2 6v3M5 4v7M8 2v11M11 4.5v6M14 6.5v2" strokeWidth={1.3} />
            </Svg>
          </Pressable>
        )}
        <View style={styles.cell}>
          <FontText style={styles.text}>{label}</FontText>
          <RowName value={label}>
            <ThemedSwitch
              {...testID(`COLLECT_SWITCH_${isShown ? 'ON' : 'OFF'}`)}
              value={isShown}
              onValueChange={() => {
                // If checkHomeOwner returns false, nothing is set and isShown stays as it was. The
                // new value is derived from isShown, not from the argument that the switch passes.
                if (homes.checkHomeOwner()) scenes.setCollection(!isShown)
              }}
            />
          </RowName>
        </View>
      </View>
    </View>
  )
})

/**
 * The cells share the width equally, so the switch cell fills the bar when Siri isn't offered. The
 * dividing line belongs to the Siri cell and disappears with it.
 */
const sheet = QStyleSheet.create({
  bar: { backgroundColor: DynamicColors.cardBackgroundColor },
  tip: { margin: 12, minHeight: 90 },
  cells: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: DynamicColors.borderBottomColor },
  cell: {
    flex: 1,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    paddingHorizontal: spacing.side,
  },
  parted: { borderRightWidth: 1, borderRightColor: DynamicColors.borderBottomColor },
  text: { flexShrink: 1, fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
})
