import { type ReactNode, useEffect, useState } from 'react'
import {
  Keyboard,
  KeyboardAvoidingView as NativeKeyboardAvoidingView,
  Platform,
  ScrollView,
  View,
} from 'react-native'
import { KeyboardDismissArea } from '@/components/forms/KeyboardDismissArea'
import { DynamicColors } from '@/theme/kit'

interface Props {
  children?: ReactNode
  /** Lets content scroll that is longer than the page; Android ignores it. */
  scrollEnabled?: boolean
  keyboardVerticalOffset?: number
}

/** The content of a page, which moves up for the keyboard. Panels rely on its properties. */
export function KeyboardAvoidingView({ children, scrollEnabled = false, keyboardVerticalOffset = 0 }: Props) {
  const backgroundColor = DynamicColors.screenBackground.useDynamicValue()
  const [height, setHeight] = useState(0)
  const [typing, setTyping] = useState(false)
  useEffect(() => {
    const shown = Keyboard.addListener('keyboardWillShow', () => setTyping(true))
    const hidden = Keyboard.addListener('keyboardWillHide', () => setTyping(false))
    return () => {
      shown.remove()
      hidden.remove()
    }
  }, [])
  return (
    <NativeKeyboardAvoidingView
      behavior="padding"
      keyboardVerticalOffset={keyboardVerticalOffset}
      style={{ width: '100%', height: '100%', backgroundColor }}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      <KeyboardDismissArea>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          scrollEnabled={Platform.OS !== 'android' && (typing || scrollEnabled)}
        >
          {/* As high as the page without the keyboard, so that it can be scrolled above the keyboard. */}
          <View style={{ width: '100%', height: scrollEnabled ? undefined : height }}>{children}</View>
        </ScrollView>
      </KeyboardDismissArea>
    </NativeKeyboardAvoidingView>
  )
}
