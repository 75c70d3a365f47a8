import { bareCallsTo, callsTo } from '../request/calls'
import { pathSegment as at, queryText } from '../request/path'
import {
  date,
  filled,
  flag,
  listOf,
  number,
  or,
  type Read,
  type ReadAs,
  reading,
  record,
  text,
} from '../request/reading'

type Id = string | number
type Values = Record<string, unknown>

const call = callsTo('tavemi/')
const bare = bareCallsTo('tavemi/')

/** From and to, in milliseconds. */
interface Range {
  startTime: number
  endTime: number
}
interface Paging {
  current?: number
  size?: number
}

// --- Records of several pumps, one by one and added up

/** One page of a list that may be long. */
export const pageOf = <T>(entry: Read<T>) =>
  record({}, { records: listOf(entry), pages: number, current: number, total: number })
/** What is no list at all is no answer. */
export const arrayOf =
  <T>(entry: Read<T>): Read<T[]> =>
  (value) =>
    Array.isArray(value) ? listOf(entry)(value) : undefined

const dated = record({ date })
const recordPage = pageOf(dated)

export const querySuckRecordDetailV2 = ({
  snoList,
  startTime,
  endTime,
  current = 1,
  size = 10,
}: Range & Paging & { snoList: string[] }) =>
  bare('POST', 'appdataSata/v2/detail', { query: { snoList, startTime, endTime }, size, current }).then(
    reading(recordPage),
  )

export const querySuckRecordAggDataV2 = ({
  snoList,
  startTime,
  endTime,
  attrs = '',
  aggregatorType = 'SUM',
  unitType = '',
  fillMissingDays = false,
}: Range & {
  snoList: string[]
  attrs?: string
  aggregatorType?: string
  unitType?: string
  fillMissingDays?: boolean
}) =>
  call(
    'GET',
    `appdataSata/v2/aggData?${queryText({
      snoList: snoList.join(','),
      startTime,
      endTime,
      attrs,
      aggregatorType,
      unitType,
      fillMissingDays,
    })}`,
  ).then(reading(arrayOf(dated)))

// --- Whose records count

export const SYNC_DEVICE_TYPE_BREAST_PUMP = 1
export const SYNC_DEVICE_TYPE_MILK_MAKER = 2

/** An appliance whose records may count among the user's, also one that was given away. */
export type SyncDevice = ReadAs<typeof syncDevice>
const syncDevice = record(
  { sno: filled, name: or(text, ''), synced: or(flag, false), bound: or(flag, false) },
  { productKey: text },
)
export const syncDevices = arrayOf(syncDevice)

export const fetchSuckDevices = () => call('GET', 'appdataSata/v2/suckDevices').then(reading(syncDevices))

export const updateSyncConfig = (
  configs: Pick<SyncDevice, 'sno' | 'synced'>[],
  deviceType = SYNC_DEVICE_TYPE_BREAST_PUMP,
) => bare('POST', 'appdataSata/v2/syncConfig', { deviceType, configs })

// --- Single records

const RECORDS = 'app/deviceRecordSuck'

/** `logDate` is "YYYY-MM-DD HH:mm:ss" of a local time; millilitres and seconds. */
interface ManualPumping {
  logDate: string
  leftMilkAmount: number
  rightMilkAmount: number
  duration: number
}

export const addManualSuckRecord = (record: ManualPumping) =>
  call('POST', `${RECORDS}/addManualSuckRecord`, { ...record })
export const addSuckRecord = (record: Values) => call('POST', `${RECORDS}/addSuckRecord`, { ...record })
export const editSuckRecord = (id: Id, record: Values) =>
  call('POST', `${RECORDS}/editSuckRecord/${at(id)}`, { ...record })
export const deleteSuckRecord = (id: Id, sno: string) =>
  call('DELETE', `${RECORDS}/editSuckRecord/${at(sno)}/${at(id)}`)
export const batchDeleteSuckRecord = (ids: unknown) => call('DELETE', `${RECORDS}/batchDel`, ids)

export const querySuckRecord = ({
  sno,
  startTime,
  endTime,
  current = 1,
  size = 10,
}: Partial<Range> & Paging & { sno: string }) =>
  bare('POST', `appdataSata/detail/${at(sno)}`, { query: { endTime, startTime }, size, current })

// --- Weekly reports

type Report = 'totalAnalysis' | 'timeAnalysis' | 'leftRightAnalysis' | 'ppAnalysis'

export const suckWeeklyReport = (
  report: Report,
  { startTime, endTime, productKey }: Range & { productKey?: string },
) => call('POST', `app/suckWeeklyReport/${report}`, { startTime, endTime, productKey })

/** Without a product all pumps count. */
export const suckWeeklyReportPpCurve = ({
  startTime,
  endTime,
  productKey,
}: Range & { productKey?: string }) =>
  call('POST', 'app/suckWeeklyReport/ppCurve', { startTime, endTime, ...(productKey && { productKey }) })
