/*
 * Combines a text field with a cross that empties it and an eye that reveals it. The text belongs
 * to the parent and travels through value and onChangeText, while the hidden state is kept here.
 */
import { type ReactNode, useRef, useState } from 'react'
import { type TextInputInstance, View } from 'react-native'
import { CloseButton } from '@/components/buttons/CloseButton'
import { fieldColour } from '@/theme/colours'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { PasswordEye } from './PasswordEye'
import type { PlainTextInputProps } from './PlainTextInput'
import { ThemedTextInput } from './ThemedTextInput'

/**
 * Style and inputRef are left out because the component sets both itself.
 */
interface Props extends Omit<PlainTextInputProps, 'theme' | 'style' | 'inputRef'> {
  leftAddon?: ReactNode
}

/** A password field with a button to show the text and one to clear it. */
export function PasswordInput({ leftAddon, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  const [isHidden, setHidden] = useState(true)
  const input = useRef<TextInputInstance>(null)
  // Emptying goes through the parent like typing does. The focus then returns to the field, so a
  // new password can be typed at once.
  const clear = () => {
    props.onChangeText?.('')
    input.current?.focus()
  }
  // Props spread before secureTextEntry can replace defaults such as returnKeyType, but not the
  // hiding. The cross needs a text and an editable field.
  return (
    <View style={styles.box}>
      {leftAddon}
      <ThemedTextInput
        returnKeyType="next"
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        placeholderTextColor={DynamicColors.subTitleTextColor.useDynamicValue()}
        {...props}
        inputRef={input}
        secureTextEntry={isHidden}
        style={styles.text}
      />
      {!!props.value && props.editable !== false && (
        <CloseButton size={14} color={styles.cross.color} style={styles.clear} onPress={clear} />
      )}
      <PasswordEye isHidden={isHidden} onPress={() => setHidden(!isHidden)} />
    </View>
  )
}

/**
 * The negative margin of the cross cancels the gap of 10 before the eye.
 */
const sheet = QStyleSheet.create({
  box: {
    height: 55,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 12,
    paddingLeft: 16,
    gap: 10,
    backgroundColor: fieldColour,
  },
  text: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    paddingVertical: 0,
    borderBottomWidth: 0,
    color: DynamicColors.normalTextColor,
  },
  clear: { width: 36, marginRight: -10 },
  cross: { color: DynamicColors.subTitleTextColor },
})
