/*
 * Turns vertical drags and single steps into a value shown by a filled bar. `fillOf` converts a
 * value to pixels, `fillAfterDrag` converts a finger's movement back to a value, and both return
 * the `Fill` that the component keeps as state. Moves change only that state; `changeEnd` is
 * called on release or after a step, and the panel's next render sets the fill from `initVal`
 * again.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { useRef, useState } from 'react'
import { type StyleProp, Text, type TextStyle, View } from 'react-native'
import { adjustable } from '@/components/wheels/adjustable'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { draggable, kitColours } from './look'
import { NumberUtils } from './NumberUtils'
import { useTouch } from './useTouch'

const { calcPosition, inMaxMin } = NumberUtils

interface BarSliderProps {
  /** The value shown. The panel stores what `changeEnd` reports and passes it back here. */
  initVal?: number
  min?: number
  max?: number
  changeEnd?: (value: number) => void
  disabled?: boolean
  valueStyle?: StyleProp<TextStyle>
  indicatorText?: string
}

const HEIGHT = 280
/** The bar is filled at least this high, also at the lowest value. */
const MIN_FILL = 12

interface Fill {
  /**
   * Pixels from the bar's top edge down to the fill, so a higher value has a smaller `top`.
   */
  top: number
  /**
   * Can exceed `HEIGHT` when a drag goes past the top, so the drawing limits it again.
   */
  activeHeight: number
  value: number
}

export function fillOf({ min = 0, max = 100, initVal = min }: BarSliderProps): Fill {
  // With 0 to 100, a value of 50 gives a `top` of 140. A value of 0 gives 280, which the limits
  // below turn into a `top` of 268 and a height of 12.
  const top = HEIGHT - calcPosition(inMaxMin(min, max, initVal), min, max, 0, HEIGHT)
  return {
    top: Math.min(top, HEIGHT - MIN_FILL),
    activeHeight: Math.max(HEIGHT - top, MIN_FILL),
    value: initVal,
  }
}

/** The fill after a drag that began at `start` has moved down by `dy`. */
export function fillAfterDrag(start: Fill, dy: number, { min = 0, max = 100 }: BarSliderProps): Fill {
  // `dy` counts from the start of the drag, so it is added to `start` and not to the latest fill,
  // which would add earlier movement twice.
  const top = inMaxMin(0, HEIGHT - MIN_FILL, start.top + dy)
  const activeHeight = start.activeHeight - dy
  // `top` stops at 268, which alone would give 4 of 100, so the minimum needs its own case to be
  // reachable. From 50, a `dy` of 70 gives a `top` of 210 and the value 25.
  return activeHeight <= MIN_FILL
    ? { top, activeHeight: MIN_FILL, value: min }
    : { top, activeHeight, value: Math.round(calcPosition(HEIGHT - top, 0, HEIGHT, min, max)) }
}

/** A vertical slider for a temperature: a bar that is filled up to the value. */
export function BarSlider(props: BarSliderProps) {
  const { min = 0, max = 100, disabled = false, changeEnd } = props
  const styles = sheet.useDynamicStyle()
  const [received, setReceived] = useState(props)
  const [fill, setFill] = useState(() => fillOf(props))
  // A ref, so that `onEnd` reads the latest fill without waiting for a render. It is undefined
  // between drags.
  const drag = useRef<{ start: Fill; now: Fill }>(undefined)
  // Each render by the panel resets the value to `initVal`, except during a drag, whose value would be lost.
  if (received !== props) {
    // Remembering the props ends the repeated render. Renders from the slider's own state keep the
    // same props object and don't get here.
    setReceived(props)
    if (!drag.current) setFill(fillOf(props))
  }

  const touch = useTouch({
    onStart() {
      drag.current = { start: fill, now: fill }
    },
    onMove({ dy }) {
      if (disabled || !drag.current) return
      drag.current.now = fillAfterDrag(drag.current.start, dy, props)
      setFill(drag.current.now)
    },
    onEnd(_, lost) {
      const { start, now } = drag.current ?? { start: fill, now: fill }
      // Cleared before `changeEnd`, so that the render this causes in the panel may reset the
      // fill.
      drag.current = undefined
      if (lost) setFill(start)
      else changeEnd?.(now.value)
    },
  })
  const onStep = (direction: 1 | -1) => {
    const value = inMaxMin(min, max, fill.value + direction)
    // Recomputed from the value, since a step has no pixel distance.
    setFill(fillOf({ min, max, initVal: value }))
    changeEnd?.(value)
  }
  return (
    <View style={styles.box}>
      <View
        {...adjustable({ value: fill.value, min, max, disabled, onStep })}
        aria-label={props.indicatorText}
        {...touch}
        style={[styles.bar, draggable('none'), { pointerEvents: 'box-only' }]}
      >
        <LinearGradient
          colors={['rgb(252, 120, 45)', 'rgb(252, 176, 45)']}
          style={[
            styles.fill,
            disabled && styles.disabled,
            { top: Math.max(0, fill.top), height: Math.min(fill.activeHeight, HEIGHT) },
          ]}
        />
      </View>
      <View style={[styles.label, disabled && styles.disabled, { top: fill.top + MARGIN - 16 }]}>
        <Text numberOfLines={1} style={[styles.value, props.valueStyle]}>
          {fill.value}℃
        </Text>
        <Text numberOfLines={1} style={styles.indicator}>
          {props.indicatorText}
        </Text>
      </View>
    </View>
  )
}

/**
 * Space above and below the bar. The label is placed in the outer box, so it adds this to
 * `fill.top`; the 16 it subtracts is half the value's line height, which centres the number on the
 * fill's edge.
 */
const MARGIN = 10

const sheet = QStyleSheet.create({
  box: { height: HEIGHT + 2 * MARGIN, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  bar: {
    width: 120,
    height: HEIGHT,
    borderRadius: 36,
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#fff', '#35312f'),
    boxShadow: '0px 2px 12px rgba(84, 86, 90, 0.14)',
  },
  fill: { position: 'absolute', left: 0, right: 0 },
  disabled: { opacity: 0.5 },
  label: { position: 'absolute', left: '50%', marginLeft: 70, width: 70, height: 50 },
  value: { fontSize: 26, lineHeight: 32, color: kitColours.text },
  indicator: { fontSize: 12, lineHeight: 16, color: kitColours.subTitle },
})
