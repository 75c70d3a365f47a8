import { bareCallsTo, callsTo } from '../request/calls'
import { date, flag, listOf, number, or, type ReadAs, reading, record, text } from '../request/reading'

const call = callsTo('app/message_center/')
const bare = bareCallsTo('app/message_center/')

/** What an appliance has reported, as the log of all appliances has it. */
export type DeviceLogEntry = ReadAs<typeof entry>
const entry = record(
  { id: number, title: or(text, ''), isRead: or(flag, true) },
  {
    msgContent: text,
    /** Stands in when `msgContent` is empty. */
    content: text,
    /** "YYYY-MM-DD HH:mm:ss" */
    ctime: date,
  },
)
const page = record({ records: listOf(entry), pages: or(number, 0) })

/** What appliances have said. The log and the notices count their ids together, so this reads both. */
export const DEVICE_LOG = 1

export const getDeviceMessageList = ({ pageNum = 1, pageSize = 10 } = {}) =>
  call('GET', `device_list?pageNum=${pageNum}&pageSize=${pageSize}`).then(reading(page))

export const markMessagesRead = (sourceType: number, sourceIds: number[]) =>
  bare('POST', 'read', { sourceType, sourceIds }, 'again')
