import { Defs, LinearGradient, Stop } from 'react-native-svg'
import { splitColour } from '@/theme/splitColour'
import { NumberUtils } from './NumberUtils'

/** One colour, or the colours of a gradient by their position: { "0%": "#1381FB", "100%": "#00C36C" }. */
export type ForeColor = string | Record<string, string>

interface GradientDefsProps {
  gradientId?: string
  foreColor?: ForeColor
  x1?: string
  y1?: string
  x2?: string
  y2?: string
  /** `x1` to `y2` are coordinates in the drawing: as percentages of the shape they fail for lines without a width. */
  inDrawing?: boolean
}

const stopsOf = (foreColor: ForeColor) =>
  Object.entries(typeof foreColor === 'string' ? { '0%': foreColor, '100%': foreColor } : foreColor).map(
    ([offset, colour]) => {
      const { rgb, opacity } = splitColour(colour)
      return { offset, stopColor: `#${NumberUtils.numToHexString(rgb, 6)}`, stopOpacity: opacity }
    },
  )

/** Defines an SVG gradient, which shapes use by its id: `fill="url(#Gradient)"`. */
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
