import { type ReactNode, useEffect, useState } from 'react'
import { Keyboard, Platform, KeyboardAvoidingView as Room, ScrollView, View } from 'react-native'
import { KeyboardDismissArea } from '@/components/forms/KeyboardDismissArea'
import { DynamicColors } from '@/theme/kit'

interface Props {
  children?: ReactNode
  /** Longer content than the page can be scrolled. */
  scrollEnabled?: boolean
  keyboardVerticalOffset?: number
}

/** The body of a page, which makes room for the keyboard. Panels rely on its properties. */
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
    <Room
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
          {/* As high as without the keyboard, so that it can be scrolled up above it. */}
          <View style={{ width: '100%', height: scrollEnabled ? undefined : height }}>{children}</View>
        </ScrollView>
      </KeyboardDismissArea>
    </Room>
  )
}
