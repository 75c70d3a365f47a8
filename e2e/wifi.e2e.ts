/*
 * Changes the phone's Wi-Fi back and forth and checks that the password field keeps a separate
 * password for each network, across a restart too.
 */
import { expect, openHome, test, withStored } from './app.ts'

test('the password field follows the Wi-Fi that the phone is in', async ({ page, sandbox }) => {
  await withStored(page, { 'phone.permissions': '{"location":"granted","bluetooth":"granted"}' })
  await openHome(page, sandbox)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByText('Wi-Fi for new appliances').click()

  const network = page.getByTestId('SELECT_WIFI')
  const password = page.getByTestId('WIFI_PASSWORD')
  const next = page.getByTestId('WIFI_CONFIRM')
  // Changes the network outside the app and comes back; the field can be checked only once the app
  // shows the new name.
  const join = async (name: string) => {
    await network.click()
    await page.getByRole('radio', { name }).check()
    await page.getByRole('button', { name: '返回应用' }).click()
    await expect(network).toContainText(name)
  }
  await expect(network).toContainText('Home')
  // An empty password is refused.
  await next.click()
  await page.getByText('不支持连接没有密码的Wi-Fi').waitFor()
  await page.getByText('确定', { exact: true }).click()

  await password.fill('sleep-tihgt')
  await expect(password).toHaveAttribute('type', 'password')
  await page.getByRole('switch', { name: '密码' }).click()
  await expect(password).not.toHaveAttribute('type', 'password')
  await page.getByRole('button', { name: '关闭' }).click()
  // The button has emptied the field and left the cursor in it, so the right password can be typed
  // straight away.
  await expect(password).toBeFocused()
  await page.keyboard.type('sleep-tight')

  await join('Grandma')
  await expect(password).toHaveValue('')
  await join('Home-5G')
  await next.click()
  await page.getByText('去更换').click()
  // Plain Home would also match Home-5G, and check needs a single match.
  await page.getByRole('radio', { name: /^Home ?密码/ }).check()
  await page.getByRole('button', { name: '返回应用' }).click()
  // Home's password has come back although it was never confirmed with the next button.
  await expect(password).toHaveValue('sleep-tight')
  await next.click()
  await expect(page).toHaveURL(/AddDeviceTips/)

  // After a restart the password is still there, and not in plain storage.
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByText('Wi-Fi for new appliances').click()
  await expect(password).toHaveValue('sleep-tight')
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain('sleep-tight')
})
