/*
 * Checks the country picker's button and list, the row arithmetic of the grouped list and the
 * touch handling of the letter bar. The picker is driven through its test ID and visible texts,
 * while the layout function is called directly with small groups. Time is faked throughout,
 * because the picker draws its list only after a delay.
 */
import { fireEvent, render } from '@testing-library/react'
import { act } from 'react'
import { LetterIndexBar } from '@/components/frames/LetterIndexBar'
import { fixedLayout, LetterIndexList } from '@/components/frames/LetterIndexList'
import { CountryPickerModal } from './CountryPickerModal'

beforeEach(() => void jest.useFakeTimers())
afterEach(() => void jest.useRealTimers())

test('the button names the country, the list offers those of the same servers and reports the choice', () => {
  const onChange = jest.fn()
  const page = render(<CountryPickerModal language="en" country="JP" isFilterByCode onChange={onChange} />)
  const button = () => page.getByTestId('COUNTRY_DATA')
  expect(button().textContent).toBe('🇯🇵Japan+81')
  fireEvent.click(button())
  expect(page.queryByText('Canada')).toBeNull()
  // Until 600 ms have passed the modal holds a spinner instead of the list, so Australia could not
  // be found before this step.
  act(() => void jest.advanceTimersByTime(600))
  expect(page.queryByText('Albania')).toBeNull()
  fireEvent.click(page.getByText('Australia'))
  expect(onChange).toHaveBeenCalledWith(expect.objectContaining({ countryCode: 'AU', phoneCode: '+61' }))
  expect(button().textContent).toBe('🇦🇺Australia+61')
})

// For XX no record is found, so the fixed fallback name and prefix appear without a flag. TW keeps
// its own prefix but is drawn with the flag of CN.
test('an unknown country shows as China, and the button can leave out the name or the prefix', () => {
  const label = (props: object) => {
    const page = render(<CountryPickerModal language="en" {...props} />)
    const text = page.getByTestId('COUNTRY_DATA').textContent
    page.unmount()
    return text
  }
  expect(label({ country: 'XX' })).toBe('China+86')
  expect(label({ country: 'TW', showCountryName: false })).toBe('🇨🇳+886')
  expect(label({ country: 'JP', type: 'onlyCode' })).toBe('🇯🇵+81')
  expect(label({ country: 'JP', showCountryName: false, showAreaCode: false })).toBe('🇯🇵')
})

test('a grouped list is empty until its groups are there', () => {
  const page = render(<LetterIndexList renderItem={() => null} />)
  expect(page.getByTestId('LETTER_INDEX').textContent).toBe('')
})

// Indexes count a heading, the rows and a footer of no height for each group. The first group
// takes 30 + 3 × 54 = 192, so its footer (4) and the next heading (5) both start at 192. Index 8
// lies past the end and gets the total height, 276.
test('a grouped list knows the position of each row and heading before it is drawn', () => {
  const groups = [{ data: [1, 2, 3] }, { data: [4] }]
  const place = (index: number) => {
    const { length, offset } = fixedLayout({ itemHeight: 54, sectionHeaderHeight: 30 })(groups, index)
    return [length, offset]
  }
  expect([0, 1, 3, 4, 5, 6, 8].map(place)).toEqual([
    [30, 0],
    [54, 30],
    [54, 138],
    [0, 192],
    [30, 192],
    [54, 222],
    [0, 276],
  ])
})

test('the letter bar reports each group once while the finger passes, and stays within its letters', () => {
  const onChange = jest.fn()
  const data = ['a', 'b', 'c', 'd'].map((key) => ({ key }))
  const page = render(<LetterIndexBar data={data} onChange={onChange} />)
  const bar = page.getByTestId('LETTER_INDEX')
  const at = (y: number) => ({ clientY: y, pageY: y, button: 0, buttons: 1 })
  // Starts above the bar: the position is held to the first letter, and the later moves across
  // that letter must not report it again.
  fireEvent.mouseDown(bar, at(-5))
  for (let y = 0; y < 120; y += 5) fireEvent.mouseMove(bar, at(y))
  fireEvent.mouseUp(bar, at(120))
  expect(onChange.mock.calls.map(([index, key]) => `${index}${key}`)).toEqual(['0a', '1b', '2c', '3d'])
})
