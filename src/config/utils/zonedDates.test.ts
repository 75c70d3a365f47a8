/*
 * Checks that time zones are converted correctly, including half-hour offsets and a change of day,
 * when the runtime's Date can't parse American date texts.
 */
import { dayjs } from './zonedDates'

/** Parses dates as Hermes does, which refuses "1/16/2026, 4:30:00 AM". */
class PhoneDate extends Date {
  constructor(...given: any[]) {
    const isForeign = typeof given[0] === 'string' && !/^\d{4}-/.test(given[0])
    super(...((isForeign ? [Number.NaN] : given) as [number]))
  }
}

const { Date: OwnDate } = globalThis
beforeAll(() => {
  // The swap is made for the whole file and undone afterwards; dayjs looks up the global Date when
  // it is called.
  globalThis.Date = PhoneDate as DateConstructor
})
afterAll(() => {
  globalThis.Date = OwnDate
})

test.each([
  ['Asia/Shanghai', '2026-01-16 04:30 +08:00'],
  ['America/St_Johns', '2026-01-15 17:00 -03:30'],
  ['Africa/Abidjan', '2026-01-15 20:30 +00:00'],
])('a phone tells the time in %s', (zone, text) => {
  expect(dayjs('2026-01-15T20:30:00Z').tz(zone).format('YYYY-MM-DD HH:mm Z')).toBe(text)
})
