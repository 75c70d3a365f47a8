/*
 * Draws the icon at the end of an appliance's row from its state alone; it keeps no state and
 * handles no taps. Waiting and processing both give the progress ring, and the other three states
 * give a picture of the same size, so the row doesn't shift when the state changes.
 */
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'
import { CircleProgress } from '@/components/loading/CircleProgress'
import { ConfigState } from '@/services/onboarding/types'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Props {
  state: ConfigState
  /** From 0 to 1. */
  percent: number
  /** Shows a stop icon in the ring. */
  canCancel?: boolean
  /**
   * Replaces the picture of the idle state only.
   */
  addIconSource?: ImageSourcePropType
}

/** State of a found appliance: to be added, a ring with the progress, added or failed. */
export function ConfigStateIcon({ state, percent, canCancel, addIconSource }: Props) {
  // Both hooks come before the early return, as React needs the same hooks in each render.
  const styles = sheet.useDynamicStyle()
  const tint = DynamicColors.tintColor.useDynamicValue()
  if (state === ConfigState.Waiting || state === ConfigState.Processing)
    return (
      <View style={styles.icon}>
        <CircleProgress percent={percent} tintColor={tint} style={styles.ring} />
        {canCancel && <View style={styles.stop} />}
      </View>
    )
  // Needs no entry for waiting or processing, which have returned above.
  const picture = {
    [ConfigState.Idle]: addIconSource ?? require('@/assets/images/discoverDevice/found_icon_add.png'),
    [ConfigState.Success]: require('@/assets/images/discoverDevice/found_icon_ok.png'),
    [ConfigState.Failure]: require('@/assets/images/discoverDevice/found_icon_tips.png'),
  }[state]
  return <Image source={picture} style={styles.icon} />
}

const sheet = QStyleSheet.create({
  icon: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  ring: { ...StyleSheet.absoluteFill, margin: 0 },
  stop: { width: 6, height: 6, backgroundColor: DynamicColors.normalTextGaryColor },
})
