import { aepRequest } from '../request/aepRequest'
import { flag, listOf, number, or, type ReadAs, reading, record, text } from '../request/reading'

/** What an appliance has reported, as the log of all appliances has it. */
export type DeviceLogEntry = ReadAs<typeof entry>
const entry = record(
  { id: number, title: or(text, ''), isRead: or(flag, true) },
  {
    msgContent: text,
    /** Stands in when `msgContent` is empty. */
    content: text,
    /** "YYYY-MM-DD HH:mm:ss" */
    ctime: text,
  },
)
const page = record({ records: listOf(entry), pages: or(number, 0) })

/** What appliances have said. The log and the notices count their ids together, so this reads both. */
export const DEVICE_LOG = 1

export const getDeviceMessageList = ({ pageNum = 1, pageSize = 10 } = {}) =>
  aepRequest(`app/message_center/device_list?pageNum=${pageNum}&pageSize=${pageSize}`, {
    method: 'GET',
  }).then(reading(page))

export const markMessagesRead = (sourceType: number, sourceIds: number[]) =>
  aepRequest('app/message_center/read', {
    method: 'POST',
    body: JSON.stringify({ sourceType, sourceIds }),
    disabledWapper: true,
  })
