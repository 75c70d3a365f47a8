import type { DeviceIdentity } from '../device/types'
import { aepRequest } from '../request/aepRequest'
import { pathSegment as at } from '../request/path'

type Id = string | number
type Values = Record<string, unknown>

const call = (method: string, path: string, body?: unknown) => aepRequest(`app/${path}`, { method, body })

// How somebody is told about each of a device's alarms
const SETTINGS = 'device/notice_settings'
export const getDeviceNoticeSetting = (sno: string) => call('GET', `${SETTINGS}/${at(sno)}`)
export const addDeviceNoticeSetting = (setting: Values) => call('POST', SETTINGS, setting)
export const setDeviceNoticeSettingBatch = (settings: Values[]) => call('POST', `${SETTINGS}/batch`, settings)
export const updateDeviceNoticeSetting = (setting: Values & { id: Id }) =>
  call('PUT', `${SETTINGS}/${at(setting.id)}`, setting)
export const deleteNoticeSetting = (id: Id) => call('DELETE', `${SETTINGS}/${at(id)}`)

/** What devices of a product can tell about. Failures name the product, too. */
export const getProductNoticeSetting = async (productKey: string) => ({
  ...(await call('GET', `product/${at(productKey)}/conditions`)),
  productKey,
})

// Whether a device's alarms are told at all, and by which ways

/** A way that is missing is switched off. */
export interface SingleDeviceNoticeSetting {
  id: Id
  /** On the phone's screen. */
  jgNotice?: boolean
  smsNotice?: boolean
  callNotice?: boolean
}

export const fetchDeviceAlarmSetting = ({ mac, productKey }: DeviceIdentity) =>
  call('GET', `smart_home/homes/getSingleDeviceNoticeSetting?mac=${at(mac)}&productKey=${at(productKey)}`)
export const updateDeviceAlarmSetting = (setting: SingleDeviceNoticeSetting) =>
  call('POST', 'smart_home/homes/singleDeviceNoticeSetting', setting)
