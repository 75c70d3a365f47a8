/*
 * Draws a scrolling grid in two layers: an empty box for each of the `maxCount` slots, placed
 * absolutely, and over them a sortable grid of the chosen items with the same columns. It keeps no
 * list of its own. A drop that changes the order is reported upwards, and the new order comes back
 * through `data`.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import Animated, { useAnimatedRef } from 'react-native-reanimated'
import Sortable from 'react-native-sortables'
import { QStyleSheet } from '@/theme/kit'
import { EmptyBox } from './boxes'
import { GAP, useSlots } from './slots'

interface Props<T> {
  columns: 2 | 4
  /** Number of slots. */
  maxCount: number
  data: T[]
  keyExtractor: (item: T) => string
  renderItem: (item: T, width: number) => ReactNode
  onDragRelease: (data: T[]) => void
}

/** The chosen cards over the empty slots, two rows at a time. After a long press a card can be dragged. */
export function ChosenGrid<T>({
  columns,
  maxCount,
  data,
  keyExtractor,
  renderItem,
  onDragRelease,
}: Props<T>) {
  const { width, height, slot } = useSlots(columns)
  const styles = sheet.useDynamicStyle()
  const scroll = useAnimatedRef<Animated.ScrollView>()
  // Each column but the last is followed by a gap: with a gap of 10, four cards of 70 need 4 * 80
  // - 10 = 310.
  const whole = columns * (width + GAP) - GAP
  return (
    <Animated.ScrollView
      ref={scroll}
      style={{ flexGrow: 0, height: 2 * (height + 24) + 26 }}
      contentContainerStyle={[styles.content, { height: Math.ceil(maxCount / columns) * slot + 12 }]}
    >
      <View style={{ width: whole }}>
        <View style={[styles.places, { width: whole, rowGap: slot - height }]}>
          {Array.from({ length: maxCount }, (_, i) => (
            <EmptyBox key={i} width={width} height={height} />
          ))}
        </View>
        <Sortable.Grid
          data={data}
          keyExtractor={keyExtractor}
          renderItem={({ item }) => renderItem(item, width)}
          columns={columns}
          columnGap={GAP}
          rowGap={slot - height - 19}
          inactiveItemOpacity={1}
          overflow="visible"
          scrollableRef={scroll}
          onDragEnd={({ fromIndex, toIndex, data: sorted }) => {
            // A card dropped where it was picked up leaves the caller's list untouched.
            if (fromIndex !== toIndex) onDragRelease(sorted)
          }}
        />
      </View>
    </Animated.ScrollView>
  )
}

/**
 * The top padding of 12 leaves room for the remove badge, which sticks out 12 above a card; the
 * content height includes the same 12.
 */
const sheet = QStyleSheet.create({
  content: { alignItems: 'center', paddingTop: 12 },
  places: { position: 'absolute', flexDirection: 'row', flexWrap: 'wrap', columnGap: GAP },
})
