/*
 * Lays a large title over the top of its content and ties both titles to the scroll offset.
 * `scrollY` follows the offset itself and drives the large title; `titleScrollY` is set by the
 * scroll listener and reaches `Title` in the navigator's header through the route's params. The
 * height of the header is given, or worked out from the bars and the measured title, and the
 * content begins below it.
 */
import { useNavigation, useRoute } from '@react-navigation/native'
import { type ComponentType, type ReactNode, useContext, useEffect, useRef, useState } from 'react'
import {
  Animated,
  StatusBar,
  type StyleProp,
  Text,
  type TextProps,
  type TextStyle,
  View,
  type ViewProps,
  type ViewStyle,
} from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { useNativeDriver } from '@/platform/nativeDriver'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BAR_HEIGHT, contentStyle, largeTitleStyle, smallTitleStyle } from './largeTitle'

const SIDE = 20
const TOP = 15
const BOTTOM = 10

interface BigTitleViewProps {
  title?: string
  levelTitle?: string
  /**
   * A plain string gets the subtitle's style; other nodes are drawn as they are.
   */
  subTitle?: ReactNode
  search?: ReactNode
  headerStyle?: StyleProp<ViewStyle>
  titleProps?: ViewProps
  headerHeight?: number
  /** "View" doesn't scroll; the others are React Native's own scrolling components. */
  viewType?: 'View' | 'ScrollView' | 'FlatList' | 'SectionList'
  style?: StyleProp<ViewStyle>
  contentContainerStyle?: StyleProp<ViewStyle>
  children?: ReactNode
  /**
   * Goes to the content component, such as the `data` and `renderItem` of a list.
   */
  [other: string]: any
}

/**
 * Reads the context directly, since `useSafeAreaInsets` throws where there is no provider above.
 */
function useStatusBarHeight() {
  const insets = useContext(SafeAreaInsetsContext)
  // With `||`, an inset of 0 also moves on to the next source.
  return insets?.top || StatusBar.currentHeight || 24
}

/**
 * A large page title above scrolling content. As it scrolls away, the small one, `Title`, fades into the header bar.
 * Downloaded panels use both: their properties keep their names and meanings.
 */
export function BigTitleView({
  title = '',
  levelTitle,
  subTitle,
  search,
  headerStyle,
  titleProps,
  headerHeight: givenHeight,
  viewType = 'ScrollView',
  style,
  contentContainerStyle,
  onScroll,
  children,
  ...others
}: BigTitleViewProps) {
  const styles = sheet.useDynamicStyle()
  const navigation = useNavigation()
  const scrollY = useRef(new Animated.Value(0)).current
  const titleScrollY = useRef(new Animated.Value(0)).current
  // Height that the texts and the padding need. The inner box is measured, not the head, so the
  // head's minimum height doesn't feed back into it. One line of 37 needs 37 + 15 + 10 = 62, and
  // two need 99.
  const [needed, setNeeded] = useState(0)
  const headerHeight = givenHeight ?? Math.max(BAR_HEIGHT + useStatusBarHeight(), needed)

  // The header is rendered by the navigator, outside this component. The animated value stays the
  // same object, so passing it once is enough.
  useEffect(() => navigation.setParams({ scrollY: titleScrollY } as never), [])

  const head = (
    <Animated.View
      {...titleProps}
      style={[
        styles.head,
        !!subTitle && styles.headWithSubTitle,
        headerStyle,
        largeTitleStyle(scrollY, headerHeight),
        // With a fixed height, phones would cut a title of two lines.
        { height: givenHeight, minHeight: headerHeight },
      ]}
    >
      <View
        onLayout={({ nativeEvent }) => setNeeded(nativeEvent.layout.height + (subTitle ? 0 : TOP) + BOTTOM)}
      >
        <Text style={styles.title}>{title}</Text>
        {!!levelTitle && <Text style={styles.title}>{levelTitle}</Text>}
        {typeof subTitle === 'string' ? <Text style={styles.subTitle}>{subTitle}</Text> : subTitle}
        {search}
      </View>
    </Animated.View>
  )

  // Nothing reports an offset here, so both values stay at 0. The computed margin comes after
  // `style` to replace the one in it.
  if (viewType === 'View') {
    return (
      <View style={styles.page}>
        {head}
        <View {...others} style={[style, { marginTop: contentStyle(headerHeight, style).marginTop }]}>
          {children}
        </View>
      </View>
    )
  }
  // A type that `Animated` doesn't have falls back to the scroll view.
  const Content: ComponentType<any> = Animated[viewType] ?? Animated.ScrollView
  return (
    <View style={styles.page}>
      {head}
      <Content
        {...others}
        style={style}
        scrollEventThrottle={1}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], {
          useNativeDriver,
          listener: (event: { nativeEvent: { contentOffset: { y: number } } }) => {
            // Stays at 0 until only `BAR_HEIGHT` of the header is left to scroll, then grows with
            // the offset. With a header of 74, an offset of 74 gives exactly `BAR_HEIGHT`. The
            // lower limit also covers negative offsets, when the content is pulled down.
            titleScrollY.setValue(Math.max(0, event.nativeEvent.contentOffset.y - headerHeight + BAR_HEIGHT))
            // The caller's handler was taken out of `others`, as the animated event takes its
            // place.
            onScroll?.(event)
          },
        })}
        contentContainerStyle={[contentContainerStyle, contentStyle(headerHeight, contentContainerStyle)]}
      >
        {children}
      </Content>
    </View>
  )
}

/** Panels import the default export. */
export default BigTitleView

/** The small title in the header of a page with a `BigTitleView`. Downloaded panels import it. */
export function Title({ children, style, ...props }: TextProps & { style?: StyleProp<TextStyle> }) {
  const styles = sheet.useDynamicStyle()
  // Undefined until the page's effect has set the param, and on a page without a `BigTitleView`.
  const scrollY = (useRoute().params as { scrollY?: Animated.Value } | undefined)?.scrollY
  return (
    <Animated.Text numberOfLines={1} {...props} style={[styles.small, style, smallTitleStyle(scrollY)]}>
      {children}
    </Animated.Text>
  )
}

/** Header options of a page with a `BigTitleView`: the header shows its title once the large one has scrolled away. */
export const titleOnScroll = {
  // The navigator passes the page's title as `children`.
  headerTitle: ({ children }: { children?: string }) => <Title>{children}</Title>,
}

/**
 * The paddings of `head` are counted again where its needed height is computed, including the
 * missing top padding with a subtitle, so both places must change together. `page` cuts off the
 * head as it moves up.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  head: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 9,
    backgroundColor: DynamicColors.navBarColor,
    paddingHorizontal: SIDE,
    paddingTop: TOP,
    paddingBottom: BOTTOM,
  },
  headWithSubTitle: { paddingTop: 0, overflow: 'hidden' },
  title: { fontSize: 32, fontWeight: 'bold', minHeight: 37, color: DynamicColors.titleTextColor },
  subTitle: { fontSize: 15, color: DynamicColors.subTitleTextColor },
  small: { fontSize: 17, fontWeight: '600', color: DynamicColors.navTitleColor },
})
