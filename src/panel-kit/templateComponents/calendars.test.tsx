/*
 * Checks the calendar's names in Chinese; `./calendars` is required late because it builds them
 * while it loads.
 */
import { render } from '@testing-library/react'
import { loadLanguage, setLocale } from '@/config/i18n/translate'

test("months and days have their names in the app's language", async () => {
  await loadLanguage('zh')
  setLocale('zh')
  const { Calendar } = require('./calendars')
  const page = render(<Calendar initialDate="2027-02-10" />)
  page.getByText(/二月/)
  page.getByText('周日')
})
