/*
 * Draws a column whose fill shows a number, and lets the user drag it or step it with a screen
 * reader. Positions are distances from the column's top, so a smaller `top` means a larger value;
 * `topOf` and `valueAt` convert between the two. During a drag the position lives in this
 * component, and the parent hears of a value only at the end.
 */
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { adjustable } from '@/components/wheels/adjustable'
import { draggable } from '@/panel-kit/componentKit/look'
import { NumberUtils } from '@/panel-kit/componentKit/NumberUtils'
import { useTouch } from '@/panel-kit/componentKit/useTouch'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

interface Range {
  min?: number
  max?: number
  step?: number
}

interface Props extends Range {
  value: number
  unit?: string
  /** Name for screen readers. */
  label?: string
  /** Called at the end of a drag, not during it. */
  onChange: (value: number) => void
}

const HEIGHT = 320
/** Height of the filled part at the lowest value. */
const MIN_FILL = 12
/**
 * The range of `top`: 0 is the maximum, 308 the minimum, where 12 of the fill stay visible.
 */
const LOWEST = HEIGHT - MIN_FILL

const { inMaxMin } = NumberUtils

export function topOf(value: number, { min = 0, max = 100 }: Range) {
  // Equal limits would divide by zero, so they count as a share of 0. For 35 in 30 to 90 the share
  // is 5/60, which puts `top` at about 282.
  const share = max > min ? inMaxMin(0, 1, (value - min) / (max - min)) : 0
  return LOWEST * (1 - share)
}

/** The step at a height. Steps count from `min`; halfway between two, the lower one is taken. */
export function valueAt(top: number, { min = 0, max = 100, step = 1 }: Range) {
  const whole = Math.round(min + ((max - min) * (LOWEST - top)) / LOWEST)
  // Subtracting 0.5 before rounding up sends ties down: 45 with steps of 30 from 0 is 1.5 steps,
  // which becomes 1 and thus 30.
  const steps = Math.ceil((whole - min) / step - 0.5)
  // Only whole steps fit: 0 to 100 in steps of 30 ends at 90, not 100.
  return min + inMaxMin(0, Math.floor((max - min) / step), steps) * step
}

/** A vertical slider: a column that is filled up to its value. */
export function VerticalValueSlider({ value, unit = '', label, onChange, ...range }: Props) {
  const { min = 0, max = 100, step = 1 } = range
  const styles = sheet.useDynamicStyle()
  const [dragged, setDragged] = useState<number>()
  const start = useRef(0)
  // Holds the same position as `dragged`, but can be read at once, whereas state only changes with
  // the next render.
  const latest = useRef<number>(undefined)
  const drag = (top?: number) => {
    latest.current = top
    setDragged(top)
  }
  const touch = useTouch({
    yields: false,
    onStart() {
      start.current = topOf(value, range)
    },
    onMove: ({ dy }) => drag(inMaxMin(0, LOWEST, start.current + dy)),
    onEnd(_, isLost) {
      // Has to be read before `drag(undefined)` clears it. A lost touch reports nothing and the
      // column returns to `value`; a touch without movement reports `value` unchanged.
      const top = latest.current
      drag(undefined)
      if (!isLost) onChange(top === undefined ? value : valueAt(top, range))
    },
  })
  const shown = dragged === undefined ? value : valueAt(dragged, range)
  const top = dragged ?? topOf(value, range)
  const onStep = (direction: 1 | -1) => onChange(inMaxMin(min, max, value + direction * step))
  return (
    <View style={styles.box}>
      <FontText style={styles.value}>
        {shown}
        {unit}
      </FontText>
      <View
        testID="VALUE_SLIDER"
        {...adjustable({ value: shown, min, max, onStep })}
        aria-label={label}
        {...touch}
        style={[styles.track, draggable('none'), { pointerEvents: 'box-only' }]}
      >
        <View style={[styles.fill, { top }]} />
      </View>
    </View>
  )
}

const sheet = QStyleSheet.create({
  box: { alignItems: 'center', gap: 16, paddingVertical: 24 },
  value: { fontSize: 36, lineHeight: 46, color: DynamicColors.titleTextColor },
  track: {
    width: 120,
    height: HEIGHT,
    borderRadius: 36,
    overflow: 'hidden',
    backgroundColor: new QDynamicValue('#e9e9ec', '#35312f'),
  },
  fill: { position: 'absolute', left: 0, right: 0, bottom: 0, backgroundColor: DynamicColors.tintColor },
})
