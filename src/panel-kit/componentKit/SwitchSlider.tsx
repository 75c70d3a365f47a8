/*
 * Draws an upright switch whose block slides between the top, at position 0, and the bottom, at
 * position 1. A press first moves the block to the other end, then calls `onPress` and counts the
 * press. That count starts the effect, which brings the block to the current `value`; the value
 * itself stays with the caller.
 */
import { useEffect, useReducer, useState } from 'react'
import { Animated, type ColorValue, Pressable, View } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'
import { QStyleSheet } from '@/theme/kit'

interface SwitchSliderProps {
  value?: boolean
  /** Called with the new value once the block has moved there. */
  onPress?: (value: boolean) => void
  textColor?: ColorValue
  type?: 'horizontal' | (string & {})
}

/** A rocker switch: on when its block is up. */
export function SwitchSlider({ value = false, onPress, textColor = '#fff', type }: SwitchSliderProps) {
  const styles = sheet.useDynamicStyle()
  const [position] = useState(() => new Animated.Value(value ? 0 : 1))
  // A new movement stops the one still running, which then ends with `finished` false. Two quick
  // presses therefore report only once.
  const runTo = (on: boolean, then?: () => void) =>
    Animated.timing(position, { toValue: on ? 0 : 1, duration: 100, useNativeDriver }).start(
      ({ finished }) => finished && then?.(),
    )

  // After each press the block moves to where `value` is: the panel may have refused the change.
  const [presses, countPress] = useReducer((count: number) => count + 1, 0)
  // `presses` is needed here because a refused change leaves `value` the same, and the effect
  // wouldn't run to bring the block back.
  useEffect(() => runTo(value), [value, presses])
  const press = () =>
    runTo(!value, () => {
      // Called before the press is counted, so that the caller can change `value` before the block
      // is moved to it.
      onPress?.(!value)
      countPress()
    })

  // `textColor` only selects the track's shade, and only the exact string '#fff' gives the light
  // one.
  const backgroundColor = textColor === '#fff' ? 'rgba(255, 255, 255, 0.3)' : 'rgba(0, 0, 0, 0.2)'
  // The track's inner height is 150 - 2 * 5 = 140, so a shift of 70, the block's own height, moves
  // it exactly onto the lower half.
  const translateY = position.interpolate({ inputRange: [0, 1], outputRange: [0, 70] })
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      onPress={press}
      style={[styles.track, { backgroundColor }, type === 'horizontal' && styles.horizontal]}
    >
      <Animated.View style={[styles.block, { transform: [{ translateY }] }]} />
      <View style={[styles.line, { borderColor: value ? '#FB9D38' : '#fff' }]} />
      <View style={[styles.ring, { borderColor: value ? '#fff' : '#999' }]} />
    </Pressable>
  )
}

const sheet = QStyleSheet.create({
  track: { width: 75, height: 150, borderRadius: 10, padding: 5, alignItems: 'center' },
  horizontal: { transform: [{ rotate: '90deg' }] },
  block: {
    alignSelf: 'stretch',
    height: 70,
    borderRadius: 7,
    backgroundColor: '#fff',
    boxShadow: '0px 1px 3px rgba(84, 86, 90, 0.25)',
  },
  line: { position: 'absolute', top: 15, width: 15, borderWidth: 1.5, borderRadius: 1.5 },
  ring: { position: 'absolute', bottom: 15, width: 14, height: 14, borderRadius: 7, borderWidth: 2 },
})
