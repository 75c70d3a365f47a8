/*
 * Draws a form's main button, with an optional link and an optional line to tick above it. The
 * component keeps no state: whether it is ticked, loading or disabled comes from the props, and
 * presses go back through the callbacks. The theme gives the tint of the button and the default
 * colour of the spinner.
 */
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet, type Theme, withTheme } from '@/theme/kit'

export interface FormSubmitButtonProps {
  /**
   * Supplied by withTheme, so forms that use the button don't pass it.
   */
  theme: Theme
  /**
   * Also the accessible name, so the button keeps its name while the spinner replaces the text.
   */
  title?: string
  onPress?: () => void
  disabled?: boolean
  isLoading?: boolean
  /**
   * Applied after the tint, so it can replace the background, but before the dimming of a disabled
   * button, whose opacity wins.
   */
  style?: StyleProp<ViewStyle>
  /**
   * Its colour is used for the spinner too, so both stay readable on a button with its own
   * background.
   */
  textStyle?: StyleProp<TextStyle>
  testId?: string
  /** A link above the button. */
  tips?: string
  /**
   * Only reachable when tips has a text, since the link isn't drawn otherwise.
   */
  onTipsPress?: () => void
  /** A text above the button that can be ticked; `isSelect` says whether it is. */
  radioText?: string
  /**
   * Draws a circle before the text, filled when selected. Without it the selection is only exposed
   * to accessibility tools.
   */
  isRadio?: boolean
  isSelect?: boolean
  /**
   * Has to change isSelect in the parent; a press alone alters nothing here.
   */
  onSelectPress?: () => void
}

/** The large button that sends a form. */
export const FormSubmitButton = withTheme(function FormSubmitButton(props: FormSubmitButtonProps) {
  const styles = sheet.useDynamicStyle()
  const { theme, tips, radioText, disabled, isLoading } = props
  // Loading blocks presses just as disabled does, which keeps a form from being sent again while
  // its request runs. Both also dim the button.
  const isDisabled = disabled || isLoading
  return (
    <View>
      {!!tips && (
        <TouchableOpacity accessibilityRole="link" style={styles.line} onPress={props.onTipsPress}>
          <FontText style={[styles.lineText, { color: theme.tintColor }]}>{tips}</FontText>
        </TouchableOpacity>
      )}
      {!!radioText && (
        <TouchableOpacity
          accessibilityRole="checkbox"
          aria-checked={!!props.isSelect}
          style={styles.line}
          onPress={props.onSelectPress}
        >
          {props.isRadio && <View style={[styles.circle, props.isSelect && styles.selected]} />}
          <FontText style={[styles.lineText, styles.radioText]}>{radioText}</FontText>
        </TouchableOpacity>
      )}
      <TouchableOpacity
        accessibilityRole="button"
        {...(props.testId ? testID(props.testId) : undefined)}
        accessibilityLabel={props.title}
        disabled={isDisabled}
        onPress={props.onPress}
        style={[
          styles.button,
          { backgroundColor: theme.tintColor },
          props.style,
          isDisabled && styles.disabled,
        ]}
      >
        {isLoading ? (
          <ActivityIndicator
            color={StyleSheet.flatten(props.textStyle)?.color ?? theme.normalBackgroundColor}
          />
        ) : (
          <FontText style={[styles.text, props.textStyle]}>{props.title}</FontText>
        )}
      </TouchableOpacity>
    </View>
  )
})

/**
 * The radius of the button is half of its height, 22 of 44, which makes its ends round. A caller
 * that changes the height through style has to adapt the radius as well.
 */
const sheet = QStyleSheet.create({
  line: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  lineText: { fontSize: 17, textAlign: 'center', flexShrink: 1 },
  radioText: { color: new QDynamicValue('#333', '#8E8E8E') },
  circle: {
    width: 15,
    height: 15,
    borderRadius: 8,
    borderWidth: 1,
    marginRight: 5,
    borderColor: new QDynamicValue('#A0A0A0', '#585858'),
  },
  selected: { backgroundColor: '#FFB32E', borderColor: '#FFB32E' },
  button: {
    height: 44,
    borderRadius: 22,
    marginVertical: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.6 },
  // White in light mode; dark in dark mode, where the button is bright.
  text: { fontSize: 17, lineHeight: 21, color: DynamicColors.normalBackgroundColor, textAlign: 'center' },
})
