import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Platform, TouchableOpacity, View, type ViewInstance, type ViewProps } from 'react-native'
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface OpenRow {
  close: () => void
  /** Opened by a finger, so the user sees which row it is. Otherwise `SwipeAction` asks first. */
  isSwiped: boolean
}

interface RowProps {
  /** The buttons behind the row, which close it when they are pressed. */
  actions: (row: OpenRow) => ReactNode
  children: ReactNode
}

/** Marks the element for the CSS in public/index.html. */
const sideways = { dataSet: { sideways: '' } } as object

/** The open row: there is only one at a time, in all lists together. */
let openRow: OpenRow | undefined

/** A row that is swiped to the left to show its actions. Margins between rows belong outside of it. */
export function SwipeRow({ actions, children }: RowProps) {
  const swipeable = useRef<SwipeableMethods>(null)
  const [row] = useState<OpenRow>(() => ({ close: () => swipeable.current?.close(), isSwiped: false }))
  const leave = () => {
    if (openRow === row) openRow = undefined
  }
  useEffect(() => leave, [])
  return (
    <View {...sideways}>
      <Swipeable
        ref={swipeable}
        containerStyle={{ borderRadius: 16 }}
        // Draws the row above its actions, which follow it in the DOM (see `HiddenActions`).
        childrenContainerStyle={{ zIndex: 1 }}
        friction={2}
        overshootRight={false}
        rightThreshold={36}
        onSwipeableOpenStartDrag={() => {
          row.isSwiped = true
        }}
        onSwipeableWillOpen={() => {
          if (openRow !== row) openRow?.close()
          openRow = row
        }}
        onSwipeableWillClose={leave}
        renderRightActions={(progress) => (
          <HiddenActions
            progress={progress}
            onReach={() => {
              row.isSwiped = false
              swipeable.current?.openRight()
            }}
          >
            {actions(row)}
          </HiddenActions>
        )}
      >
        {children}
      </Swipeable>
    </View>
  )
}

/** For the pressable in the row: VoiceOver and TalkBack offer the swipe action there. */
export type SpokenAction = Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'>

interface Props {
  text: string
  /** Name of the row, for screen readers and in the question. */
  name: string
  /** For actions that can't be undone: asked first unless a finger has opened the row. */
  question?: string
  color?: string
  disabled?: boolean
  onPress: () => void
  children: (spoken: SpokenAction) => ReactNode
}

/** A `SwipeRow` with a single action. */
export function SwipeAction({ text, name, question, color, disabled, onPress, children }: Props) {
  const styles = sheet.useDynamicStyle()
  const { appState } = useStore()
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

interface HiddenActionsProps {
  progress: SharedValue<number>
  /** The keyboard focus has reached the hidden action: the row opens, so that it can be seen. */
  onReach: () => void
  children: ReactNode
}

/** Hides the actions of a closed row, which would show through at its round corners. */
function HiddenActions({ progress, onReach, children }: HiddenActionsProps) {
  const place = useRef<ViewInstance>(null)
  // Swipeable puts the actions before their row in the DOM. Keyboards and screen readers follow that order: they would
  // seem to belong to the row above.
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
