/*
 * Renders whole pages with small reports and checks the text that comes out, then checks where
 * page 7 leads. `open` stands in for the navigator and hands over the report the way the previous
 * page would. The cases lie mostly at the limits: missing records, exactly two hours, five in the
 * morning.
 */
import { fireEvent, render } from '@testing-library/react'
import type { ComponentType } from 'react'
import type { AnnualReportRecord } from '@/services/rest/annualReport'
import Page3 from './AnnualReportPage3'
import Page5 from './AnnualReportPage5'
import Page6 from './AnnualReportPage6'
import Page7 from './AnnualReportPage7'
import Page9 from './AnnualReportPage9'
import Page10 from './AnnualReportPage10'
import Page11 from './AnnualReportPage11'

// Jest moves these mocks above the imports, so the pages already get the empty replacements when
// they load.
jest.mock('./NextPicture', () => ({ NextPicture: () => null }))
jest.mock('../music/MusicButton', () => ({ MusicButton: () => null }))
jest.mock('../music/useReportMusic', () => ({ useReportMusic: () => {} }))

const navigate = jest.fn()
/**
 * The route's name is the same for all pages, as it affects just the picture and the test ID of
 * the sheet, not the texts.
 */
function open(Page: ComponentType<any>, reportData?: AnnualReportRecord) {
  const route = { name: 'AnnualReportPage11', key: '', params: { reportData } }
  return render(<Page navigation={{ navigate }} route={route} />)
}

// `textContent` joins neighbouring elements without a gap, so an expected text may span several of
// them. 妈妈是我们 thus proves that nothing stands between the greeting and the sentence when the first
// day is missing.
test.each<[string, ComponentType<any>, AnnualReportRecord | undefined, string[]]>([
  ['first day', Page3, { firstConnectTime: '2024-05-08', withDays: 400 }, ['2024年5月8日是', '了400天还']],
  ['no first day', Page3, {}, ['妈妈是我们', '了0天']],
  ['no record', Page3, undefined, ['妈妈是我们', '陪伴了还记得']],
  ['less than two hours', Page5, { totalMilkTime: 119, videoCount: 30 }, ['119分钟', '听了30首歌']],
  ['two hours', Page5, { totalMilkTime: 120 }, ['120分钟', '看了0部电影']],
  ['count', Page6, { totalMilkCount: 7 }, ['完成了 7次吸乳', '7次起身、7次清洗、7次坚持']],
  ['midnight', Page7, { earliestMilkTime: '2025-03-14 00:05:10' }, ['3月14日00:05', '你凌晨00:05仍在']],
  [
    'five in the morning',
    Page7,
    { earliestMilkTime: '2025-03-14 05:00', latestMilkTime: '2025-11-02 23:47' },
    ['11月2日23:47这一天，你23:47仍在'],
  ],
  ['no late time', Page7, { earliestMilkTime: '2025-03-14 06:30' }, ['这一天，你仍在吸乳']],
  ['a day without a time', Page7, { earliestMilkTime: '2025-03-14' }, ['这一天，你仍在吸乳']],
  [
    'records',
    Page9,
    { milkVolumeMaxDate: '2025-03-08', milkCountMax: 9 },
    ['3 月 8 日', '0 月 0 日', ' 9 次'],
  ],
  ['no hour', Page10, {}, ['我们发现这个时段']],
  ['no mode and no level', Page11, {}, ['模式是 模式', '吸力是 0 档']],
  ['mode', Page11, { favoriteMode: '奶阵' }, ['奶阵模式', '吸力是 0 档']],
])('%s', (_, Page, report, texts) => {
  // The texts are in the document from the first render, even while their elements are
  // transparent, so there is no need to wait for the entrance.
  const { textContent } = open(Page, report).container
  for (const text of texts) expect(textContent).toContain(text)
})

test.each<[AnnualReportRecord | undefined, string]>([
  [undefined, 'AnnualReportPage9'],
  [{ ppMilkCount: 0 }, 'AnnualReportPage9'],
  [{ ppMilkCount: 1 }, 'AnnualReportPage8'],
])('page 7 of %j leads to %s', (report, next) => {
  // `navigate` is shared by all cases and would otherwise still hold the calls of the one before.
  navigate.mockClear()
  // A single click has to turn the page, which requires the entrance to have ended by then; during
  // it, a click would only cut it short.
  fireEvent.click(open(Page7, report).getByTestId('TURN_PAGE'))
  // Comparing the whole list also rules out a second navigation, and shows that the report is
  // passed on.
  expect(navigate.mock.calls).toEqual([[next, { reportData: report }]])
})
