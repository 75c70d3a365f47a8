import { type DrawingName, svgDrawings } from '@/components/icons/drawings'
import { svgIconNameMap } from '@/components/icons/iconNames'
import { Shape, type ShapeProps } from './Shape'

/** A drawing by its name, in one colour. */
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

/** An icon by the name that rooms, scenes and panels use; an unknown name shows the home. */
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
