/*
 * Draws a line glyph inside a circle on a 24 by 24 grid, scaled to the requested size and in a
 * single colour.
 */
import Svg, { Circle, Path } from 'react-native-svg'

/**
 * The tiny v.1 strokes appear as dots, because the round line caps widen them.
 */
const marks = {
  info: 'M12 11v5.5M12 7.5v.1',
  alert: 'M12 7v6M12 16.4v.1',
  error: 'M9 9l6 6M15 9l-6 6',
  success: 'M7.8 12.4l2.9 2.9 5.6-6',
}

/** An icon in a circle. */
export const Mark = ({ name, size, color }: { name: keyof typeof marks; size: number; color: string }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" stroke={color} strokeLinecap="round">
    <Circle cx={12} cy={12} r={9.5} strokeWidth={1.6} />
    <Path d={marks[name]} strokeWidth={1.8} strokeLinejoin="round" />
  </Svg>
)
