/*
 * Maps a notice's channel number to a vector glyph, and falls back to a bundled picture for
 * numbers without one. The paths share a 24 by 24 grid and are scaled to the common size of 18, so
 * a new glyph has to be drawn on that grid.
 */
import { Image } from 'react-native'
import Svg, { Path } from 'react-native-svg'
import { DynamicColors } from '@/theme/kit'

const SIZE = 18
const BUBBLE =
  'M12 4c5 0 9 3.1 9 7s-4 7-9 7c-.9 0-1.8-.1-2.6-.3L5 20l.9-3.6C4.1 15.1 3 13.2 3 11c0-3.9 4-7 9-7z'
const HANDSET =
  'M7.2 3.5l2.3 4.6-2 1.7c1.2 2.8 3.2 4.9 6 6.2l1.9-2.1 4.6 2.3c-.1 2.6-1.7 4.3-4 4.3C9.7 20.5 3.5 14.3 3.5 8c0-2.4 1.4-4.3 3.7-4.5z'

/**
 * The second subpath is the screen; the even-odd fill rule turns it into a hole.
 */
const PHONE = 'M8 2.5h8a2 2 0 0 1 2 2v15a2 2 0 0 1-2 2H8a2 2 0 0 1-2-2v-15a2 2 0 0 1 2-2zM8 5v12h8V5z'
/**
 * Two circles of radius 1.3, appended to the bubble's path and cut out of it by the same fill
 * rule.
 */
const EYES =
  'M8 9.5a1.3 1.3 0 1 0 2.6 0a1.3 1.3 0 1 0-2.6 0zM13.4 9.5a1.3 1.3 0 1 0 2.6 0a1.3 1.3 0 1 0-2.6 0z'

/**
 * A glyph without a colour takes the title colour of the theme. Type 0 has no entry and so gets
 * the picture.
 */
const glyphs: Record<number, { path: string; color?: string }> = {
  1: { path: BUBBLE, color: '#006df9' },
  2: { path: PHONE },
  3: { path: HANDSET, color: '#00c32c' },
  5: { path: BUBBLE + EYES, color: '#07c160' },
}

/** Icon for the way in which a notice was sent: app, system, text message, call or WeChat. */
export function ChannelMark({ type }: { type: number }) {
  const tintColor = DynamicColors.titleTextColor.useDynamicValue()
  const glyph = glyphs[type]
  if (!glyph) {
    return (
      <Image
        source={require('@/assets/images/home/home_icon_notification.png')}
        resizeMode="contain"
        style={{ width: SIZE, height: SIZE, tintColor } as object}
      />
    )
  }
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24">
      <Path d={glyph.path} fill={glyph.color ?? tintColor} fillRule="evenodd" />
    </Svg>
  )
}
