import { ActivityIndicator, type TextInputInstance, TouchableOpacity, View } from 'react-native'
import { PlainTextInput } from '@/components/PlainTextInput'
import { ThemedTextInput } from '@/components/ThemedTextInput'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { fieldSheet, useFieldProps } from './fieldStyles'

export interface VerificationCodeInputProps {
  /** The older look. */
  underlined?: boolean
  value: string
  onChangeText: (code: string) => void
  /** Seconds until another code may be asked for; -1 when there is nothing to wait for. */
  countdown: number
  disabled?: boolean
  loading?: boolean
  onSendCode: () => void
  getInstance?: (input: TextInputInstance | null) => void
  onFocus?: () => void
  onBlur?: () => void
}

/** The field for a verification code, and the button that sends one. */
export function VerificationCodeInput(props: VerificationCodeInputProps) {
  const { value, countdown, disabled, loading, underlined } = props
  const field = fieldSheet.useDynamicStyle()
  const styles = sheet.useDynamicStyle()
  const Input = underlined ? ThemedTextInput : PlainTextInput
  return (
    <View style={underlined ? field.underlined : [field.box, field.row]}>
      <Input
        {...testID('CODE')}
        value={value}
        onChangeText={props.onChangeText}
        onFocus={props.onFocus}
        onBlur={props.onBlur}
        inputRef={props.getInstance}
        maxLength={4}
        keyboardType="number-pad"
        // The phone offers the code from the message that just came.
        textContentType="oneTimeCode"
        autoComplete="one-time-code"
        placeholder={translate('VERIFICATION_CODE')}
        {...useFieldProps()}
        style={underlined ? [field.underlinedText, { paddingRight: 90 }] : [field.text, field.inRow]}
      />
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('CODE_BUTTON')}
        disabled={disabled || loading}
        onPress={props.onSendCode}
        hitSlop={7}
        style={[styles.button, underlined && [field.atEnd, styles.quiet], disabled && styles.disabled]}
      >
        {loading ? (
          <ActivityIndicator size="small" color={underlined ? styles.quietLabel.color : '#fff'} />
        ) : (
          <FontText
            numberOfLines={1}
            adjustsFontSizeToFit
            style={[styles.label, underlined && styles.quietLabel]}
          >
            {countdown === -1 ? translate('GET') : `${countdown}${translate('SECONDS')}`}
          </FontText>
        )}
      </TouchableOpacity>
    </View>
  )
}

const sheet = QStyleSheet.create({
  button: {
    minWidth: 70,
    maxWidth: 130,
    height: 36,
    marginHorizontal: 7,
    paddingHorizontal: 10,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.tintColor,
  },
  quiet: {
    top: 7,
    marginHorizontal: 0,
    borderWidth: 1,
    borderColor: new QDynamicValue('#f5f5f5', '#afafaf'),
    backgroundColor: new QDynamicValue('#f5f5f5', 'transparent'),
  },
  quietLabel: { color: new QDynamicValue('rgb(101, 101, 101)', '#e8e8e8') },
  disabled: { opacity: 0.5 },
  label: { fontSize: 15, lineHeight: 20, color: '#fff' },
})
