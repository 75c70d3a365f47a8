/*
 * Puts a themed label into a touch area when `text` is a string or number, and otherwise places
 * the given element there unchanged. Styles are layered from the standard look over the outlined
 * one to the caller's, with the opacity for the disabled state last. Properties not handled here
 * go on to `TouchableOpacity`.
 */
import type { ReactNode } from 'react'
import {
  type StyleProp,
  type TextStyle,
  TouchableOpacity,
  type TouchableOpacityProps,
  type ViewStyle,
} from 'react-native'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet, ThemeCompetent } from '@/theme/kit'

export interface QButtonProps extends Omit<TouchableOpacityProps, 'style' | 'onPress'> {
  /** A text, or an element that is drawn as it is. */
  text?: ReactNode
  /**
   * Called without the press event, unlike the handler of `TouchableOpacity`.
   */
  onPress?: () => void
  /**
   * Also halves the opacity. That comes after `style`, so a caller can't set an opacity of its own
   * there.
   */
  disabled?: boolean
  /** Outlined instead of filled. */
  primary?: boolean
  style?: StyleProp<ViewStyle>
  /**
   * The line height follows at 1.25 times the size, but not below 20: size 14 gives 17.5, rounded
   * to 18 and raised to 20, while size 24 gives 30.
   */
  fontSize?: number
  /**
   * Wins over `fontSize`, and has no effect when `text` is an element.
   */
  textStyle?: StyleProp<TextStyle>
  testId?: string
}

/** The standard button. Downloaded panels use it: its properties keep their names and meanings. */
export const QButton = ThemeCompetent(function QButton({
  text,
  onPress,
  disabled = false,
  primary = false,
  style,
  fontSize,
  textStyle,
  testId,
  ...others
}: QButtonProps) {
  const styles = sheet.style
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...others}
      {...(testId ? testID(testId) : undefined)}
      disabled={disabled}
      activeOpacity={disabled ? 1 : 0.5}
      onPress={() => !disabled && onPress?.()}
      style={[styles.button, primary && styles.outlined, style, { opacity: disabled ? 0.5 : 1 }]}
    >
      {typeof text === 'string' || typeof text === 'number' ? (
        <FontText
          style={[
            styles.text,
            primary && styles.outlinedText,
            fontSize !== undefined && { fontSize, lineHeight: Math.max(20, Math.round(fontSize * 1.25)) },
            textStyle,
          ]}
        >
          {text}
        </FontText>
      ) : (
        text
      )}
    </TouchableOpacity>
  )
})

const sheet = QStyleSheet.create({
  button: {
    backgroundColor: DynamicColors.tintColor,
    height: 44,
    borderRadius: 20,
    marginHorizontal: 40,
    alignItems: 'center',
    justifyContent: 'center',
  },
  outlined: { backgroundColor: 'transparent', borderWidth: 1, borderColor: DynamicColors.tintColor },
  text: {
    fontSize: 16,
    lineHeight: 20,
    padding: 4,
    textAlign: 'center',
    color: DynamicColors.normalBackgroundColor,
  },
  outlinedText: { color: DynamicColors.tintColor },
})
