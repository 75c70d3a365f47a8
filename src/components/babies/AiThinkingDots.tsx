/*
 * Shows a row of dots that rise and fall in an endless wave, driven by one shared keyframe
 * animation. Each dot differs only in its colour and in its start, 150 ms after the dot before it:
 * 0, 150 and 300 ms.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { cubicBezier } from 'react-native-reanimated'
import { translate } from '@/config/i18n/translate'

const COLOURS = ['#FFB27A', '#FF8F6B', '#F7C36D']
/**
 * Style at a height between rest (0) and the top of the jump (1): opacity goes from 0.62 to 1,
 * scale from 0.92 to 1.12.
 */
const at = (progress: number) => ({
  opacity: 0.62 + 0.38 * progress,
  transform: [{ translateY: -7 * progress }, { scale: 0.92 + 0.2 * progress }],
})

/** Three dots that jump one after another while the AI analysis is on its way. */
export const AiThinkingDots = () => (
  <View accessibilityLabel={translate('LOADING')} style={styles.row}>
    {COLOURS.map((backgroundColor, index) => (
      <View key={backgroundColor} style={styles.slot}>
        <Animated.View
          style={[styles.dot, jumpAnimation, { backgroundColor, animationDelay: index * 150 }]}
        />
      </View>
    ))}
  </View>
)

/**
 * A dot is up after 360 ms, down at 820 ms and rests until 1000 ms. `backwards` gives waiting dots
 * the resting look during their delay.
 */
const jumpAnimation = {
  animationName: {
    from: { ...at(0), animationTimingFunction: cubicBezier(0.33, 1, 0.68, 1) },
    '36%': { ...at(1), animationTimingFunction: cubicBezier(0.65, 0, 0.35, 1) },
    '82%': at(0),
    to: at(0),
  },
  animationDuration: 1000,
  animationIterationCount: 'infinite',
  animationFillMode: 'backwards',
} as const

const styles = StyleSheet.create({
  row: { minHeight: 30, marginVertical: 12, flexDirection: 'row', justifyContent: 'center' },
  slot: { width: 18, height: 24, alignItems: 'center', justifyContent: 'center' },
  dot: {
    width: 8,
    height: 8,
    borderRadius: 4,
    boxShadow: '0px 3px 5px rgba(233, 138, 85, 0.22)',
  },
})
