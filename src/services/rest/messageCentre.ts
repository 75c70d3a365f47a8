import { bareCallsTo, callsTo } from '../request/calls'
import { date, flag, listOf, number, or, type ReadAs, readData, record, text } from '../request/readers'

const call = callsTo('app/message_center/')
const bare = bareCallsTo('app/message_center/')

/** An entry in the log of all appliances. */
export type DeviceLogEntry = ReadAs<typeof entry>
const entry = record(
  { id: number, title: or(text, ''), isRead: or(flag, true) },
  {
    msgContent: text,
    /** Shown when `msgContent` is empty. */
    content: text,
    /** "YYYY-MM-DD HH:mm:ss" */
    ctime: date,
  },
)
const page = record({ records: listOf(entry), pages: or(number, 0) })

/** `sourceType` of the appliances' log. It works for notices, too, since both take their ids from one sequence. */
export const DEVICE_LOG = 1

export const getDeviceMessageList = ({ pageNum = 1, pageSize = 10 } = {}) =>
  call('GET', `device_list?pageNum=${pageNum}&pageSize=${pageSize}`).then(readData(page))

export const markMessagesRead = (sourceType: number, sourceIds: number[]) =>
  bare('POST', 'read', { sourceType, sourceIds })
