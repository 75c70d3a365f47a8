/*
 * Lays the buttons for a post's link and its like over the lower end of the page. The bar keeps no
 * state: the like is drawn from `isLiked` and `likeCount`, and a press goes to `onLike`, while the
 * link is opened right here. With a link, its button takes the middle and the like the right end;
 * without one, the like stands alone in the middle.
 */
import { BlurView } from 'expo-blur'
import type { ReactNode } from 'react'
import { Platform, StyleSheet, TouchableOpacity, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { openXiaohongshuNote } from '@/services/openXiaohongshuNote'
import { FontText } from '@/theme/FontText'
import { formatCommunityCount } from './formatCommunityCount'
import { ACCENT, DARK, GREY } from './look'

interface Props {
  /**
   * If it is missing, empty or only spaces, the bar has no button for it.
   */
  link?: string
  isLiked: boolean
  likeCount: number
  onLike: () => void
}

/** Buttons that float over the end of a post. */
export function FloatingBar({ link, isLiked, likeCount, onLike }: Props) {
  const { bottom } = useSafeAreaInsets()
  // Trims for the test only; `openXiaohongshuNote` gets the link as it came.
  const hasLink = !!link?.trim()
  // The bar keeps 16 points from the lower edge, or the safe area's inset if that is greater: 34
  // gives 34, and 0 gives 16. The empty `side` on the left balances the one that holds the like.
  // Without a link neither is used, and `justifyContent` centres the like.
  return (
    <View style={[styles.bar, { bottom: Math.max(bottom, 16) }]}>
      {hasLink && (
        <>
          <View style={styles.side} />
          <BlurButton
            id="OPEN_NOTE"
            name={translate('App内打开')}
            onPress={() => void openXiaohongshuNote(link)}
          >
            <Drawing name="CommunityNote" width={22} height={22} fill="#E5384F" />
            <FontText numberOfLines={1} style={styles.text}>
              {translate('App内打开')}
            </FontText>
          </BlurButton>
        </>
      )}
      <View style={hasLink && [styles.side, styles.last]}>
        <BlurButton id="LIKE" name={translate('LIKE')} isPressed={isLiked} onPress={onLike}>
          <Drawing
            name={isLiked ? 'CommunityLiked' : 'CommunityHeart'}
            width={22}
            height={22}
            fill={isLiked ? ACCENT : GREY}
          />
          <FontText style={[styles.text, isLiked && { color: ACCENT }]}>
            {formatCommunityCount(likeCount)}
          </FontText>
        </BlurButton>
      </View>
    </View>
  )
}

interface BlurButtonProps {
  id: string
  name: string
  /**
   * Left undefined by the link's button, which has no state to announce.
   */
  isPressed?: boolean
  onPress: () => void
  children: ReactNode
}

/**
 * The blur fills the button as an absolute layer and comes before `face`, so icon and text are
 * drawn over it. The button's hidden overflow cuts the blur to the rounded shape.
 */
const BlurButton = ({ id, name, isPressed, onPress, children }: BlurButtonProps) => (
  <TouchableOpacity
    accessibilityRole="button"
    {...testID(id)}
    accessibilityLabel={name}
    aria-selected={isPressed}
    style={styles.button}
    onPress={onPress}
  >
    {Platform.OS !== 'android' && <BlurView tint="light" intensity={20} style={StyleSheet.absoluteFill} />}
    <View style={styles.face}>{children}</View>
  </TouchableOpacity>
)

/**
 * `box-none` lets touches beside the buttons through to the post, while the buttons still get
 * theirs. `last` reserves 104 points for the like, so when room is short, the link's button
 * shrinks and its text is cut off.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 20,
    right: 20,
    flexDirection: 'row',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  /** Both sides have the same width, so that the button between them is centred if there is room. */
  side: { flexGrow: 1, flexShrink: 1, flexBasis: 0, pointerEvents: 'box-none' },
  last: { minWidth: 104, alignItems: 'flex-end' },
  button: {
    height: 48,
    flexShrink: 1,
    minWidth: 0,
    borderRadius: 24,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(43,43,43,0.08)',
    boxShadow: '0px 4px 14px rgba(43,43,43,0.14)',
  },
  face: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 18,
    // More opaque on Android, which doesn't blur what lies behind.
    backgroundColor: Platform.OS === 'android' ? 'rgba(255,255,255,0.75)' : 'rgba(255,255,255,0.6)',
  },
  text: { flexShrink: 1, minWidth: 0, fontSize: 15, lineHeight: 20, color: DARK },
})
