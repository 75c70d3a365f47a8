/*
 * Tries what lies above the pages: the way to a photo with its permission, the report of a lost
 * network, and banners. The samples are on the ComponentPage, which open loads and switches to
 * English, so the texts are matched in English. The tests log in first, then open that page.
 */
import type { Page } from '@playwright/test'
import { expect, loggedIn, test } from './app.ts'

test.use({ locale: 'en-GB', viewport: { width: 360, height: 720 } })

const open = async (page: Page, address: string) => {
  await page.goto(`${address}/ComponentPage`)
  await page.getByText('en', { exact: true }).click()
}

/**
 * Draws a picture of the given size with its left half black and returns the base64 part of its
 * data URL, the part after the comma. The size goes in as an argument because the function runs in
 * the browser, where the test's variables don't exist.
 */
const photo = (page: Page, width: number, height: number) =>
  page.evaluate(
    ([w, h]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: w, height: h })
      canvas.getContext('2d')!.fillRect(0, 0, w / 2, h)
      return canvas.toDataURL().split(',')[1]
    },
    [width, height],
  )

test('before a photo the camera permission is explained and asked for, and the photo is sent in a smaller size', async ({
  page,
  sandbox,
}) => {
  await loggedIn(page, sandbox)
  await open(page, sandbox.address)
  await page.getByText('Picture or video').click()
  await page.getByText('Take a photo').click()
  // Waiting starts before the clicks that open the chooser, as an event that came earlier would be
  // missed. It is awaited further down.
  const chooser = page.waitForEvent('filechooser')
  await expect(page.getByText('Camera permissions are off')).toBeVisible()
  await page.getByText('Next', { exact: true }).click()
  await page.getByRole('button', { name: 'Allow', exact: true }).click()
  const buffer = Buffer.from(await photo(page, 1440, 2000), 'base64')
  await (await chooser).setFiles({ name: 'Lena.png', mimeType: 'image/png', buffer })
  const answer = await page.getByText(/^image http/).textContent()
  // Loads the picture back from the address in the answer and measures what was really sent. Both
  // sides are halved, from 1440 × 2000 to 720 × 1000, so the proportions stay.
  const sent = await page.evaluate(async (address) => {
    const { width, height } = await createImageBitmap(await (await fetch(address)).blob())
    return [width, height]
  }, answer!.slice('image '.length))
  expect(sent).toEqual([720, 1000])
})

test('a lost network is reported above everything else, with help, until it is back', async ({
  page,
  sandbox,
  context,
}) => {
  await loggedIn(page, sandbox)
  await open(page, sandbox.address)
  // A dialog is opened first, so that the report and its help have something to lie above.
  await page.getByText('Dialog', { exact: true }).click()
  await context.setOffline(true)
  await page.getByText('Get help').click()
  await expect(page.getByText('Check the router')).toBeVisible()
  await page.getByLabel('Close', { exact: true }).last().click()
  await expect(page.getByText('Check the router')).toBeHidden()
  await context.setOffline(false)
  await expect(page.getByText('No network connection')).toBeHidden()
  // The dialog that was open before is in sight again.
  await page.getByRole('dialog').getByText('Cancel').click()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('a banner can be read and leaves by itself', async ({ page, sandbox }) => {
  const { clock } = page
  await clock.install()
  await loggedIn(page, sandbox)
  await open(page, sandbox.address)
  const error = page.getByText('Toast: error')
  await expect(error).toBeVisible()
  // Jumps a minute ahead and stops the clock there, so that from now on time passes only through
  // runFor and the waits below are exact.
  await clock.pauseAt(Date.now() + 60_000)
  await page.getByText('Toast: success').click()
  await clock.runFor(800)
  // The second banner follows the first by 800 ms. At 2500 ms it must still be there, 1700 ms
  // after its own start, so time counted from the first banner mustn't end it. At 4500 ms it is
  // gone.
  await error.click()
  const banner = page.getByTestId('TOAST')
  await clock.runFor(1700)
  await expect(banner).toContainText('Something went wrong')
  await expect(banner).toBeInViewport()
  await clock.runFor(2000)
  await expect(banner).toBeHidden()
})
