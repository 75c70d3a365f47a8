import type { DrawingName } from '@/components/icons/drawings'
import { svgIconNameMap } from '@/components/icons/iconNames'
import { readShapes, type Shapes } from '@/components/icons/shapes'
import { Path, Svg } from '@/platform/svg'

let drawings: typeof import('@/components/icons/drawings').svgDrawings | undefined
const shapes: Partial<Record<DrawingName, Shapes>> = {}

/** The drawings are loaded with the first icon, so that a start without icons doesn't pay for them. */
function shapesOf(name: DrawingName) {
  drawings ??= (require('@/components/icons/drawings') as typeof import('@/components/icons/drawings'))
    .svgDrawings
  const known = name in drawings ? name : 'AppScenesHome'
  shapes[known] ??= readShapes(drawings[known])
  return shapes[known]
}

const OWN_COLOUR = '#54565A'

/** One drawing in one colour. */
export function Drawing(props: { name: DrawingName; width: number; height: number; fill?: string }) {
  const { lines, soft, solid } = shapesOf(props.name)
  const colour = props.fill ?? OWN_COLOUR
  return (
    <Svg width={props.width} height={props.height} viewBox="0 0 24 24">
      {!!soft && <Path d={soft} fill={colour} fillOpacity={0.14} />}
      {!!lines && (
        <Path
          d={lines}
          fill="none"
          stroke={colour}
          strokeWidth={1.6}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
      {!!solid && <Path d={solid} fill={colour} />}
    </Svg>
  )
}

export interface SvgIconProps {
  name?: string
  /** Width and height together. */
  size?: number
  width?: number
  height?: number
  color?: string
  /** The colour when `color` is absent. */
  fill?: string
}

/** The picture that a room, a scene or a caller names; an unknown name shows the home. */
export function SvgIcon({ name = '', size, width, height, color, fill }: SvgIconProps) {
  return (
    <Drawing
      name={svgIconNameMap[name]}
      width={size ?? width ?? 24}
      height={size ?? height ?? width ?? 24}
      fill={color ?? fill}
    />
  )
}
