import { expect, openHome, test } from './app.ts'

test('two quick steps back close two pages', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  await page.getByRole('button', { name: '吸奶记录' }).click()
  await page.getByTestId('DEVICE_SETTINGS').click()
  await expect(page).toHaveURL(/SuckDeviceSync/)
  await page.goBack()
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack/)
  await page.getByRole('button', { name: '吸奶记录' }).click()
  await expect(page).toHaveURL(/SuckRecordHome/)
})
