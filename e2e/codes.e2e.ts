/*
 * Shows the scanner each QR code listed in `ways` and checks where the app goes. The table pairs
 * the title of a code with a function that waits for the result, and `means` holds the two ways to
 * present a picture. The loops at the end make one test of each combination. Two separate tests
 * cover a camera that is allowed late and a code scanned before the homes have arrived.
 */
import type { Page } from '@playwright/test'
import { ordersOf } from '../sandbox/orders.ts'
import { card, expect, openHome, seeBanner, test } from './app.ts'
import { choosePicture, holdBefore, openScanner, pictureOfCode, withCamera } from './camera.ts'

/** Where each code of the sandbox's page leads. */
const ways: Record<string, (page: Page) => Promise<unknown>> = {
  'Label of the wearable pump': async (page) => {
    // The banner is awaited before the card, as it disappears again while the card stays.
    await seeBanner(page, '绑定成功')
    await expect(card(page, 'Dev-1005')).toBeVisible()
  },
  'Label of the formula maker N64': (page) => seeBanner(page, '绑定成功'),
  'Box of a sterilizer': (page) => expect(page.getByTestId('SELECT_WIFI')).toBeVisible(),
  'Leaflet of a pump': (page) => expect(page).toHaveURL(/Ble(DeviceTips|Add)/),
  'Label of the 75 series pump': (page) => expect(page).toHaveURL(/Ble(DeviceTips|Add)/),
  'The neighbour lends a pump': (page) => seeBanner(page, '接受分享成功'),
  'New product: Bottle warmer W80': async (page) => {
    await seeBanner(page, '绑定成功')
    await expect(page).toHaveURL(/TemplateScreen/)
  },
  'Of no use to the app': (page) => seeBanner(page, '未识别到有效的二维码'),
  'Into the other home': async (page) => {
    await seeBanner(page, '添加成功')
    await expect(page.getByTestId('HOME_NAME')).toHaveText(/^爸爸的办公室/)
  },
}

test('after the camera was allowed in the phone’s settings, the scanner works', async ({ page, sandbox }) => {
  // The camera starts out blocked. The test declines the first offer, then goes through the dialog
  // to the settings, ticks the box and returns, and the video must appear.
  await withCamera(page, 'blocked')
  await openHome(page, sandbox)
  await openScanner(page)
  await page.getByText('取消', { exact: true }).click()
  await page.getByTestId('ALLOW_CAMERA').click()
  await page.getByRole('dialog').getByText('去开启', { exact: true }).click()
  await page.getByRole('checkbox', { name: '相机' }).check()
  await page.getByText('返回应用').click()
  await expect(page.locator('video')).toBeVisible()
})

test('a code that is scanned before the homes are loaded waits for them, so that the owner isn’t taken for a guest', async ({
  page,
  sandbox,
}) => {
  const isScanned = Promise.withResolvers<void>()
  // Has no `times`, so every request for the homes waits until the promise is resolved, and
  // repeated ones can't slip through.
  ordersOf(sandbox.world).faults.push({ path: 'smartHome/v2/homes', until: isScanned.promise })
  await withCamera(page)
  await openHome(page, sandbox)
  await openScanner(page)
  await choosePicture(page, await pictureOfCode(page, sandbox, 'Label of the 75 series pump'))
  // The app has left the scanner but still has no homes. Only now are they released, and the
  // owner's code must then lead to the pages for adding the pump.
  await expect(page).toHaveURL(/Main|HomeStack/)
  isScanned.resolve()
  await expect(page).toHaveURL(/Ble(DeviceTips|Add)/)
})

/**
 * Both functions take the page and a picture, so the loop can call either without knowing which it
 * is.
 */
const means = { 'held before the camera': holdBefore, 'chosen as a picture': choosePicture }

for (const [how, show] of Object.entries(means)) {
  // The titles serve as keys here and in `pictureOfCode`, so they have to match those of the
  // sandbox exactly. Nine codes shown in two ways make 18 tests.
  for (const [title, arrive] of Object.entries(ways)) {
    test(`a scanned code leads to the right page, ${how}: ${title}`, async ({ page, sandbox }) => {
      await withCamera(page)
      await openHome(page, sandbox)
      const picture = await pictureOfCode(page, sandbox, title)
      await openScanner(page)
      await show(page, picture)
      await arrive(page)
    })
  }
}
