import dayjs from 'dayjs'
import type { RequestResult } from '../request/types'
import { type FeedingFilter, queryBabyFeedList } from '../rest/feeding'
import { querySuckRecordDetailV2 } from '../rest/pumping'

type Page = RequestResult<{ records?: unknown[]; total?: number }>
type Ask = (range: { snoList: string[]; startTime: number; endTime: number }) => Promise<Page>
type OnFailure = (answer: RequestResult) => void

/** Looks back five years: first for the records of these appliances, then for any. */
async function isThereAny(ask: Ask, snoList: string[], onFailure?: OnFailure) {
  const today = dayjs()
  const startTime = today.subtract(5, 'year').startOf('day').valueOf()
  const endTime = today.endOf('day').valueOf()
  let refused: Page | undefined
  for (const serials of snoList.length ? [snoList, []] : [[]]) {
    const answer = await ask({ snoList: serials, startTime, endTime })
    if (!answer.success) refused = answer
    else if (answer.data?.records?.length || (answer.data?.total ?? 0) > 0) return true
  }
  if (refused) onFailure?.(refused)
  return false
}

/**
 * Whether there are any records of pumping. `onFailure` is called when the answer is only false because a request
 * failed.
 */
export const checkHasSuckRecords = (snoList: string[], onFailure?: OnFailure) =>
  isThereAny((range) => querySuckRecordDetailV2({ ...range, current: 1, size: 1 }), snoList, onFailure)

/** As `checkHasSuckRecords`, for a baby's feedings. */
export const checkHasFeedRecords = (
  babyId: FeedingFilter['babyId'],
  snoList: string[],
  onFailure?: OnFailure,
) =>
  isThereAny(
    (range) => queryBabyFeedList({ ...range, babyId, feedType: 0, currentPage: 1, pageSize: 1 }),
    snoList,
    onFailure,
  )
