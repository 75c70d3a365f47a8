import { useRef, useState } from 'react'
import { View } from 'react-native'
import Svg, { Circle, Path } from 'react-native-svg'
import { arc, fractionAt, pointAt } from './circle'
import { draggable, kitColours } from './look'
import { NumberUtils } from './NumberUtils'
import { useTouch } from './useTouch'

export interface CircleRange {
  /** Fractions of the full circle, from the top clockwise. */
  startPrecent: number
  endPrecent: number
}

interface CircleSliderProps extends Partial<CircleRange> {
  radius?: number
  strokeWidth?: number
  /** Draws a handle at this end, which makes it movable. */
  showStartPoint?: boolean
  showEndPoint?: boolean
  /** Called with every change during a drag. */
  changeValue?: (range: CircleRange) => void
}

export type End = keyof CircleRange

const TOUCH_SIZE = 44

/** Signed distance between two fractions, the shorter way round the circle. */
const distance = (from: number, to: number) => ((((to - from + 0.5) % 1) + 1) % 1) - 0.5

/** The end that a touch at `fraction` grabs: the nearest, or of two at the same place the one on the touch's side. */
export function nearestEnd(range: CircleRange, fraction: number, ends: End[]): End | undefined {
  const { startPrecent, endPrecent } = range
  if (ends.length === 2 && startPrecent === endPrecent) {
    const side = distance(endPrecent, fraction)
    return endPrecent < 1 && (side > 0 || startPrecent <= 0) ? 'endPrecent' : 'startPrecent'
  }
  return [...ends].sort(
    (a, b) => Math.abs(distance(range[a], fraction)) - Math.abs(distance(range[b], fraction)),
  )[0]
}

/** The range after `end` was dragged to `fraction`. It stops at the other end and at the top of the circle. */
export function movedEnd(range: CircleRange, end: End, fraction: number): CircleRange {
  const [lowest, highest] = end === 'startPrecent' ? [0, range.endPrecent] : [range.startPrecent, 1]
  const next = NumberUtils.inMaxMin(lowest, highest, range[end] + distance(range[end], fraction))
  return { ...range, [end]: Number(next.toFixed(4)) }
}

/** A circular slider: an arc whose ends can be dragged. */
export function CircleSlider(props: CircleSliderProps) {
  const { radius = 100, strokeWidth = 10, showStartPoint = false, showEndPoint = false, changeValue } = props
  const rail = kitColours.softRail.useDynamicValue()
  const [draggedRange, setDraggedRange] = useState<CircleRange>()
  const range = draggedRange ?? { startPrecent: props.startPrecent ?? 0, endPrecent: props.endPrecent ?? 1 }

  const handle = Math.max(strokeWidth + 14, 24)
  const centre = radius + Math.max(handle, strokeWidth) / 2 + 2
  const ends: End[] = [
    ...(showStartPoint ? (['startPrecent'] as const) : []),
    ...(showEndPoint ? (['endPrecent'] as const) : []),
  ]
  const heldEnd = useRef<End>(undefined)
  const follow = (x: number, y: number) => {
    if (!heldEnd.current) return
    const next = movedEnd(range, heldEnd.current, fractionAt({ x, y }, { x: centre, y: centre }))
    if (next[heldEnd.current] === range[heldEnd.current]) return
    setDraggedRange(next)
    changeValue?.(next)
  }
  const touch = useTouch({
    takes: ({ startX, startY }) =>
      ends.length > 0 &&
      Math.abs(Math.hypot(startX - centre, startY - centre) - radius) <=
        Math.max(TOUCH_SIZE, strokeWidth) / 2,
    yields: false,
    onStart({ startX, startY }) {
      const fraction = fractionAt({ x: startX, y: startY }, { x: centre, y: centre })
      heldEnd.current = nearestEnd(range, fraction, ends)
      setDraggedRange(range)
      follow(startX, startY)
    },
    onMove: ({ startX, startY, dx, dy }) => follow(startX + dx, startY + dy),
    onEnd: () => setDraggedRange(undefined),
  })
  return (
    <View
      {...touch}
      style={[{ width: 2 * centre, height: 2 * centre, pointerEvents: 'box-only' }, draggable('none')]}
    >
      <Svg width={2 * centre} height={2 * centre}>
        <Circle cx={centre} cy={centre} r={radius} fill="none" stroke={rail} strokeWidth={strokeWidth} />
        <Path
          d={arc(centre, radius, range.startPrecent, range.endPrecent)}
          fill="none"
          stroke={kitColours.accent}
          strokeWidth={strokeWidth}
          strokeLinecap="round"
        />
        {ends.map((end) => {
          const { x, y } = pointAt(centre, radius, range[end])
          return (
            <Circle
              key={end}
              cx={x}
              cy={y}
              r={handle / 2}
              fill="#fff"
              stroke={kitColours.accent}
              strokeWidth={3}
            />
          )
        })}
      </Svg>
    </View>
  )
}
