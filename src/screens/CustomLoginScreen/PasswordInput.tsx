/*
 * Draws a password input in a boxed or an underlined look, with an eye that switches between
 * hidden and readable text.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { PasswordEye } from '@/components/forms/PasswordEye'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { ThemedTextInput } from '@/components/forms/ThemedTextInput'
import { fieldSheet, useFieldProps } from './fieldStyles'
import type { LoginTextInputProps } from './LoginTextInput'

/** A field for a password, with an eye that shows what was typed. */
export function PasswordInput({
  underlined,
  secureTextEntry,
  getInstance,
  style,
  ...props
}: LoginTextInputProps) {
  const styles = fieldSheet.useDynamicStyle()
  // The prop only gives the starting value; afterwards the eye owns this state, and a later change
  // of the prop has no effect.
  const [hidden, setHidden] = useState(secureTextEntry)
  const Input = underlined ? ThemedTextInput : PlainTextInput
  // `useFieldProps` is a hook called inside this JSX, so no early return may be put before it. The
  // caller's `style` reaches the boxed look only.
  return (
    <View style={underlined ? styles.underlined : [styles.box, styles.row]}>
      <Input
        {...useFieldProps()}
        autoCapitalize="none"
        autoCorrect={false}
        {...props}
        inputRef={getInstance}
        secureTextEntry={hidden}
        style={
          underlined ? [styles.underlinedText, { paddingRight: 56 }] : [styles.text, styles.inRow, style]
        }
      />
      <PasswordEye isHidden={hidden} onPress={() => setHidden(!hidden)} style={underlined && styles.atEnd} />
    </View>
  )
}
