import { memo, useCallback, useEffect, useRef, useState } from 'react'
import { FlatList, type FlatListInstance, useWindowDimensions, View } from 'react-native'
import { Later } from '@/components/Later'
import { PullToRefresh } from '@/components/PullToRefresh'
import type { DeviceRecord } from '@/services/device/types'
import { useStores } from '@/stores/context'
import { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { AddCard } from './AddCard'
import { DeviceCard, getBoxHeight } from './DeviceCard'
import { DeviceListTitleBar } from './DeviceListTitleBar'
import { ExploreSection } from './ExploreSection'
import { FeedingShortcutsCard } from './FeedingShortcutsCard'
import { HomeBannerCarousel } from './HomeBannerCarousel'
import type { HomeContent, HomeEntry } from './homeEntries'

const INSET = 14
/** The last card, with which an owner adds a device. */
const ADD: HomeEntry = { key: 'add', productKey: '' }
const SPINNING = 1000
const FIRST_CARDS = 4

interface Props extends HomeContent {
  isOwner: boolean
  onOpen: (device: DeviceRecord) => void
  onAdd: () => void
}

const Header = () => (
  <View style={{ marginHorizontal: -INSET, paddingBottom: 5 }}>
    <HomeBannerCarousel />
    <DeviceListTitleBar />
  </View>
)
const Footer = () => (
  <Later>
    <View style={{ marginHorizontal: -INSET }}>
      <FeedingShortcutsCard />
      <ExploreSection />
    </View>
  </Later>
)

/** The cards of a home, drawn as they come near, between what the home has to tell. */
export const HomeDeviceList = memo(function HomeDeviceList(props: Props) {
  const { homeId, layout, entries, isOwner, onOpen, onAdd } = props
  const columns = layout === ColumnDirectionEnum.list ? 1 : 2
  const boxWidth = (useWindowDimensions().width - 2 * INSET) / columns
  const height = getBoxHeight(boxWidth, layout)
  const list = useRef<FlatListInstance>(null)
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [homeId])

  const { deviceList } = useStores()
  const [refreshing, setRefreshing] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const refresh = () => {
    setRefreshing(true)
    clearTimeout(timer.current)
    timer.current = setTimeout(() => setRefreshing(false), SPINNING)
    void deviceList.getDeviceList()
  }

  const drawCard = useCallback(
    ({ item }: { item: HomeEntry }) =>
      item === ADD ? (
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
  return (
    <FlatList
      ref={list}
      key={`device-list-type-${layout}`}
      data={isOwner ? [...entries, ADD] : entries}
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
      ListHeaderComponent={Header}
      ListFooterComponent={Footer}
      contentContainerStyle={{ paddingHorizontal: INSET, paddingBottom: 20 }}
    />
  )
})
