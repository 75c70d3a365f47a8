/*
 * Draws a page whose large title moves up and fades while the content scrolls, and a small title
 * that can fade in instead. The scroll event writes its offset into one `Animated.Value`, from
 * which `along` derives opacity and shift, so scrolling needs no new render. The header lies over
 * the page and takes no room, which is why the content is pushed down by `headerHeight`.
 * `NavBarTitle` depends on a value from its own caller, as `BigTitlePage` keeps its value to
 * itself.
 */
import { type ComponentType, memo, type ReactNode, useState } from 'react'
import {
  Animated,
  type ColorValue,
  type StyleProp,
  StyleSheet,
  Text,
  type TextProps,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native'
import { QStyleSheet } from '@/theme/kit'
import { useMemoizedFn } from './hooks'
import { kitColours, useNativeDriver } from './look'

export const PageType = {
  ScrollView: 'ScrollView',
  FlatList: 'FlatList',
  SectionList: 'SectionList',
  View: 'View',
} as const

interface ScrollEvent {
  nativeEvent: { contentOffset: { x: number; y: number } }
}

export interface BigTitlePageProps {
  /**
   * Has to be given for the children to appear: without it neither branch of the page renders, and
   * only the header shows.
   */
  pageType?: keyof typeof PageType
  headerHeight: number
  headerTitle?: ReactNode
  headerSubTitle?: ReactNode
  headerStyle?: StyleProp<ViewStyle>
  headerBackgroundColor?: ColorValue
  headerTitleColor?: ColorValue
  headerSubTitleColor?: ColorValue
  onScroll?: (event: ScrollEvent) => void
  /** Takes the place of the page's own style. */
  style?: StyleProp<ViewStyle>
  contentContainerStyle?: StyleProp<ViewStyle>
  children?: ReactNode
  /** For the scrolling view, such as the items of a list. */
  [other: string]: any
}

/** What stays of the header when it has moved up: the height of a navigation bar. */
const BAR = 50

/**
 * Makes a margin or padding safe to add to `headerHeight`. With a height of 100, a margin of 12.7
 * gives 112, while undefined or '10%' counts as 0 and gives 100 instead of NaN or a joined string.
 */
const whole = (value: unknown) => Math.trunc(Number(value)) || 0

/** A page under a large title that goes as the page scrolls. */
export function BigTitlePage({
  pageType,
  headerHeight,
  headerTitle,
  headerSubTitle,
  headerStyle,
  headerBackgroundColor,
  headerTitleColor,
  headerSubTitleColor,
  onScroll,
  style,
  contentContainerStyle,
  ...others
}: BigTitlePageProps) {
  const styles = sheet.useDynamicStyle()
  // Created once and kept, because the scroll event and the header must share the same value
  // across renders.
  const [scrollY] = useState(() => new Animated.Value(0))
  const listener = useMemoizedFn((event: ScrollEvent) => onScroll?.(event))
  // Keeps the `listener` of the first render for good, so that function itself has to reach the
  // current `onScroll`.
  const [follow] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver, listener }),
  )
  // The names in `PageType` double as keys of `Animated`. The plain lists would not do, since an
  // event that runs on the native driver needs an animated component.
  const Scrolling: ComponentType<any> | undefined =
    pageType && pageType !== 'View' ? Animated[pageType] : undefined
  // Read out because the computed style comes last in the array and would otherwise replace the
  // caller's margin and padding.
  const own = StyleSheet.flatten(contentContainerStyle)
  return (
    <View style={styles.page}>
      <BigTitleHeader
        scrollY={scrollY}
        height={headerHeight}
        title={headerTitle}
        subTitle={headerSubTitle}
        style={headerStyle}
        backgroundColor={headerBackgroundColor}
        titleColor={headerTitleColor}
        subTitleColor={headerSubTitleColor}
      />
      {pageType === 'View' && (
        <View {...others} style={style ?? [styles.page, { marginTop: headerHeight }]} />
      )}
      {Scrolling && (
        <Scrolling
          scrollEventThrottle={16}
          {...others}
          style={style ?? styles.page}
          onScroll={follow}
          contentContainerStyle={[
            contentContainerStyle,
            {
              marginTop: headerHeight + whole(own?.marginTop),
              paddingBottom: headerHeight + whole(own?.paddingBottom),
            },
          ]}
        />
      )}
    </View>
  )
}

interface BigTitleHeaderProps extends ViewProps {
  height: number
  title?: ReactNode
  subTitle?: ReactNode
  scrollY?: Animated.Value
  backgroundColor?: ColorValue
  titleColor?: ColorValue
  subTitleColor?: ColorValue
}

/**
 * Maps offsets from 0 to `until` onto `from` to `to`. For a header 120 high, an offset of 60 gives
 * opacity 0.5 and a shift of -35, half of 50 - 120. Clamping holds the ends when the page bounces
 * above its top.
 */
const along = (value: Animated.Value | undefined, until: number, from: number, to: number) =>
  value?.interpolate({
    // A header without a height has gone as soon as the page moves.
    inputRange: [0, Math.max(until, 1)],
    outputRange: [from, to],
    extrapolate: 'clamp',
  }) ?? to

const BigTitleHeader = memo(function BigTitleHeader({
  height,
  title,
  subTitle,
  scrollY,
  style,
  backgroundColor,
  titleColor,
  subTitleColor,
  ...props
}: BigTitleHeaderProps) {
  const styles = sheet.useDynamicStyle()
  const withSubTitle = subTitle !== undefined && subTitle !== null && subTitle !== ''
  // Height, opacity and transform stand after the caller's `style`, which therefore can't override
  // them.
  return (
    <Animated.View
      {...props}
      style={[
        styles.header,
        withSubTitle && styles.headerWithSubTitle,
        style,
        {
          height,
          opacity: along(scrollY, height, 1, 0),
          transform: [{ translateY: along(scrollY, height, 0, BAR - height) }],
        },
        !!backgroundColor && { backgroundColor },
      ]}
    >
      <Text style={[styles.title, !!titleColor && { color: titleColor }]}>{title}</Text>
      {typeof subTitle === 'string' ? (
        <Text style={[styles.subTitle, !!subTitleColor && { color: subTitleColor }]}>{subTitle}</Text>
      ) : (
        subTitle
      )}
    </Animated.View>
  )
})

interface NavBarTitleProps extends TextProps {
  /** How far the page has scrolled past the large title. */
  scrollY?: Animated.Value
  /**
   * Scroll distance over which the title appears. With the default 44, an offset of 22 gives
   * opacity 0.5 and a shift of 11; without `scrollY` the title stays invisible.
   */
  height?: number
  style?: StyleProp<TextStyle>
}

/** The small title of a navigation bar, which comes as the large one goes. */
export const NavBarTitle = memo(function NavBarTitle({
  scrollY,
  height = 44,
  style,
  ...props
}: NavBarTitleProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <Animated.Text
      {...props}
      style={[
        styles.small,
        style,
        {
          opacity: scrollY ? along(scrollY, height, 0, 1) : 0,
          transform: [{ translateY: scrollY ? along(scrollY, height, height / 2, 0) : height / 2 }],
        },
      ]}
    />
  )
})

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  header: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 9,
    padding: 20,
    paddingTop: 15,
    paddingBottom: 10,
    backgroundColor: kitColours.surface,
    // Its lowest part stays over the content, which is to be touched there.
    pointerEvents: 'box-none',
  },
  headerWithSubTitle: { paddingTop: 0, overflow: 'hidden' },
  title: { fontSize: 32, fontWeight: 'bold', minHeight: 37, color: kitColours.black },
  subTitle: { fontSize: 15, color: kitColours.subTitle },
  small: { fontSize: 17, fontWeight: '600', color: kitColours.black },
})
