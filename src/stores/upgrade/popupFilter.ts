import dayjs from 'dayjs'
import { keyValue } from '@/platform/keyValue'
import type { AppUpgradeRecord } from '@/services/rest/platform'

/** Storage key of the day on which the update window was last shown. */
const shownKey = 'appUpgradeTime'
/** Storage key that is set when the user wants no more reminders. */
export const upgradeNotRemindKey = 'appUpgradeNotRemind'

/**
 * Hides the window of an optional update when it was shown too recently, or when the person wants no more reminders. A
 * forced update is always shown.
 */
export async function filterPopup(record: AppUpgradeRecord): Promise<AppUpgradeRecord> {
  const { popup, force_update: isForced, popup_frequency: hours } = record
  // Without a frequency the window always shows.
  if (!popup || isForced || hours === undefined) return record
  const stored = await keyValue.multiGet([shownKey, upgradeNotRemindKey])
  const silent = { ...record, popup: false }
  if (stored[upgradeNotRemindKey]) return silent
  if (!hours) return record
  const last = stored[shownKey]
  if (last && dayjs().diff(dayjs(last, 'YYYY-MM-DD'), 'day') < hours / 24) return silent
  await keyValue.setItem(shownKey, dayjs().format('YYYY-MM-DD'))
  return record
}
