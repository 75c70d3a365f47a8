import dayjs from 'dayjs'
import { parseSuckRecordItem } from '../records/records'
import { addOnce } from '../request/addOnce'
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
  readData,
  record,
  text,
} from '../request/readers'

type Id = string | number
type Values = Record<string, unknown>

const call = callsTo('tavemi/')
const bare = bareCallsTo('tavemi/')

/** Times in milliseconds since 1970. */
interface Range {
  startTime: number
  endTime: number
}
interface Paging {
  current?: number
  size?: number
}

// --- Records of several pumps, one by one and added up

/** Reads one page of a list; `entry` reads each record on it. */
export const pageOf = <T>(entry: Read<T>) =>
  record({}, { records: listOf(entry), pages: number, current: number, total: number })
/** Reads an array; anything else is undefined, which makes the answer a failure. */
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
    readData(recordPage),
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
  ).then(readData(arrayOf(dated)))

// --- Appliances whose records are counted

export const SYNC_DEVICE_TYPE_BREAST_PUMP = 1
export const SYNC_DEVICE_TYPE_MILK_MAKER = 2

/** An appliance whose records can be counted among the user's, even after it was given away. */
export type SyncDevice = ReadAs<typeof syncDevice>
const syncDevice = record(
  { sno: filled, name: or(text, ''), synced: or(flag, false), bound: or(flag, false) },
  { productKey: text },
)
export const syncDevices = arrayOf(syncDevice)

export const fetchSuckDevices = () => call('GET', 'appdataSata/v2/suckDevices').then(readData(syncDevices))

/** Takes all devices that were listed, not only the changed ones. */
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

/** A query for the records of the second that `logDate` names. */
export const secondOf = (logDate: string) => {
  const startTime = dayjs(logDate).valueOf()
  return { snoList: [], startTime, endTime: startTime + 999 }
}

export const addManualSuckRecord = (record: ManualPumping) =>
  addOnce(
    record,
    () => call('POST', `${RECORDS}/addManualSuckRecord`, record),
    () => querySuckRecordDetailV2({ ...secondOf(record.logDate), size: 100 }),
    (listed) => {
      const { sno, leftMilkAmount, rightMilkAmount, duration } = parseSuckRecordItem(listed)
      return (
        !sno &&
        leftMilkAmount === record.leftMilkAmount &&
        rightMilkAmount === record.rightMilkAmount &&
        duration === record.duration
      )
    },
  )
/** The server may merge the record into the one that the pump itself has reported. */
export const addSuckRecord = (record: Values) => call('POST', `${RECORDS}/addSuckRecord`, record)
export const editSuckRecord = (id: Id, record: Values) =>
  call('POST', `${RECORDS}/editSuckRecord/${at(id)}`, record)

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
