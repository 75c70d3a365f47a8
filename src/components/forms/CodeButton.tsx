import { ActivityIndicator, type StyleProp, TouchableOpacity, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

interface Props {
  /** Seconds until another code may be asked for; -1 when there is nothing to wait for. */
  countdown: number
  disabled?: boolean
  loading?: boolean
  /** Pale instead of tinted. */
  isQuiet?: boolean
  onPress: () => void
  style?: StyleProp<ViewStyle>
}

/** Sends a verification code, and counts the seconds until the next one. */
export function CodeButton({ countdown, disabled, loading, isQuiet, onPress, style }: Props) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID('CODE_BUTTON')}
      disabled={disabled || loading}
      onPress={() => countdown === -1 && onPress()}
      hitSlop={7}
      style={[styles.button, isQuiet && styles.quiet, style, disabled && styles.disabled]}
    >
      {loading ? (
        <ActivityIndicator size="small" color={isQuiet ? styles.quietLabel.color : styles.label.color} />
      ) : (
        <FontText numberOfLines={1} adjustsFontSizeToFit style={[styles.label, isQuiet && styles.quietLabel]}>
          {countdown === -1 ? translate('GET') : `${countdown}${translate('SECONDS')}`}
        </FontText>
      )}
    </TouchableOpacity>
  )
}

const sheet = QStyleSheet.create({
  button: {
    minWidth: 70,
    maxWidth: 130,
    height: 36,
    paddingHorizontal: 10,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.tintColor,
  },
  quiet: {
    borderWidth: 1,
    borderColor: new QDynamicValue('#f5f5f5', '#afafaf'),
    backgroundColor: new QDynamicValue('#f5f5f5', 'transparent'),
  },
  quietLabel: { color: new QDynamicValue('rgb(101, 101, 101)', '#e8e8e8') },
  disabled: { opacity: 0.5 },
  // White in light mode; dark in dark mode, where the button is bright.
  label: { fontSize: 15, lineHeight: 20, color: DynamicColors.normalBackgroundColor },
})
