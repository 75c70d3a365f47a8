/*
 * Draws one row of a progress list: a marker for the step's state and the step's label beside it.
 * StepRow hands the state to StepIcon and uses the same value to restyle the text, so marker and
 * label change in the same render. Neither component keeps state, so a row depends only on its two
 * props and the current theme.
 */
import { Image, View } from 'react-native'
import Animated from 'react-native-reanimated'
import { SpinningImage } from '@/components/pictures/SpinningImage'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { StepState } from './steps'

function StepIcon({ state }: { state: StepState }) {
  const styles = sheet.useDynamicStyle()
  // An empty circle: the style gives a 14-pixel box a radius of 7 and a thin border.
  if (state === StepState.Pending) return <View style={styles.pending} />
  if (state === StepState.Done)
    return (
      <Animated.View style={popping}>
        <Image source={require('@/assets/images/discoverDevice/found_icon_ok.png')} style={styles.done} />
      </Animated.View>
    )
  // Reached for Loading, the one state that the two checks above leave over.
  return (
    <SpinningImage
      source={require('@/assets/images/discoverDevice/loading.png')}
      duration={1500}
      style={styles.loading}
    />
  )
}

export function StepRow({ state, label }: { state: StepState; label: string }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <StepIcon state={state} />
      </View>
      <FontText
        style={[
          styles.label,
          state === StepState.Pending && styles.later,
          state === StepState.Loading && styles.now,
        ]}
      >
        {label}
      </FontText>
    </View>
  )
}

/**
 * The frames of the pop differ only in scale. The 22-pixel tick swells to about 25 pixels after
 * 140 ms (35% of 400), dips to about 21.6 after 260 ms and ends at its own size, so nothing jumps
 * when the animation is over.
 */
const at = (scale: number) => ({ transform: [{ scale }] })
const popping = {
  animationName: { from: at(1), '35%': at(1.14), '65%': at(0.98), to: at(1) },
  animationDuration: 400,
  animationTimingFunction: 'ease-out',
} as const

/**
 * The markers are 14, 20 and 22 pixels wide, but `icon` reserves 22 for each of them, which keeps
 * the labels aligned and still when a step changes state.
 */
const sheet = QStyleSheet.create({
  row: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 18 },
  icon: { width: 22, height: 22, alignItems: 'center', justifyContent: 'center' },
  pending: {
    width: 14,
    height: 14,
    borderRadius: 7,
    borderWidth: 1.5,
    borderColor: new QDynamicValue('#D0D0D0', '#555'),
  },
  done: { width: 22, height: 22 },
  loading: { width: 20, height: 20 },
  label: {
    flex: 1,
    minWidth: 0,
    paddingVertical: 12,
    fontSize: 16,
    lineHeight: 22,
    color: DynamicColors.titleTextColor,
  },
  later: { color: new QDynamicValue('#B5B5B5', '#666') },
  now: { fontWeight: '600' },
})
