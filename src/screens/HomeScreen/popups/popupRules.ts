import dayjs from 'dayjs'
import { globals, isLoggedIn } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { type AnnouncementPopup, fetchAnnouncementPopup } from '@/services/rest/announcement'
import { checkAnnualReport } from '@/services/rest/annualReport'
import { SecureStore } from '@/services/secureStore'

// Storage keys. Those that end with an underscore are followed by the user's id.
const REPORT_SHOWN = 'ANNUAL_REPORT_POPUP_SHOWN_DATE_'
const ANNOUNCEMENT_SHOWN = 'ANNOUNCEMENT_POPUP_SHOWN_DATE_'
const ANNOUNCEMENT_DISMISSED = 'ANNOUNCEMENT_POPUP_DISMISSED_ID_'
export const SYSTEM_UPGRADE_POPUP_DISMISS_KEY = 'SYSTEM_UPGRADE_POPUP_DISMISS'

// In the phone's time zone.
const REPORT_UNTIL = new Date(2026, 0, 7, 23, 59, 59)
const UPGRADE_UNTIL = new Date(2026, 5, 26)

const getToday = () => dayjs().format('YYYY-MM-DD')
const getUid = async () => globals.uid || (await SecureStore.getItem('uid')) || ''

/** If anything fails, the pop-up isn't due; no message is shown. */
async function orUndefined<T>(ask: () => Promise<T | undefined>): Promise<T | undefined> {
  try {
    return await ask()
  } catch {
    return undefined
  }
}

/** Whether to offer the annual report now: at most once a day. */
export const shouldShowAnnualReportPopup = () =>
  orUndefined(async () => {
    if (Date.now() > REPORT_UNTIL.getTime()) return false
    const uid = await getUid()
    const wasShown = async () => (await keyValue.getItem(REPORT_SHOWN + uid)) === getToday()
    if (!uid || (await wasShown())) return false
    const { code } = await checkAnnualReport()
    // A later check, begun by a return to the home, may have been answered first and shown it.
    if (Number(code) !== 200 || (await wasShown())) return false
    await keyValue.setItem(REPORT_SHOWN + uid, getToday())
    return true
  })

/** Whether to show the notice about the night of server maintenance: until then, or until it is dismissed. */
export const shouldShowSystemUpgradePopup = () =>
  orUndefined(
    async () =>
      Date.now() < UPGRADE_UNTIL.getTime() &&
      (await keyValue.getItem(SYSTEM_UPGRADE_POPUP_DISMISS_KEY)) !== 'true',
  )

/** Requests an announcement once per app start, and returns one at most once a day. */
export const AnnouncementPopupManager = {
  hasCheckedThisSession: false,

  check: (): Promise<AnnouncementPopup | undefined> =>
    orUndefined(async () => {
      const manager = AnnouncementPopupManager
      if (manager.hasCheckedThisSession || !isLoggedIn()) return undefined
      const uid = await getUid()
      if (!uid || (await keyValue.getItem(ANNOUNCEMENT_SHOWN + uid)) === getToday()) return undefined
      if (manager.hasCheckedThisSession) return undefined
      manager.hasCheckedThisSession = true
      const { success, data } = await fetchAnnouncementPopup()
      if (!success || !data?.id) return undefined
      const dismissed = Number.parseInt((await keyValue.getItem(ANNOUNCEMENT_DISMISSED + uid)) ?? '', 10)
      if (data.id <= dismissed) return undefined
      await keyValue.setItem(ANNOUNCEMENT_SHOWN + uid, getToday())
      return data
    }),

  markDismissed: (id: number) =>
    orUndefined(async () => {
      const uid = await getUid()
      if (uid) await keyValue.setItem(ANNOUNCEMENT_DISMISSED + uid, String(id))
    }),

  reset() {
    AnnouncementPopupManager.hasCheckedThisSession = false
  },
}
