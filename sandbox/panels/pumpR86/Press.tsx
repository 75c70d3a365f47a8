import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { React, Screen } from '../names.ts'

interface Props {
  label: string
  onPress: () => void
  disabled?: boolean
  selected?: boolean
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** Acts when the finger comes down, not when it leaves: in the dark a thumb rests where it has landed. */
export function Press({ label, onPress, disabled, selected, style, children }: Props) {
  const done = React.useRef(false)
  return (
    <Screen.Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled, selected }}
      testID={label}
      disabled={disabled}
      onPressIn={() => {
        done.current = true
        onPress()
      }}
      // A screen reader presses without a finger.
      onPress={() => {
        if (!done.current) onPress()
        done.current = false
      }}
      onPressOut={() => {
        setTimeout(() => {
          done.current = false
        }, 300)
      }}
      style={({ pressed }) => [style, { opacity: disabled ? 0.35 : pressed ? 0.7 : 1 }]}
    >
      {children}
    </Screen.Pressable>
  )
}
