import { translate } from '@/config/i18n/translate'
import type { Follower } from '../babies/changes'
import { Toast } from '../toast'
import { isPending, plannedRecords } from './plan'
import { getSyncedRecordIds } from './syncedEvents'
import { removeRecordFromCalendar, writeRecords } from './vaccineCalendar'

/** The doses in the phone's calendar go with a deleted baby, and move with a corrected birthday. */
export const followBaby: Follower = async ({ baby, name, birthday }) => {
  const synced = await getSyncedRecordIds()
  if (!synced.size) return undefined
  const plan = await plannedRecords(baby.id)
  const former = plan?.filter(({ id }) => synced.has(id)) ?? []
  if (plan && !former.length) return undefined

  const remove = async () => {
    const removed = await Promise.all(former.map(({ id }) => removeRecordFromCalendar(id)))
    return !!plan && removed.every(Boolean)
  }
  /** Those whose former day isn't known are written again as well. */
  const move = async () => {
    const days = new Map(former.map(({ id, recommendedDate }) => [id, recommendedDate]))
    const moved = (await plannedRecords(baby.id))?.filter(
      (record) =>
        isPending(record) && synced.has(record.id) && days.get(record.id) !== record.recommendedDate,
    )
    return moved && !(await writeRecords(moved, name || translate('宝宝'))).failed
  }
  return async () => {
    if (!(await (birthday ? move() : remove()))) Toast.error(translate('同步失败，请稍后重试'))
  }
}
