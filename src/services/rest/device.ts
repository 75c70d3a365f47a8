import type { DeviceIdentity, DeviceRecord } from '../device/types'
import { aepRequest } from '../request/aepRequest'
import { openApiRequest2 } from '../request/openApi'
import { pathSegment as at } from '../request/path'
import {
  fields,
  filled,
  flag,
  listing,
  listOf,
  number,
  type Read,
  reading,
  record,
  text,
} from '../request/reading'
import type { RequestResult } from '../request/types'

type Id = string | number
type Values = Record<string, unknown>
type Identity = Pick<DeviceIdentity, 'mac' | 'productKey'>
interface OfDevice {
  device: DeviceRecord
}

const call = (method: string, path: string, body?: unknown) => aepRequest(path, { method, body })
/** For calls that take their JSON as it is, without the envelope. */
const bare = (method: string, path: string, body: object) =>
  aepRequest(path, { method, body: JSON.stringify(body), disabledWapper: true })

const of = ({ productKey, mac }: Identity) => `${at(productKey)}/${at(mac)}`

// --- Binding, names and the list of the user's devices

const ownedDevice: Read<DeviceRecord> = record(
  { mac: filled, productKey: filled },
  {
    sno: text,
    did: text,
    name: text,
    alias: text,
    remark: text,
    roomId: number,
    deviceSourceType: number,
    manufacturer: text,
    gid: text,
    onlineStatus: number,
  },
)

export const getUserDeviceList = () =>
  call('GET', 'app/smartHome/v2/users/devices').then(listing(ownedDevice))

export function editDeviceName({
  did,
  mac,
  name,
  productKey,
  remark,
  sno,
  deviceSourceType,
}: Partial<DeviceRecord>) {
  const query = deviceSourceType ? `?deviceSourceType=${deviceSourceType}` : ''
  return call('PUT', `app/smartHome/v2/users/devices${query}`, { did, mac, name, productKey, remark, sno })
}

export const bindDevice = (device: Partial<DeviceRecord> & { homeId: Id }) =>
  call('POST', `app/smartHome/v2/homes/${at(device.homeId)}/addDevice`, device)

export const bindQrcodeDevice = ({ homeId, content }: { homeId: Id; content: string }) =>
  call('POST', `app/smartHome/v2/homes/${at(homeId)}/addDeviceByQrCode`, content)

export const bindDeviceByShare = (device: Identity) =>
  call('POST', `app/smartHome/homes/singleDeviceSharePkAndMac/${of(device)}`, {})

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

export const unbindDevice = ({ homeId, sno }: { homeId: Id; sno: string }) =>
  call('DELETE', `app/smartHome/homes/${at(homeId)}/deleteDevice`, sno)

export const hideDevices = ({ hide, snos }: { hide: boolean; snos: (string | undefined)[] }) =>
  call('PUT', 'app/smart_home/devices/hide', { hide, snos })

export const getDeviceLastestStatus = (device: Identity) =>
  call('POST', `app/device/status/special/${of(device)}`, {}).then(
    reading(record({}, { sharePasswordEnable: flag, sharePassword: text })),
  )

// --- Commands, state and firmware of Wi-Fi devices

/** The values travel as JSON text inside the envelope. */
export const write = ({ device, data }: { device: Identity; data: Values }) =>
  call('POST', `tavemi/app/device/control/${of(device)}`, JSON.stringify(data))

export const getDeviceStatus = ({ device }: { device: Identity }) =>
  call('POST', `tavemi/app/device/status/${of(device)}`, {}).then(reading(fields))

/** Asks the device to report everything; the answer comes as ordinary reports. */
export const sendFullQueryDataApi = ({ device, body = {} }: { device: Identity; body?: unknown }) =>
  call('POST', `tavemi/app/device/issueFindStatus/${of(device)}`, body)

interface Push {
  device: Identity
  pushRecordId: Id
}
const pushed = ({ device: { mac, productKey }, pushRecordId }: Push) => ({ mac, productKey, pushRecordId })

export const confirmOTA = (push: Push) => bare('POST', 'tavemi/app/device/confirmOtaTask', pushed(push))
export const retryConfirmOTA = (push: Push) =>
  bare('POST', 'tavemi/app/device/retryPushOtaTask', pushed(push))
export const getOtaStatus = ({ device, pushRecordId }: Push) =>
  call('GET', `tavemi/app/device/otaStatus/${of(device)}/${at(pushRecordId)}`).then(
    reading(record({ status: text })),
  )

export const updateAutoLock = (autoUnlockSwitch: unknown) =>
  call('PUT', 'tavemi/app/user/auto_unlock_switch', { autoUnlockSwitch })

// --- Babies, bottles and brewing records that formula makers keep

export const queryBabyList = ({ device }: OfDevice) => call('GET', `tavemi/app/baby/${of(device)}`)
export const createBaby = ({ device, ...baby }: OfDevice & Values) =>
  call('POST', `tavemi/app/baby/${of(device)}`, baby)
export const editBaby = ({ device: _device, id, ...baby }: Partial<OfDevice> & { id: Id } & Values) =>
  call('PUT', `tavemi/app/baby/${at(id)}`, baby)
export const deleteBaby = ({ id }: Partial<OfDevice> & { id: Id }) =>
  call('DELETE', `tavemi/app/baby/${at(id)}`)

interface Bottle {
  name?: string
  icon?: unknown
  babyId?: Id
}

export const queryBottle = ({ device }: OfDevice) => call('GET', `tavemi/app/bottle/${of(device)}`)
export const createBottle = ({
  name,
  icon,
  num,
  babyId,
  bottleWeight,
}: Partial<OfDevice> & Bottle & { num?: unknown; bottleWeight?: number }) =>
  call('POST', 'tavemi/app/bottle', { name, icon, num, babyId, bottleWeight })
export const editBottle = ({ id, name, icon, babyId }: Partial<OfDevice> & Bottle & { id: Id }) =>
  call('PUT', `tavemi/app/bottle/${at(id)}`, { name, icon, babyId })
export const deleteBottle = ({ id }: Partial<OfDevice> & { id: Id }) =>
  call('DELETE', `tavemi/app/bottle/${at(id)}`)

export interface BrewingQuery {
  device: Pick<DeviceRecord, 'sno'>
  startTime: unknown
  endTime: unknown
  babyId?: Id
  bottleId?: Id
  /** Kind of record that is asked for; 1 names single brewings. */
  type?: Id
}

export const queryMilkBrewingMachineDetail = ({
  device,
  type = 1,
  current,
  size,
  startTime,
  endTime,
  babyId,
  bottleId,
}: BrewingQuery & { current?: number; size?: number }) =>
  bare('POST', `tavemi/appdataSata/foam/detail/${at(device.sno ?? '')}/${at(type)}`, {
    current,
    size,
    query: { startTime, endTime, ...(babyId && { babyId }), ...(bottleId && { bottleId }) },
  })

export const removeMilkBrewingMachineRecords = ({
  sno,
  startTime,
  endTime,
  ids,
}: {
  sno: string
  startTime: unknown
  endTime: unknown
  ids: Id[]
}) => bare('DELETE', `tavemi/appdataSata/foam/detail/batch/${at(sno)}`, { startTime, endTime, ids })

/** Records that don't name a baby or bottle are taken as the server has chosen them. */
const isOf = (record: Values, wanted: Record<string, Id | undefined>) =>
  Object.entries(wanted).every(([name, id]) => !id || String(record[name] ?? id) === String(id))

/**
 * Removes the records of a time range. The server's own call knows no baby and no bottle and would take everyone's,
 * so those of one are looked up first and removed by their ids.
 */
export async function removeMilkBrewingMachineDetail(query: BrewingQuery): Promise<RequestResult> {
  const { device, startTime, endTime, babyId, bottleId } = query
  if (!babyId && !bottleId) {
    return bare('DELETE', `tavemi/appdataSata/foam/detail/${at(device.sno ?? '')}`, { startTime, endTime })
  }
  const ids = new Set<Id>()
  for (let current = 1, known = -1; ids.size > known; current++) {
    known = ids.size
    const page = await queryMilkBrewingMachineDetail({ ...query, current, size: 200 })
    if (!page.success) return page
    const { records } = (page.data ?? {}) as { records?: (Values & { id: Id })[] }
    if (
      !Array.isArray(records) ||
      !records.every((entry) => entry?.id && isOf(entry, { babyId, bottleId }))
    ) {
      return { code: 1, message: '', success: false }
    }
    for (const { id } of records) ids.add(id)
  }
  if (!ids.size) return { code: 200, success: true, message: '' }
  return removeMilkBrewingMachineRecords({ sno: device.sno ?? '', startTime, endTime, ids: [...ids] })
}

// --- Logs

const logs: Read<{ records?: Values[]; [field: string]: any }> = record({}, { records: listOf(fields) })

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
    reading(logs),
  )

// --- Devices on another vendor's cloud

export const controlDevice = ({ device, data }: { device: Pick<DeviceRecord, 'did'>; data: Values }) =>
  openApiRequest2(`v2/devices-controller/devices/${at(device.did ?? '')}`, {
    method: 'POST',
    body: JSON.stringify({ datas: [{ attrs: data }] }),
  })

export const queryDeviceStatus = (did: string) =>
  openApiRequest2(`v1/devices-manager/devices/${at(did)}/query`, { method: 'GET' }).then(
    reading(record({}, { data: record({}, { attrs: fields, is_online: flag }) })),
  )
