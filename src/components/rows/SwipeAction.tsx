import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Platform, TouchableOpacity, View, type ViewInstance, type ViewProps } from 'react-native'
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface Opening {
  close: () => void
  /** A finger has opened the row, so it is seen which one it is. */
  isSwiped: boolean
}

interface RowProps {
  /** What can be done with the row, and closes it. */
  actions: (row: Opening) => ReactNode
  children: ReactNode
}

/** The page's own styles know it. */
const sideways = { dataSet: { sideways: '' } } as object

/** The row that is open now: of all lists only one is. */
let opened: Opening | undefined

/** A row that opens to the left and shows what can be done with it. Space between rows lies outside. */
export function SwipeRow({ actions, children }: RowProps) {
  const swipeable = useRef<SwipeableMethods>(null)
  const [row] = useState<Opening>(() => ({ close: () => swipeable.current?.close(), isSwiped: false }))
  const leave = () => {
    if (opened === row) opened = undefined
  }
  useEffect(() => leave, [])
  return (
    <View {...sideways}>
      <Swipeable
        ref={swipeable}
        containerStyle={{ borderRadius: 16 }}
        // Above the actions, which come after it.
        childrenContainerStyle={{ zIndex: 1 }}
        friction={2}
        overshootRight={false}
        rightThreshold={36}
        onSwipeableOpenStartDrag={() => {
          row.isSwiped = true
        }}
        onSwipeableWillOpen={() => {
          if (opened !== row) opened?.close()
          opened = row
        }}
        onSwipeableWillClose={leave}
        renderRightActions={(progress) => (
          <Uncovered
            progress={progress}
            onReach={() => {
              row.isSwiped = false
              swipeable.current?.openRight()
            }}
          >
            {actions(row)}
          </Uncovered>
        )}
      >
        {children}
      </Swipeable>
    </View>
  )
}

/** For a row's own control: a phone's screen reader offers the action there. */
export type SpokenAction = Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'>

interface Props {
  text: string
  /** Of the row, for those who hear the action without seeing which row has opened. */
  name: string
  /** They are asked this before something happens that can't be undone. */
  question?: string
  color?: string
  disabled?: boolean
  onPress: () => void
  children: (spoken: SpokenAction) => ReactNode
}

/** The same with a single thing to do. */
export function SwipeAction({ text, name, question, color, disabled, onPress, children }: Props) {
  const styles = sheet.useDynamicStyle()
  const { appState } = useStores()
  const askFirst = async () => {
    const isSure = !question || (await appState.ask({ title: question, text: name, yes: text, danger: true }))
    if (isSure) onPress()
  }
  return (
    <SwipeRow
      actions={(row) => (
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={`${text} ${name}`}
          disabled={disabled}
          style={[styles.action, color ? { backgroundColor: color } : undefined]}
          onPress={() => {
            row.close()
            if (row.isSwiped) onPress()
            else void askFirst()
          }}
        >
          <FontText style={styles.text}>{text}</FontText>
        </TouchableOpacity>
      )}
    >
      {children({
        accessibilityActions: disabled ? [] : [{ name: 'swipe', label: text }],
        onAccessibilityAction: () => void askFirst(),
      })}
    </SwipeRow>
  )
}

interface UncoveredProps {
  progress: SharedValue<number>
  /** A keyboard has reached the action: nobody should press what isn't seen. */
  onReach: () => void
  children: ReactNode
}

/** At rest nothing of the action shines through the row's corners. */
function Uncovered({ progress, onReach, children }: UncoveredProps) {
  const place = useRef<ViewInstance>(null)
  // The library puts actions before their row. Keyboards and screen readers follow that order, and took them for the
  // actions of the row above.
  useLayoutEffect(() => {
    if (Platform.OS !== 'web') return
    const panel = (place.current as unknown as HTMLElement).parentElement
    panel?.parentElement?.append(panel)
  }, [])
  return (
    <Animated.View
      ref={place}
      // The focus also comes back from a dialog that the action has opened: the row stays closed then.
      onFocus={({ target }) =>
        (target as unknown as HTMLElement).matches?.(':focus-visible') !== false && onReach()
      }
      style={useAnimatedStyle(() => ({ opacity: progress.value > 0.01 ? 1 : 0 }))}
    >
      {children}
    </Animated.View>
  )
}

const sheet = QStyleSheet.create({
  action: {
    flex: 1,
    minWidth: 72,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: DynamicColors.deleteButton,
  },
  text: { fontSize: 15, lineHeight: 20, color: DynamicColors.normalBackgroundColor },
})
