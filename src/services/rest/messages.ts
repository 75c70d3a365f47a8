import type { DeviceIdentity } from '../device/types'
import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import {
  date,
  flag,
  number,
  or,
  orNone,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'
import { saveMerged } from '../request/saveMerged'

/** A notice to the user: an alarm, a fault, the result of a scene. */
export type NoticeMessage = ReadAs<typeof notice>
const notice = record(
  {
    id: number,
    title: or(text, ''),
    msgContent: or(text, ''),
    /** "YYYY-MM-DD HH:mm:ss" */
    ctime: or(date, ''),
    read: or(flag, true),
    /** 2 tells how a scene ended. */
    noticeType: or(number, 0),
    /** 1 alarm, 2 fault, otherwise a notice. */
    msgType: or(number, 0),
    /** How it was delivered: 0 in the app, 1 text message, 2 system, 3 phone call, 5 WeChat. */
    type: or(number, 0),
  },
  {
    /** 1 while a notice with `noticeType` 4 or 5 waits for the user's answer. */
    handle: number,
    /** How the delivery ended. */
    result: number,
    consumer: text,
    /** JSON text of an object. */
    extData: text,
    sceneId: number,
    mac: text,
    /** Product key. */
    pk: text,
  },
)

/** Which notices the user gets, and when. Further fields are sent back to the server as they came. */
export type UserNoticeSetting = ReadAs<typeof noticeSetting>
const noticeSetting = record(
  {
    /** Hours ahead of UTC; null until the app has set them. */
    zone: or(number, null),
  },
  {
    alarmMsg: flag,
    deviceMsg: flag,
    errorMsg: flag,
    linkMsg: flag,
    doNotDisturb: flag,
    jgDoNotDisturb: flag,
    beginHour: number,
    beginMinute: number,
    endHour: number,
    endMinute: number,
    /** Text messages and phone calls to the contacts of the home. */
    smsNotice: flag,
    callNotice: flag,
  },
)

const call = callsTo('app/user/notices')

/** The device or scene that notices are about; without either, all notices are meant. */
export type NoticeSource = Partial<DeviceIdentity> & { sceneId?: number }

/** The query for a source. The two calls have different names for the product key. */
function sourceQuery({ productKey, mac, sceneId }: NoticeSource, keyName: 'productKey' | 'pk') {
  if (productKey && mac) return `?${keyName}=${at(productKey)}&mac=${at(mac)}`
  return sceneId ? `?sceneId=${at(sceneId)}` : ''
}

export const getUserMessage = (source: NoticeSource = {}) =>
  call('GET', sourceQuery(source, 'productKey')).then(readList(notice))
export const readAllUserMessage = (source: NoticeSource) => call('PUT', `/read${sourceQuery(source, 'pk')}`)
export const readUserMessage = (id: number) => call('PUT', `/${at(id)}/read`)
export const deleteUserMessages = (ids: number[]) => call('DELETE', '', ids)

export const getUserMessageSetting = () => call('GET', '/setting').then(readData(orNone(noticeSetting)))
export const updateUserMessageSetting = (changes: Partial<UserNoticeSetting>) =>
  saveMerged<Partial<UserNoticeSetting>>('notices', {
    is: changes,
    load: getUserMessageSetting,
    save: (changed, setting) => call('PUT', '/setting', { ...setting, ...changed }),
  })
