import { type ReactNode, useId } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { arc, lineTo, moveTo, pointAt } from './circle'
import { type ForeColor, GradientDefs } from './GradientDefs'
import { kitColours } from './look'
import { NumberUtils } from './NumberUtils'

interface ProgressProps {
  /** How much is done, from 0 to 1. */
  percent?: number
  strokeWidth?: number
  /** Number of steps in the circle; `percent` is rounded to one of them. */
  scaleNumber?: number
  /** For another size than 200 the `width` must be a number, since the thickness of lines depends on it. */
  style?: StyleProp<ViewStyle>
  foreColor?: ForeColor
  /** Colour of the part that isn't done. */
  backColor?: string
  /** Shown in the middle of the ring. */
  children?: ReactNode
}

interface DoubleProps extends ProgressProps {
  /** The second value, on the inner ring. */
  innerPercent?: number
  innerForeColor?: ForeColor
}

const SIZE = 200
const { inMaxMin } = NumberUtils

const stepsDone = (percent: number, scaleNumber: number) => Math.round(inMaxMin(0, 1, percent) * scaleNumber)

const ring = (radius: number, percent: number, scaleNumber: number) =>
  arc(SIZE / 2, radius, 0, stepsDone(percent, scaleNumber) / scaleNumber)

/** The scale's radial marks, from one step to another. */
const marks = (outer: number, length: number, from: number, to: number, scaleNumber: number) =>
  Array.from({ length: Math.max(0, to - from) }, (_, i) => {
    const fraction = (from + i) / scaleNumber
    return moveTo(pointAt(SIZE / 2, outer - length, fraction)) + lineTo(pointAt(SIZE / 2, outer, fraction))
  }).join('')

interface Line {
  back: string
  fore: string
  width: number
  colour?: ForeColor
  round?: boolean
}

/** Draws each ring in `backColor` and, over it, its part that is done in the foreground colour. */
function Drawing({ lines, ...props }: ProgressProps & { lines: Line[] }) {
  const id = useId()
  const softRail = kitColours.softRail.useDynamicValue()
  return (
    <View
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round((props.percent ?? 1) * 100)}
      style={[styles.box, props.style]}
    >
      <Svg width="100%" height="100%" viewBox={`0 0 ${SIZE} ${SIZE}`} style={StyleSheet.absoluteFill}>
        {lines.map(({ back, fore, width, colour = props.foreColor ?? kitColours.accent, round }, i) => {
          const line = { fill: 'none', strokeWidth: width, strokeLinecap: round ? 'round' : 'butt' } as const
          const gradientId = `${id}${i}`
          return [
            <GradientDefs
              key={`colour${i}`}
              gradientId={gradientId}
              foreColor={colour}
              x2={String(SIZE)}
              y2={String(SIZE)}
              inDrawing
            />,
            <Path key={`back${i}`} {...line} d={back} stroke={props.backColor ?? softRail} />,
            !!fore && <Path key={`fore${i}`} {...line} d={fore} stroke={`url(#${gradientId})`} />,
          ]
        })}
      </Svg>
      {props.children}
    </View>
  )
}

const solid = (radius: number, percent: number, width: number, steps: number): Line => ({
  back: ring(radius, 1, steps),
  fore: ring(radius, percent, steps),
  width,
  round: true,
})

const scale = (outer: number, length: number, percent: number, width: number, steps: number): Line => {
  const done = stepsDone(percent, steps)
  return { back: marks(outer, length, done, steps, steps), fore: marks(outer, length, 0, done, steps), width }
}

interface DrawingProps extends DoubleProps {
  percent: number
  /** In units of the SVG's `viewBox`, unlike the panel's own value. */
  strokeWidth: number
  scaleNumber: number
  /** One point on the screen, in units of the `viewBox`. */
  unit: number
}

const variant = (strokeWidth: number, scaleNumber: number, linesOf: (options: DrawingProps) => Line[]) =>
  function ProgressDrawing(props: DoubleProps) {
    const width = StyleSheet.flatten(props.style)?.width
    const unit = typeof width === 'number' && width > 0 ? SIZE / width : 1
    const options = {
      percent: 1,
      scaleNumber,
      ...props,
      unit,
      strokeWidth: (props.strokeWidth ?? strokeWidth) * unit,
    }
    return <Drawing {...props} lines={linesOf(options)} />
  }

export const Progress = Object.assign(
  /** One unbroken ring. */
  variant(10, 100, ({ percent, strokeWidth, scaleNumber }) => [
    solid((SIZE - strokeWidth) / 2, percent, strokeWidth, scaleNumber),
  ]),
  {
    /** A ring of single marks. */
    Space: variant(2, 60, ({ percent, strokeWidth, scaleNumber }) => [
      scale(SIZE / 2, 16, percent, strokeWidth, scaleNumber),
    ]),
    /** Two rings, one inside the other, for two values. */
    Double: variant(10, 100, ({ percent, strokeWidth, scaleNumber, ...props }) => [
      solid((SIZE - strokeWidth) / 2, percent, strokeWidth, scaleNumber),
      {
        ...solid(SIZE / 2 - 2.1 * strokeWidth, props.innerPercent ?? percent, strokeWidth, scaleNumber),
        colour: props.innerForeColor ?? props.foreColor,
      },
    ]),
    /** An unbroken ring with its scale inside. */
    Compose: variant(10, 60, ({ percent, strokeWidth, scaleNumber, unit }) => [
      solid((SIZE - strokeWidth) / 2, percent, strokeWidth, scaleNumber),
      scale(SIZE / 2 - strokeWidth - 6, 8, percent, 2 * unit, scaleNumber),
    ]),
  },
)

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
})
