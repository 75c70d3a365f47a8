/*
 * Opens the window through its global handle and refuses. With `exit` answering false the window
 * has to stay, now with the extra line; `getByText` throws if a text is missing.
 */
import { act, fireEvent, render } from '@testing-library/react'
import { globals } from '@/config/globals'
import { appLife } from '@/platform/appLife'
import { LicenseModal } from './LicenseModal'

test('where an app can’t close itself, "not now" shows that the app needs the consent', async () => {
  const exit = jest.spyOn(appLife, 'exit').mockReturnValue(false)
  const page = render(<LicenseModal />)
  await act(async () => globals.LicenseModal?.checkLicense())
  fireEvent.click(page.getByText('Not now'))
  expect(exit).toHaveBeenCalledTimes(1)
  page.getByText(/only works with your consent/)
  page.getByText('Your privacy')
})
