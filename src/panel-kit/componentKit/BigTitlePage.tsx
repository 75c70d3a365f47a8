/*
 * Lays a large title over the top of a page and links its look to the scroll position. One
 * `Animated.Value` connects the two: the scrolling content writes its vertical offset into it, and
 * the header derives its style from it, so scrolling needs no render. `headerHeight` goes to both
 * sides and must match the space that the title takes up. `NavBarTitle` is the counterpart for the
 * header bar and gets its scroll position from its caller.
 */
import { type ComponentType, memo, type ReactNode, useState } from 'react'
import {
  Animated,
  type ColorValue,
  type StyleProp,
  Text,
  type TextProps,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native'
import { contentStyle, largeTitleStyle, smallTitleStyle } from '@/components/frames/largeTitle'
import { useNativeDriver } from '@/platform/nativeDriver'
import { QStyleSheet } from '@/theme/kit'
import { useMemoizedFn } from './hooks'
import { kitColours } from './look'

/**
 * Except for `View`, the names are also the keys by which the page looks up the component in
 * `Animated`.
 */
export const PageType = {
  ScrollView: 'ScrollView',
  FlatList: 'FlatList',
  SectionList: 'SectionList',
  View: 'View',
} as const

interface ScrollEvent {
  nativeEvent: { contentOffset: { x: number; y: number } }
}

interface BigTitlePageProps {
  /**
   * Without a type only the header is drawn, and the children don't appear.
   */
  pageType?: keyof typeof PageType
  headerHeight?: number
  headerTitle?: ReactNode
  headerSubTitle?: ReactNode
  headerStyle?: StyleProp<ViewStyle>
  /**
   * Applied after `headerStyle`, so it wins over a background given there.
   */
  headerBackgroundColor?: ColorValue
  headerTitleColor?: ColorValue
  headerSubTitleColor?: ColorValue
  /**
   * Called in addition to the page's own tracking. It has no effect with the type `View`, which
   * doesn't scroll.
   */
  onScroll?: (event: ScrollEvent) => void
  /** Replaces the content's default style instead of being added to it. */
  style?: StyleProp<ViewStyle>
  /**
   * Used only by the scrolling types.
   */
  contentContainerStyle?: StyleProp<ViewStyle>
  children?: ReactNode
  /** All other properties go to the content, such as a list's `data`. */
  [other: string]: any
}

/** A page with a large title that fades out as the page scrolls. */
export function BigTitlePage({
  pageType,
  headerHeight = 100,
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
  // Kept in state so that the same object lasts as long as the page; a new one on each render
  // would cut the header off from the scroll event.
  const [scrollY] = useState(() => new Animated.Value(0))
  const listener = useMemoizedFn((event: ScrollEvent) => onScroll?.(event))
  // Built only once, so a plain closure as `listener` would keep calling the `onScroll` of the
  // first render.
  const [follow] = useState(() =>
    Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver, listener }),
  )
  // The native driver can attach an event only to an `Animated` component, so the plain React
  // Native lists wouldn't do here.
  const Scrolling: ComponentType<any> | undefined =
    pageType && pageType !== 'View' ? Animated[pageType] : undefined
  // The order of properties matters: `others` may replace the throttle of 16 ms, but not
  // `onScroll`, without which the title would stand still. With the type `View`, a given `style`
  // also replaces the top margin that keeps the content clear of the header.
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
        <View {...others} style={style ?? [styles.content, { marginTop: headerHeight }]} />
      )}
      {Scrolling && (
        <Scrolling
          scrollEventThrottle={16}
          {...others}
          style={style ?? styles.content}
          onScroll={follow}
          contentContainerStyle={[contentContainerStyle, contentStyle(headerHeight, contentContainerStyle)]}
        />
      )}
    </View>
  )
}

interface BigTitleHeaderProps extends ViewProps {
  height: number
  title?: ReactNode
  subTitle?: ReactNode
  scrollY: Animated.Value
  backgroundColor?: ColorValue
  titleColor?: ColorValue
  subTitleColor?: ColorValue
}

/**
 * The memo spares the header a render when the page renders with the same titles and styles. A
 * title passed as a newly created element defeats this.
 */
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
  // An empty string counts as no subtitle. With one, the top padding drops from 15 to 0 to make
  // room for the second line.
  const withSubTitle = subTitle !== undefined && subTitle !== null && subTitle !== ''
  // The scroll style follows the caller's `style`, which therefore can't override what it sets. A
  // subtitle that is a string gets a `Text`, since React Native allows no bare strings in a view;
  // an element is placed as it is.
  return (
    <Animated.View
      {...props}
      style={[
        styles.header,
        withSubTitle && styles.headerWithSubTitle,
        style,
        largeTitleStyle(scrollY, height),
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
  /** The page's scroll position; the title becomes visible as it grows from 0 to `height`. */
  scrollY?: Animated.Value
  /**
   * Scroll distance over which the title appears; the page's `headerHeight` keeps it in step with
   * the large title.
   */
  height?: number
  style?: StyleProp<TextStyle>
}

/** The small title of the header bar, which fades in as the large one fades out. */
export const NavBarTitle = memo(function NavBarTitle({ scrollY, height, style, ...props }: NavBarTitleProps) {
  // Here too the scroll style comes last and wins over `style`.
  const styles = sheet.useDynamicStyle()
  return <Animated.Text {...props} style={[styles.small, style, smallTitleStyle(scrollY, height)]} />
})

const sheet = QStyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  content: { flex: 1 },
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
  },
  headerWithSubTitle: { paddingTop: 0, overflow: 'hidden' },
  title: { fontSize: 32, fontWeight: 'bold', minHeight: 37, color: kitColours.black },
  subTitle: { fontSize: 15, color: kitColours.subTitle },
  small: { fontSize: 17, fontWeight: '600', color: kitColours.black },
})
