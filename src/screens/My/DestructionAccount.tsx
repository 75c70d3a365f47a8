/*
 * Deletes the user's account once a code sent to its phone number or e-mail address has been
 * entered. The channel index ties everything together: it selects the visible slide, the contact
 * that codes are requested for and the type sent with the deletion. When the server agrees, the
 * remembered account is forgotten and the session is logged out; a refusal leaves the page as it
 * was.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { View } from 'react-native'
import { Easing } from 'react-native-reanimated'
import { DeleteButton } from '@/components/buttons/DeleteButton'
import { TextButton } from '@/components/buttons/TextButton'
import { FormNote } from '@/components/forms/FormNote'
import { useCodeRequest } from '@/components/forms/useCodeRequest'
import { AnimatedTabContentSwitcher } from '@/components/frames/AnimatedTabContentSwitcher'
import { useTask } from '@/components/hooks/useTask'
import type { DrawingName } from '@/components/icons/drawings'
import { CaptchaModal } from '@/components/layers/CaptchaModal'
import { Drawing } from '@/components/pictures/SvgIcon'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { forgetLastAccount } from '@/services/account/accountData'
import { destructionAccount } from '@/services/rest/account'
import { type Refusals, showRefusal, Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { logout } from '@/stores/session'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { CODE_LENGTH, CodeField } from './CodeField'
import { withProfile } from './withProfile'

/** Type of the verification codes for deleting an account. */
const DELETION = 3
const NO_ANSWER = 0
const HOLDS_COINS = 1000014
/**
 * Answers with a text of their own. The one about coins names the coin, so the call to showRefusal
 * also passes the translated name.
 */
const REFUSALS: Refusals = {
  [NO_ANSWER]: 'MAKE_SURE_THE_NETWORK_IS_OPEN',
  [HOLDS_COINS]: 'HAS_BALANCE_CANNOT_CANCELLATION',
}

/** Ways to receive the code, in the order of their slides; the server counts them from 1. */
const CHANNELS = [
  { field: 'mobile', name: 'PHONE_NUMBER', icon: 'AppPofilePhone' },
  { field: 'email', name: 'EMAIL', icon: 'AppPofileEmail' },
] as const

/**
 * The text falls back to an empty string because a profile may lack one of the two contacts, while
 * both slides are rendered regardless.
 */
const Contact = ({ icon, text = '' }: { icon: DrawingName; text?: string }) => {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.contact}>
      <Drawing name={icon} width={56} height={56} fill={String(DynamicColors.tintColor.useDynamicValue())} />
      <FontText fontFamily="SHM" numberOfLines={2} style={styles.address}>
        {text}
      </FontText>
    </View>
  )
}

/** Deletes the account, after a verification code. */
const DestructionAccount = observer(function DestructionAccount() {
  const { userInfo } = useStore().userState
  const styles = sheet.useDynamicStyle()
  // Starts on the e-mail address only when it is the sole contact. With both contacts, or with
  // neither, it starts at 0, the phone number.
  const [channel, setChannel] = useState(() => (!userInfo.mobile && userInfo.email ? 1 : 0))
  const [code, setCode] = useState('')
  const contact = userInfo[CHANNELS[channel].field]
  const codes = useCodeRequest(contact ?? '', { type: DELETION })
  // Flips between the two indexes: 1 - 0 is 1 and 1 - 1 is 0. This works only while CHANNELS has
  // exactly two entries.
  const other = 1 - channel

  // The index is turned into the server's number here, so slide 0 is sent as type 1 and slide 1 as
  // type 2. Reordering CHANNELS without changing this line would send the wrong type.
  const [remove, isRemoving] = useTask(async () => {
    const answer = await destructionAccount({ type: channel === 0 ? 1 : 2, code })
    if (!answer.success) {
      return showRefusal(answer, 'VALI_CODE_ERR', REFUSALS, { name: translate('QEN_COIN') })
    }
    // Runs only after the server has confirmed the deletion, so a mistyped code leaves the user
    // logged in. The log-out isn't awaited, and the success message appears without waiting for
    // it.
    forgetLastAccount()
    void logout()
    Toast.success(translate('CANCELLATION_OF_SUCCESS'))
    return true
  })

  // Deletion needs a code of exactly CODE_LENGTH characters, so "123" keeps the button disabled,
  // as does a running request. Without a contact no code can be requested. The switch is offered
  // only if both contacts exist; otherwise it would lead to a slide with no address.
  return (
    <>
      <CardPage isForm>
        <AnimatedTabContentSwitcher activeIndex={channel} timing={SLIDE} style={styles.strip}>
          {CHANNELS.map(({ field, icon }) => (
            <Contact key={field} icon={icon} text={userInfo[field]} />
          ))}
        </AnimatedTabContentSwitcher>
        <FormNote text={translate('CANCELLATION_TIPS')} />
        <Card>
          <CodeField
            codes={codes}
            disabled={!contact}
            onSendCode={codes.send}
            value={code}
            onChangeText={setCode}
          />
        </Card>
        <DeleteButton
          testId="DELETE"
          text={translate('CANCELLATION_OF_ACCONUT')}
          disabled={code.length !== CODE_LENGTH || isRemoving}
          style={styles.button}
          onPress={remove}
        />
        {!!userInfo.mobile && !!userInfo.email && (
          <TextButton
            {...testID('SWITCH_VERIFY_TYPE')}
            style={styles.switch}
            onPress={() => setChannel(other)}
          >
            <FontText style={styles.switchText}>
              {translate('SWITCH_VERIFY_TYPE', { type: translate(CHANNELS[other].name) })}
            </FontText>
          </TextButton>
        )}
      </CardPage>
      <CaptchaModal {...codes.captcha} />
    </>
  )
})

/**
 * Declared below the component that uses it, as sheet is. That works because both are read while
 * rendering, after the whole module has run.
 */
const SLIDE = { duration: 200, easing: Easing.ease }

/**
 * The starting channel is worked out once, at mount, so the profile has to be there by then.
 * Without the wrapper, an account with only an e-mail address could start on the empty phone
 * slide.
 */
export default withProfile(DestructionAccount)

const sheet = QStyleSheet.create({
  strip: { flex: undefined, height: 150 },
  contact: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
  address: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
  button: { marginTop: 12, marginHorizontal: 0 },
  switch: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  switchText: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.deleteButton },
})
