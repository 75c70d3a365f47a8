import { expect, openHome, openShortcut, test } from './app.ts'

test('two quick steps back close two pages', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  await openShortcut(page, '吸奶记录')
  await page.getByTestId('DEVICE_SETTINGS').click()
  await expect(page).toHaveURL(/SuckDeviceSync/)
  await page.goBack()
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack/)
  await openShortcut(page, '吸奶记录')
  await expect(page).toHaveURL(/SuckRecordHome/)
})
