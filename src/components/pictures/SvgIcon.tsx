import { type DrawingName, svgDrawings } from '@/components/icons/drawings'
import { svgIconNameMap } from '@/components/icons/iconNames'
import { Shape, type ShapeProps } from './Shape'

/** One drawing in one colour. */
export const Drawing = ({ name, ...look }: Omit<ShapeProps, 'drawing'> & { name: DrawingName }) => (
  <Shape drawing={name in svgDrawings ? svgDrawings[name] : svgDrawings.AppScenesHome} {...look} />
)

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
