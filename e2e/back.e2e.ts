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
  await page.getByTestId('DEVICE_SETTINGS').click()
  await expect(page).toHaveURL(/SuckDeviceSync/)
  await page.evaluate(() => {
    history.back()
    history.back()
  })
  await expect(page).toHaveURL(/HomeStack/)
})

test('from the home one step back leaves the app, whichever pages were open before', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openShortcut(page, '吸奶记录')
  await page.getByTestId('DEVICE_SETTINGS').click()
  await page.getByRole('button', { name: '返回' }).last().click()
  await expect(page).toHaveURL(/SuckRecordHome/)
  await page.getByRole('button', { name: '返回' }).last().click()
  await expect(page).toHaveURL(/HomeStack/)
  await page.evaluate(() => history.back())
  await expect(page).toHaveURL('about:blank')
})
