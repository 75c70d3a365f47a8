import type { DeviceIdentity } from '../device/types'
import { aepRequest } from '../request/aepRequest'
import { pathSegment as at } from '../request/path'

/** Something that the server tells the user: an alarm, a fault, the result of a scene. */
export interface NoticeMessage {
  id: number
  title: string
  msgContent: string
  /** "YYYY-MM-DD HH:mm:ss" */
  ctime: string
  read: boolean
  /** 1 for notices of types 4 and 5 that still wait for the user. */
  handle?: number
  /** 2 tells how a scene ended. */
  noticeType: number
  /** 1 alarm, 2 fault, otherwise a notice. */
  msgType: number
  /** How it was delivered: 0 in the app, 1 text message, 2 system, 3 phone call, 5 WeChat. */
  type: number
  /** How the delivery ended. */
  result?: number
  consumer?: string
  /** JSON text of an object. */
  extData?: string
  sceneId?: number
  mac?: string
  /** Product key. */
  pk?: string
}

/** What the user wants to hear of, and when. The server's further fields are sent back as they came. */
export interface UserNoticeSetting {
  alarmMsg: boolean
  deviceMsg: boolean
  errorMsg: boolean
  linkMsg: boolean
  doNotDisturb: boolean
  jgDoNotDisturb: boolean
  beginHour: number
  beginMinute: number
  endHour: number
  endMinute: number
  /** Hours from UTC; null until the app has told them. */
  zone: number | null
}

const call = <T = any>(method: string, path: string, body?: unknown) =>
  aepRequest<T>(`app/user/notices${path}`, { method, body })

/** The notices of a device, of a scene, or all. */
export function getUserMessage({
  productKey,
  mac,
  sceneId,
}: Partial<DeviceIdentity> & { sceneId?: number } = {}) {
  const ofScene = sceneId ? `?sceneId=${at(sceneId)}` : ''
  return call<NoticeMessage[]>(
    'GET',
    productKey && mac ? `?productKey=${at(productKey)}&mac=${at(mac)}` : ofScene,
  )
}

export const getUserMessageSetting = () => call<UserNoticeSetting>('GET', '/setting')
export const updateUserMessageSetting = (setting: Partial<UserNoticeSetting>) =>
  call('PUT', '/setting', setting)
