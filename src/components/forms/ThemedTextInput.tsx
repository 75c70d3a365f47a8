/*
 * Adds an underline to `PlainTextInput` and keeps one state, whether the input has the focus. The
 * caller's style comes last in the list, so a line colour given there wins even during focus.
 */
import { useState } from 'react'
import { withTheme } from '@/theme/kit'
import { PlainTextInput, type PlainTextInputProps } from './PlainTextInput'

/** An underlined text input. The line is tinted while the input has the focus. */
export const ThemedTextInput = withTheme(function ThemedTextInput({
  theme,
  selectionColor = '#8a8a8a',
  onFocus,
  onBlur,
  style,
  ...props
}: PlainTextInputProps) {
  const [focused, setFocused] = useState(false)
  return (
    <PlainTextInput
      {...props}
      selectionColor={selectionColor}
      onFocus={(event) => {
        // The caller's handler was taken out of `props`, so it runs only because it is called
        // here.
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
