/*
 * Turns each action on a device into one request and keeps no state, so the calls are independent
 * and a change here refreshes no list held elsewhere. Most requests go through `call`, the two
 * firmware confirmations through `bare`, and devices addressed by `did` through `openApiRequest2`.
 * Where callers need typed data, the answer is piped through a reader; otherwise they get it as
 * the request helper returns it.
 */
import { ownedDevice } from '../device/readers'
import type { DeviceIdentity, DeviceRecord } from '../device/types'
import { bareCallsTo, callsTo } from '../request/calls'
import { openApiRequest2 } from '../request/openApi'
import { pathSegment as at } from '../request/path'
import { fields, flag, listOf, type Read, readData, readList, record, text } from '../request/readers'

type Id = string | number
type Values = Record<string, unknown>
type Identity = Pick<DeviceIdentity, 'mac' | 'productKey'>

/**
 * The prefix is empty because the paths below start from different roots, `app/` and
 * `tavemi/app/`.
 */
const call = callsTo('')
const bare = bareCallsTo('')

/**
 * Product key comes first, then MAC. Each goes through `at` on its own, so the slash between them
 * stays a separator.
 */
const pathOf = ({ productKey, mac }: Identity) => `${at(productKey)}/${at(mac)}`

// --- Binding, names and the list of the user's devices

export const getUserDeviceList = () =>
  call('GET', 'app/smartHome/v2/users/devices').then(readList(ownedDevice))

/** The server takes name and remark together. */
export const editDeviceName = ({
  did,
  mac,
  productKey,
  sno,
  name,
  remark = '',
  deviceSourceType,
}: DeviceRecord) =>
  call(
    'PUT',
    `app/smartHome/v2/users/devices${deviceSourceType ? `?deviceSourceType=${deviceSourceType}` : ''}`,
    { did, mac, productKey, sno, name, remark },
  )

/**
 * The whole `device` is the body, so `homeId` travels twice and any extra field of the caller is
 * sent too.
 */
export const bindDevice = (device: Partial<DeviceRecord> & { homeId: Id }) =>
  call('POST', `app/smartHome/v2/homes/${at(device.homeId)}/addDevice`, device)

/**
 * The body is the bare scanned text, not an object around it.
 */
export const bindQrcodeDevice = ({ homeId, content }: { homeId: Id; content: string }) =>
  call('POST', `app/smartHome/v2/homes/${at(homeId)}/addDeviceByQrCode`, content)

export const bindDeviceByShare = (device: Identity) =>
  call('POST', `app/smartHome/homes/singleDeviceSharePkAndMac/${pathOf(device)}`, {})

export const unbindDeviceByMac = ({
  homeId,
  deviceSourceType,
  productKey,
  mac,
}: Identity & { homeId: Id; deviceSourceType?: number }) =>
  call('DELETE', `app/smartHome/v2/homes/${at(homeId)}/deleteDeviceByMac`, {
    deviceSourceType,
    productKey,
    mac,
  })

/**
 * Takes the `sno` as the bare body, whereas `unbindDeviceByMac` sends an object with product key
 * and MAC.
 */
export const unbindDevice = ({ homeId, sno }: { homeId: Id; sno: string }) =>
  call('DELETE', `app/smartHome/homes/${at(homeId)}/deleteDevice`, sno)

/**
 * One `hide` value applies to the whole list, so hiding some devices and showing others takes two
 * calls.
 */
export const hideDevices = ({ hide, snos }: { hide: boolean; snos: (string | undefined)[] }) =>
  call('PUT', 'app/smart_home/devices/hide', { hide, snos })

/**
 * Both fields are optional in the reader, so callers must expect either to be missing.
 */
export const getDeviceLastestStatus = (device: Identity) =>
  call('POST', `app/device/status/special/${pathOf(device)}`, {}).then(
    readData(record({}, { sharePasswordEnable: flag, sharePassword: text })),
  )

// --- Commands, state and firmware of Wi-Fi devices

/** The values travel as JSON text inside the envelope. */
export const write = ({ device, data }: { device: Identity; data: Values }) =>
  call('POST', `tavemi/app/device/control/${pathOf(device)}`, JSON.stringify(data))

/** The values that the cloud has last heard from a device, with their time as `status_time`. */
export const getDeviceStatus = ({ device }: { device: Identity }) =>
  call('POST', `tavemi/app/device/status/${pathOf(device)}`, {}).then(readData(fields))

/** Asks the device to report everything; the answer comes as ordinary reports. */
export const sendFullQueryDataApi = ({ device, body = {} }: { device: Identity; body?: unknown }) =>
  call('POST', `tavemi/app/device/issueFindStatus/${pathOf(device)}`, body)

interface Push {
  device: Identity
  pushRecordId: Id
}
/**
 * Picks two fields of the device, so that others, such as its `sno`, stay out of the body.
 */
const otaBody = ({ device: { mac, productKey }, pushRecordId }: Push) => ({ mac, productKey, pushRecordId })

export const confirmOTA = (push: Push) => bare('POST', 'tavemi/app/device/confirmOtaTask', otaBody(push))
export const retryConfirmOTA = (push: Push) =>
  bare('POST', 'tavemi/app/device/retryPushOtaTask', otaBody(push))
/**
 * Unlike the two confirmations, this puts the identity and the push id into the path.
 */
export const getOtaStatus = ({ device, pushRecordId }: Push) =>
  call('GET', `tavemi/app/device/otaStatus/${pathOf(device)}/${at(pushRecordId)}`).then(
    readData(record({ status: text })),
  )

/**
 * Names no device in path or body; the switch value is all that is sent.
 */
export const updateAutoLock = (autoUnlockSwitch: unknown) =>
  call('PUT', 'tavemi/app/user/auto_unlock_switch', { autoUnlockSwitch })

// --- Logs

const logs: Read<{ records?: Values[]; [field: string]: any }> = record({}, { records: listOf(fields) })

/**
 * Paging and filters all travel in the body. `records` is optional in the reader, so callers must
 * allow for an answer without it.
 */
export const logPage = ({
  condition,
  current,
  query,
  endTime,
  startTime,
  size,
}: {
  condition?: unknown
  current?: number
  query?: unknown
  endTime?: unknown
  startTime?: unknown
  size?: number
}) =>
  call('POST', 'app/smartHome/logPage', { condition, current, query, endTime, startTime, size }).then(
    readData(logs),
  )

// --- Devices on another vendor's cloud

export const controlDevice = ({ device, data }: { device: Pick<DeviceRecord, 'did'>; data: Values }) =>
  openApiRequest2(`v2/devices-controller/devices/${at(device.did ?? '')}`, {
    method: 'POST',
    body: JSON.stringify({ datas: [{ attrs: data }] }),
  })

/**
 * The values lie one level deeper than usual: `readData` opens the answer's `data`, which holds
 * another `data` with `attrs` and `is_online`. Each of these may be missing.
 */
export const queryDeviceStatus = (did: string) =>
  openApiRequest2(`v1/devices-manager/devices/${at(did)}/query`, { method: 'GET' }).then(
    readData(record({}, { data: record({}, { attrs: fields, is_online: flag }) })),
  )
