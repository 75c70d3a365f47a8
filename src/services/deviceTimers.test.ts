/*
 * Checks the conversion of timers between the phone's time and UTC, in both directions. Each test
 * first sets zone and clock through `phoneAt`, because offsets, "today" and the next run all
 * depend on them; `afterEach` puts both back.
 */
import { runInThisContext } from 'node:vm'
import { dayjs } from '@/config/utils/zonedDates'
import { conversionBookingList, conversionTimeAndDate } from './deviceTimers'

// Jest's own `process` is a copy: setting TZ in it doesn't change the time zone.
const { env } = runInThisContext('process') as typeof process
const { TZ } = env

/** Sets the phone's time zone and clock. */
function phoneAt(zone: string, now: string) {
  // The zone comes first, since `dayjs(now)` reads the text as local time in it.
  env.TZ = zone
  jest.useFakeTimers({ now: dayjs(now).valueOf() })
}
afterEach(() => {
  // Assigning undefined to an environment variable would store the text "undefined", so it is
  // deleted instead.
  if (TZ === undefined) delete env.TZ
  else env.TZ = TZ
  jest.useRealTimers()
})

const at = (text: string) => {
  const [hours, min] = text.split(':').map(Number)
  return { hours, min }
}
const timer = (time: string, repeat: string, date = '') => ({
  id: 1,
  enabled: true,
  attrs: { switch: true },
  time,
  date,
  repeat,
})
const WORK = 'mon,tue,wed,thu,fri'
const SHANGHAI = 'Asia/Shanghai'

// Shanghai is 8 hours ahead: 07:00 is minute 420, less 480 gives -60, so 23:00 a day earlier, and
// "mon,tue" becomes "sun,mon". New York's 20:00 moves a day on instead. Labels follow the local
// days: Tuesday to Saturday is listed day by day although UTC has Monday to Friday.
test.each([
  // Zone, local time and days, time and days in UTC, text keys of the days.
  [SHANGHAI, '07:00', 'mon,tue', '23:00', 'sun,mon', ['MON', 'TUE']],
  [SHANGHAI, '09:30', WORK, '01:30', WORK, ['WORKING_DAYS']],
  [SHANGHAI, '04:00', 'tue,wed,thu,fri,sat', '20:00', WORK, ['TUE', 'WED', 'THU', 'FRI', 'SAT']],
  ['America/New_York', '20:00', 'sat', '01:00', 'sun', ['SAT']],
  ['Asia/Kathmandu', '05:30', 'sun,sat', '23:45', 'fri,sat', ['WEEKENDS']],
  [
    'Pacific/Kiritimati',
    '13:59',
    'sun,mon,tue,wed,thu,fri,sat',
    '23:59',
    'sun,mon,tue,wed,thu,fri,sat',
    ['EVERY_DAY'],
  ],
  ['Africa/Abidjan', '00:00', 'sun', '00:00', 'sun', ['SUN']],
])('in %s a timer for %s on %s is stored in UTC as %s on %s', (zone, time, repeat, utc, days, label) => {
  phoneAt(zone, '2026-12-31 22:00')
  expect(conversionTimeAndDate(at(time), '', repeat)).toEqual({ time: utc, date: '', repeat: days })
  expect(conversionBookingList([timer(utc, days)])).toMatchObject([
    { time: at(time), timeText: time, date: '', repeat, repeatText: label },
  ])
})

// The clock stands at 22:00:30. 22:00 passed 30 seconds ago and stays today; 21:58 passed 150
// seconds ago and moves to tomorrow, even with today's date given. The summer case needs the
// offset of the timer's own date, 4 hours, not the 5 of December.
test.each([
  ['soon', SHANGHAI, '22:10', '', '2026-12-31 14:10', 'TODAY'],
  ['past by seconds', SHANGHAI, '22:00', '', '2026-12-31 14:00', 'TODAY'],
  ['past by minutes: tomorrow', SHANGHAI, '21:58', '2026-12-31', '2027-01-01 13:58', '01-01'],
  ['in the morning', SHANGHAI, '07:00', '', '2026-12-31 23:00', '01-01'],
  ['on a day to come', 'America/New_York', '20:00', '2027-02-28', '2027-03-01 01:00', '02-28'],
  ['in summer', 'America/New_York', '20:00', '2027-07-01', '2027-07-02 00:00', '07-01'],
])('a timer that acts once, %s', (_case, zone, time, date, utc, label) => {
  phoneAt(zone, '2026-12-31 22:00:30')
  const [utcDate, utcTime] = utc.split(' ')
  // Each of these marks a timer that acts once, and all are stored as "none".
  for (const never of ['none', '', -1]) {
    expect(conversionTimeAndDate(at(time), date, never)).toEqual({
      time: utcTime,
      date: utcDate,
      repeat: 'none',
    })
  }
  expect(conversionBookingList([timer(utcTime, 'none', utcDate)])).toMatchObject([
    { time: at(time), repeat: 'none', repeatText: [label], firstRunTime: dayjs.utc(utc).valueOf() },
  ])
})

test('timers are sorted by their next run; a one-time timer in the past is off', () => {
  // 2027-01-06 is a Wednesday.
  phoneAt(SHANGHAI, '2027-01-06 12:00')
  const past = timer('03:00', 'none', '2027-01-06')
  const list = conversionBookingList([
    timer('03:00', 'wed'),
    timer('05:00', 'mon'),
    timer('05:00', 'mon,thu'),
    timer('05:00', 'wed'),
    past,
  ])
  const runs = list.map(({ firstRunTime, enabled }) => [dayjs(firstRunTime).format('MM-DD HH:mm'), enabled])
  // 03:00 UTC is 11:00 here, already over at noon, so the Wednesday timer waits until the 13th. Of
  // "mon,thu" the nearer Thursday counts.
  expect(runs).toEqual([
    ['01-06 11:00', false],
    ['01-06 13:00', true],
    ['01-07 13:00', true],
    ['01-11 13:00', true],
    ['01-13 11:00', true],
  ])
  // The server's own timer object is changed too, not just the returned item.
  expect(past.enabled).toBe(false)
})
