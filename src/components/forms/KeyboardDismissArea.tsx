import type { ReactNode } from 'react'
import { Keyboard, View } from 'react-native'

/** A touch that nothing inside wants puts the keyboard away. */
export const KeyboardDismissArea = ({ children }: { children: ReactNode }) => (
  <View
    style={{ flex: 1 }}
    onStartShouldSetResponder={() => {
      Keyboard.dismiss()
      return false
    }}
  >
    {children}
  </View>
)
