import type { Ref } from 'react'
import { TextInput, type TextInputInstance, type TextInputProps } from 'react-native'
import { placeholderColour } from '@/theme/colours'
import { inputFont } from '@/theme/fonts'
import { DynamicColors, QStyleSheet, type Theme, withTheme } from '@/theme/kit'

export interface PlainTextInputProps extends TextInputProps {
  theme: Theme
  ref?: Ref<TextInputInstance>
  /** The same as `ref`, for components that can't pass on a `ref`. */
  inputRef?: Ref<TextInputInstance>
}

const NO_BREAK_SPACE = '\u00a0'

/**
 * A text input in the theme's colours. Downloaded panels use it: its properties keep their names and meanings.
 * A right-aligned input hides a space at its end: its first space is shown as a no-break space.
 */
export const PlainTextInput = withTheme(function PlainTextInput({
  theme: _theme,
  ref,
  inputRef = ref,
  style,
  value,
  onChangeText,
  ...props
}: PlainTextInputProps) {
  const right = !!style && !Array.isArray(style) && (style as { textAlign?: string }).textAlign === 'right'
  return (
    <TextInput
      placeholderTextColor={placeholderColour.useDynamicValue()}
      {...props}
      ref={inputRef}
      value={right ? value?.replace(' ', NO_BREAK_SPACE) : value}
      // The caller gets the spaces that were typed, not the ones shown.
      onChangeText={
        right ? (text: string) => onChangeText?.(text.replaceAll(NO_BREAK_SPACE, ' ')) : onChangeText
      }
      style={[inputFont, sheet.useDynamicStyle().input, style]}
    />
  )
})

const sheet = QStyleSheet.create({
  input: { color: DynamicColors.normalTextColor, textAlign: 'left', outlineStyle: 'solid', outlineWidth: 0 },
})
