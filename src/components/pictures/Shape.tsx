import { readShapes, type Shapes } from '@/components/icons/shapes'
import { Path, Svg } from '@/platform/svg'

export interface ShapeProps {
  /** In the notation of icons/shapes.ts. */
  drawing: string
  width: number
  height: number
  fill?: string
}

const parsedDrawings = new Map<string, Shapes>()

function shapesOf(drawing: string) {
  const shapes = parsedDrawings.get(drawing) ?? readShapes(drawing)
  parsedDrawings.set(drawing, shapes)
  return shapes
}

const OWN_COLOUR = '#54565A'

/** Draws the given shape. The caller imports it, so that not all drawings are loaded at app start. */
export function Shape({ drawing, width, height, fill = OWN_COLOUR }: ShapeProps) {
  const { lines, soft, solid } = shapesOf(drawing)
  return (
    <Svg width={width} height={height} viewBox="0 0 24 24">
      {!!soft && <Path d={soft} fill={fill} fillOpacity={0.14} />}
      {!!lines && (
        <Path
          d={lines}
          fill="none"
          stroke={fill}
          strokeWidth={1.6}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
      {!!solid && <Path d={solid} fill={fill} />}
    </Svg>
  )
}
