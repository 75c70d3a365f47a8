/*
 * Draws a form with a country picker, one input for a phone number or an e-mail address, and a
 * submit button. The typed text and the country's prefix are kept apart and joined only when the
 * button is pressed, and only for a phone number. Sending is left to the owner, who receives the
 * account through `onSend` and reports progress with `isSending`.
 */
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { Card, CardPage } from '@/components/Card'
import { CountryPickerModal } from '@/components/CountryPickerModal'
import { FormSubmitButton } from '@/components/FormSubmitButton'
import { TipsInput } from '@/components/TipsInput'
import { translate } from '@/config/i18n/translate'
import { getCountryForCode } from '@/config/reference/countries'
import { testID } from '@/config/utils/phone'
import { AccountPatterns } from '@/services/account/patterns'
import { useStores } from '@/stores/context'

interface Props {
  /** Of the button. */
  title: string
  isSending?: boolean
  /** Gets an e-mail address, or a phone number with its country's prefix. */
  onSend: (account: string) => void
  /**
   * Drawn below the card with the inputs, within the same page.
   */
  children?: ReactNode
}

/** Asks for the account of somebody else. */
export function AccountForm({ title, isSending, onSend, children }: Props) {
  const { language } = useStores()
  // Which kind of account this is isn't stored: the patterns are tested on the text at each
  // render, to enable the button and show or hide the area code, and once more at the press.
  const [text, setText] = useState('')
  // The function runs only for the first render, so later changes come from the picker alone. If
  // no country is found for the store's language and country, the prefix starts as `+86`.
  const [phoneCode, setPhoneCode] = useState(
    () => getCountryForCode(language.key, language.country)?.phoneCode ?? '+86',
  )
  return (
    <CardPage
      isForm
      footer={
        <FormSubmitButton
          testId="SEND"
          title={title}
          disabled={!AccountPatterns.phoneAndEmail.test(text)}
          isLoading={isSending}
          onPress={() => onSend(AccountPatterns.phone.test(text) ? phoneCode + text : text)}
        />
      }
    >
      <Card>
        <View style={{ paddingHorizontal: 18, paddingVertical: 8 }}>
          <CountryPickerModal
            language={language.key}
            country={language.country}
            isFilterByCode
            showAreaCode={!AccountPatterns.email.test(text)}
            selBtnStyle={{ marginLeft: 0 }}
            onChange={(country) => setPhoneCode(country.phoneCode)}
          />
        </View>
        <View style={{ paddingHorizontal: 18, paddingVertical: 10 }}>
          <TipsInput
            {...testID('PHONE_OR_EMAIL')}
            placeholder={translate('ENTER_PHONE_AND_EMAIL_TIPS')}
            autoCapitalize="none"
            autoCorrect={false}
            value={text}
            onChangeText={setText}
          />
        </View>
      </Card>
      {children}
    </CardPage>
  )
}
