/*
 * Covers the parsing of date labels and the texts shown for chosen and missing values. The labels
 * go through `translate`, so each test runs in Chinese and the locale goes back to English
 * afterwards.
 */
import { setLocale } from '@/config/i18n/translate'
import { formatMoney, getFeedTypeLabel, getOriginLabel, getStageLabel, parseDateLabel } from './formula'

beforeEach(() => setLocale('zh'))
afterEach(() => setLocale('en'))

test.each([
  ['2024.03.05', new Date(2024, 2, 5)],
  ['2024-3-5', new Date(2024, 2, 5)],
  ['2024.13.01', undefined],
  ['2024.02.30', undefined],
  ['2024.05', undefined],
  ['', undefined],
])('"%s" is the day %s', (label, day) => {
  expect(parseDateLabel(label)).toEqual(day)
})

test('a chosen option shows its label, and a missing choice a prompt', () => {
  // Origins are numbered from 0, so 13 is the last of the fourteen and 14 gets the prompt.
  expect([0, 13, 14, undefined].map(getOriginLabel)).toEqual(['中国大陆', '其他/不确定', '请选择', '请选择'])
  expect([getStageLabel(2), getFeedTypeLabel(3)]).toEqual(['2段', '母乳'])
  expect([349.5, 12.4, undefined].map(formatMoney)).toEqual(['¥350', '¥12', '--'])
})
