/*
 * Renders a form before and during saving, and checks that its field loses the focus.
 */
import { render, screen } from '@testing-library/react'
import { FormPage } from './FormPage'
import { PlainTextInput } from './PlainTextInput'

test('nothing more can be typed into a form that is being saved', () => {
  const form = (isSaving: boolean) => (
    <FormPage isSaving={isSaving} onSave={() => {}}>
      <PlainTextInput testID="NAME" />
    </FormPage>
  )
  const { rerender } = render(form(false))
  const field = screen.getByTestId('NAME')
  field.focus()
  // Without this check the last one could pass although the field never had the focus.
  expect(document.activeElement).toBe(field)
  rerender(form(true))
  expect(document.activeElement).not.toBe(field)
})
