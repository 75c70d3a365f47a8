import type { DeviceIdentity } from '../device/types'
import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import {
  fields,
  flag,
  listing,
  listOf,
  number,
  or,
  type ReadAs,
  reading,
  record,
  text,
} from '../request/reading'
import { saveOver } from '../request/saveOver'
import type { Look } from '../request/types'
import { NUMBER_EXISTS } from './contacts'

type Id = string | number
type Values = Record<string, unknown>

const call = callsTo('app/')

// How somebody is told about each of a device's alarms
const SETTINGS = 'device/notice_settings'
export const getDeviceNoticeSetting = (sno: string) => call('GET', `${SETTINGS}/${at(sno)}`)
/** How settings that were added for a device are found. */
const asNotice = (settings: Values[]): Look => ({
  look: () => getDeviceNoticeSetting(String(settings[0]?.sno)).then(reading(listOf(fields))),
  find: (all: Values[]) =>
    settings.every(({ cid, type }) => all.some((one) => one.cid === cid && one.type === type)),
  hasTwins: true,
})
export const addDeviceNoticeSetting = (setting: Values) =>
  call('POST', SETTINGS, setting, asNotice([setting]))
export const setDeviceNoticeSettingBatch = (settings: Values[]) =>
  call('POST', `${SETTINGS}/batch`, settings, asNotice(settings))
export const updateDeviceNoticeSetting = (setting: Values & { id: Id }) =>
  call('PUT', `${SETTINGS}/${at(setting.id)}`, setting)
export const deleteNoticeSetting = (id: Id) => call('DELETE', `${SETTINGS}/${at(id)}`)

/** What devices of a product can tell about. Failures name the product, too. */
export const getProductNoticeSetting = async (productKey: string) => ({
  ...(await call('GET', `product/${at(productKey)}/conditions`)),
  productKey,
})

// Whether a device's alarms are told at all, and by which ways

/** A way that is missing is switched off. The server's further fields are sent back as they came. */
export type SingleDeviceNoticeSetting = ReadAs<typeof waysOfDevice>
const waysOfDevice = record(
  { id: number },
  {
    /** On the phone's screen. */
    jgNotice: flag,
    smsNotice: flag,
    callNotice: flag,
  },
)

export const fetchDeviceAlarmSetting = ({ mac, productKey }: DeviceIdentity) =>
  call(
    'GET',
    `smart_home/homes/getSingleDeviceNoticeSetting?mac=${at(mac)}&productKey=${at(productKey)}`,
  ).then(reading(waysOfDevice))
export const updateDeviceAlarmSetting = (setting: SingleDeviceNoticeSetting) =>
  call('POST', 'smart_home/homes/singleDeviceNoticeSetting', setting, 'again')
/** Switches some of the ways, and leaves the others as they are by now. */
export const switchAlarmWays = (device: DeviceIdentity, is: Partial<SingleDeviceNoticeSetting>) =>
  saveOver<SingleDeviceNoticeSetting>(`alarms of ${device.productKey} ${device.mac}`, {
    is,
    load: () => fetchDeviceAlarmSetting(device),
    save: (changed, setting) => updateDeviceAlarmSetting({ ...setting, ...changed }),
  })

// Who is written to and called for a single device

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
  ).then(listing(alarmMobile))
/** The servers want this prefix beside the whole number, whatever its own is. */
export const createDeviceEmergencyContact = (
  phone: DeviceIdentity & Pick<SingleDeviceAlarmMobile, 'nickname' | 'mobile'>,
) => call('POST', 'smart_home/homes/addSingleDeviceAlarmMobile', { ...phone, areaCode: '+86' }, NUMBER_EXISTS)
export const removeDeviceEmergencyContact = (id: Id) =>
  call('POST', 'smart_home/homes/delSingleDeviceAlarmMobile', [id], 'remove')
