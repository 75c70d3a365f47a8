/*
 * Checks the prompt's text handling: the default, the pattern and the length limit, the reported
 * text, and the reset on reopening.
 */
import { fireEvent, render } from '@testing-library/react'
import { PromptDialog } from './PromptDialog'

test('a prompt opens with its default, takes only matching texts and reports the text without closing', () => {
  const onConfirm = jest.fn()
  const dialog = (visible: boolean) => (
    <PromptDialog visible={visible} defaultValue="7" regular={/^\d+$/g} onConfirm={onConfirm} />
  )
  const page = render(dialog(true))
  const field = () => page.getByRole('textbox') as HTMLInputElement
  // Returns what the field holds after the change, which is the old text if the new one was
  // refused.
  const type = (value: string) => {
    fireEvent.change(field(), { target: { value } })
    return field().value
  }
  expect([field().value, field().maxLength]).toEqual(['7', 120])
  // '12a' is refused, so '12' remains; the empty text is taken although the pattern needs a digit.
  expect(['12', '12a', '123', ''].map(type)).toEqual(['12', '12', '123', ''])
  fireEvent.click(page.getByText('Confirm'))
  expect(onConfirm).toHaveBeenCalledWith('')
  // This text is never confirmed, so the next opening has to drop it for the default.
  type('99')
  page.rerender(dialog(false))
  page.rerender(dialog(true))
  expect(field().value).toBe('7')
})
