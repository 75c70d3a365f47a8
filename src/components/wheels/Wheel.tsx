import { memo, type ReactNode, useEffect, useLayoutEffect, useReducer, useRef, useState } from 'react'
import {
  Animated,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Platform,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { adjustable } from './adjustable'
import { useMouseTurning } from './useMouseTurning'
import { WheelMotion } from './WheelMotion'

interface Props {
  labels: readonly string[]
  /** The chosen row; without it the wheel stays where it is turned to. */
  index?: number
  onChange?: (index: number) => void
  /** Whether the wheel can be turned; by default true. */
  enabled?: boolean
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  rowHeight?: number
  /** Style of the chosen row. */
  chosenStyle?: StyleProp<TextStyle>
  /** Style and content of the band behind the chosen row. */
  bandStyle?: StyleProp<ViewStyle>
  band?: ReactNode
  /** Called when somebody begins to turn the wheel. */
  onTurn?: () => void
  /** Called when the wheel has come to rest after a turn, on another row or on the same. */
  onRest?: (index: number) => void
  /** What is chosen with the wheel. */
  accessibilityLabel?: string
  testID?: string
}

const ROW = 40
const WEB = Platform.OS === 'web'

/** A wheel of texts. It reports a row when it comes to rest there. */
export const Wheel = memo(function Wheel(props: Props) {
  const { labels, index, enabled = true, rowHeight = ROW, style, textStyle, chosenStyle } = props
  const styles = sheet.useDynamicStyle()
  const ownHeight = StyleSheet.flatten(style)?.height
  const [height, setHeight] = useState(typeof ownHeight === 'number' ? ownHeight : 5 * rowHeight)
  // Kept from the first rendering: phones jump whenever `contentOffset` changes.
  const [begin] = useState(() => ({ x: 0, y: Math.max(index ?? 0, 0) * rowHeight }))
  const [scroll] = useState(() => new Animated.Value(begin.y))
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const scroller = useRef<ScrollViewInstance>(null)
  const view = useLatest({
    rows: labels.length,
    index,
    enabled,
    scrollTo: (y: number, animated: boolean) => scroller.current?.scrollTo({ y, animated }),
    onChange: (row: number) => {
      props.onChange?.(row)
      // Turns back to `index` if the caller hasn't accepted the new row.
      redraw()
    },
    onTurn: props.onTurn,
    onRest: props.onRest,
  })
  const [motion] = useState(() => new WheelMotion(view, rowHeight, begin.y))
  // In browsers, a wheel on a covered page loses its height and with it its scroll position.
  useLayoutEffect(() => {
    if (height) motion.place()
  }, [height])
  useEffect(() => motion.follow())
  useEffect(() => motion.stop, [])
  useMouseTurning(() => scroller.current?.getScrollableNode(), rowHeight, motion)

  const row = index !== undefined && index >= 0 ? index : motion.row
  return (
    <View
      testID={props.testID}
      {...adjustable({
        value: row,
        min: 0,
        max: labels.length - 1,
        text: labels[row],
        disabled: !enabled,
        onStep: (direction) => motion.choose(motion.row + direction),
      })}
      accessibilityLabel={props.accessibilityLabel || translate('请选择')}
      style={[styles.wheel, style]}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      <View style={[styles.band, { top: (height - rowHeight) / 2, height: rowHeight }, props.bandStyle]}>
        {props.band}
      </View>
      <Animated.ScrollView
        ref={scroller}
        tabIndex={-1}
        nestedScrollEnabled
        scrollEnabled={enabled}
        showsVerticalScrollIndicator={false}
        snapToInterval={rowHeight}
        decelerationRate="fast"
        contentOffset={begin}
        contentContainerStyle={{ paddingVertical: (height - rowHeight) / 2 }}
        style={styles.scroller}
        // With longer intervals browsers would leave out scroll events and report the last one late.
        scrollEventThrottle={1}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scroll } } }], {
          useNativeDriver: !WEB,
          listener: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
            if (nativeEvent.layoutMeasurement.height) motion.onScroll(nativeEvent.contentOffset.y)
          },
        })}
        // TalkBack would stop at every row and turn the wheel to it. The view around the rows announces the chosen one.
        importantForAccessibility="no-hide-descendants"
        {...(WEB
          ? { onTouchStart: motion.hold, onTouchEnd: motion.letGo, onTouchCancel: motion.letGo }
          : { onScrollBeginDrag: motion.hold, onScrollEndDrag: motion.letGo })}
      >
        {labels.map((label, row) => (
          <Row
            key={row}
            label={label}
            row={row}
            height={rowHeight}
            scroll={scroll}
            style={chosenStyle && row === index ? [textStyle, chosenStyle] : textStyle}
            onPress={motion.choose}
          />
        ))}
      </Animated.ScrollView>
    </View>
  )
})

interface RowProps {
  label: string
  row: number
  height: number
  scroll: Animated.Value
  style?: StyleProp<TextStyle>
  onPress: (row: number) => void
}

/** A row of the wheel: the further from the middle, the smaller and paler. */
const Row = memo(function Row({ label, row, height, scroll, style, onPress }: RowProps) {
  const styles = sheet.useDynamicStyle()
  const [look] = useState(() => {
    const inputRange = [row - 2.5, row - 1, row, row + 1, row + 2.5].map((at) => at * height)
    const interpolate = (outputRange: number[]) =>
      scroll.interpolate({ inputRange, outputRange, extrapolate: 'clamp' })
    return {
      opacity: interpolate([0.1, 0.45, 1, 0.45, 0.1]),
      transform: [{ scale: interpolate([0.7, 0.88, 1, 0.88, 0.7]) }],
    }
  })
  return (
    <Animated.View style={[styles.row, { height }, look]}>
      <FontText
        fontFamily="SHB"
        numberOfLines={1}
        onPress={() => onPress(row)}
        style={[styles.text, style, { height, lineHeight: height }]}
      >
        {label}
      </FontText>
    </Animated.View>
  )
})

const sheet = QStyleSheet.create({
  wheel: { height: 5 * ROW },
  scroller: {
    flex: 1,
    // Browsers stop at a row by CSS instead of `snapToInterval`.
    ...(WEB && { scrollSnapType: 'y mandatory', overscrollBehavior: 'contain' }),
  },
  band: {
    position: 'absolute',
    left: 6,
    right: 6,
    borderRadius: 12,
    backgroundColor: 'rgba(125, 125, 125, 0.1)',
  },
  row: { height: ROW, ...(WEB && { scrollSnapAlign: 'center' }) },
  text: { fontSize: 20, textAlign: 'center', color: DynamicColors.titleTextColor },
})
