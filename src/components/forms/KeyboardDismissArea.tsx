import type { ReactNode } from 'react'
import { Keyboard, View } from 'react-native'

/** Closes the keyboard at a touch that nothing inside handles. */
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
