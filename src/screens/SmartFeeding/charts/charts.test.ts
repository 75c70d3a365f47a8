/*
 * Checks how pumping and feeding records become chart options and summary figures. The helpers
 * build records, ranges and lists of amounts; `inPage` turns an option into text and evaluates it
 * again, so its formatters are tested without the variables of the module they came from. The
 * clock is fixed because a week's line depends on today, and German is loaded beforehand because
 * one test switches to it.
 */
import dayjs from 'dayjs'
import { optionText } from '@/components/charts/chartPage'
import { loadLanguage, setLocale } from '@/config/i18n/translate'
import type { DateType } from '../components/dateRange'
import { buildFeedTrendChartOption, computeFormulaFeedStats } from './feeding'
import { buildLeftRightMilkChartOption, buildTotalMilkChartOption, computeChartStats } from './pumping'

/**
 * The sum is derived from both sides, so a record can't contradict itself. `duration` is in
 * seconds, as the test of the minutes shows.
 */
const pumping = (date: string, left: number, right = 0, duration = 60) => ({
  id: 1,
  sno: '',
  date: dayjs(date),
  sum: left + right,
  leftMilkAmount: left,
  rightMilkAmount: right,
  duration,
})
const feeding = (date: string, waterOutput: number) => ({
  id: 1,
  feedType: 1,
  date: dayjs(date),
  reportTime: date,
  waterOutput,
})
/**
 * The end is moved to the last moment of its day, so records from late on that day still fall
 * within the range.
 */
const range = (start: string, end: string) => ({ start: dayjs(start), end: dayjs(end).endOf('day') })
const week = range('2027-03-07', '2027-03-13')
/**
 * Each point is a pair of time and amount; `line` picks the series, with 0 for left and 1 for
 * right.
 */
const amounts = (option: any, line = 0) => option.series[line].data.map(([, amount]: any) => amount)
/** The option as the chart's page reads it. */
const inPage = (option: unknown) => new Function(`return ${optionText(option)}`)()

beforeAll(async () => {
  await loadLanguage('de')
  // A Wednesday, the fourth day of the week used here, so the three days after it have no amount
  // yet.
  jest.useFakeTimers({ now: dayjs('2027-03-10 15:00').valueOf() })
})
afterAll(() => jest.useRealTimers())

test.each(['zh', 'de'])('a week runs from Sunday to Saturday and its line stops today: %s', (code) => {
  setLocale(code)
  // Both fall on Monday, one just after midnight and one just before, so a slip in the day limits
  // would split them. Left gives 40 + 0 = 40 and right 35.1 + 60.2 = 95.3, compared loosely
  // because of binary fractions.
  const records = [pumping('2027-03-08 00:20', 40, 35.1), pumping('2027-03-08 23:50', 0, 60.2)]
  const { option } = buildLeftRightMilkChartOption(1, records, week)
  expect([amounts(option), amounts(option, 1)]).toEqual([
    [0, 40, 0, 0, null, null, null],
    [0, expect.closeTo(95.3), 0, 0, null, null, null],
  ])
  const { xAxis, tooltip, series } = inPage(option)
  const names = series[0].data.map(([time]: any) => xAxis.axisLabel.formatter(time))
  expect(names.slice(0, 2)).toEqual(code === 'zh' ? ['周日', '周一'] : ['So', 'Mo'])
  // Index 1 is Monday in both lines, so the total in the tooltip is 40 + 95.3 = 135.3.
  const tip = tooltip.formatter(series.map(({ data }: any) => ({ value: data[1] })))
  expect(tip.replace(/<[^>]*>|\s/g, '')).toContain(
    code === 'zh' ? '周一奶量/mL总:135.3左:40右:95.3' : 'Gesamt:135.3Links',
  )
  setLocale('en')
})

test('a month has a point for each day, a day one for each record, in the order of time', () => {
  // A single record of 0 mL counts as data, and the axis still reaches up to 1 although all 28
  // points are zero.
  const month = buildTotalMilkChartOption(
    2,
    [pumping('2027-02-28 10:00', 0)],
    range('2027-02-01', '2027-02-28'),
  )
  expect(amounts(month.option)).toEqual(Array(28).fill(0))
  expect([month.option.yAxis.max, month.hasValidData]).toEqual([1, true])
  expect(inPage(month.option).xAxis.axisLabel.formatter(dayjs('2027-02-07').valueOf())).toBe('2/7')

  // The amounts follow the order of creation: 10 at 12:30, 20 at 08:05 and 30 at 20:00. Sorted by
  // time they read 20, 10, 30.
  const records = ['12:30', '08:05', '20:00'].map((time, i) => pumping(`2027-03-10 ${time}`, 10 * (i + 1)))
  const today = range('2027-03-10', '2027-03-10')
  const { option } = buildTotalMilkChartOption(0, records, today)
  // With three records the visible part starts at 50 percent; with two, as checked below, the
  // whole day is shown.
  expect([amounts(option), option.dataZoom[0].start]).toEqual([[20, 10, 30], 50])
  expect(inPage(option).tooltip.formatter([{ value: option.series[0].data[0] }])).toMatch(/08:05.*>20</s)
  expect(buildTotalMilkChartOption(0, records.slice(1), today).option.dataZoom[0].start).toBe(0)
  // Two records of the same minute have two places on the axis, the same ones for both lines.
  const twins = buildLeftRightMilkChartOption(0, [records[0], records[0]], today).option.series
  const places = twins.map(({ data }: any) => data.map(([time]: any) => time))
  expect([new Set(places[0]).size, places[1]]).toEqual([2, places[0]])
  expect(buildTotalMilkChartOption(0, [], today).hasValidData).toBe(false)
})

test('minutes are rounded after they are added up; the daily average leaves out days without milk', () => {
  // 90 + 59 = 149 seconds make 2 minutes. Rounded one by one they would give 2 + 1 = 3.
  expect(computeChartStats([pumping('2027-03-10', 40, 35, 90), pumping('2027-03-10', 1, 0, 59)])).toEqual({
    totalMilkVolume: 76,
    totalMilkCount: 2,
    totalTimeMin: 2,
  })
  const records = [feeding('2027-03-08', 300), feeding('2027-03-09', 0), feeding('2027-03-10', 150)]
  // One day after the week's end, so its 500 must not show up in the total of 450. The average is
  // 450 / 2 = 225, as the day with 0 isn't counted; over three days it would be 150.
  const outside = feeding('2027-03-14', 500)
  expect(computeFormulaFeedStats([...records, outside], week)).toEqual({
    totalVolume: 450,
    dailyAverage: 225,
  })
  expect(computeFormulaFeedStats([], week)).toEqual({ totalVolume: 0, dailyAverage: 0 })
})

test('the formatters of all charts take the values that they need into the chart’s page', () => {
  for (const type of [0, 1, 2] as DateType[]) {
    // Empty records are enough, since the formatters are attached whatever the data.
    const options = [
      buildFeedTrendChartOption(type, [], week).option,
      buildTotalMilkChartOption(type, [], week).option,
      buildLeftRightMilkChartOption(type, [], week).option,
    ]
    for (const { tooltip, xAxis } of options) {
      // A formatter carries the property `inPage` if it was prepared for the page. One that merely
      // closes over a variable would lose it when the option becomes text.
      expect([tooltip.formatter, xAxis.axisLabel.formatter].every((one) => 'inPage' in one)).toBe(true)
    }
  }
})
