import { useState } from 'react'
import type { TextInputInstance } from 'react-native'
import { withTheme } from '@/theme/kit'
import { PlainTextInput, type PlainTextInputProps } from './PlainTextInput'

export interface ThemedTextInputProps extends PlainTextInputProps {
  /** Receives the text input itself, to focus it for instance. */
  getInstance?: (input: TextInputInstance | null) => void
}

/** A text input on a line that takes the tint while one types. */
export const ThemedTextInput = withTheme(function ThemedTextInput({
  theme,
  getInstance,
  inputRef,
  selectionColor = '#8a8a8a',
  onFocus,
  onBlur,
  style,
  ...props
}: ThemedTextInputProps) {
  const [focused, setFocused] = useState(false)
  return (
    <PlainTextInput
      {...props}
      selectionColor={selectionColor}
      inputRef={typeof getInstance === 'function' ? getInstance : inputRef}
      onFocus={(event) => {
        onFocus?.(event)
        setFocused(true)
      }}
      onBlur={(event) => {
        onBlur?.(event)
        setFocused(false)
      }}
      style={[line, focused && { borderBottomColor: theme.tintColor }, style]}
    />
  )
})

const line = {
  fontSize: 16,
  borderBottomWidth: 1,
  borderBottomColor: '#d8d8d8',
  paddingVertical: 10,
  backgroundColor: 'transparent',
}
