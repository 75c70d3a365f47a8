/*
 * Importing the calendars module is enough to set the language; the test configures nothing.
 */
import { render } from '@testing-library/react'
import { Calendar } from './calendars'

test('months and days go by their Chinese names', () => {
  const page = render(<Calendar initialDate="2027-02-10" />)
  page.getByText(/二月/)
  page.getByText('周日')
})
