/*
 * Checks how server answers become twelve monthly sums, with both requests mocked. The table feeds
 * boostOf good, wrapped and failed answers, and the last test covers volumeOf with its packed data
 * and the time span it asks for.
 */
import { queryYearReportAggData } from '@/services/rest/aggregates'
import { suckWeeklyReportPpCurve } from '@/services/rest/pumping'
import { boostOf, volumeOf } from './months'

// Jest hoists these mocks above the imports, so months gets the mocked functions.
jest.mock('@/services/rest/aggregates', () => ({ queryYearReportAggData: jest.fn() }))
jest.mock('@/services/rest/pumping', () => ({ suckWeeklyReportPpCurve: jest.fn() }))

/**
 * Takes months counted from 1 and fills the others with 0: { 3: 5 } puts 5 at index 2.
 */
const year = (amounts: Record<number, number>) => Array.from({ length: 12 }, (_, i) => amounts[i + 1] ?? 0)

// In the first case March is 120 + 30.1 + 0.2 = 150.3. The entry without an amount adds 0, and
// those without a readable date are skipped.
test.each([
  [
    'amounts are added up by month, whatever their year',
    { code: '200' as never, success: true },
    [
      { statDate: '2025-03-01', totalMilkAmount: '120' },
      { statDate: '2025-03-31 23:30:00', totalMilkAmount: 30.1 },
      { statDate: '2025-03-20', totalMilkAmount: 0.2 },
      { statDate: '2024-12-31', totalMilkAmount: 7 },
      { statDate: '2025-07-09' },
      { statDate: 'soon', totalMilkAmount: 50 },
      { totalMilkAmount: 50 },
    ],
    year({ 3: 150.3, 12: 7 }),
  ],
  ['a wrapped answer counts', { code: 200, success: true }, { code: 200, data: [] }, year({})],
  ['a wrapped error is an error', { code: 200, success: true }, { code: 500, data: [] }, undefined],
  ['an error gives no months', { code: 500, success: false }, [], undefined],
  ['an answer without a list gives no months', { code: 200, success: true }, null, undefined],
])('%s', async (_, answer, data, months) => {
  jest.mocked(suckWeeklyReportPpCurve).mockResolvedValue({ ...answer, data })
  // Expected months of undefined also mean success is false.
  expect(await boostOf(2025)).toMatchObject({ success: !!months, data: months })
})

test('volumes of a whole local year come as objects or JSON texts; unreadable ones are left out', async () => {
  const data = [
    { date: '2025-03', data: '{"sum":500}' },
    { date: '2025-03', data: { sum: '700' } },
    { date: '2025-04', data: '{"sum":' },
    { date: '2025-05', data: '' },
    { date: '2025-06', data: { sum: 250 } },
  ]
  jest.mocked(queryYearReportAggData).mockResolvedValue({ code: 200, success: true, data })
  // March adds 500 and the text '700'.
  expect((await volumeOf(2025)).data).toEqual(year({ 3: 1200, 6: 250 }))
  // Texts without a zone are read as local time, like the span.
  expect(queryYearReportAggData).toHaveBeenCalledWith({
    sno: '111',
    startTime: new Date('2025-01-01T00:00:00').getTime(),
    endTime: new Date('2025-12-31T23:59:59.999').getTime(),
  })
})
