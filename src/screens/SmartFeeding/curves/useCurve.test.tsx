/*
 * Checks that useCurve hides data as soon as the period, the baby or the visit changes, and that
 * it keeps old data when a reload fails. The requests are promises that the test settles by hand,
 * so it can decide when an answer arrives.
 */
import { act, renderHook } from '@testing-library/react'
import dayjs from 'dayjs'
import type { DateType } from '../components/dateRange'
import { useCurve } from './useCurve'

jest.mock('@/components/hooks/useRecordChanges', () => ({ useRecordChanges: () => {} }))

test('a curve only shows the data of the selected period and baby', async () => {
  // The resolvers in the order of the requests; the last one belongs to the newest request.
  const answers: ((answer: object) => void)[] = []
  const ask = () => new Promise<any>((done) => answers.push(done))
  const date = { start: dayjs('2027-03-01'), end: dayjs('2027-03-06') }
  const first = { active: true, whose: 1, dateType: 1 as DateType }
  const { result, rerender } = renderHook(
    ({ whose, ...shown }) => useCurve<string>('feeding', { ...shown, snoList: [], date }, ask, whose),
    { initialProps: first },
  )
  const shows = (data?: string, state = 'ready') => expect(result.current).toMatchObject({ data, state })
  // Called without data, this answers with a failure.
  const answer = (data?: string) => act(async () => answers.at(-1)?.({ success: !!data, data }))
  await answer('week')
  shows('week')

  // The week's data isn't shown for the month.
  rerender({ ...first, dateType: 2 })
  shows(undefined, 'loading')
  await answer()
  shows(undefined, 'failed')
  act(() => void result.current.load())
  await answer('month')
  shows('month')
  act(() => void result.current.load())
  await answer()
  shows('month')

  rerender({ ...first, whose: 2 })
  shows(undefined, 'loading')
  // Holds back the answer for baby 2 until baby 1 is shown again.
  const late = answers.at(-1)
  rerender(first)
  await act(async () => late?.({ success: true, data: 'of the other baby' }))
  shows(undefined, 'loading')
  await answer('week')
  rerender({ ...first, active: false })
  shows('week')
  rerender(first)
  // Coming back counts as a new visit, so the data is requested anew.
  shows(undefined, 'loading')
})
