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
  /** There is nowhere yet to send a code to. */
  disabled?: boolean
  onSend: () => void
  value: string
  onChangeText: (code: string) => void
  inputRef?: Ref<TextInputInstance>
}

/** The code that proves who somebody is, and the button that sends it. */
export const CodeField = ({ codes, disabled, onSend, ...field }: Props) => (
  <Field
    {...field}
    {...testID('CODE')}
    label={translate('CODE')}
    placeholder={translate('CODE')}
    maxLength={CODE_LENGTH}
    keyboardType="number-pad"
    // The phone offers the code from the message that just came.
    textContentType="oneTimeCode"
    autoComplete="one-time-code"
    after={
      <CodeButton
        countdown={codes.countdown}
        disabled={disabled}
        loading={codes.sending}
        onPress={() => codes.countdown === -1 && onSend()}
      />
    }
  />
)
