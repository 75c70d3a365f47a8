import { Image, type ImageSourcePropType } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { DynamicColors } from '@/theme/kit'

const SIZE = 18
const BUBBLE =
  'M12 4c5 0 9 3.1 9 7s-4 7-9 7c-.9 0-1.800-.1-2.600-.3L5 20l.9-3.600C4.100 15.100 3 13.200 3 11c0-3.900 4-7 9-7z'
const HANDSET =
  'M7.200 3.500l2.300 4.600-2 1.700c1.200 2.800 3.200 4.900 6 6.200l1.900-2.100 4.600 2.300c-.1 2.600-1.700 4.300-4 4.300C9.700 20.500 3.500 14.300 3.500 8c0-2.400 1.400-4.300 3.700-4.500z'

const PHONE = 'M8 2.500h8a2 2 0 0 1 2 2v15a2 2 0 0 1-2 2H8a2 2 0 0 1-2-2v-15a2 2 0 0 1 2-2zM8 5v12h8V5z'

const glyphs: Record<number, { path: string; color?: string }> = {
  1: { path: BUBBLE, color: '#006df9' },
  2: { path: PHONE },
  3: { path: HANDSET, color: '#00c32c' },
}
const pictures: Record<number, ImageSourcePropType> = {
  0: require('@/assets/images/home/home_icon_notification.png'),
  5: require('@/assets/images/share_icon_wechat.png'),
}
const WECHAT = 5

/** How a notice came, as a small picture. */
export function ChannelMark({ type }: { type: number }) {
  const tintColor = DynamicColors.titleTextColor.useDynamicValue()
  const glyph = glyphs[type]
  if (!glyph) {
    const tint = type === WECHAT ? undefined : { tintColor }
    return (
      <Image
        source={pictures[type]}
        resizeMode="contain"
        style={[{ width: SIZE, height: SIZE }, tint as object]}
      />
    )
  }
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24">
      <Path d={glyph.path} fill={glyph.color ?? tintColor} fillRule="evenodd" />
    </Svg>
  )
}
