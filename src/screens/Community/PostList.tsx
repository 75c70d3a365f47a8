/*
 * Shows the feed's posts in one column of wide cards for products and in two columns of small
 * cards for the other tabs. The outer component fades the list out behind a spinner while its
 * posts are outdated, and the inner one handles paging, pulling to refresh and the card widths.
 * Both observe the feed, so they draw again when its rows or tab change.
 */
import { observer } from 'mobx-react'
import { useCallback, useEffect } from 'react'
import { ActivityIndicator, FlatList, StyleSheet, useWindowDimensions } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { useTask } from '@/components/hooks/useTask'
import { pagesIn } from '@/components/loading/LoadState'
import { PullToRefresh } from '@/components/loading/PullToRefresh'
import { translate } from '@/config/i18n/translate'
import type { CommunityPostRecord } from '@/services/rest/explore'
import type { CommunityFeed } from './communityFeed'
import { ACCENT, SIDE_MENU } from './look'
import { NoPosts } from './NoPosts'
import { GridCard, WideCard } from './postCards'

const EDGE = 12
const GAP = 8
const SHIFT = 12

interface Props {
  feed: CommunityFeed
  onOpen: (post: CommunityPostRecord) => void
}

/** The list of posts. Those of another category slide in when they are loaded. */
export const PostList = observer(function PostList({ feed, onOpen }: Props) {
  const { posts, hasSideMenu } = feed
  // Only the view with the side menu fades; in the other views outdated posts stay visible.
  const isWaiting = hasSideMenu && posts.isOutdated
  const visibility = useSharedValue(1)
  useEffect(() => {
    visibility.value = withTiming(isWaiting ? 0 : 1, { duration: isWaiting ? 140 : 220 })
  }, [isWaiting])
  // Hidden content sits 12 to the right, so it slides left into place as it appears; at a
  // visibility of 0.5 it is 6 away.
  const content = useAnimatedStyle(() => ({
    opacity: visibility.value,
    transform: [{ translateX: SHIFT * (1 - visibility.value) }],
  }))
  const spinner = useAnimatedStyle(() => ({ opacity: 1 - visibility.value }))
  return (
    <>
      {isWaiting && (
        <Animated.View style={[styles.spinner, spinner]}>
          <ActivityIndicator accessibilityLabel={translate('LOADING')} color={ACCENT} />
        </Animated.View>
      )}
      <Animated.View style={[styles.list, content]}>
        {feed.tab === 'product' ? (
          <Posts key="list" feed={feed} onOpen={onOpen} />
        ) : (
          <Posts key="grid" feed={feed} onOpen={onOpen} columns={2} />
        )}
      </Animated.View>
    </>
  )
})

/**
 * The two layouts are mounted under different keys because FlatList can't change numColumns while
 * it is mounted.
 */
const Posts = observer(function Posts({ feed, onOpen, columns = 1 }: Props & { columns?: 1 | 2 }) {
  const { posts, hasSideMenu } = feed
  // The method can be passed without its object because the feed binds its methods.
  const [refresh, isRefreshing] = useTask(feed.refresh)
  const window = useWindowDimensions().width
  // In a window of 390 a grid card gets (390 - 32) / 2 = 179, where 32 is both edges and the gap.
  // A wide card gets 390 - 104 - 24 = 262 beside the menu and 366 in a search.
  const width = columns === 2 ? (window - 32) / 2 : window - (hasSideMenu ? SIDE_MENU : 0) - 2 * EDGE
  const renderItem = useCallback(
    ({ item }: { item: CommunityPostRecord }) =>
      columns === 2 ? (
        <GridCard post={item} width={width} onOpen={onOpen} />
      ) : (
        <WideCard post={item} width={width} onOpen={onOpen} onLike={feed.like} />
      ),
    [columns, width, onOpen, feed],
  )
  const pages = pagesIn(posts, <NoPosts />, translate('加载中...'))
  return (
    <FlatList
      data={posts.rows}
      keyExtractor={({ id }) => `${id}`}
      renderItem={renderItem}
      numColumns={columns}
      columnWrapperStyle={columns === 2 ? { gap: GAP } : undefined}
      contentContainerStyle={styles.content}
      onEndReachedThreshold={0.3}
      initialNumToRender={4}
      windowSize={7}
      refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={refresh} />}
      {...pages}
      ListEmptyComponent={isRefreshing ? undefined : pages.ListEmptyComponent}
    />
  )
})

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { padding: EDGE, gap: EDGE },
  spinner: { position: 'absolute', top: 60, left: 0, right: 0 },
})
