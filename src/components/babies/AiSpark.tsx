/*
 * Draws a large and a small four-pointed star in one 24-unit box shown at 20 points, both filled
 * with the current brown text colour.
 */
import Svg, { Path } from 'react-native-svg'
import { BROWN_TEXT } from '@/theme/colours'

export function AiSpark() {
  const fill = BROWN_TEXT.useDynamicValue()
  return (
    <Svg width={20} height={20} viewBox="0 0 24 24">
      <Path d="M11 3c1 5 3 7 8 8-5 1-7 3-8 8-1-5-3-7-8-8 5-1 7-3 8-8z" fill={fill} />
      <Path
        d="M19 15c.4 2 1.2 2.800 3 3-1.800.4-2.600 1.200-3 3-.4-1.800-1.200-2.600-3-3 1.800-.2 2.600-1 3-3z"
        fill={fill}
      />
    </Svg>
  )
}
