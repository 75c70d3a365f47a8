/*
 * Draws a small line icon from a named SVG path, in the theme's tint colour.
 */
import Svg, { Path } from 'react-native-svg'
import { DynamicColors } from '@/theme/kit'

/**
 * The paths are laid out for the 16 by 16 view box below. The strokes of length .1 turn into dots
 * through the round line caps.
 */
const lines = {
  /** Before a scene's conditions. */
  list: 'M6 3h9M6 8h9M6 13h9M1.5 3h.1M1.5 8h.1M1.5 13h.1',
  /** Before a scene's results. */
  'chevrons-down': 'M3.5 3 8 7.5 12.5 3M3.5 8.5 8 13l4.5-4.5',
}
export type HeadingIconName = keyof typeof lines

/**
 * The stroke width is in view box units and grows with `size`: 1.8 at size 15 is drawn about 1.7
 * wide, and 1.4 at size 24 is drawn 2.1 wide.
 */
export function HeadingIcon({ name, size = 15 }: { name: HeadingIconName; size?: number }) {
  const tint = DynamicColors.tintColor.useDynamicValue()
  return (
    <Svg width={size} height={size} viewBox="0 0 16 16" stroke={tint} fill="none" strokeLinecap="round">
      <Path d={lines[name]} strokeWidth={size > 15 ? 1.4 : 1.8} strokeLinejoin="round" />
    </Svg>
  )
}
