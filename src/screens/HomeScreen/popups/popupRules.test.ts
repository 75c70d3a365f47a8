/*
 * Checks when each of the three home pop-ups is due by moving a fake clock and changing the user
 * between calls. The two requests are mocked, while the rules and their storage run for real, so
 * an earlier call in a test affects the later ones through the stored dates. Each test therefore
 * starts from empty storage, and its steps can't be reordered freely.
 */
import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import type { RequestResult } from '@/services/request/types'
import { fetchAnnouncementPopup } from '@/services/rest/announcement'
import { checkAnnualReport } from '@/services/rest/annualReport'
import {
  AnnouncementPopupManager,
  SYSTEM_UPGRADE_POPUP_DISMISS_KEY,
  shouldShowAnnualReportPopup,
  shouldShowSystemUpgradePopup,
} from './popupRules'

jest.mock('@/services/rest/annualReport')
jest.mock('@/services/rest/announcement')

/**
 * A time without an offset is read in the local zone, like the end dates in the rules, so the
 * tests don't depend on the machine's zone.
 */
const at = (time: string) => jest.setSystemTime(new Date(time))
const announce = (id: number) =>
  jest
    .mocked(fetchAnnouncementPopup)
    .mockResolvedValue({ success: true, data: { id, title: '', content: '' } })
/** Checks as if the app had been restarted. */
const check = () => {
  // Clears the once-per-start flag but leaves the storage, which is what a restart does.
  AnnouncementPopupManager.reset()
  return AnnouncementPopupManager.check()
}

beforeEach(() => {
  // Has to come before the first use of at, because setSystemTime works on the fake clock.
  jest.useFakeTimers()
  jest.clearAllMocks()
  localStorage.clear()
  Object.assign(globals, { uid: '1', token: 'token' })
  jest.mocked(checkAnnualReport).mockResolvedValue({ success: true, code: 200 })
})
afterEach(() => jest.useRealTimers())

test('the report is offered once a day, until the offer ends', async () => {
  at('2026-01-06T23:59:00')
  // A refusal stores no date, so the next call asks again and gets the default answer, 200.
  jest.mocked(checkAnnualReport).mockResolvedValueOnce({ success: false, code: 602 })
  expect(await shouldShowAnnualReportPopup()).toBe(false)
  expect(await shouldShowAnnualReportPopup()).toBe(true)
  expect(await shouldShowAnnualReportPopup()).toBe(false)
  // The date is stored per user, so another user is still offered the report on the same day.
  globals.uid = '2'
  expect(await shouldShowAnnualReportPopup()).toBe(true)
  globals.uid = '4'
  let answerLate = (_: RequestResult) => {}
  jest.mocked(checkAnnualReport).mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve
    }),
  )
  // This check asks first but is answered last. The second one stores today's date in between, and
  // the late one finds it when it looks again, so the report isn't offered twice.
  const late = shouldShowAnnualReportPopup()
  expect(await shouldShowAnnualReportPopup()).toBe(true)
  answerLate({ success: true, code: 200 })
  expect(await late).toBe(false)
  globals.uid = '2'
  // The last second still counts. User 2 saw the offer the day before, so a new day makes it due
  // again.
  at('2026-01-07T23:59:59')
  expect(await shouldShowAnnualReportPopup()).toBe(true)
  at('2026-01-08T00:00:00')
  // A user who hasn't seen the report yet, so the false can come from nothing but the end date.
  globals.uid = '3'
  expect(await shouldShowAnnualReportPopup()).toBe(false)
})

test('the notice about maintenance shows until it is dismissed or the night is over', async () => {
  at('2026-06-25T23:59:59')
  // Showing the notice stores nothing, so it is due twice in a row.
  expect([await shouldShowSystemUpgradePopup(), await shouldShowSystemUpgradePopup()]).toEqual([true, true])
  await keyValue.setItem(SYSTEM_UPGRADE_POPUP_DISMISS_KEY, 'true')
  expect(await shouldShowSystemUpgradePopup()).toBe(false)
  // Removes the dismissal, so that the next false is due to the time alone.
  localStorage.clear()
  at('2026-06-26T00:00:00')
  expect(await shouldShowSystemUpgradePopup()).toBe(false)
})

test('an announcement shows once per app start and once a day, and never again after it was dismissed', async () => {
  at('2027-03-01T12:00:00')
  announce(7)
  jest.mocked(fetchAnnouncementPopup).mockResolvedValueOnce({ success: false })
  expect(await check()).toBeUndefined()
  // The failed request has used up this start's check, so no second request is made.
  expect(await AnnouncementPopupManager.check()).toBeUndefined()
  expect(fetchAnnouncementPopup).toHaveBeenCalledTimes(1)
  expect(await check()).toMatchObject({ id: 7 })
  expect(await check()).toBeUndefined()

  await AnnouncementPopupManager.markDismissed(7)
  at('2027-03-02T12:00:00')
  // On a new day the date no longer blocks, but 7 isn't greater than the dismissed id 7; the 8
  // that follows is.
  expect(await check()).toBeUndefined()
  announce(8)
  expect(await check()).toMatchObject({ id: 8 })
  at('2027-03-03T12:00:00')
  // The day is new and 8 was never dismissed, so the missing token is what holds the announcement
  // back.
  globals.token = undefined
  expect(await check()).toBeUndefined()
})
