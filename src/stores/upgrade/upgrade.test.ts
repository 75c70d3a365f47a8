/*
 * Checks when `filterPopup` lets the update window show, then what `checkUpgrade` makes of
 * different server answers. The helper runs against the real `keyValue`, which keeps its entries
 * in `localStorage` here, while the request for the newest version is mocked. The store test sends
 * its answers through one store in a fixed order, so each step starts from the record that the one
 * before it left.
 */
import { globals } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { checkAppUpgrade } from '@/services/rest/platform'
import { filterPopup } from './popupFilter'
import { UpgradeStore } from './UpgradeStore'

jest.mock('@/services/rest/platform', () => ({ checkAppUpgrade: jest.fn() }))

const storedDay = () => keyValue.getItem('appUpgradeTime')

// A day or reminder choice left by one row would silence the window in the next.
beforeEach(() => localStorage.clear())
afterEach(() => jest.useRealTimers())

// Whole days since midnight of the stored day are compared with hours / 24. With 36 hours the
// limit is 1.5, so one day later is too soon and two days are enough. With 24 hours, two minutes
// around midnight already count as a day. Zero hours stores no day but still respects the reminder
// choice; without a frequency, storage isn't even read.
test.each([
  // last shown, now, hours between two windows, "don't remind", whether it shows, stored day
  [null, '2026-03-17T08:00', 24, false, true, '2026-03-17'],
  ['2026-03-17', '2026-03-17T23:59', 24, false, false, '2026-03-17'],
  ['2026-03-17', '2026-03-18T00:01', 24, false, true, '2026-03-18'],
  ['2026-03-17', '2026-03-18T12:00', 36, false, false, '2026-03-17'],
  ['2026-03-17', '2026-03-19T00:01', 36, false, true, '2026-03-19'],
  [null, '2026-03-17T08:00', 0, false, true, null],
  [null, '2026-03-17T08:00', 0, true, false, null],
  [null, '2026-03-17T08:00', 24, true, false, null],
  [null, '2026-03-17T08:00', undefined, true, true, null],
])('last %s, now %s, every %s hours, silenced %s: %s', async (last, now, hours, isSilenced, popup, kept) => {
  // Sets the date that `dayjs()` reads, and leaves the microtask functions real so that awaited
  // storage calls can finish.
  jest.useFakeTimers({ now: new Date(now), doNotFake: ['queueMicrotask', 'nextTick'] })
  if (last) await keyValue.setItem('appUpgradeTime', last)
  if (isSilenced) await keyValue.setItem('appUpgradeNotRemind', 'true')
  const record = { version: '9.0.0', popup: true, popup_frequency: hours }
  expect(await filterPopup(record)).toEqual({ ...record, popup })
  expect(await storedDay()).toBe(kept)
})

test('a forced update shows at every start, even if the user wants no reminders', async () => {
  await keyValue.setItem('appUpgradeNotRemind', 'true')
  const record = { version: '9.0.0', popup: true, popup_frequency: 24, force_update: true }
  // Two starts in a row: a forced record is returned before storage is looked at.
  for (const _start of 'ab') expect(await filterPopup(record)).toEqual(record)
})

test('the log-in with this phone’s number is offered if no update window shows', async () => {
  const alertLogin = jest.fn()
  globals.loginModal = { alertLogin }
  const store = new UpgradeStore()
  // Queues a single answer and clears the call count, so the third value counts the log-in offers
  // of this check alone.
  const check = async (answer: object) => {
    jest.mocked(checkAppUpgrade).mockResolvedValueOnce(answer as never)
    alertLogin.mockClear()
    await store.checkUpgrade()
    return [store.isNeedUpgrade, store.shouldShowUpgradeModel, alertLogin.mock.calls.length]
  }
  const newer = { version: '99.0.0' }
  expect(await check({ success: true, status: 200, data: { ...newer, popup: true } })).toEqual([
    true,
    true,
    0,
  ])
  // A check without an answer keeps the earlier result.
  expect(await check({ success: false, data: {} })).toEqual([true, true, 0])
  // Without `popup` there is no optional window, yet `force_update` alone holds back the log-in.
  expect(await check({ success: true, status: 200, data: { ...newer, force_update: true } })).toEqual([
    true,
    false,
    0,
  ])
  expect(await check({ success: true, status: 200, data: { version: '0.1.0', popup: true } })).toEqual([
    false,
    false,
    1,
  ])
  // A 404 empties the record, so no upgrade is needed and the log-in is offered.
  expect(await check({ success: false, status: 404, data: {} })).toEqual([false, false, 1])
  globals.token = 'somebody'
  expect(await check({ success: false, status: 404, data: {} })).toEqual([false, false, 0])
  globals.token = undefined
})
