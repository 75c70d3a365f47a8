/*
 * Checks that a wide window shows the sandbox's page with the app in a frame, and a phone the app
 * alone. In the first test page is the sandbox's side and phone the frame, and clicks on one side
 * must take effect on the other.
 */
import { expect, test, withStored } from './app.ts'

// The buttons below are found by their English names, and this width has room for both sides.
test.use({ locale: 'en-US', viewport: { width: 1280, height: 800 } })

test('in a wide window the app is beside the sandbox’s page, whose buttons log in and change the appliances', async ({
  page,
  sandbox,
}) => {
  await withStored(page, { 'phone.permissions': '{"bluetooth":"granted","notifications":"granted"}' })
  await page.goto(sandbox.address)
  const phone = page.frameLocator('iframe')
  await phone.getByTestId('DON_IT_AGREE').click()
  await page.locator('#closed').getByRole('button').click()
  await phone.getByTestId('AGREED').click()
  await page.getByRole('button', { name: '+86 13800000001' }).click()
  await expect(phone.getByTestId('ACCOUNT')).toHaveValue('13800000001')
  await page.getByRole('button', { name: '+1 5035550101' }).click()
  await expect(phone.getByTestId('ACCOUNT')).toHaveValue('5035550101')
  await phone.getByTestId('CODE_BUTTON').click()
  await phone.getByRole('dialog').getByText('Agree', { exact: true }).click()
  // Choosing the code on the sandbox's page completes the login; nothing is typed in the app.
  await page.locator('.code', { has: page.locator('b') }).click()
  const pump = phone.getByTestId('DEVICE_NAME').getByText("Mom's pump")
  await expect(pump).toBeVisible()

  await pump.click()
  const card = page.locator('.appliance', { hasText: "Mom's pump" })
  await card.getByRole('button', { name: 'Start' }).click()
  // Matches a running time by its beginning, whichever second it has reached.
  await expect(phone.getByText('00:0').first()).toBeVisible()
  await card.getByText('What else can happen').click()
  await card.getByRole('button', { name: 'Carry out of reach' }).click()
  await card.getByRole('button', { name: 'Bring back' }).click()
  // A frame's steps are part of the window's history, so this takes the app back while the
  // sandbox's page stays.
  await page.evaluate(() => history.back())
  await expect(pump).toBeVisible()
  await page.reload()
  await expect(pump).toBeVisible()
  await page.getByRole('button', { name: '小满妈妈' }).click()
  await expect(phone.getByTestId('DEVICE_NAME').getByText('妈妈的吸奶器')).toBeVisible()

  // The wait has to start before the click, or the new window could be missed.
  const [alone] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('link', { name: 'The app alone' }).click(),
  ])
  await expect(alone.getByTestId('DEVICE_NAME').first()).toBeVisible()
  await alone.reload()
  await expect(alone.getByTestId('DEVICE_NAME').first()).toBeVisible()
})

test('on a phone the app opens without the sandbox’s page', async ({ browser, sandbox }) => {
  // This opens a context of its own, with a phone's size in place of the wide one, and the test
  // has to close it.
  const page = await browser.newPage({ viewport: { width: 390, height: 844 }, isMobile: true })
  await page.goto(sandbox.address)
  await expect(page.getByTestId('AGREED')).toBeVisible()
  await page.close()
})
