import type { StyleProp, TextInputInstance, TextInputProps, TextStyle } from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { ThemedTextInput } from '@/components/forms/ThemedTextInput'
import { fieldSheet, useFieldProps } from './fieldStyles'

export interface LoginTextInputProps extends TextInputProps {
  /** The older look. */
  underlined?: boolean
  /** Receives the text input itself, so that the field before can lead to it. */
  getInstance?: (input: TextInputInstance | null) => void
  style?: StyleProp<TextStyle>
}

/** A field of the log-in forms. */
export function LoginTextInput({ underlined, getInstance, style, ...props }: LoginTextInputProps) {
  const styles = fieldSheet.useDynamicStyle()
  const Input = underlined ? ThemedTextInput : PlainTextInput
  return (
    <Input
      {...useFieldProps()}
      {...props}
      inputRef={getInstance}
      style={[
        ...(underlined ? [styles.underlined, styles.underlinedText] : [styles.box, styles.text]),
        style,
      ]}
    />
  )
}
