/*
 * Draws a ring of `highest` separate arcs, the first `level` of them in the accent colour, and
 * centres the children over it. All geometry is in a view box of 200 units, so `size` scales the
 * ring without changing these numbers.
 */
import type { ReactNode } from 'react'
import { usePanel } from '../parts/context.ts'
import { Screen, Svg } from '../published.ts'

const START = 140
/**
 * SVG angles grow clockwise from the right, so the ring runs from the lower left at 140 over the
 * top to 400, the lower right, and stays open below.
 */
const SWEEP = 260
/**
 * In degrees, half of it at each end of an arc: with 10 levels a step is 26, and the first arc
 * runs from 142 to 164. At this radius 4 degrees are about 6.6 units, of which the round caps take
 * 6, so a smaller gap would make the arcs touch.
 */
const GAP = 4
const R = 94

const point = (degrees: number) => {
  const angle = (degrees * Math.PI) / 180
  return `${(100 + R * Math.cos(angle)).toFixed(2)} ${(100 + R * Math.sin(angle)).toFixed(2)}`
}

interface Props {
  size: number
  level: number
  highest: number
  children: ReactNode
}

/** An arc for every level, lit up to the present one: so it can be seen without reading. */
export function Dial({ size, level, highest, children }: Props) {
  const { look } = usePanel()
  const step = SWEEP / highest
  return (
    <Screen.View style={{ width: size, height: size, alignItems: 'center', justifyContent: 'center' }}>
      <Svg.Svg
        width={size}
        height={size}
        viewBox="0 0 200 200"
        style={{ position: 'absolute', top: 0, left: 0 }}
      >
        {Array.from({ length: highest }, (_, i) => {
          const from = START + i * step + GAP / 2
          return (
            <Svg.Path
              key={i}
              d={`M${point(from)}A${R} ${R} 0 0 1 ${point(from + step - GAP)}`}
              fill="none"
              stroke={i < level ? look.accent : look.dim}
              strokeWidth={6}
              strokeLinecap="round"
            />
          )
        })}
      </Svg.Svg>
      {children}
    </Screen.View>
  )
}
