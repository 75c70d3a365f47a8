import type { Ref } from 'react'
import type { TextInputInstance } from 'react-native'
import { CodeButton } from '@/components/forms/CodeButton'
import type { useCodeRequest } from '@/components/forms/useCodeRequest'
import { Field } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'

export const CODE_LENGTH = 4

interface Props {
  codes: ReturnType<typeof useCodeRequest>
  /** No phone number or e-mail address is known yet. */
  disabled?: boolean
  onSendCode: () => void
  value: string
  onChangeText: (code: string) => void
  inputRef?: Ref<TextInputInstance>
}

/** Field for a verification code, with the button that requests one. */
export const CodeField = ({ codes, disabled, onSendCode, ...field }: Props) => (
  <Field
    {...field}
    {...testID('CODE')}
    label={translate('CODE')}
    placeholder={translate('CODE')}
    maxLength={CODE_LENGTH}
    keyboardType="number-pad"
    // The phone's keyboard suggests the code from the latest text message.
    textContentType="oneTimeCode"
    autoComplete="one-time-code"
    after={
      <CodeButton
        countdown={codes.countdown}
        disabled={disabled}
        loading={codes.sending}
        onPress={onSendCode}
      />
    }
  />
)
