/*
 * Shows pictures in a horizontal pager with a row of dots below it when there is more than one.
 * The scroll offset sets the current index, which picks both the highlighted dot and the height of
 * the pager, so the content below moves as pictures of another shape come into view.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { useImageRatios } from '@/components/pictures/useImageRatios'
import { ACCENT } from './look'

/** Height divided by width of a picture whose size can't be read. */
const DEFAULT_RATIO = 1.3

/** Pictures to swipe through, each as wide as the screen and with its own height. */
export function ImageCarousel({ images }: { images: string[] }) {
  const { width } = useWindowDimensions()
  const [current, setCurrent] = useState(0)
  const ratios = useImageRatios(images)
  if (!images.length) return null

  // An undefined ratio means the size isn't known yet and is passed on as such; null means it
  // can't be read, so at a width of 390 the picture gets 390 * 1.3 = 507.
  const heights = images.map((image) => {
    const ratio = ratios[image]
    return ratio === undefined ? undefined : Math.round(width * (ratio ?? DEFAULT_RATIO))
  })
  const height = heights[current] ?? heights.find((known) => known !== undefined) ?? width * DEFAULT_RATIO
  return (
    <>
      <ScrollView
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        style={{ height, flexGrow: 0 }}
        onScroll={({ nativeEvent }) => {
          // Rounding switches at half a page. The clamp keeps the index valid when the list
          // bounces past either end.
          const at = Math.round(nativeEvent.contentOffset.x / width)
          setCurrent(Math.max(0, Math.min(images.length - 1, at)))
        }}
      >
        {images.map((image, i) => (
          <Picture
            key={`${i} ${image}`}
            source={{ uri: image }}
            resizeMode="cover"
            style={{ width, height: heights[i] ?? height }}
          />
        ))}
      </ScrollView>
      {images.length > 1 && (
        <View style={styles.dots}>
          {images.map((image, i) => (
            <View key={`${i} ${image}`} style={[styles.dot, i === current && styles.current]} />
          ))}
        </View>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6, paddingTop: 10 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#DDDDE0' },
  current: { backgroundColor: ACCENT },
})
