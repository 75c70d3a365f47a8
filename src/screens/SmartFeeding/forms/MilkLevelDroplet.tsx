import { View } from 'react-native'
import Animated from 'react-native-reanimated'
import Svg, { Path } from 'react-native-svg'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Millilitres that fill the drop. */
const FULL = 360
const width = 150
const height = 200
const DROP = 'M50 0C50 0 85 20 98 55C105 85 80 100 50 100C20 100 -5 85 2 55C15 20 50 0 50 0z'
const WAVE = 'M0 10Q37.5 0 75 10T150 10T225 10T300 10V120H0z'

/**
 * A drop that fills with milk. What surrounds the drop is drawn over the milk, in the colour of a card; it is a little
 * larger, since the milk's edges would show around it in a scaled page.
 */
export function MilkLevelDroplet({ amount }: { amount: number }) {
  const styles = sheet.useDynamicStyle()
  const ground = DynamicColors.cardBackgroundColor.useDynamicValue()
  const empty = 1 - Math.min(amount / FULL, 1)
  // Neither a full nor an empty drop shows the wave.
  const top = (empty === 1 ? 1.1 : empty === 0 ? -0.2 : empty - 0.1) * height
  return (
    <View aria-hidden style={{ width, height }}>
      <View style={styles.milk}>
        <View style={{ position: 'absolute', top }}>
          <Animated.View style={[{ width: 3 * width }, wave]}>
            <Svg width={3 * width} height={1.2 * height} viewBox="0 0 300 120" preserveAspectRatio="none">
              <Path d={WAVE} fill="#4C9BB9" />
            </Svg>
          </Animated.View>
        </View>
      </View>
      <Svg
        width={1.04 * width}
        height={1.04 * height}
        viewBox="-2 -2 104 104"
        preserveAspectRatio="none"
        style={{ position: 'absolute', left: -0.02 * width, top: -0.02 * height }}
      >
        <Path d={`M-2 -2H102V102H-2z${DROP}`} fill={ground} fillRule="evenodd" />
      </Svg>
    </View>
  )
}

/** Moves the wave by one of its two periods, again and again. A CSS animation of Reanimated: it runs no JavaScript. */
const wave = {
  animationName: {
    from: { transform: [{ translateX: 0 }] },
    to: { transform: [{ translateX: -1.5 * width }] },
  },
  animationDuration: 2000,
  animationIterationCount: 'infinite',
  animationTimingFunction: 'linear',
} as const

const sheet = QStyleSheet.create({
  milk: { flex: 1, overflow: 'hidden', backgroundColor: '#E1F0F3' },
})
