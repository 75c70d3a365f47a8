/*
 * Edits a draft that lives in the contact store. The opener puts it there, the fields here and the
 * address book write to it, and this page reads it back as `edit`. The draft of the first render
 * is kept as `initial` and tells whether a contact is added or edited and whether its number
 * differs. A refused save keeps the user on the page. The footer offers saving for a new or
 * changed contact, and deletion for an untouched one.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { DeviceEventEmitter } from 'react-native'
import { DeleteButton } from '@/components/buttons/DeleteButton'
import { IconButton } from '@/components/buttons/IconButton'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useHome } from '@/components/hooks/useHome'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { Card, CardPage, Field } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { isIPhone } from '@/platform/phoneSystem'
import type { ScreenProps } from '@/screens/screenProps'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import type { EmergencyContact } from '@/services/rest/contacts'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import type { ContactParams } from './ContactList'
import { formatPhone, typedPhone } from './people'
import { CONTACT_REFUSALS } from './refusals'

/** Event that tells appliances' panels of a changed contact. */
const CHANGED_EVENT = 'onContactEditOrAdd'

/** Adds or edits the contact that the caller has put into the store. Only the home's owner can change it. */
const EditContact = observer(function EditContact({
  navigation,
  route,
}: ScreenProps<ContactParams & { isOwner?: boolean }>) {
  // Without an explicit `isOwner` the page is read-only: the fields can't be edited and there is
  // no footer.
  const { isOwner = false, type } = route.params ?? {}
  const { contact, homes, language } = useStore()
  const { edit } = contact
  const homeId = route.params?.homeId || homes.current
  useHome(homeId)
  // Typed text is stored whole in `mobile` with no area code, so it comes back exactly as typed. A
  // stored +86 number, with +86 as the user's own prefix, shows without it.
  const number = formatPhone(edit, language.phoneCode)
  // This serves as a snapshot only as long as updateEditContant puts a new object into the store.
  // If it changed the draft in place, `initial` would change along with it, and the comparisons
  // below would lose their meaning.
  const [initial] = useState(edit)
  const isNew = !initial.mobile
  const [isChanged, setChanged] = useState(false)
  const leave = useLeave()

  // Setting the flag turns the footer's delete button into the save button. It isn't set back,
  // even if the old text is typed again.
  const change = (fields: Partial<EmergencyContact>) => {
    contact.updateEditContant(fields)
    setChanged(true)
  }
  const [save, isSaving] = useTask(async () => {
    const { areaCode = language.phoneCode, mobile = '' } = initial
    // An unchanged number is sent with its stored parts and skips typedPhone, so a contact can be
    // renamed even if its number wouldn't pass the check.
    const isSameNumber = !isNew && number === formatPhone(initial, language.phoneCode)
    const phone = isSameNumber ? { areaCode, mobile } : typedPhone(number, language)
    if (!phone) return
    const fields = { name: edit.name ?? '', ...phone }
    const work = isNew
      ? contact.addContact({ ...fields, homeId })
      : contact.editContact({ ...fields, id: initial.id! })
    const answer = await whileLoading(work, translate('LOADING'))
    DeviceEventEmitter.emit(CHANGED_EVENT)
    if (!answer.success) {
      // CONTACT_REFUSALS supplies the texts for refusals with a known cause, such as a contact
      // that already exists.
      return showRefusal(answer, isNew ? 'CREATE_FAILED' : 'UPDATE_FAILED', CONTACT_REFUSALS)
    }
    // The list takes this page's place and gets the same params, so its back button can still add
    // the waiting scene step. The focus is checked because the user may have gone elsewhere during
    // the request.
    if (isNew && type === 'scene' && navigation.isFocused()) navigation.replace('ContactList', route.params)
    else leave()
    return true
  })
  const [remove] = useTask(async () => {
    const answer = await whileLoading(contact.deleteContact(edit.id!), translate('LOADING'))
    if (!answer.success) return showRefusal(answer, 'DELETE_FAILED')
    DeviceEventEmitter.emit(CHANGED_EVENT)
    leave()
    return true
  })
  const openAddressBook = async () => {
    const { permission } = await PermissionUtil.hasPermission({ key: 'CONTACTS' })
    // The permission question can take a while, so the address book opens only if this page is
    // still in front. The picked person is written straight to the store, past `change`, which is
    // why the page has to be told of it through `haveChange`.
    if (permission && navigation.isFocused()) {
      navigation.push('AddressBook', { haveChange: () => setChanged(true) })
    }
  }

  return (
    <CardPage
      isForm
      footer={
        isOwner &&
        (isNew || isChanged ? (
          <FormSubmitButton testId="SAVE" title={translate('SAVE')} isLoading={isSaving} onPress={save} />
        ) : (
          <DeleteButton testId="DELETE" text={translate('DELETE')} onPress={remove} />
        ))
      }
    >
      <Card>
        <Field
          {...testID('CONTACT_NUMBER')}
          label={number.startsWith('+') ? translate('PHONE_NUMBER') : language.phoneCode}
          accessibilityLabel={translate('PHONE_NUMBER')}
          placeholder={translate('PHONE_NUMBER')}
          keyboardType="phone-pad"
          editable={isOwner}
          value={number}
          // The typed text contains its own country prefix, or none: the stored one no longer counts.
          onChangeText={(mobile) => change({ mobile, areaCode: undefined })}
          after={
            isIPhone() &&
            isOwner && (
              <IconButton
                id="ADDRESS_BOOK"
                name={translate('ADDRESS_BOOK')}
                icon="AppPofileAvatar"
                onPress={openAddressBook}
              />
            )
          }
        />
        <Field
          {...testID('CONTACT_NAME')}
          label={translate('NICK_NAME')}
          placeholder={translate('NICK_NAME')}
          maxLength={120}
          editable={isOwner}
          value={edit.name ?? ''}
          onChangeText={(name) => change({ name })}
        />
      </Card>
    </CardPage>
  )
})

export default EditContact
