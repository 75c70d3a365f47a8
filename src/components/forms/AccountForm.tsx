/*
 * Lets the user type an e-mail address or a phone number and hands it on as one account text.
 * AccountForm holds the typed text and the chosen phone prefix, and joins them through accountName
 * only when the button is pressed. AccountOffer wraps it with a request: it sends the account,
 * shows a refusal or reports success, and then leaves the page.
 */
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { CountryPickerModal } from '@/components/layers/CountryPickerModal'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getCountryForCode } from '@/config/reference/countries'
import { testID } from '@/config/utils/testID'
import { AccountPatterns, accountName } from '@/services/account/patterns'
import type { RequestResult } from '@/services/request/types'
import { type Refusals, showServerMessage, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { DynamicColors } from '@/theme/kit'
import { FormSubmitButton } from './FormSubmitButton'
import { TipsInput } from './TipsInput'

interface Props {
  /** Text of the button. */
  title: string
  /**
   * Shows the spinner in the button and blocks it, so the same account isn't sent twice.
   */
  isSending?: boolean
  /** Gets an e-mail address, or a phone number with its country's prefix. */
  onSend: (account: string) => void
  /**
   * Shown below the card with the field.
   */
  children?: ReactNode
}

/** A page to type the account of somebody else. */
export function AccountForm({ title, isSending, onSend, children }: Props) {
  const { language } = useStore()
  const grey = DynamicColors.subTitleTextColor.useDynamicValue()
  const [text, setText] = useState('')
  // Only the first render reads the country of the store; after that the prefix changes through
  // the picker alone. A country that isn't found gives '+86'.
  const [phoneCode, setPhoneCode] = useState(
    () => getCountryForCode(language.key, language.country)?.phoneCode ?? '+86',
  )
  // The button stays disabled until the text matches phoneAndEmail. Once it matches the e-mail
  // pattern, the picker no longer shows the area code, which only matters for phone numbers.
  return (
    <CardPage
      isForm
      footer={
        <FormSubmitButton
          testId="SEND"
          title={title}
          disabled={!AccountPatterns.phoneAndEmail.test(text)}
          isLoading={isSending}
          onPress={() => onSend(accountName(text, phoneCode))}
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
            placeholderTextColor={grey}
            autoCapitalize="none"
            autoCorrect={false}
            clearButtonMode="while-editing"
            value={text}
            onChangeText={setText}
          />
        </View>
      </Card>
      {children}
    </CardPage>
  )
}

/**
 * Text keys for particular refusals, handed to showServerMessage together with 'INVITE_ERROR'.
 */
const REFUSALS: Refusals = { 1000000: 'ACCOUNT_NOT_REGISTER', 2000069: 'CAN_NOT_SHARE_SELF' }
const LOADING_BOX_DELAY = 2000
/**
 * Milliseconds between the call of onDone and leaving the page.
 */
const CLOSE_DELAY = 500

/**
 * The sending state and the handler are omitted because AccountOffer supplies both itself.
 */
interface OfferProps extends Omit<Props, 'isSending' | 'onSend'> {
  offer: (account: string) => Promise<RequestResult>
  /** Shows the message of success. */
  onDone: () => void
}

/** A page that offers something, such as a shared appliance, to the account typed there, and then closes. */
export function AccountOffer({ offer, onDone, ...form }: OfferProps) {
  const leave = useLeave()
  const [send, isSending] = useTask(async (account: string) => {
    const answer = await whileLoading(offer(account), '', LOADING_BOX_DELAY)
    // After a refusal neither onDone nor leave runs: the page stays open with the typed account,
    // which can be corrected and sent again.
    if (!answer.success) return showServerMessage(answer, 'INVITE_ERROR', REFUSALS)
    onDone()
    setTimeout(leave, CLOSE_DELAY)
    return true
  })
  return <AccountForm {...form} isSending={isSending} onSend={send} />
}
