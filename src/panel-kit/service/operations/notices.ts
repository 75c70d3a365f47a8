/*
 * Connects a panel with the device's alarm settings, contacts, presets and infrared configuration
 * on the server, and opens the pages for contacts, notifications and payments. `ids` supplies the
 * fields that identify the device and is called for each request, so the current device counts.
 * Functions that read or save contacts unwrap the answer, while most others return what the
 * request gives. Pages that edit something receive it through a store before they open.
 */
import { navigation } from '@/services/navigation'
import * as contacts from '@/services/rest/contacts'
import * as api from '@/services/rest/deviceNotices'
import * as settings from '@/services/rest/deviceSettings'
import { SecureStore } from '@/services/secureStore'
import type { Panel } from '.'

type Id = string | number

/** A notification setting for one kind of alarm. */
interface NoticeSetting {
  /**
   * Optional here, but `updateDeviceNoticeSetting` requires it to say which setting to change.
   */
  id?: Id
  enable: boolean
  cid: Id
  name: string
  type: unknown
}

/** The device's alarm notifications, contacts, balance for paid messages, and its other settings on the server. */
export const notices = ({ service, stores }: Panel) => {
  // A device without a `sno` gets an empty one, so the field is always present as a string in
  // requests.
  const ids = () => {
    const { mac, productKey, sno = '' } = service._device
    return { mac, productKey, sno }
  }
  // Copies the named fields only, so `id` and anything else a panel adds is dropped. It takes a
  // single argument, which lets `map` use it directly for a batch.
  const withDevice = ({ enable, cid, name, type }: NoticeSetting) => ({ enable, cid, name, type, ...ids() })
  const homeId = () => stores.homes.current
  // The page reads the contact from the store, so it is put there first; null starts a new
  // contact. `isOwner` is passed as true whichever home is current.
  const editContact = (contact: Partial<contacts.EmergencyContact> | null) => {
    stores.contact.pushEditContact(contact)
    navigation.navigate('EditContact', { homeId: homeId(), isOwner: true })
  }

  return {
    getDeviceNoticeSetting: () => api.getDeviceNoticeSetting(ids().sno),
    addDeviceNoticeSetting: (setting: NoticeSetting) => api.addDeviceNoticeSetting(withDevice(setting)),
    setDeviceNoticeSettingBatch: (list: NoticeSetting[]) =>
      api.setDeviceNoticeSettingBatch(list.map(withDevice)),
    /** This request's field is called `productkey`, in lower case. */
    updateDeviceNoticeSetting(setting: NoticeSetting & { id: Id }) {
      // Renames the key and leaves the old spelling out of `rest`. The `id` is added again below
      // because `withDevice` has dropped it.
      const { productKey: productkey, ...rest } = withDevice(setting)
      return api.updateDeviceNoticeSetting({ ...rest, productkey, id: setting.id })
    },
    deleteNoticeSetting: (id: Id) => api.deleteNoticeSetting(id),
    getProductNoticeSetting: () => api.getProductNoticeSetting(ids().productKey),
    fetchDeviceAlarmSetting: () => api.rawDeviceAlarmSetting(ids()),
    // Only these two fields are sent, whatever else the setting contains.
    updateDeviceAlarmSetting: ({ id, jgNotice }: api.SingleDeviceNoticeSetting) =>
      api.updateDeviceAlarmSetting({ id, jgNotice }),

    async getContactList() {
      const { success, data } = await contacts.rawContactList(homeId())
      // A failed request looks the same to the panel as a home without contacts.
      return success ? data : []
    },
    async getDeviceContacts() {
      const { success, data } = await contacts.getDeviceContacts(ids().sno)
      return success ? data : []
    },
    // Here the product key is called `pk`. The device's fields follow the record, so a record
    // can't name another device. A failure gives null, where the two readers above give an empty
    // list.
    async setDeviceContacts(record: Record<string, unknown>) {
      const { productKey: pk, mac, sno } = ids()
      const answer = await contacts.setDeviceContacts({ ...record, pk, mac, did: service._device.did, sno })
      return answer.success ? answer.data : null
    },
    goToContactList: () => navigation.navigate('ContactList', { homeId: homeId() }),
    goAddContact: () => editContact(null),
    goEditContact: editContact,

    goToDeviceNoti() {
      // Starts with no edited messages and names the device, before the page opens.
      stores.messages.setEditDeviceMessages({ content: [], device: service._device })
      navigation.navigate('DeviceNotification')
    },
    getBalance: () => stores.wallet.getBalance(),
    goCharge: () => navigation.navigate('Charge'),
    // Passes the device along, unlike `goCharge`, as the record page is opened for one device.
    goConsumeRecord: () => navigation.navigate('ConsumeRecord', { device: service._device }),

    getPreset: () => settings.getDevicePreset(ids().sno),
    /** Answers "not supported" although the preset was saved: panels have always got this answer. */
    async setPreset(fields: Record<string, unknown>) {
      const userId = await SecureStore.getItem('userId')
      // The panel's fields come last, so they can replace the empty remark and even the
      // identifying fields. The user's id is read from the secure store for each call.
      await settings.setDevicePreset({ ...ids(), userId, remark: '', ...fields })
      return { success: false, message: '暂不支持' }
    },
    // Identified by `mac` and product key, without `sno`; reading and writing must use the same
    // pair to reach the same configuration.
    getInfraRedConfig: () => settings.getConfig(ids().mac, ids().productKey),
    updateInfraRedConfig: (config: unknown) => settings.setConfig(ids().mac, ids().productKey, config),
  }
}
