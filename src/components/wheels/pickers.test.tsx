/*
 * Drives the wheel pickers the way a user would: clicks on rows and buttons of a rendered page,
 * then looks at what the callbacks received. `handlers` supplies fresh mocks, and `turn` finds
 * wheels and the save button by their test IDs. Wheels settle through timers, so a fake clock has
 * to be moved on by hand before a turned row counts as resting. The same clock fixes today's date,
 * on which many expected values rest.
 */
import { fireEvent, render } from '@testing-library/react'
import type { ComponentType } from 'react'
import { act } from 'react'
import { BirthdayBottomDatePicker, BottomDatePicker } from './BottomDatePicker'
import { BottomOptionPicker } from './BottomOptionPicker'
import { DatePickerModal } from './DatePickerModal'
import { HourMinutePickerModal } from './HourMinutePickerModal'
import { OptionPickerModal } from './OptionPickerModal'
import { WheelPicker } from './WheelPicker'

// Months count from 0, so today is 12 May 2027 in local time.
beforeEach(() => void jest.useFakeTimers({ now: new Date(2027, 4, 12) }))
afterEach(() => void jest.useRealTimers())

const handlers = () => ({ onChange: jest.fn(), onConfirm: jest.fn(), onClose: jest.fn() })

/** Turns the wheels to the named rows, lets them come to rest, and saves. */
function turn(page: ReturnType<typeof render>, ...rows: [wheel: number, text: string][]) {
  for (const [wheel, text] of rows) {
    // The whole text must match, so '4' would not find the row '45'.
    const row = [...page.getByTestId(`WHEEL_${wheel}`).querySelectorAll('[dir]')].find(
      ({ textContent }) => textContent === text,
    )
    if (!row) throw new Error(`Wheel ${wheel} lacks ${text}`)
    fireEvent.click(row)
    // Each wheel comes to rest before the next is clicked or the sheet is saved.
    act(() => void jest.advanceTimersByTime(400))
  }
  fireEvent.click(page.getByTestId('SAVE'))
}

test('the changes of several wheels add up, even if the sheet doesn’t rerender in between', () => {
  const callbacks = handlers()
  const sheet = (visible: boolean) => (
    <HourMinutePickerModal
      {...callbacks}
      visible={visible}
      value={[8, 30]}
      labels={[(hour) => `(${hour})`]}
    />
  )
  const page = render(sheet(true))
  turn(page, [0, '9'], [1, '45'])
  // Every call is a list of arguments, here one array. The second change still holds the 9 of the
  // first, although the `value` prop has stayed at [8, 30].
  expect(callbacks.onChange.mock.calls).toEqual([[[9, 30]], [[9, 45]]])
  expect(callbacks.onConfirm.mock.calls).toEqual([[[9, 45]]])
  expect(page.queryByText('(9)')).not.toBeNull()

  // The parent never took over 9:45, so reopening must start again from its `value`: saving
  // without a turn gives 8:30.
  page.rerender(sheet(false))
  act(() => void jest.advanceTimersByTime(500))
  page.rerender(sheet(true))
  turn(page)
  expect(callbacks.onConfirm).toHaveBeenLastCalledWith([8, 30])
})

test('saving while a wheel still turns takes the row that it turns to', () => {
  const callbacks = handlers()
  const page = render(
    <BottomOptionPicker {...callbacks} visible title="℃" options={[36, 37, 38, 39]} value={37} unit="℃" />,
  )
  // No time passes between the click and the save, so the wheel has not come to rest on 38 yet.
  fireEvent.click(page.getByText('38'))
  fireEvent.click(page.getByTestId('SAVE'))
  // `onChange` gets the bare option 38, but `onConfirm` gets it in an array, hence the extra
  // brackets.
  expect([callbacks.onChange.mock.calls, callbacks.onConfirm.mock.calls]).toEqual([[[38]], [[[38]]]])
})

test('a value that the wheel doesn’t offer isn’t saved: the row that it shows is', () => {
  const callbacks = handlers()
  turn(render(<BottomOptionPicker {...callbacks} visible title="℃" options={[40, 45]} value={37} />))
  // 37 is not among the options, so the sheet shows 40 and saves that. Nobody turned the wheel, so
  // `onChange` stays silent.
  expect([callbacks.onChange.mock.calls, callbacks.onConfirm.mock.calls]).toEqual([[], [[[40]]]])
})

/**
 * The props that the sheets below have in common, so that one table can hold them all.
 */
type Dates = ComponentType<{ visible: boolean; title: string; value?: string[] }>

// Without a value, the date sheets start at today's date, the option sheet at its first option and
// the time sheet at 0:00.
test.each<[Dates, unknown[]]>([
  [BottomDatePicker, ['2027', '05', '12']],
  [BirthdayBottomDatePicker, ['2027', '05', '12']],
  [(props) => <BottomOptionPicker {...props} value={undefined} options={[36, 37]} />, [36]],
  [HourMinutePickerModal as Dates, [0, 0]],
])('a sheet whose value has not come yet can be opened', (Picker, expected) => {
  const callbacks = handlers()
  turn(render(<Picker {...callbacks} visible title="Sheet" />))
  expect([callbacks.onConfirm.mock.calls, callbacks.onChange.mock.calls]).toEqual([[[expected]], []])
})

/**
 * `props` is spread first, so a test can't replace the test ID, the selected value or the mock by
 * accident.
 */
function wheel(props: object) {
  const onValueChange = jest.fn()
  const page = render(
    <WheelPicker {...props} testID="WHEEL" selectedValue={1} onValueChange={onValueChange}>
      {[1, 2].map((value) => (
        <WheelPicker.Item key={value} label={value} value={value} />
      ))}
    </WheelPicker>,
  )
  return { page, onValueChange }
}

test('a locked wheel stays where it is', () => {
  const { page, onValueChange } = wheel({ enabled: false })
  fireEvent.click(page.getByText('2'))
  // Waits as long as a turn takes; a change reported late would otherwise go unnoticed.
  act(() => void jest.advanceTimersByTime(400))
  expect(onValueChange).not.toHaveBeenCalled()
})

test('a wheel keeps the row that it was turned to just before another page covered it', () => {
  const { page, onValueChange } = wheel({})
  const scroller = page.getByTestId('WHEEL').lastElementChild!
  const scroll = (offsetHeight: number, scrollTop: number) => {
    // jsdom does no layout, so the height must be set by hand; `configurable` allows the second
    // call to define it again.
    Object.defineProperty(scroller, 'offsetHeight', { configurable: true, value: offsetHeight })
    fireEvent.scroll(Object.assign(scroller, { scrollTop }))
    act(() => void jest.advanceTimersByTime(50))
  }
  scroll(200, 40)
  // A covered page has no height and its scroll position falls to 0. Read as a position, that
  // would turn the wheel back to its first row.
  scroll(0, 0)
  act(() => void jest.advanceTimersByTime(400))
  // One call, with value 2 and its index 1.
  expect(onValueChange.mock.calls).toEqual([[2, 1]])
})

/**
 * A text with a time but no zone is read as local time; a date alone would be read as UTC.
 */
const at = (text: string) => new Date(text)
// Each case names the props, the rows to turn to and the one date confirmed. In 2021, 29 February
// becomes the 28th. Limits count by day, so their 09:00 is dropped. Mode 'time' keeps the 20
// seconds, whereas 'datetime' cuts them off.
test.each<[string, object, [number, string][], Date]>([
  ['a day is its midnight', { date: at('2020-02-29T15:30') }, [[0, '2021']], at('2021-02-28T00:00')],
  [
    'no day after the last',
    { date: at('2030-01-01T00:00'), maximumDate: at('2027-05-12T09:00') },
    [],
    at('2027-05-12T00:00'),
  ],
  [
    'no day before the first',
    { date: at('1999-12-31T00:00'), minimumDate: at('2000-03-04T09:00') },
    [],
    at('2000-03-04T00:00'),
  ],
  ['what can’t be read is today', { date: new Date(Number.NaN) }, [], at('2027-05-12T00:00')],
  [
    'a time keeps its day',
    { mode: 'time', date: at('2020-02-29T15:30:20') },
    [[1, '45']],
    at('2020-02-29T15:45:20'),
  ],
  [
    'a day with its time',
    { mode: 'datetime', date: at('2020-02-29T15:30:20') },
    [[1, '03']],
    at('2020-03-29T15:30'),
  ],
])('dates: %s', (_name, props, rows, expected) => {
  const onConfirm = jest.fn()
  turn(render(<DatePickerModal {...props} visible onConfirm={onConfirm} />), ...rows)
  expect(onConfirm.mock.calls).toEqual([[expected]])
})

test('options are chosen by their labels, and cancelling confirms none', () => {
  const onConfirm = jest.fn()
  const onCancel = jest.fn()
  const options = [
    { value: null, label: '不限' },
    { value: 2, label: '两岁' },
    { value: 3, label: '三岁' },
  ]
  const page = render(
    <OptionPickerModal {...{ options, onConfirm, onCancel }} visible title="" selectedValue={2} />,
  )
  fireEvent.click(page.getByTestId('CANCEL'))
  expect([onCancel.mock.calls, onConfirm.mock.calls]).toEqual([[[]], []])
  // `visible` stays true after cancelling, so the same page can still be saved: first with the
  // selected 2, then with the row whose value is null, which is a choice like the others.
  turn(page)
  turn(page, [0, '不限'])
  expect(onConfirm.mock.calls).toEqual([[2], [null]])
})

// With today at 12 May 2027, `BottomDatePicker` moves a past day up to today, and
// `BirthdayBottomDatePicker` moves a future one back to it. The year is limited before the day:
// 2099-02-31 becomes 2029, whose February ends on the 28th.
test.each<[string, Dates, string[], [number, string][], string[]]>([
  ['a month without the day', BottomDatePicker, ['2028', '01', '31'], [[1, '04']], ['2028', '04', '30']],
  ['a day that is over', BottomDatePicker, ['2027', '05', '11'], [], ['2027', '05', '12']],
  ['no leap year', BottomDatePicker, ['2028', '02', '29'], [[0, '2029']], ['2029', '02', '28']],
  ['a year out of reach', BottomDatePicker, ['2099', '02', '31'], [], ['2029', '02', '28']],
  ['an impossible birthday', BirthdayBottomDatePicker, ['2000', '02', '30'], [], ['2000', '02', '29']],
  ['a month to come', BirthdayBottomDatePicker, ['2026', '11', '20'], [[0, '2027']], ['2027', '05', '12']],
  ['digits without a zero', BirthdayBottomDatePicker, ['2020', '3', '4'], [], ['2020', '03', '04']],
])('%s', (_name, Picker, value, rows, expected) => {
  const callbacks = handlers()
  const page = render(<Picker {...callbacks} visible title="Day" value={value} />)
  turn(page, ...rows)
  expect(callbacks.onConfirm).toHaveBeenCalledWith(expected)
  if (value.join() !== expected.join()) {
    // A corrected value is reported through `onChange` too, even when no wheel was turned, as with
    // 2027-05-11.
    expect(callbacks.onChange).toHaveBeenLastCalledWith(expected)
  }
})
