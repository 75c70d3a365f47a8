/*
 * Checks, with a faked clock, which day `useRecordTime` joins to a picked time while a form stays
 * open over midnight.
 */
import { act, renderHook } from '@testing-library/react'
import dayjs from 'dayjs'
import { useRecordTime } from './useRecordTime'

afterEach(() => jest.useRealTimers())

test('a time that is picked after midnight belongs to the new day, unless another day was chosen', () => {
  jest.useFakeTimers({ now: dayjs('2027-03-04 23:55').valueOf() })
  const { result } = renderHook(() => useRecordTime(''))
  jest.setSystemTime(dayjs('2027-03-05 00:15').valueOf())
  // The odd date shows that only the time of day is used.
  const pick = (time: string) => act(() => result.current.chooseTime(dayjs(`2000-01-01 ${time}`)))
  const shown = () => result.current.at.format('MM-DD HH:mm')
  expect(shown()).toBe('03-04 23:55')
  pick('00:10')
  expect(shown()).toBe('03-05 00:10')
  // From here on the chosen day wins over the clock's.
  act(() => result.current.chooseDay(dayjs('2027-03-03')))
  pick('22:00')
  expect(shown()).toBe('03-03 22:00')
})
