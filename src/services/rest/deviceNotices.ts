import type { DeviceIdentity } from '../device/types'
import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import { flag, number, or, orNone, type ReadAs, readData, readList, record, text } from '../request/readers'
import { saveMerged } from '../request/saveMerged'

type Id = string | number
type Values = Record<string, unknown>

const call = callsTo('app/')

// Notices for each of a device's alarms
const SETTINGS = 'device/notice_settings'
export const getDeviceNoticeSetting = (sno: string) => call('GET', `${SETTINGS}/${at(sno)}`)
export const addDeviceNoticeSetting = (setting: Values) => call('POST', SETTINGS, setting)
export const setDeviceNoticeSettingBatch = (settings: Values[]) => call('POST', `${SETTINGS}/batch`, settings)
export const updateDeviceNoticeSetting = (setting: Values & { id: Id }) =>
  call('PUT', `${SETTINGS}/${at(setting.id)}`, setting)
export const deleteNoticeSetting = (id: Id) => call('DELETE', `${SETTINGS}/${at(id)}`)

/** The alarms that devices of a product can raise. `productKey` is in the answer even if the request fails. */
export const getProductNoticeSetting = async (productKey: string) => ({
  ...(await call('GET', `product/${at(productKey)}/conditions`)),
  productKey,
})

// The ways in which a device's alarms are sent

/** A way that is missing is switched off. Further fields are sent back to the server as they came. */
export type SingleDeviceNoticeSetting = ReadAs<typeof waysOfDevice>
const waysOfDevice = orNone(
  record(
    { id: number },
    {
      /** Push notices on the phone. */
      jgNotice: flag,
      smsNotice: flag,
      callNotice: flag,
    },
  ),
)

/** As the server sends them, for panels. */
export const rawDeviceAlarmSetting = ({ mac, productKey }: DeviceIdentity) =>
  call('GET', `smart_home/homes/getSingleDeviceNoticeSetting?mac=${at(mac)}&productKey=${at(productKey)}`)
export const fetchDeviceAlarmSetting = (device: DeviceIdentity) =>
  rawDeviceAlarmSetting(device).then(readData(waysOfDevice))
export const updateDeviceAlarmSetting = (setting: SingleDeviceNoticeSetting) =>
  call('POST', 'smart_home/homes/singleDeviceNoticeSetting', setting)
/** Switches some of the ways; the others stay as they are on the server. */
export const switchAlarmWays = (device: DeviceIdentity, is: Partial<SingleDeviceNoticeSetting>) =>
  saveMerged<SingleDeviceNoticeSetting>(`alarms of ${device.productKey} ${device.mac}`, {
    is,
    load: () => fetchDeviceAlarmSetting(device),
    save: (changed, setting) => updateDeviceAlarmSetting({ ...setting, ...changed }),
  })

// Phone numbers that get a single device's alarms

export type SingleDeviceAlarmMobile = ReadAs<typeof alarmMobile>
const alarmMobile = record({
  id: number,
  nickname: or(text, ''),
  /** The whole number, such as "+8613800000001". */
  mobile: or(text, ''),
})

export const fetchDeviceEmergencyContacts = ({ mac, productKey }: DeviceIdentity) =>
  call(
    'GET',
    `smart_home/homes/singleDeviceAlarmMobileList?mac=${at(mac)}&productKey=${at(productKey)}`,
  ).then(readList(alarmMobile))
/** The server wants "+86" as `areaCode`, whatever prefix the number itself has. */
export const createDeviceEmergencyContact = (
  phone: DeviceIdentity & Pick<SingleDeviceAlarmMobile, 'nickname' | 'mobile'>,
) => call('POST', 'smart_home/homes/addSingleDeviceAlarmMobile', { ...phone, areaCode: '+86' })
export const removeDeviceEmergencyContact = (id: Id) =>
  call('POST', 'smart_home/homes/delSingleDeviceAlarmMobile', [id])
