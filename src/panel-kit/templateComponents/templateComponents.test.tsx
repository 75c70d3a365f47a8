/*
 * Checks what panels see of these components and what they are told: values saved by pickers, the
 * index from an action sheet, margins around shadows and the colour of spinners. Wheels settle
 * after a delay, so fake timers are installed for each test, and `turn` clicks a row and then
 * moves the clock. Rows and wheels are found in the rendered page, which ties the helpers to its
 * attributes and test IDs.
 */
import { act, fireEvent, render } from '@testing-library/react'
import type { ComponentType } from 'react'
import { WheelListPicker } from '@/components/wheels/WheelListPicker'
import { CommonBox } from '@/panel-kit/componentKit/CommonBox'
import { templateComponents } from './templateComponents'

// `void` makes the hook return nothing, since Jest accepts only a promise or undefined from it.
beforeEach(() => void jest.useFakeTimers())
afterEach(() => void jest.useRealTimers())

const rowsOf = (wheel: Element) => [...wheel.querySelectorAll('[dir]')].map(({ textContent }) => textContent)
function turn(wheel: Element, text: string) {
  // Compares the whole text, so that "2" doesn't find "23". If no row has the text, the click
  // fails and so does the test.
  fireEvent.click([...wheel.querySelectorAll('[dir]')].find(({ textContent }) => textContent === text)!)
  act(() => void jest.advanceTimersByTime(400))
}

/**
 * Hour 0 offers 15, 30 and 45 without the zero, and the last hour, 2, offers only
 * `lastSecondIndexOption`.
 */
const quarters = {
  options: [
    [0, 1, 2],
    [0, 15, 30, 45],
  ],
  lastSecondIndexOption: [0, 30],
}
const names = [
  { name: 'Low', id: 1 },
  { name: 'High', id: 2 },
]
/**
 * `turns` holds pairs of a wheel's index and the row to click. `offers` describes the second wheel
 * afterwards: a number is the count of its rows, a string is their texts joined by commas.
 */
type Case = [key: string, props: object, turns: [number, string][], offers: string | number, saved: unknown]

// When a turn of the hours changes the minutes on offer, the minutes go back to the first row,
// even if the old value is still there: [1, 45] turned to hour 0 saves [0, 15]. When the offer
// stays the same, they are kept: [8, 30] turned to 23 in BreastTimePicker saves [23, 30]. A value
// that isn't offered, such as 9, becomes the first.
test.each<Case>([
  ['BreastTimePicker', { value: [8, 30] }, [[0, '23']], 60, [23, 30]],
  ['SpecialBottomTimePicker', { value: [8, 30] }, [[0, '23']], '0', [23, 0]],
  ['SpecialBottomTimePicker', { value: [8, 30] }, [[0, '0']], 60, [0, 30]],
  [
    'SpecialBottomTimePicker',
    { value: [8, 30] },
    [
      [0, '23'],
      [0, '22'],
    ],
    60,
    [22, 0],
  ],
  ['SpecialBottomTimePickerWithoutZero', { value: [5, 30] }, [[0, '0']], 59, [0, 1]],
  ['SpecialBottomTimePickerWithoutZero', { value: [5, 30] }, [[0, '23']], '0', [23, 0]],
  ['SpecialBottomTimePickerWithoutZero', {}, [], 59, [0, 1]],
  ['SpecialBottomTimePickerWithoutZero', { ...quarters, value: [1, 45] }, [[0, '0']], '15,30,45', [0, 15]],
  ['SpecialBottomTimePickerWithoutZero', { ...quarters, value: [1, 45] }, [[0, '2']], '0,30', [2, 0]],
  ['SpecialBottomConfigPicker', { options: [names, names], value: 1 }, [[1, 'High']], 'Low,High', 2],
  ['SpecialBottomConfigPicker', { options: [names, names], value: 9 }, [], 'Low,High', 1],
])('%s %j, turned to %j', (key, props, turns, offers, saved) => {
  const said = { onChange: jest.fn(), onConfirm: jest.fn() }
  const Picker: ComponentType<any> = templateComponents[key]
  const page = render(<Picker {...props} {...said} visible />)
  for (const [wheel, text] of turns) turn(page.getByTestId(`WHEEL_${wheel}`), text)
  const rows = rowsOf(page.getByTestId('WHEEL_1'))
  expect(typeof offers === 'number' ? rows.length : rows.join()).toBe(offers)
  fireEvent.click(page.getByTestId('SAVE'))
  expect(said.onConfirm.mock.calls).toEqual([[saved]])
  // Without a turn, this test makes no demand on `onChange`.
  if (turns.length) expect(said.onChange).toHaveBeenLastCalledWith(saved)
})

test('a WheelListPicker reports a turn once, at its end, and can be set by its ref', () => {
  const said: string[] = []
  const handle = { current: null as { selValue(value: string): void } | null }
  const page = render(
    <WheelListPicker
      ref={handle}
      data={['a', 'b', 'c'].map((value) => ({ label: value.toUpperCase(), value }))}
      initSelectValue="gone"
      onListScrollStart={() => said.push('start')}
      onValueChange={(value, index) => said.push(`${value} ${index}`)}
      onListScrollEnd={() => said.push('end')}
    />,
  )
  // The selected row is the red one, so this lists what the wheel shows as chosen.
  const red = () =>
    ['A', 'B', 'C'].filter((text) => getComputedStyle(page.getByText(text)).color === 'rgb(255, 0, 0)')
  // "gone" isn't in the data, so the first row is selected.
  expect(red()).toEqual(['A'])
  fireEvent.click(page.getByText('C'))
  // While the wheel turns, no row is selected and no value is reported yet.
  expect([red(), said]).toEqual([[], ['start']])
  act(() => void jest.advanceTimersByTime(400))
  expect([red(), said]).toEqual([['C'], ['start', 'c 2', 'end']])
  act(() => handle.current?.selValue('b'))
  act(() => void jest.advanceTimersByTime(400))
  // Setting the wheel by its ref selects "B" but reports nothing: the list still has the three
  // entries of the turn.
  expect([red(), said.length]).toEqual([['B'], 3])
})

test('an ActionSheetCustom shows its title, and reports an index in the panel’s own order', () => {
  const onPress = jest.fn()
  const sheet = { current: null as { show(): void } | null }
  const { ActionSheetCustom } = templateComponents
  const page = render(
    <ActionSheetCustom
      ref={sheet}
      title="Delete this bottle?"
      options={['Keep', 'Delete']}
      cancelButtonIndex={0}
      onPress={onPress}
    />,
  )
  act(() => sheet.current?.show())
  page.getByText('Delete this bottle?')
  fireEvent.click(page.getByText('Delete'))
  // "Delete" is 1 because it is second in `options`, wherever the sheet draws the cancel button.
  expect(onPress.mock.calls).toEqual([[1]])
})

test.each<[string, ComponentType<any>]>([
  ['ProcessButton', templateComponents.ProcessButton],
  ['CommontBox', templateComponents.CommontBox],
  ['CommonBox', CommonBox],
])('%s with a shadow has its margin around the shadow', (_name, Piece) => {
  const page = render(<Piece shadow role="button" style={{ marginTop: 20 }} />)
  const piece = page.getByRole('button')
  // The shadow is expected directly around the button; another element between them would break
  // this lookup.
  const shadow = piece.parentElement!
  expect([piece, shadow].map((part) => getComputedStyle(part).marginTop)).toEqual(['0px', '20px'])
})

test.each([
  ['AddButton', { theme: 'default' }],
  ['SubmitButton', { type: 'delete' }],
])('a white %s has a visible spinner', (key, look) => {
  const Button = templateComponents[key]
  const page = render(<Button {...look} title="Go" isLoading />)
  const circle = page.container.querySelector('circle:last-of-type')!
  // The empty alternative in the pattern makes the test fail also when the circle has no stroke at
  // all.
  expect(getComputedStyle(circle).getPropertyValue('stroke')).not.toMatch(/^(#fff|white|)$/i)
})
