/*
 * Draws each wave as a wide SVG shape that glides to the left by exactly one wavelength and then
 * starts over. The shapes lie on top of each other in a box whose height is the water level, and
 * the outer view clips what sticks out.
 */
import { useEffect } from 'react'
import { type ColorValue, type StyleProp, View, type ViewStyle } from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import Svg, { Path } from 'react-native-svg'

interface Wave {
  /** Half the distance between trough and crest. */
  height?: number
  length?: number
  color?: ColorValue
  opacity?: number
  /** Milliseconds for one wave to pass. */
  duration?: number
}

interface Props {
  /** The water level, from 0 to 1. */
  level?: number
  waves?: Wave[]
  style?: StyleProp<ViewStyle>
}

/**
 * The drawing is one wavelength wider than this, so it still covers this width when it has moved
 * furthest.
 */
const MAX_WIDTH = 1200

/**
 * With height 8 and length 200 a step is `q50 -16 100 0 t100 0`. A quadratic curve only gets
 * halfway to its control point, so it rises by 8, and `t` mirrors it into a trough of 8.
 */
function pathOf(height: number, length: number) {
  let path = `M0 ${height}`
  // `length` must be above 0, or the loop wouldn't end. For 200 it adds 7 waves, 1400 in all.
  for (let x = 0; x < MAX_WIDTH + length; x += length) {
    path += ` q${length / 4} ${-2 * height} ${length / 2} 0 t${length / 2} 0`
  }
  return `${path} V4000 H0 Z`
}

function MovingWave({ height = 8, length = 200, color = '#F08A57', opacity = 0.4, duration = 3000 }: Wave) {
  const passed = useSharedValue(0)
  useEffect(() => {
    // -1 repeats without end. The jump from 1 back to 0 can't be seen, as the shape looks the same
    // one wavelength further.
    passed.value = withRepeat(withTiming(1, { duration, easing: Easing.linear }), -1)
  }, [duration])
  const style = useAnimatedStyle(() => ({ transform: [{ translateX: -passed.value * length }] }))
  return (
    <Animated.View style={[{ position: 'absolute', top: 0, bottom: 0, left: 0 }, style]}>
      <Svg width={MAX_WIDTH + length} height="100%">
        <Path d={pathOf(height, length)} fill={color} fillOpacity={opacity} />
      </Svg>
    </Animated.View>
  )
}

/** Moving water that fills the view up to `level`. */
export const WaveView = ({ level = 0.5, waves = [{}, { length: 260, duration: 4200 }], style }: Props) => (
  <View style={[{ overflow: 'hidden' }, style]}>
    <View style={{ position: 'absolute', left: 0, right: 0, bottom: 0, height: `${level * 100}%` }}>
      {waves.map((wave, i) => (
        <MovingWave key={i} {...wave} />
      ))}
    </View>
  </View>
)
