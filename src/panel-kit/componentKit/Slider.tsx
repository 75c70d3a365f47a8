/*
 * Draws a track with a movable thumb and turns touches into values. `valueAt` converts a touch's
 * place to a value, which `move` keeps in `dragged` and reports; at the end `set` stores the final
 * value and calls `onSlidingComplete`. In the other direction, `fractionOf` turns the current
 * value into `target`, the thumb's left offset, and the effect brings `position` there. The thumb
 * can't be placed until `onLayout` has supplied the width.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react'
import {
  Animated,
  type ColorValue,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native'
import { adjustable } from '@/components/wheels/adjustable'
import { QStyleSheet } from '@/theme/kit'
import { draggable, kitColours } from './look'
import { fractionOf, stepAt } from './steps'
import { useTouch } from './useTouch'

export interface SliderProps extends Omit<ViewProps, 'style'> {
  /** Without it the slider keeps its value itself. */
  value?: number
  minimumValue?: number
  maximumValue?: number
  /** 0 allows any value. */
  step?: number
  disabled?: boolean
  /**
   * Called as a touch starts and moves, but only if the value differs from the current one. Steps
   * made through `adjustable` are reported to `onSlidingComplete` alone.
   */
  onValueChange?: (value: number) => void
  /**
   * Called at the end of a touch even if the value is the same as before, but not if the touch was
   * lost.
   */
  onSlidingComplete?: (value: number) => void
  minimumTrackTintColor?: ColorValue
  maximumTrackTintColor?: ColorValue
  thumbTintColor?: ColorValue
  thumbStyle?: StyleProp<ViewStyle>
  trackStyle?: StyleProp<ViewStyle>
  style?: StyleProp<ViewStyle>
  /** A tap on the track sets the value. */
  isTouch?: boolean
  /** Shows the lowest and the highest value above the track, or below it if `minMaxTop` is false. */
  displayMinMax?: boolean
  minMaxTop?: boolean
  minMaxTextStyle?: StyleProp<TextStyle>
  /** Shows the current value next to the thumb, on the other side of the track. */
  isCurrValue?: boolean
  valueTextBefore?: ReactNode
  valueTextStyle?: StyleProp<TextStyle>
  /** The unit after all of these values. */
  until?: ReactNode
}

/**
 * Height of the area, and also the width around the thumb's centre that counts as the thumb: 22 to
 * each side, however small the thumb is drawn.
 */
const TOUCH_SIZE = 44
/**
 * A fixed width lets the value be centred on the thumb without measuring its text: for a thumb of
 * 22 it is shifted by (22 - 64) / 2 = -21.
 */
const LABEL_WIDTH = 64

/**
 * Styles may hold percentages or no size at all, but the geometry needs numbers. The fallbacks
 * used below, 22 and 6, must match `thumb` and `track` in the sheet.
 */
const size = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise)

export function Slider({
  value: controlledValue,
  minimumValue: min = 0,
  maximumValue: max = 1,
  step = 0,
  disabled = false,
  onValueChange,
  onSlidingComplete,
  minimumTrackTintColor = kitColours.accent,
  maximumTrackTintColor,
  thumbTintColor = '#fff',
  thumbStyle,
  trackStyle,
  style,
  isTouch = false,
  displayMinMax = false,
  minMaxTop = true,
  minMaxTextStyle,
  isCurrValue = false,
  valueTextBefore,
  valueTextStyle,
  until,
  ...others
}: SliderProps) {
  const styles = sheet.useDynamicStyle()
  const rail = kitColours.rail.useDynamicValue()
  const [ownValue, setOwnValue] = useState(controlledValue ?? min)
  // Set only during a drag. It takes precedence over the controlled value, so the thumb stays
  // under the finger even if the parent updates late or only at the end.
  const [dragged, setDragged] = useState<number>()
  const [width, setWidth] = useState(0)
  const value = dragged ?? controlledValue ?? ownValue

  const thumbWidth = size(StyleSheet.flatten(thumbStyle)?.width, 22)
  const trackHeight = size(StyleSheet.flatten(trackStyle)?.height, 6)
  // The thumb's left edge can travel only this far. In a width of 300 a thumb of 22 has 278, so
  // the middle value puts the edge at 139 and the centre at 150.
  const thumbRange = Math.max(0, width - thumbWidth)
  const target = fractionOf(value, min, max) * thumbRange

  // During a drag the thumb follows at once; other changes are animated.
  const [position] = useState(() => new Animated.Value(0))
  // False until the width is known and the thumb has its first place, so that it doesn't glide in
  // from the left when the slider appears.
  const [placed, setPlaced] = useState(false)
  useEffect(() => {
    if (!width) return
    const duration = placed && dragged === undefined ? 150 : 0
    setPlaced(true)
    // `position` also sets the width of the filled part, which is a layout property that the
    // native driver can't animate.
    const glide = Animated.timing(position, { toValue: target, duration, useNativeDriver: false })
    glide.start()
    // Ends the current glide before the next one starts or the slider unmounts.
    return () => glide.stop()
  }, [target, width])

  const set = (next: number) => {
    setOwnValue(next)
    onSlidingComplete?.(next)
  }
  // `x` means the thumb's centre, so half its width is taken off: 150 in the example above gives
  // 139 / 278 = 0.5. Without room to travel the fraction is 0, which avoids a division by 0.
  const valueAt = (x: number) => stepAt(thumbRange && (x - thumbWidth / 2) / thumbRange, min, max, step)
  const isOnThumb = (x: number) => Math.abs(x - target - thumbWidth / 2) <= TOUCH_SIZE / 2
  // Distance between the touch and the thumb's centre: a thumb that is grabbed at its edge must not jump.
  const grip = useRef(0)
  // `dragged` is set even if the value hasn't changed, since it also marks the drag as running and
  // so switches off the animation.
  const move = (x: number) => {
    const next = valueAt(x)
    if (next !== value) onValueChange?.(next)
    setDragged(next)
  }
  const touch = useTouch({
    takes: ({ startX }) => !disabled && (isTouch || isOnThumb(startX)),
    yields: false,
    // With the centre at 150, a touch at 158 has a grip of 8 and leaves the thumb where it is. A
    // touch beside the thumb has a grip of 0 and brings the centre under the finger.
    onStart({ startX }) {
      grip.current = isOnThumb(startX) ? startX - target - thumbWidth / 2 : 0
      move(startX - grip.current)
    },
    onMove: ({ startX, dx }) => move(startX + dx - grip.current),
    // After a lost touch nothing is stored or completed: without `dragged` the value falls back to
    // the controlled or own one, and the thumb glides back to it.
    onEnd({ startX, dx }, lost) {
      setDragged(undefined)
      if (!lost) set(valueAt(startX + dx - grip.current))
    },
  })

  // Rounds to two decimals and drops trailing zeros: 2.5 stays '2.5' and 0.30000000000000004
  // becomes '0.3'.
  const label = (figure: number) => `${Number(figure.toFixed(2))}`
  const edge = minMaxTop ? styles.above : styles.below
  return (
    <View
      {...others}
      {...adjustable({
        value,
        min,
        max,
        disabled,
        // Without a step, one twentieth of the range is used, which is 5 for 0 to 100. The result
        // passes through `stepAt`, as a touch does, so both follow the same grid.
        onStep: (direction) =>
          set(stepAt(fractionOf(value + direction * (step || (max - min) / 20), min, max), min, max, step)),
      })}
      {...touch}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[
        styles.area,
        (displayMinMax || isCurrValue) && styles.withLabels,
        draggable('pan-y'),
        style,
        disabled && styles.disabled,
        { pointerEvents: 'box-only' },
      ]}
    >
      {displayMinMax && (
        <>
          <Text style={[styles.label, edge, { left: 0 }, minMaxTextStyle]}>
            {label(min)}
            {until}
          </Text>
          <Text style={[styles.label, edge, { right: 0 }, minMaxTextStyle]}>
            {label(max)}
            {until}
          </Text>
        </>
      )}
      <View
        style={[
          styles.track,
          trackStyle,
          styles.wholeTrack,
          { backgroundColor: maximumTrackTintColor ?? rail },
        ]}
      >
        <Animated.View
          style={{
            height: '100%',
            borderRadius: trackHeight / 2,
            backgroundColor: minimumTrackTintColor,
            // The round end stays hidden under the thumb.
            width: Animated.add(position, (thumbWidth + Math.min(trackHeight, thumbWidth)) / 2),
          }}
        />
      </View>
      <Animated.View
        style={[
          styles.thumb,
          { backgroundColor: thumbTintColor },
          thumbStyle,
          styles.thumbPlace,
          { transform: [{ translateX: position }] },
        ]}
      />
      {isCurrValue && (
        <Animated.View
          style={[
            styles.current,
            minMaxTop ? styles.below : styles.above,
            { transform: [{ translateX: Animated.add(position, (thumbWidth - LABEL_WIDTH) / 2) }] },
          ]}
        >
          <Text numberOfLines={1} style={[styles.figure, valueTextStyle]}>
            {valueTextBefore}
            {label(value)}
            {until}
          </Text>
        </Animated.View>
      )}
    </View>
  )
}

/**
 * `wholeTrack` and `thumbPlace` are applied after the caller's styles, because the calculations
 * rely on a full-width track and a thumb that starts at the left edge.
 */
const sheet = QStyleSheet.create({
  area: { height: TOUCH_SIZE, justifyContent: 'center' },
  withLabels: { height: 64 },
  disabled: { opacity: 0.4 },
  track: { height: 6, borderRadius: 3 },
  wholeTrack: { width: '100%', overflow: 'hidden' },
  thumb: {
    width: 22,
    height: 22,
    borderRadius: 11,
    boxShadow: '0px 1px 4px rgba(84, 86, 90, 0.35)',
  },
  thumbPlace: { position: 'absolute', left: 0 },
  label: { position: 'absolute', fontSize: 12, lineHeight: 16, color: kitColours.quiet },
  above: { top: 0 },
  below: { bottom: 0 },
  current: { position: 'absolute', left: 0, width: LABEL_WIDTH },
  figure: { fontSize: 12, lineHeight: 16, textAlign: 'center', color: kitColours.quiet },
})
