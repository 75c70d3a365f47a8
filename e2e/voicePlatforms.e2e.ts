/*
 * Links two voice assistants in turn, then unlinks the first and checks that the second stays
 * linked. The app of the second is listed as missing on the phone, so its code is copied without a
 * way into that app.
 */
import { expect, openHome, openTab, seeBanner, test, withAllFeatures, withStored } from './app.ts'

test('a voice assistant is linked by a code that is copied into its app, and unlinked again', async ({
  page,
  sandbox,
  context,
}) => {
  // The test reads the clipboard back in the page, which Chromium refuses without this permission.
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await withAllFeatures(page)
  await withStored(page, { 'phone.missingApps': 'com.xiaodu.smartspeaker' })
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_MORE_SETTINGS').click()
  await page.getByTestId('VOICE_PLATFORM').click()
  await page.getByTestId('Tmall_OFF').click()
  await page.getByTestId('SKILL_STATE_OFF').click()
  const code = await page.getByTestId('AUTH_CODE').textContent()
  await page.getByTestId('COPY_BUTTON').click()
  await page.getByRole('button', { name: '返回应用' }).click()
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(code)

  await page.goBack()
  await page.getByTestId('Baidu_OFF').click()
  await page.getByTestId('SKILL_STATE_OFF').click()
  await page.getByTestId('COPY_BUTTON').click()
  // With its app missing, copying ends in a banner, and there is no other app to return from.
  await seeBanner(page, '小度')
  await page.goBack()
  await page.getByTestId('Tmall_ON').click()
  await page.getByTestId('SKILL_STATE_ON').click()
  await page.getByRole('dialog').getByText('确定', { exact: true }).click()
  await expect(page.getByTestId('SKILL_STATE_OFF')).toBeVisible()
  await expect(page.getByTestId('AUTH_CODE')).toHaveCount(0)
  await page.goBack()
  await expect(page.getByTestId('Tmall_OFF')).toBeVisible()
  // Baidu was linked in between, and unlinking Tmall must leave it alone.
  await expect(page.getByTestId('Baidu_ON')).toBeVisible()
})
