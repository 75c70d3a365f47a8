/*
 * Holds back the app's scripts to look at the splash screen, then releases them and waits until it
 * is hidden.
 */
import { expect, test } from './app.ts'

test('the splash screen is there before the app is loaded, and goes when the app is shown', async ({
  page,
  sandbox,
}) => {
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => {
    arrive = resolve
  })
  await page.route('**/*.js', async (route) => {
    await arrived
    await route.continue()
  })
  // The default waits for the load event, which the held scripts can delay.
  await page.goto(sandbox.address, { waitUntil: 'commit' })
  await expect(page.locator('#splash svg')).toBeVisible()
  arrive()
  await expect(page.locator('#splash')).toBeHidden()
})
