import { getExpiryTime } from '@/config/utils/text'
import type { DeviceIdentity } from '../device/types'
import { aepRequest } from '../request/aepRequest'
import { pathSegment as at } from '../request/path'
import {
  date,
  fields,
  filled,
  id,
  number,
  or,
  type Read,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'
import { entryOf, saveMerged } from '../request/saveMerged'

type Id = string | number
type Identity = Pick<DeviceIdentity, 'mac' | 'productKey'>

export type ShareDeviceEntry = ReadAs<typeof sharedDevice>
export const sharedDevice = record(
  { mac: filled, productKey: filled },
  {
    sno: text,
    deviceName: text,
    /** 1 may only look, 2 may control. */
    roleType: number,
    ctime: date,
    /** "YYYY-MM-DD HH:mm:ss"; `LONG_TIME_TEXT` for a share without end. */
    expiresTime: date,
    /** The number of users with whom the device is shared. */
    count: number,
  },
)

export const LONG_TIME_TEXT = '2099-01-01 23:59:59'

/** Somebody who may use an appliance, or who lets the user use it. */
export type DeviceShareRecord = ReadAs<typeof shareUser>
const shareUser = record(
  {
    userId: or(id, ''),
    remark: or(text, ''),
    /** As in `sharedDevice`. Users without a role may control the device. */
    roleType: or(number, 2),
    expiresTime: or(date, LONG_TIME_TEXT),
  },
  { singleDeviceShareId: id, nickname: text, mobile: text, email: text, avatar: text, shareTime: date },
)

/** The server has several names for the id of a share. */
export const normalizeShareUser: Read<DeviceShareRecord> = (value) => {
  const given = fields(value)
  const shareId = given?.singleDeviceShareId ?? given?.id ?? given?.shareId ?? given?.singleShareId
  return given && shareUser({ ...given, singleDeviceShareId: shareId })
}

/** A day without a time means the end of that day; without any time the share has no end. */
export function normalizeShareExpiresTime(time?: string | null): string {
  if (!time || time.startsWith('2099')) return LONG_TIME_TEXT
  return time.includes(' ') ? time : `${time} 23:59:59`
}

const get = (path: string) => aepRequest(path, { method: 'GET' })
const post = (path: string, body?: unknown) => aepRequest(path, { method: 'POST', body })

const bareIdentities = (devices: Identity[]) => devices.map(({ mac, productKey }) => ({ mac, productKey }))

// --- What is shared by and with the user

export const fetchMyShareDevices = () =>
  get('app/smartHome/homes/deviceListSingle').then(readList(sharedDevice))
export const fetchShareToMineDevices = () =>
  get('app/smartHome/homes/shareDeviceListV2').then(readList(sharedDevice))
export const fetchShareDevices = (type: Id) => get(`app/smart_home/homes/shareDeviceList?type=${at(type)}`)

export const fetchDeviceShareUsers = (mac: string, productKey: string) =>
  get(`app/smart_home/homes/singleDeviceShareUserList?mac=${at(mac)}&productKey=${at(productKey)}`).then(
    readList(normalizeShareUser),
  )

/** What the owner of an appliance decides about one of its users. */
export type ShareRights = Pick<
  DeviceShareRecord,
  'singleDeviceShareId' | 'roleType' | 'expiresTime' | 'remark'
>

export const updateSingleDeviceInfo = ({ singleDeviceShareId, roleType, expiresTime, remark }: ShareRights) =>
  post('app/smart_home/homes/updateSingleDeviceInfo', {
    singleDeviceShareId: Number(singleDeviceShareId),
    roleType,
    expiresTime: normalizeShareExpiresTime(expiresTime),
    remark,
  })

/** Changes only the remark; role and end stay as the server has them. */
export const remarkShare = ({ mac, productKey }: Identity, shareId: Id, remark: string) =>
  saveMerged<Partial<ShareRights>>(`share ${shareId}`, {
    is: { remark },
    load: () =>
      entryOf(
        fetchDeviceShareUsers(mac, productKey),
        (user) => String(user.singleDeviceShareId) === String(shareId) && user,
      ),
    save: (changed, user) => updateSingleDeviceInfo({ ...(user as DeviceShareRecord), ...changed }),
  })

export const cancelDeviceShareToUsers = (body: Identity & { userIds: Id[] }) =>
  post('app/smart_home/homes/deviceStopUserShare', body)
export const cancelDeviceShare = (devices: Identity[]) =>
  post('app/smart_home/homes/deviceStopShare', bareIdentities(devices))
/** Gives back devices that others have shared. */
export const removeReceiveShareDevices = (devices: Identity[]) =>
  post('app/smart_home/homes/userEndDeviceShare', bareIdentities(devices))

// --- Share records: what a link or a QR code stands for

interface Validity {
  expiryTime?: string
  expiryDays?: number
  numberLimit?: number | string
}
const endOf = ({ expiryTime, expiryDays = 1 }: Validity) => expiryTime || getExpiryTime(expiryDays)

export interface ShareSettings extends Validity {
  shareDevices?: Identity[]
  deviceRoleType?: Id
  deviceExpiredTime?: string
}

export const createDeviceShareRecord = ({
  shareDevices,
  numberLimit = 1,
  deviceRoleType,
  deviceExpiredTime,
  ...validity
}: ShareSettings) =>
  post('app/smart_home/homes/addSingleDeviceShareLog', {
    shareDevices,
    deviceExpiredTime,
    numberLimit,
    deviceRoleType,
    endTime: endOf(validity),
  }).then(readData(text))

export const updateDeviceShareRecord = ({
  code,
  numberLimit = 1,
  ...validity
}: Validity & { code: string }) =>
  post('app/smart_home/homes/updateSingleDeviceLog', {
    code,
    limitNumber: numberLimit,
    expireTime: endOf(validity),
  })

export const fetchDeviceShareRecord = (code: string) =>
  get(`app/smart_home/homes/singleDeviceLogDetails/${at(code)}`)

export const acceptDeviceShare = (shareId: Id) =>
  post(`app/smartHome/homes/singleDeviceShareV2/${at(shareId)}`)

// --- Sharing with and handing over to a named account

export const sendShareDevicesNoti = ({
  data,
  account,
  deviceRoleType,
  deviceExpiredTime,
}: {
  data: Identity[]
  account: string
  deviceRoleType: Id
  /** "YYYY-MM-DD"; the share ends with that day. */
  deviceExpiredTime: string
}) => {
  const query = [
    `account=${encodeURIComponent(account)}`,
    `deviceRoleType=${at(deviceRoleType)}`,
    `deviceExpiredTime=${encodeURIComponent(`${deviceExpiredTime} 23:59:59`)}`,
  ].join('&')
  return post(`app/smartHome/homes/sendSingleDeviceShareNotice?${query}`, data)
}

export const acceptShareDevicesNoti = (body: unknown) => post('app/smartHome/homes/acceptSingleDevice', body)

export const sendTransferNotice = ({ account, ...device }: Identity & { account: string }) =>
  post(`app/smartHome/homes/sendTransferNotice?account=${encodeURIComponent(account)}`, [device])

export const acceptSingleDeviceTransfer = (body: unknown) =>
  post('app/smartHome/homes/acceptSingleDeviceTransfer', body)

// --- Codes that invite into a home

export const createHomeShareCode = (homeId: Id) =>
  post(`tavemi/app/smart_home/homes/${at(homeId)}/share_code`).then(readData(filled))
/** The answer has the id of the joined home. */
export const acceptHomeShareCode = (code: string) =>
  post('tavemi/app/smart_home/homes/member/share_code', code).then(readData(joined))
const joined = or(record({}, { homeId: number }), {} as { homeId?: number })
