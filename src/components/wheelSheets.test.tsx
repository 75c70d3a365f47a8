import { fireEvent, render } from '@testing-library/react'
import type { ComponentType } from 'react'
import { act } from 'react'
import { BirthdayBottomDatePicker } from './BirthdayBottomDatePicker'
import { BottomDatePicker } from './BottomDatePicker'
import { BottomOptionPicker } from './BottomOptionPicker'
import { HourMinutePickerModal } from './HourMinutePickerModal'

beforeEach(() => void jest.useFakeTimers({ now: new Date(2027, 4, 12) }))
afterEach(() => void jest.useRealTimers())

const handlers = () => ({ onChange: jest.fn(), onConfirm: jest.fn(), onClose: jest.fn() })

/** Turns the wheels to the named rows, lets them come to rest, and saves. */
function turn(page: ReturnType<typeof render>, ...rows: [wheel: number, text: string][]) {
  for (const [wheel, text] of rows) {
    const row = [...page.getByTestId(`WHEEL_${wheel}`).querySelectorAll('[dir]')].find(
      ({ textContent }) => textContent === text,
    )
    if (!row) throw new Error(`Wheel ${wheel} lacks ${text}`)
    fireEvent.click(row)
    act(() => void jest.advanceTimersByTime(400))
  }
  fireEvent.click(page.getByTestId('SAVE'))
}

test('wheels that turn one after the other add up, also when the sheet is not drawn anew between', () => {
  const said = handlers()
  const sheet = (visible: boolean) => (
    <HourMinutePickerModal {...said} visible={visible} value={[8, 30]} labels={[(hour) => `(${hour})`]} />
  )
  const page = render(sheet(true))
  turn(page, [0, '9'], [1, '45'])
  expect(said.onChange.mock.calls).toEqual([[[9, 30]], [[9, 45]]])
  expect(said.onConfirm.mock.calls).toEqual([[[9, 45]]])
  expect(page.queryByText('(9)')).not.toBeNull()

  page.rerender(sheet(false))
  act(() => void jest.advanceTimersByTime(500))
  page.rerender(sheet(true))
  turn(page)
  expect(said.onConfirm).toHaveBeenLastCalledWith([8, 30])
})

test('a wheel that still turns counts with the row it is at when one saves', () => {
  const said = handlers()
  const page = render(
    <BottomOptionPicker {...said} visible title="℃" options={[36, 37, 38, 39]} value={37} unit="℃" />,
  )
  fireEvent.click(page.getByText('38'))
  fireEvent.click(page.getByTestId('SAVE'))
  expect([said.onChange.mock.calls, said.onConfirm.mock.calls]).toEqual([[[38]], [[[38]]]])
})

type Dates = ComponentType<{ visible: boolean; title: string; value: string[] }>

test.each<[string, Dates, string[], [number, string][], string[]]>([
  ['a month without the day', BottomDatePicker, ['2027', '01', '31'], [[1, '04']], ['2027', '04', '30']],
  ['no leap year', BottomDatePicker, ['2028', '02', '29'], [[0, '2029']], ['2029', '02', '28']],
  ['a year out of reach', BottomDatePicker, ['2020', '02', '31'], [], ['2020', '02', '31']],
  ['an impossible birthday', BirthdayBottomDatePicker, ['2000', '02', '30'], [], ['2000', '02', '29']],
  ['a month to come', BirthdayBottomDatePicker, ['2026', '11', '20'], [[0, '2027']], ['2027', '05', '12']],
  ['digits without a zero', BirthdayBottomDatePicker, ['2020', '3', '4'], [], ['2020', '03', '04']],
])('%s', (_name, Picker, value, rows, expected) => {
  const said = handlers()
  const page = render(<Picker {...said} visible title="Day" value={value} />)
  turn(page, ...rows)
  expect(said.onConfirm).toHaveBeenCalledWith(expected)
  if (value.join() !== expected.join()) {
    expect(said.onChange).toHaveBeenLastCalledWith(expected)
  }
})
