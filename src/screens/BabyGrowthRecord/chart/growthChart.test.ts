/*
 * Checks the chart options built from growth points, with and without a WHO table. The helpers
 * build an option and look up its series by their Chinese names, so the locale has to be set
 * first.
 */
import { optionText } from '@/components/charts/chartPage'
import { setLocale } from '@/config/i18n/translate'
import { buildGrowthChartOption, hasWhoReference } from './growthChart'

beforeAll(() => setLocale('zh'))
afterAll(() => setLocale('en'))

/**
 * Takes unknown values, so that tests can pass ages and amounts that the type forbids.
 */
const points = (...measured: [ageMonth: unknown, value: unknown][]) =>
  measured.map(([ageMonth, value]) => ({ ageMonth, value }) as { ageMonth: number; value: number })
const [BOY, GIRL] = [1, 2]
const build = (type: number, ...measured: Parameters<typeof points>) => buildFor(BOY, type, ...measured)
const buildFor = (gender: number | undefined, type: number, ...measured: Parameters<typeof points>) => {
  const unit = type === 1 ? 'kg' : 'cm'
  const { option, ...rest } = buildGrowthChartOption(type, gender, points(...measured), unit)
  const months: string[] = option.xAxis.data
  // Throws if there is no such series, so `at` works only where a WHO table applies.
  const series = (name: string) => option.series.find((one: any) => one.name === name).data
  /** The values at a month: the baby's and the median of the WHO. */
  const at = (month: string) => ['宝宝', 'WHO 50%'].map((name) => series(name)[months.indexOf(month)])
  return { ...rest, option, months, at, window: option.dataZoom[0] }
}

test('without measurements the WHO curves are drawn alone, over all ages', () => {
  // Type, number of rows in the boys' table, and its last month. Without points the axis has just
  // the table's months.
  for (const [type, rows, last] of [
    [1, 44, '81 个月'],
    [2, 44, '81 个月'],
    [3, 29, '36 个月'],
  ] as const) {
    const { months, at, window, option, ...rest } = build(type)
    expect([months.length, months.at(-1), at('0 个月')[0]]).toEqual([rows, last, null])
    expect(rest).toEqual({ hasValidData: true, hasBabyData: false })
    expect([window.start, window.end, option.tooltip.show]).toEqual([0, 100, false])
  }
})

test('measured months are added to those of the WHO table, and are visible at first', () => {
  const young = build(1, [3, 6.1], [0, 3.4], [2, 5], [1, 4.2])
  // The measured months are at indexes 0 to 3. Two more at each side give 0, cut off at the start,
  // and 5 of the last index 43.
  expect([young.months.length, young.window.start, young.window.end]).toEqual([44, 0, (5 / 43) * 100])
  // The null age and the text value are dropped, and of the two values at 25 months the later one,
  // 12.5, stays.
  const grown = build(1, [90, 25], [25, 12], [null, 9], [30, 'a lot'], [25, 12.5])
  expect(grown.months.slice(24, 27)).toEqual(['24 个月', '25 个月', '27 个月'])
  // Month 25 is interpolated a third of the way from row 24 to row 27, while 90 lies beyond the
  // table and takes its last median. Month 30 is there only as a row of the table.
  expect([grown.at('25 个月'), grown.at('90 个月'), grown.at('30 个月')]).toEqual([
    [12.5, 12.3],
    [25, 22.3],
    [null, 13.3],
  ])
  expect(grown.option.tooltip.show).toBe(true)
})

test('girls are compared with girls, and a baby of unknown sex with nobody', () => {
  const middles = [BOY, GIRL].map((gender) =>
    [1, 2, 3].map((type) => buildFor(gender, type, [6, 7]).at('6 个月')[1]),
  )
  expect(middles).toEqual([
    [7.9, 67.6, 43.3],
    [7.3, 65.8, 42.2],
  ])
  expect(buildFor(undefined, 1, [6, 7]).option.series).toHaveLength(1)
})

test('a measure without a WHO table is drawn alone', () => {
  expect(hasWhoReference(4)).toBe(false)
  // Without a table the months aren't merged, so both points at 3 months stay, sorted before 5.
  const { months, option } = build(4, [5, 3], [3, 1], [3, 2])
  expect([months, option.series.length]).toEqual([['3 个月', '3 个月', '5 个月'], 1])
  expect(build(4).hasValidData).toBe(false)
})

test('the axis ends at whole numbers around the visible values', () => {
  // Evaluates the option from its text, so its functions run without access to their module's
  // scope.
  const { yAxis, tooltip } = new Function(`return ${optionText(build(1, [1, 4]).option)}`)()
  const ends = (min: number, max: number) => [yAxis.min({ min, max }), yAxis.max({ min, max })]
  // From 2.8 to 9.8 the room is 0.12 * 7 = 0.84, and 1.96 and 10.64 round outwards to 1 and 11.
  // Equal ends get a room of 0.5, and in the last case the lower end would be negative, so it
  // becomes 0.
  expect([ends(2.8, 9.8), ends(3.5, 3.5), ends(2.8, 30.6)]).toEqual([
    [1, 11],
    [3, 4],
    [0, 34],
  ])
  const tip = tooltip.formatter({ name: '1 个月', value: 4 })
  expect(tip.replace(/<[^>]*>|\s/g, '')).toBe('1个月4kg')
})
