import { type ReactNode, useRef, useState } from 'react'
import { type StyleProp, type TextInputInstance, View, type ViewStyle } from 'react-native'
import { CloseButton } from '@/components/buttons/CloseButton'
import { fieldColour } from '@/theme/colours'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { PasswordEye } from './PasswordEye'
import { ThemedTextInput, type ThemedTextInputProps } from './ThemedTextInput'

interface Props extends Omit<ThemedTextInputProps, 'theme' | 'style' | 'getInstance'> {
  /** Masked at first, with an eye that shows it. */
  isPassword?: boolean
  leftAddon?: ReactNode
  rightAddon?: ReactNode
  /** Of the box. */
  style?: StyleProp<ViewStyle>
}

/** A field that a typing mistake is quickly mended in. */
export function PasswordInput({ isPassword = false, leftAddon, rightAddon, style, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  const [isHidden, setHidden] = useState(isPassword)
  const input = useRef<TextInputInstance>(null)
  const clear = () => {
    props.onChangeText?.('')
    input.current?.focus()
  }
  return (
    <View style={[styles.box, style]}>
      {leftAddon}
      <ThemedTextInput
        returnKeyType="next"
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        placeholderTextColor={DynamicColors.subTitleTextColor.useDynamicValue()}
        {...props}
        getInstance={(instance) => {
          input.current = instance
        }}
        secureTextEntry={isHidden}
        style={styles.text}
      />
      {!!props.value && props.editable !== false && (
        <CloseButton size={14} color={styles.cross.color} style={styles.clear} onPress={clear} />
      )}
      {isPassword && <PasswordEye isHidden={isHidden} onPress={() => setHidden(!isHidden)} />}
      {rightAddon}
    </View>
  )
}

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
