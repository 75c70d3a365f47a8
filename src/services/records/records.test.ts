/*
 * Checks how pumping records are read and how dates, times and sources are worded. Most
 * expectations are in Chinese, set before each test; `at` pins the clock, and both are put back
 * afterwards.
 */
import dayjs from 'dayjs'
import { loadLanguage, setLocale } from '@/config/i18n/translate'
import { formatDateGroupLabel, formatFeedRecordTime, formatRecordTime, getDefaultStartTime } from './labels'
import { getFeedSourceLabel, parseSuckRecordItem } from './records'

/**
 * The text is read as local time, like the dates in the tests, so the results don't depend on the
 * machine's time zone.
 */
const at = (text: string) => jest.useFakeTimers({ now: dayjs(text).valueOf() })
beforeEach(() => setLocale('zh'))
afterEach(() => {
  setLocale('en')
  jest.useRealTimers()
})

// A 0 inside `data` must win over the outer 120; only a missing value falls back to the item's
// own.
test.each([
  ['an object in `data`', { data: { sum: 0, duration: '90' }, sum: 120 }, { sum: 0, duration: 90 }],
  ['a JSON text in `data`', { data: '{"sum":0}', sum: 120 }, { sum: 0 }],
  ['"null" in `data`', { data: 'null', sum: 120 }, { sum: 120, id: 0, sno: '' }],
  ['invalid JSON in `data`', { data: '{', sum: 120 }, { sum: 120 }],
])('the values of a pumping with %s', (_name, item, expected) => {
  expect(parseSuckRecordItem(item)).toMatchObject(expected)
})

// ".5" has to become 500 ms, not 5. The last row carries an offset, so 08:30 at +08:00 is 00:30
// UTC.
test.each([
  ['2024-03-01 08:30:00.5', dayjs('2024-03-01 08:30').valueOf() + 500],
  ['2024-03-01', dayjs('2024-03-01 00:00').valueOf()],
  ['2024-03-01T08:30:00+08:00', Date.UTC(2024, 2, 1, 0, 30)],
])('%s is read as the right time', (date, expected) => {
  expect(parseSuckRecordItem({ date }).date.valueOf()).toBe(expected)
})

test('today and yesterday are named, also across the turn of the year', () => {
  // Ten minutes into the year, yesterday has another year but is still shown without it.
  at('2024-01-01 00:10')
  const names = ['2024-01-01 00:05', '2023-12-31', '2023-12-30', '2024-03-07'].map((day) =>
    formatDateGroupLabel(dayjs(day)),
  )
  expect(names).toEqual(['今天 1月1日', '昨天 12月31日', '2023年12月30日', '3月7日'])
})

test.each(['en', 'zh', 'de', 'ar', 'ko'])(
  'weeks begin on Sunday, and times end with AM or PM: %s',
  async (code) => {
    await loadLanguage(code)
    setLocale(code)
    // This is a Wednesday, day 3 of the week, so going back three days gives Sunday, 3 March.
    at('2024-03-06 14:05')
    expect(getDefaultStartTime(1).format('YYYY-MM-DD HH:mm')).toBe('2024-03-03 00:00')
    expect(formatRecordTime(dayjs())).toBe('14:05 PM')
    expect(formatFeedRecordTime(dayjs('2024-03-01 14:05'))).toBe('02:05 PM')
  },
)

test('the label for the source of a feeding', () => {
  // Only source 2 looks at the product key: source 1 stays "by hand" even with a known one.
  const label = (source?: number, key?: string) => getFeedSourceLabel(source, key, { known: '泡奶机' })
  expect([label(1, 'known'), label(2, 'known'), label(2, 'other'), label(2), label()]).toEqual([
    '手动输入',
    '来自泡奶机',
    '设备同步',
    '设备同步',
    '手动输入',
  ])
})
