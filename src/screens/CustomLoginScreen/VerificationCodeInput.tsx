import { StyleSheet, type TextInputInstance, View } from 'react-native'
import { CodeButton } from '@/components/forms/CodeButton'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { ThemedTextInput } from '@/components/forms/ThemedTextInput'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { fieldSheet, useFieldProps } from './fieldStyles'

interface VerificationCodeInputProps {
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
      <CodeButton
        countdown={countdown}
        disabled={disabled}
        loading={loading}
        isQuiet={underlined}
        onPress={props.onSendCode}
        style={underlined ? [field.atEnd, styles.atEnd] : styles.button}
      />
    </View>
  )
}

const styles = StyleSheet.create({ button: { marginHorizontal: 7 }, atEnd: { top: 7 } })
