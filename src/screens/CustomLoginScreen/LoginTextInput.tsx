import type { StyleProp, TextInputInstance, TextInputProps, TextStyle } from 'react-native'
import { PlainTextInput } from '@/components/PlainTextInput'
import { fieldSheet, useFieldProps } from './fieldStyles'

export interface LoginTextInputProps extends TextInputProps {
  /** Receives the text input itself, so that the field before can lead to it. */
  getInstance?: (input: TextInputInstance | null) => void
  style?: StyleProp<TextStyle>
}

/** A field of the log-in forms. */
export function LoginTextInput({ getInstance, style, ...props }: LoginTextInputProps) {
  const styles = fieldSheet.useDynamicStyle()
  return (
    <PlainTextInput
      {...useFieldProps()}
      {...props}
      inputRef={getInstance}
      style={[styles.box, styles.text, style]}
    />
  )
}
