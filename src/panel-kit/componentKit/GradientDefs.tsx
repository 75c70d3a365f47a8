import { Defs, LinearGradient, Stop } from 'react-native-svg'
import { splitColour } from '@/theme/splitColour'
import { NumberUtils } from './NumberUtils'

/** One colour, or colours by their place: { "0%": "#1381FB", "100%": "#00C36C" }. */
export type ForeColor = string | Record<string, string>

interface GradientDefsProps {
  gradientId?: string
  foreColor?: ForeColor
  x1?: string
  y1?: string
  x2?: string
  y2?: string
  /** These four are places in the drawing, not parts of what is coloured: a straight line has no width. */
  inDrawing?: boolean
}

const stopsOf = (foreColor: ForeColor) =>
  Object.entries(typeof foreColor === 'string' ? { '0%': foreColor, '100%': foreColor } : foreColor).map(
    ([offset, colour]) => {
      const { rgb, opacity } = splitColour(colour)
      return { offset, stopColor: `#${NumberUtils.numToHexString(rgb, 6)}`, stopOpacity: opacity }
    },
  )

/** A gradient that a drawing refers to by its id. */
export const GradientDefs = ({
  gradientId = 'Gradient',
  foreColor = '#FF4800',
  x1 = '0%',
  y1 = '0%',
  x2 = '100%',
  y2 = '0%',
  inDrawing = false,
}: GradientDefsProps) => (
  <Defs>
    <LinearGradient
      id={gradientId}
      gradientUnits={inDrawing ? 'userSpaceOnUse' : 'objectBoundingBox'}
      {...{ x1, y1, x2, y2 }}
    >
      {stopsOf(foreColor).map((stop) => (
        <Stop key={stop.offset} {...stop} />
      ))}
    </LinearGradient>
  </Defs>
)
