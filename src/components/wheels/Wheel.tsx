import { memo, type ReactNode, useEffect, useLayoutEffect, useReducer, useRef, useState } from 'react'
import {
  Animated,
  Platform,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import { useLatest } from '@/components/hooks/useLatest'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { useMouseTurning } from './useMouseTurning'

interface Props {
  labels: readonly string[]
  /** The chosen row; without it the wheel stays where it is turned to. */
  index?: number
  onChange?: (index: number) => void
  /** Whether anybody can turn it; true unless told otherwise. */
  enabled?: boolean
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
  rowHeight?: number
  /** Of the row that it rests on. */
  chosenStyle?: StyleProp<TextStyle>
  /** Of the band behind that row, and what stands in it. */
  bandStyle?: StyleProp<ViewStyle>
  band?: ReactNode
  /** Somebody begins to turn it. */
  onTurn?: () => void
  /** It has come to rest after that, on another row or on the same. */
  onRest?: (index: number) => void
  testID?: string
}

const ROW = 40
const WEB = Platform.OS === 'web'
/** Without a scroll event for so long, a wheel has come to rest. */
const REST = 90

const turning = new Set<() => void>()

/** Lets wheels that still turn report the row they are at, before their values are taken. */
export const settleWheels = () => {
  for (const settle of [...turning]) settle()
}

/** One turning column of texts. It reports a row when it comes to rest there. */
export const Wheel = memo(function Wheel(props: Props) {
  const { labels, index, onChange, enabled = true, style, textStyle, testID } = props
  const { rowHeight = ROW, chosenStyle, onTurn, onRest } = props
  const styles = sheet.useDynamicStyle()
  const given = StyleSheet.flatten(style)?.height
  const [height, setHeight] = useState(typeof given === 'number' ? given : 5 * rowHeight)
  // A phone would jump to another one later.
  const [begin] = useState(() => ({ x: 0, y: Math.max(index ?? 0, 0) * rowHeight }))
  const [scroll] = useState(() => new Animated.Value(begin.y))
  const [, redraw] = useReducer((count: number) => count + 1, 0)
  const scroller = useRef<ScrollViewInstance>(null)
  const now = { labels, index, onChange, enabled, onTurn, onRest }
  const latest = useLatest(now)

  const [wheel] = useState(() => {
    let offset = begin.y
    let target: number | undefined
    let held = false
    /** Somebody wants it to turn; it does. */
    let wished = false
    let turned = false
    let isHidden = false
    let timer: ReturnType<typeof setTimeout>
    const clamp = (row: number) => Math.min(Math.max(row, 0), latest.current.labels.length - 1)

    const start = () => {
      if (!turned) latest.current.onTurn?.()
      turned = true
    }
    const row = () => target ?? Math.round(offset / rowHeight)
    const settle = () => {
      clearTimeout(timer)
      turning.delete(settle)
      const settled = clamp(row())
      const rests = turned
      target = undefined
      wished = false
      turned = false
      if (settled < 0) return
      if (settled !== latest.current.index) {
        latest.current.onChange?.(settled)
        // Shows the chosen row again when the owner didn't take the new one.
        redraw()
      }
      if (rests) latest.current.onRest?.(settled)
    }
    const settleIn = (milliseconds: number) => {
      turning.add(settle)
      clearTimeout(timer)
      timer = setTimeout(() => !held && settle(), milliseconds)
    }
    return {
      row,
      turnTo(wanted: number, animated = true) {
        target = clamp(wanted)
        scroller.current?.scrollTo({ y: target * rowHeight, animated })
        settleIn(300)
      },
      onScroll(y: number) {
        if (isHidden) return
        offset = y
        if (wished) start()
        settleIn(REST)
      },
      hold() {
        held = true
        wished = true
        target = undefined
      },
      letGo() {
        held = false
        settleIn(REST)
      },
      /** Somebody's wish, by a touch of a row or with the mouse. */
      choose(wanted: number) {
        if (!latest.current.enabled) return
        if (clamp(wanted) !== row()) start()
        wheel.turnTo(wanted)
      },
      /** Follows the owner's choice, unless somebody is turning the wheel. */
      follow() {
        const chosen = latest.current.index ?? -1
        if (chosen >= 0 && chosen !== row() && !turning.has(settle)) this.turnTo(chosen)
      },
      /** Puts it to its row at once, when its height has become known. */
      place() {
        this.stop()
        offset = clamp(latest.current.index ?? row()) * rowHeight
        target = undefined
        scroller.current?.scrollTo({ y: offset, animated: false })
      },
      /** In a browser, a page that another one covers takes the wheel's height and its place. */
      show(isShown: boolean) {
        const isBack = isHidden && isShown
        isHidden = !isShown
        if (isBack) this.place()
      },
      stop() {
        clearTimeout(timer)
        turning.delete(settle)
      },
    }
  })
  useLayoutEffect(() => wheel.place(), [height])
  useEffect(() => wheel.follow())
  useEffect(() => wheel.stop, [])
  useMouseTurning({
    node: () => scroller.current?.getScrollableNode(),
    rowHeight,
    row: wheel.row,
    turnTo: wheel.choose,
  })

  return (
    <View
      testID={testID}
      style={[styles.wheel, style]}
      onLayout={({ nativeEvent: { layout } }) => {
        wheel.show(layout.height > 0)
        if (layout.height) setHeight(layout.height)
      }}
    >
      <View style={[styles.band, { top: (height - rowHeight) / 2, height: rowHeight }, props.bandStyle]}>
        {props.band}
      </View>
      <Animated.ScrollView
        ref={scroller}
        nestedScrollEnabled
        scrollEnabled={enabled}
        showsVerticalScrollIndicator={false}
        snapToInterval={rowHeight}
        decelerationRate="fast"
        contentOffset={begin}
        contentContainerStyle={{ paddingVertical: (height - rowHeight) / 2 }}
        style={styles.scroller}
        scrollEventThrottle={16}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scroll } } }], {
          useNativeDriver: !WEB,
          listener: (event: { nativeEvent: { contentOffset: { y: number } } }) =>
            wheel.onScroll(event.nativeEvent.contentOffset.y),
        })}
        {...(WEB
          ? { onTouchStart: wheel.hold, onTouchEnd: wheel.letGo, onTouchCancel: wheel.letGo }
          : { onScrollBeginDrag: wheel.hold, onScrollEndDrag: wheel.letGo })}
      >
        {labels.map((label, row) => (
          <Row
            key={row}
            label={label}
            row={row}
            height={rowHeight}
            scroll={scroll}
            style={chosenStyle && row === index ? [textStyle, chosenStyle] : textStyle}
            onPress={wheel.choose}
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

/** The further a row is from the middle, the more it steps back. */
const Row = memo(function Row({ label, row, height, scroll, style, onPress }: RowProps) {
  const styles = sheet.useDynamicStyle()
  const [look] = useState(() => {
    const inputRange = [row - 2.5, row - 1, row, row + 1, row + 2.5].map((at) => at * height)
    const by = (outputRange: number[]) =>
      scroll.interpolate({ inputRange, outputRange, extrapolate: 'clamp' })
    return { opacity: by([0.1, 0.45, 1, 0.45, 0.1]), transform: [{ scale: by([0.7, 0.88, 1, 0.88, 0.7]) }] }
  })
  return (
    <Animated.View style={[styles.row, { height }, look]}>
      <FontText
        fontFamily="SHB"
        numberOfLines={1}
        onPress={() => onPress(row)}
        style={[styles.text, style, styles.textPlace, { height, lineHeight: height }]}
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
    // The browser's own way to stop at a row.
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
  textPlace: { userSelect: 'none' },
})
