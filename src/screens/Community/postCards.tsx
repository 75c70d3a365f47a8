/*
 * Draws a post as a card in two forms: a wide one with a like button and a narrower one for a
 * grid. Both are built from the same author, view count and cover parts, and take their width from
 * the list, from which the cover's height is worked out. They hold no state: taps hand the whole
 * post back to the caller, and a changed like shows once a new post comes in. Both are memoized,
 * so callbacks that keep their identity spare them needless renders.
 */
import { memo } from 'react'
import { Image, Pressable, StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { CommunityPostRecord } from '@/services/rest/explore'
import { FontText } from '@/theme/FontText'
import { formatCommunityCount } from './formatCommunityCount'
import { ACCENT, DARK, GREY } from './look'

interface Props {
  post: CommunityPostRecord
  /**
   * Outer width of the card; in the wide card the cover is 24 narrower because of the padding on
   * both sides.
   */
  width: number
  onOpen: (post: CommunityPostRecord) => void
}

/**
 * The picture is the app's icon for any author. A long name is cut to one line and shrinks before
 * it pushes its neighbours out of the row.
 */
export const Author = ({ name = '' }: { name?: string }) => (
  <View style={styles.author}>
    <Image source={require('@/assets/images/app/icon.png')} style={styles.avatar} />
    <FontText numberOfLines={1} style={styles.name}>
      {name}
    </FontText>
  </View>
)

/**
 * A missing count is shown as 0.
 */
const Views = ({ count = 0 }: { count?: number }) => (
  <View style={styles.count}>
    <Drawing name="CommunityViews" width={16} height={16} fill={GREY} />
    <FontText style={styles.number}>{formatCommunityCount(count)}</FontText>
  </View>
)

/** The picture of a post; grey without one, and while it loads. */
const Cover = ({ uri, style }: { uri?: string; style: ViewStyle }) => (
  <View style={[styles.cover, style]}>
    {!!uri && <Picture source={{ uri }} resizeMode="cover" style={styles.whole} />}
  </View>
)

/** A post in the tab of products: as wide as the list, with a like button. */
export const WideCard = memo(function WideCard(
  props: Props & { onLike: (post: CommunityPostRecord) => void },
) {
  // The like button is laid over the card as a sibling of the pressable area, not inside it, so a
  // tap on it doesn't open the post as well. A card 262 wide has a cover of 238 by 134, which is
  // 16 to 9; without a cover the space is left out.
  const { post, width, onOpen, onLike } = props
  const { title, author, cover, isLiked, viewCount, likeCount = 0 } = post
  return (
    <View style={[styles.card, { width }]}>
      <Pressable
        accessibilityRole="button"
        {...testID(`POST_${post.id}`)}
        accessibilityLabel={title}
        style={styles.wide}
        onPress={() => onOpen(post)}
      >
        <Author name={author} />
        <FontText fontFamily="SHM" numberOfLines={2} style={styles.title}>
          {title}
        </FontText>
        {!!cover && (
          <Cover
            uri={cover}
            style={{ width: width - 24, height: Math.round(((width - 24) * 9) / 16), borderRadius: 12 }}
          />
        )}
        <View style={styles.foot}>
          <Views count={viewCount} />
        </View>
      </Pressable>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID(`LIKE_${post.id}`)}
        accessibilityLabel={translate('LIKE')}
        aria-selected={isLiked}
        style={styles.like}
        onPress={() => onLike(post)}
      >
        <Drawing
          name={isLiked ? 'CommunityLiked' : 'CommunityHeart'}
          width={20}
          height={20}
          fill={isLiked ? ACCENT : GREY}
        />
        <FontText style={styles.number}>{formatCommunityCount(likeCount)}</FontText>
      </TouchableOpacity>
    </View>
  )
})

/** A post in the other tabs, which show two side by side. */
export const GridCard = memo(function GridCard({ post, width, onOpen }: Props) {
  // Here the cover's box stays grey when there is no picture, so that cards side by side keep the
  // same shape. At a width of 179 it is round(179 * 4 / 3) = 239 high.
  const { title, author, cover, viewCount } = post
  return (
    <Pressable
      accessibilityRole="button"
      {...testID(`POST_${post.id}`)}
      accessibilityLabel={title}
      style={[styles.card, { width }]}
      onPress={() => onOpen(post)}
    >
      <Cover uri={cover} style={{ width, height: Math.round((width * 4) / 3) }} />
      <View style={styles.words}>
        <FontText fontFamily="SHM" numberOfLines={2} style={[styles.title, styles.twoLines]}>
          {title}
        </FontText>
        <View style={styles.line}>
          <Author name={author} />
          <Views count={viewCount} />
        </View>
      </View>
    </Pressable>
  )
})

/**
 * Some sizes depend on each other. The like button's centre is 2 + 44 / 2 = 24 above the card's
 * bottom, level with the view count, which is at 12 + 24 / 2 = 24. The minimum of 40 in twoLines
 * is two lines of 20, so a short title takes as much room as a long one.
 */
const styles = StyleSheet.create({
  card: {
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: '#fff',
    boxShadow: '0px 1px 6px rgba(43,43,43,0.08)',
  },
  wide: { padding: 12, gap: 8 },
  author: { flexDirection: 'row', alignItems: 'center', gap: 6, flexShrink: 1, minWidth: 0 },
  avatar: { width: 20, height: 20, borderRadius: 10 },
  name: { flexShrink: 1, minWidth: 0, fontSize: 12, lineHeight: 16, color: GREY },
  title: { fontSize: 15, lineHeight: 21, color: DARK },
  twoLines: { fontSize: 14, lineHeight: 20, minHeight: 40 },
  foot: { height: 24, justifyContent: 'center' },
  count: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  number: { fontSize: 12, lineHeight: 16, color: GREY },
  like: {
    position: 'absolute',
    right: 0,
    bottom: 2,
    minWidth: 64,
    height: 44,
    paddingHorizontal: 12,
    flexDirection: 'row',
    gap: 4,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  cover: { overflow: 'hidden', backgroundColor: '#F1F1F2' },
  whole: { width: '100%', height: '100%' },
  words: { padding: 10, gap: 8 },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 8 },
})
