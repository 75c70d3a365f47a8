import { parseFeedRecordItem } from '../records/records'
import { addOnce } from '../request/addOnce'
import { callsTo } from '../request/calls'
import { countedId, date, number, or, type ReadAs, readData, record, text } from '../request/readers'
import type { RequestResult } from '../request/types'
import { arrayOf, pageOf, secondOf, syncDevices } from './pumping'

type Id = string | number

const call = callsTo('tavemi/')

// --- Feedings

/**
 * Which feedings to load. `feedType` 0 means all types, and an empty `snoList` all formula makers. Times are in
 * milliseconds.
 */
export interface FeedingFilter {
  babyId: Id
  feedType: number
  snoList: string[]
  startTime: number
  endTime: number
}

const feedingPage = pageOf(record({ reportTime: date }, { id: number }))

export const queryBabyFeedList = ({
  currentPage = 1,
  pageSize = 10,
  ...filter
}: FeedingFilter & { currentPage?: number; pageSize?: number }) =>
  call('POST', 'app/babyFeed/list', { ...filter, currentPage, pageSize }).then(readData(feedingPage))

/**
 * Loads all pages, one after another. If one fails, `onFailure` gets its answer, and only the pages before it are
 * returned.
 */
export async function fetchAllBabyFeedRecords(
  filter: FeedingFilter,
  onFailure?: (answer: RequestResult) => void,
) {
  // A feeding that is added meanwhile moves the others down, so that the next page begins with one that is known
  // already.
  const all = new Map<string, Record<string, unknown>>()
  for (let currentPage = 1; ; currentPage++) {
    const answer = await queryBabyFeedList({ ...filter, currentPage, pageSize: 200 })
    if (!answer.success || !answer.data) {
      onFailure?.(answer)
      break
    }
    for (const record of answer.data.records ?? []) all.set(`${record.id} ${record.reportTime}`, record)
    if (currentPage >= (answer.data.pages ?? 1)) break
  }
  return [...all.values()]
}

/** The AI's text about a day (1), week (2) or month (3); blank when there is none. */
export const fetchBabyFeedAiAnalysis = (filter: FeedingFilter & { analysisDimension: number }) =>
  call('POST', 'app/babyFeed/ai-analysis', filter)

/** Identifies a feeding; `reportTime` is as the server wrote it. */
interface FeedingKey {
  id: Id
  reportTime: string
  babyId: Id
}

/** Without `remark` the old one stays. */
export const editBabyFeedRecord = (feeding: FeedingKey & { waterOutput: number; remark?: string }) =>
  call('POST', 'app/babyFeed/edit', feeding)

export const deleteBabyFeedRecord = ({ id, reportTime, babyId }: FeedingKey) =>
  call('POST', 'app/babyFeed/delete', { id, reportTime, babyId })

/** `logDate` is "YYYY-MM-DD HH:mm:ss" of a local time, `type` one of the feed types. */
export const addManualFeedRecord = (record: {
  logDate: string
  waterOutput: number
  babyId: Id
  remark?: string
  type: number
}) =>
  addOnce(
    record,
    () => call('POST', 'appdataSata/foam/addManual', record),
    () =>
      queryBabyFeedList({
        ...secondOf(record.logDate),
        babyId: record.babyId,
        feedType: record.type,
        pageSize: 100,
      }),
    (listed) => {
      const { source, waterOutput } = parseFeedRecordItem(listed)
      return source !== 2 && waterOutput === record.waterOutput
    },
  )

// --- Babies, and the formula makers that report feedings

export type BabyRecord = ReadAs<typeof baby>
const baby = record(
  { id: countedId, name: or(text, '') },
  /** 1 boy, 2 girl; a day as "YYYY-MM-DD". */
  { avatar: text, gender: number, birthday: date },
)

export const fetchBabyList = () => call('GET', 'app/baby/list').then(readData(arrayOf(baby)))

export const fetchFoamDevices = () => call('GET', 'appdataSata/v2/foamDevices').then(readData(syncDevices))
