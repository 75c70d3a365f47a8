/*
 * Checks both text inputs in a DOM, where each is found by the role `textbox`: the spaces shown
 * and reported, what a reference holds, and the line's colour.
 */
import { fireEvent, render } from '@testing-library/react'
import { createRef } from 'react'
import type { TextInputInstance } from 'react-native'
import { PlainTextInput } from './PlainTextInput'
import { ThemedTextInput } from './ThemedTextInput'

const right = { textAlign: 'right' } as const

// Only the first space is replaced. A list of styles counts as not right-aligned, even with
// `right` in it, because the input looks at a plain style object only.
test.each([
  ['a right-aligned text', right, 'a\u00a0b c'],
  ['a left-aligned text', { textAlign: 'left' }, 'a b c'],
  ['a list of styles', [right], 'a b c'],
] as const)(
  'only a right-aligned input shows its first space as a no-break space: %s',
  (_which, style, shown) => {
    const page = render(<PlainTextInput value="a b c" style={style as any} />)
    expect((page.getByRole('textbox') as HTMLInputElement).value).toBe(shown)
  },
)

test('the caller gets ordinary spaces back from a right-aligned input', () => {
  const onChangeText = jest.fn()
  const page = render(<PlainTextInput value="a b" style={right} onChangeText={onChangeText} />)
  // The new text mixes a shown no-break space with an ordinary one; both have to arrive as
  // ordinary spaces.
  fireEvent.change(page.getByRole('textbox'), { target: { value: 'a\u00a0b c' } })
  expect(onChangeText).toHaveBeenCalledWith('a b c')
})

test.each([PlainTextInput, ThemedTextInput])('a reference holds the input itself', (Input) => {
  const ref = createRef<TextInputInstance>()
  const page = render(<Input ref={ref} />)
  expect(ref.current).toBe(page.getByRole('textbox'))
})

test('the line is tinted while the input has the focus', () => {
  const page = render(<ThemedTextInput />)
  const field = page.getByRole('textbox')
  // A function, as the style has to be read anew after each event.
  const line = () => getComputedStyle(field).borderBottomColor
  expect(line()).toBe('rgb(216, 216, 216)')
  fireEvent.focus(field)
  expect(line()).toBe('rgb(240, 138, 87)')
  fireEvent.blur(field)
  expect(line()).toBe('rgb(216, 216, 216)')
})
