/*
 * Shows its children as pages of a horizontal scroll view under a bar of tabs. The scroll position
 * is what decides the selected page: a tap only scrolls the strip, and `onScroll` then sets `page`
 * for taps and swipes alike. Titles and children are matched by position, so they must come in the
 * same order and number.
 */
import { Children, type ReactNode, useRef, useState } from 'react'
import { Pressable, ScrollView, type ScrollViewInstance, View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/**
 * The bar keeps no state. It marks `page` and reports the index of a pressed tab.
 */
interface BarProps {
  titles: string[]
  page: number
  onPress: (page: number) => void
}

/** Tabs of equal width; the line under the selected one is as wide as its text. */
function UnderlineTabBar({ titles, page, onPress }: BarProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <View accessibilityRole="tablist" style={styles.bar}>
      {titles.map((title, index) => {
        // The title serves as the key of its tab as well, so titles must differ from one another.
        const isOpen = index === page
        return (
          <Pressable
            key={title}
            accessibilityRole="tab"
            aria-selected={isOpen}
            style={styles.tab}
            onPress={() => onPress(index)}
          >
            <View style={styles.label}>
              <FontText numberOfLines={1} style={[styles.title, isOpen && styles.open]}>
                {title}
              </FontText>
              {isOpen && <View style={styles.line} />}
            </View>
          </Pressable>
        )
      })}
    </View>
  )
}

/** Pages side by side, changed by a tap on a tab or by a swipe. */
export function PagedTabs({ titles, children }: { titles: string[]; children: ReactNode }) {
  // Size of the visible area, which every page takes over. It is 0 until the first layout, and no
  // page is rendered before that; afterwards all pages stay mounted, and those not selected are
  // hidden from screen readers.
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 })
  // The offset divided by the width, rounded: with a width of 400, an offset of 190 still gives
  // page 0 and one of 210 gives page 1. The tab thus changes halfway through a swipe.
  const [page, setPage] = useState(0)
  // Lets a tap move the strip: page 1 at a width of 400 scrolls to 400.
  const strip = useRef<ScrollViewInstance>(null)
  return (
    <View style={{ flex: 1 }}>
      <UnderlineTabBar
        titles={titles}
        page={page}
        onPress={(to) => strip.current?.scrollTo({ x: to * width })}
      />
      <ScrollView
        ref={strip}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        style={{ flex: 1 }}
        // In browsers a covered page has the size 0, which must change neither its content nor the selected tab.
        onLayout={({ nativeEvent: { layout } }) =>
          layout.width && setSize({ width: layout.width, height: layout.height })
        }
        onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) =>
          layoutMeasurement.width && setPage(Math.round(contentOffset.x / layoutMeasurement.width))
        }
      >
        {width > 0 &&
          Children.map(children, (child, index) => (
            <View aria-hidden={index !== page} style={{ width, height }}>
              {child}
            </View>
          ))}
      </ScrollView>
    </View>
  )
}

const sheet = QStyleSheet.create({
  bar: {
    height: 50,
    flexDirection: 'row',
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  tab: { flex: 1, minWidth: 0, alignItems: 'center' },
  label: { flex: 1, maxWidth: '100%', justifyContent: 'center' },
  title: { fontSize: 16, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  open: { color: DynamicColors.titleTextColor },
  line: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    height: 3,
    borderRadius: 2,
    backgroundColor: DynamicColors.tintColor,
  },
})
