/*
 * Adds and deletes the contacts of the open appliance, which have requests of their own, apart
 * from the contact store that a home's contacts use. A typed number is read with the picked
 * country, compared with the loaded list and then sent together with the nickname. After a
 * successful change the list is fetched again rather than edited here. The form doesn't depend on
 * the list and stays on the page while that loads or fails.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { QButton } from '@/components/buttons/QButton'
import { TextButton } from '@/components/buttons/TextButton'
import { useTask } from '@/components/hooks/useTask'
import { CountryPickerModal } from '@/components/layers/CountryPickerModal'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage, Field, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import * as api from '@/services/rest/deviceNotices'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { DynamicColors } from '@/theme/kit'
import { TipLine } from '../DeviceInfo/TipLine'
import { typedPhone } from './people'

/** People who get text messages and calls about alarms of the open appliance. */
const DeviceEmergencyContact = observer(function DeviceEmergencyContact() {
  const { deviceList, language, wallet } = useStore()
  const { mac = '', productKey = '' } = deviceList.activeDevice ?? {}
  // Both codes sit in one state, so the picker replaces them together and the prefix can't belong
  // to another country than the one shown.
  const [picked, setCountry] = useState({
    countryCode: language.country,
    phoneCode: language.phoneCode,
  })
  const { countryCode, phoneCode } = picked
  const [nickname, setNickname] = useState('')
  const [phone, setPhone] = useState('')
  const phones = useLoad(() => api.fetchDeviceEmergencyContacts({ mac, productKey }), `${productKey} ${mac}`)
  // `void` makes the effect return nothing, as React would take a returned value for a cleanup
  // function. The tip below compares with exactly 0, so a balance that isn't known yet shows no
  // tip.
  useEffect(() => void wallet.getBalance(), [wallet])

  const [add] = useTask(async () => {
    const typed = typedPhone(phone, { country: countryCode, phoneCode })
    // typedPhone has already shown its hint when it gives nothing.
    if (!typed) return
    // These contacts keep prefix and number in one string: +86 and 13800000001 become
    // +8613800000001. The number is therefore compared in full, and the same digits under another
    // prefix are no duplicate.
    const mobile = typed.areaCode + typed.mobile
    // While the list isn't loaded there is nothing to compare with, and the number is sent without
    // this check.
    if (phones.data?.some((one) => one.mobile === mobile)) return Toast.error(translate('号码重复'))
    const work = api.createDeviceEmergencyContact({ mac, productKey, nickname, mobile })
    const answer = await whileLoading(work)
    if (answer.success) await phones.renew()
    else showRefusal(answer, 'CREATE_FAILED')
  })
  // `id` is the contact's id from the loaded list, not its position, so it stays right when the
  // list changes.
  const [remove] = useTask(async (id: number) => {
    const answer = await whileLoading(api.removeDeviceEmergencyContact(id))
    if (answer.success) await phones.renew()
    else showRefusal(answer, 'DELETE_FAILED')
  })

  return (
    <CardPage isForm>
      {wallet.balance === 0 && <TipLine mark="alert" text={translate('NO_BALANCE_TIPS')} />}
      <Card>
        <CountryPickerModal
          language={language.key}
          country={countryCode}
          selBtnStyle={{ marginLeft: 0, minHeight: 60, paddingHorizontal: 18 }}
          onChange={setCountry}
        />
        <Field
          {...testID('ALARM_PHONE_NAME')}
          label={translate('NICK_NAME')}
          placeholder={translate('NICK_NAME')}
          maxLength={20}
          value={nickname}
          onChangeText={setNickname}
        />
        <Field
          {...testID('ALARM_PHONE')}
          label={phone.startsWith('+') ? translate('PHONE_NUMBER') : phoneCode}
          accessibilityLabel={translate('PHONE_NUMBER')}
          placeholder={translate('PHONE_INPUT_PLACEHOLDER')}
          keyboardType="phone-pad"
          value={phone}
          onChangeText={setPhone}
        />
      </Card>
      <QButton testId="ADD_CONTACT" text={translate('ADD_CONTACT')} onPress={add} />
      {!phones.data && <LoadState of={phones} />}
      {phones.data?.map(({ id, nickname: name, mobile }) => (
        <Card key={id}>
          <Row {...testID(`ALARM_PHONE_${id}`)} label={name || mobile} note={name && mobile}>
            <TextButton
              {...testID('DELETE')}
              textStyle={{ color: DynamicColors.deleteButton.value, fontSize: 15, lineHeight: 44 }}
              onPress={() => remove(id)}
            >
              {translate('DELETE')}
            </TextButton>
          </Row>
        </Card>
      ))}
    </CardPage>
  )
})

export default DeviceEmergencyContact
