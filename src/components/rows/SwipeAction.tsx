import { type ReactNode, useEffect, useRef, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import Swipeable, { type SwipeableMethods } from 'react-native-gesture-handler/ReanimatedSwipeable'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

interface RowProps {
  /** What can be done with the row, and closes it. */
  actions: (close: () => void) => ReactNode
  children: ReactNode
}

interface Props {
  text: string
  color?: string
  disabled?: boolean
  onPress: () => void
  children: ReactNode
}

/** The page's own styles know it. */
const sideways = { dataSet: { sideways: '' } } as object

/** The row that is open now: of all lists only one is. */
let opened: { close(): void } | undefined

/** A row that opens to the left and shows what can be done with it. Space between rows lies outside. */
export function SwipeRow({ actions, children }: RowProps) {
  const swipeable = useRef<SwipeableMethods>(null)
  const [row] = useState(() => ({ close: () => swipeable.current?.close() }))
  const leave = () => {
    if (opened === row) opened = undefined
  }
  useEffect(() => leave, [])
  return (
    <View {...sideways}>
      <Swipeable
        ref={swipeable}
        containerStyle={{ borderRadius: 16 }}
        friction={2}
        overshootRight={false}
        rightThreshold={36}
        onSwipeableWillOpen={() => {
          if (opened !== row) opened?.close()
          opened = row
        }}
        onSwipeableWillClose={leave}
        renderRightActions={(progress) => (
          <Uncovered progress={progress} onReach={() => swipeable.current?.openRight()}>
            {actions(row.close)}
          </Uncovered>
        )}
      >
        {children}
      </Swipeable>
    </View>
  )
}

/** The same with a single thing to do. */
export function SwipeAction({ text, color, disabled, onPress, children }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <SwipeRow
      actions={(close) => (
        <TouchableOpacity
          accessibilityRole="button"
          disabled={disabled}
          style={[styles.action, color ? { backgroundColor: color } : undefined]}
          onPress={() => {
            close()
            onPress()
          }}
        >
          <FontText style={styles.text}>{text}</FontText>
        </TouchableOpacity>
      )}
    >
      {children}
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
const Uncovered = ({ progress, onReach, children }: UncoveredProps) => (
  <Animated.View
    // The focus also comes back from a dialog that the action has opened: the row stays closed then.
    onFocus={({ target }) =>
      (target as unknown as HTMLElement).matches?.(':focus-visible') !== false && onReach()
    }
    style={useAnimatedStyle(() => ({ opacity: progress.value > 0.01 ? 1 : 0 }))}
  >
    {children}
  </Animated.View>
)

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
