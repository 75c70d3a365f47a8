/*
 * Renders the calendar with a fixed clock, taps through it and checks the confirmed range. Each
 * case also checks that the current day or month is offered once and the following one not at all.
 * The chosen date lies in February, yet the taps begin on the March or 2024 page, so the cases
 * also rely on the calendar opening at the current time.
 */
import { act, fireEvent, render } from '@testing-library/react'
import dayjs from 'dayjs'
import { CalendarModal } from './CalendarModal'
import type { DateRange, DateType } from './dateRange'

afterEach(() => jest.useRealTimers())

// The current day is a Wednesday.
test.each([
  ['a day', 0, ['2'], '03-02 00:00 to 03-02 23:59', '6', '7'],
  ['a week that began a month ago', 1, ['1'], '02-25 00:00 to 03-02 23:59', '6', '7'],
  ['the running week', 1, ['4'], '03-03 00:00 to 03-06 14:05', '6', '7'],
  ['a month of last year', 2, ['EARLIER', 'Dec'], '12-01 00:00 to 12-31 23:59', 'Mar', 'Apr'],
])('%s can be chosen, and nothing in the future', (_name, type, taps, expected, last, next) => {
  jest.useFakeTimers({ now: dayjs('2024-03-06 14:05').valueOf() })
  const confirm = jest.fn<void, [DateRange]>()
  const page = render(
    <CalendarModal
      modalVisible
      dateType={type as DateType}
      date={dayjs('2024-02-14')}
      handleCloseDatePicker={() => {}}
      handleConfirmDatePicker={confirm}
    />,
  )
  act(() => jest.advanceTimersByTime(500))
  expect([page.queryAllByText(last).length, page.queryAllByText(next).length]).toEqual([1, 0])
  // A tap is looked up as a test id first and only then as a visible text.
  for (const tap of taps) fireEvent.click(page.queryByTestId(tap) ?? page.getAllByText(tap)[0])
  fireEvent.click(page.getByTestId('CONFIRM'))
  const [{ start, end }] = confirm.mock.calls[0]
  expect(`${start.format('MM-DD HH:mm')} to ${end.format('MM-DD HH:mm')}`).toBe(expected)
})
