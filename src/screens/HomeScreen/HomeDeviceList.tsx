/*
 * Lays out the home's devices as a list in one or two columns, between a header with banners and a
 * footer with shortcuts. The entries, layout and callbacks come in as props, and the card size is
 * worked out here from the window's width. The list is memoised, and the placeholder in the header
 * watches the homes store by itself, so a change in loading state doesn't redraw the cards.
 */
import { observer } from 'mobx-react'
import { memo, useCallback, useEffect, useRef, useState } from 'react'
import { FlatList, type FlatListInstance, useWindowDimensions, View } from 'react-native'
import { AfterFrame } from '@/components/loading/AfterFrame'
import { PullToRefresh } from '@/components/loading/PullToRefresh'
import { isLoggedIn } from '@/config/globals'
import { AddCard } from '@/screens/HomeScreen/cards/AddCard'
import { DeviceCard, getBoxHeight } from '@/screens/HomeScreen/cards/DeviceCard'
import { DevicesPlaceholder } from '@/screens/HomeScreen/cards/DevicesPlaceholder'
import type { HomeContent, HomeEntry } from '@/screens/HomeScreen/cards/homeEntries'
import { DeviceListTitleBar } from '@/screens/HomeScreen/header/DeviceListTitleBar'
import { ExploreSection } from '@/screens/HomeScreen/shortcuts/ExploreSection'
import { FeedingShortcutsCard } from '@/screens/HomeScreen/shortcuts/FeedingShortcutsCard'
import { HomeBannerCarousel } from '@/screens/HomeScreen/shortcuts/HomeBannerCarousel'
import type { DeviceRecord } from '@/services/device/types'
import { useStore } from '@/stores/context'
import { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { spacing } from '@/theme/spacing'

/** Each card has half of the gap as padding. */
const HALF = spacing.gap / 2
/**
 * List padding and card padding together make up the side margin: with a side of 16 and a gap of
 * 12, INSET is 10 and a card adds 6.
 */
const INSET = spacing.side - HALF
/** The last card, with which an owner adds a device. */
const ADD_CARD: HomeEntry = { key: 'add', productKey: '' }
/**
 * The spinner shows for this many milliseconds, however long the refresh takes.
 */
const SPINNER_TIME = 1000
/**
 * Counted in cards, while the list counts rows: 4 rows in one column, 2 rows in two.
 */
const FIRST_CARDS = 4

interface Props extends HomeContent {
  isOwner: boolean
  onOpen: (device: DeviceRecord) => void
  onAdd: () => void
  onRefresh: () => unknown
}

/** Shown while the homes are missing: the list may already have shared devices, which come with another request. */
const HomesPlaceholder = observer(function HomesPlaceholder({ onRetry }: { onRetry: () => unknown }) {
  const { homes } = useStore()
  // Past this line `answered` is either undefined, which shows the loading cards, or false, which
  // shows the retry.
  if (homes.data.length || homes.answered || !isLoggedIn()) return null
  return (
    <View style={{ marginHorizontal: spacing.side, marginBottom: spacing.gap }}>
      <DevicesPlaceholder hasFailed={homes.answered === false} onRetry={onRetry} />
    </View>
  )
})

/**
 * The negative side margins cancel the list's own padding, so the banners can use the full width.
 * The footer does the same.
 */
const Header = memo(({ onRetry }: { onRetry: () => unknown }) => (
  <View style={{ marginHorizontal: -INSET, marginBottom: -HALF }}>
    <HomeBannerCarousel />
    <DeviceListTitleBar />
    <HomesPlaceholder onRetry={onRetry} />
  </View>
))
const Footer = () => (
  <AfterFrame>
    <View style={{ marginHorizontal: -INSET, marginTop: -HALF }}>
      <FeedingShortcutsCard />
      <ExploreSection />
    </View>
  </AfterFrame>
)

/** The scrolling part of the home: banners, the cards of all devices, shortcuts and articles. */
export const HomeDeviceList = memo(function HomeDeviceList(props: Props) {
  const { homeId, layout, entries, isOwner, onOpen, onAdd, onRefresh } = props
  const columns = layout === ColumnDirectionEnum.list ? 1 : 2
  // In a window 390 wide with an INSET of 10, two columns get 185 each and one column gets 370.
  // The gap is part of this width, since the cards carry it as padding.
  const boxWidth = (useWindowDimensions().width - 2 * INSET) / columns
  // `getItemLayout` reports this as the length of every row instead of having it measured, so
  // cards must be drawn at exactly this height.
  const height = getBoxHeight(boxWidth, layout)
  const list = useRef<FlatListInstance>(null)
  // Another home starts at the top, without a visible scroll from the old position.
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [homeId])

  const [refreshing, setRefreshing] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const refresh = () => {
    setRefreshing(true)
    // A second pull within the second would otherwise be cut short by the timer of the first.
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setRefreshing(false), SPINNER_TIME)
    void onRefresh()
  }

  // The add card is recognised by identity, so the list data must hold `ADD_CARD` itself and not a
  // copy. Keeping the function stable spares the cards a redraw as long as size, layout and
  // callbacks stay the same.
  const drawCard = useCallback(
    ({ item }: { item: HomeEntry }) =>
      item === ADD_CARD ? (
        <AddCard boxWidth={boxWidth} layout={layout} onPress={onAdd} />
      ) : (
        <DeviceCard
          deviceId={item.deviceId}
          groupId={item.groupId}
          productKey={item.productKey}
          roomId={item.roomId}
          boxWidth={boxWidth}
          layout={layout}
          onPress={onOpen}
        />
      ),
    [boxWidth, layout, onOpen, onAdd],
  )
  // The layout is part of the key because a FlatList can't change `numColumns` while mounted; a
  // new key builds a new list.
  return (
    <FlatList
      ref={list}
      key={`device-list-type-${layout}`}
      data={isOwner ? [...entries, ADD_CARD] : entries}
      numColumns={columns}
      keyExtractor={({ key }) => key}
      renderItem={drawCard}
      getItemLayout={(_, index) => ({ length: height, offset: height * index, index })}
      initialNumToRender={FIRST_CARDS / columns}
      maxToRenderPerBatch={3}
      updateCellsBatchingPeriod={100}
      windowSize={4}
      removeClippedSubviews
      refreshControl={<PullToRefresh refreshing={refreshing} onRefresh={refresh} />}
      ListHeaderComponent={<Header onRetry={onRefresh} />}
      ListFooterComponent={Footer}
      contentContainerStyle={{ paddingHorizontal: INSET, paddingBottom: 20 }}
    />
  )
})
