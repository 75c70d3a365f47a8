/*
 * Walks through the guides that prepare a new appliance, opened from the developers' page, and
 * checks when they move on and when they must wait. The phone's permissions and its Wi-Fi are
 * values in localStorage, which the tests set themselves. The address of the page tells which step
 * the guide has reached, and pauses of 1.5 seconds show that it stays there.
 */
import type { Page } from '@playwright/test'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, test, withStored } from './app.ts'

async function openExample(page: Page, sandbox: Sandbox, name: string) {
  // Both permissions are granted before the app starts, so that no question about them gets in
  // between the guide and the test.
  await withStored(page, { 'phone.permissions': '{"location":"granted","bluetooth":"granted"}' })
  await openHome(page, sandbox)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId(name).click()
}

/** The phone changes its Wi-Fi by itself, with the app in front. */
const joinWifi = (page: Page, name: string) =>
  page.evaluate((ssid) => {
    // The name is stored before the event goes out, so that a listener reads the new network and
    // not the old one.
    localStorage.setItem('phone.wifi', ssid)
    dispatchEvent(new Event('phone.wifi.change'))
  }, name)

const HOTSPOT = 'TAVEMI-31F2'

test('the guide goes on once the phone has joined the appliance’s hotspot, but not by itself after a step back', async ({
  page,
  sandbox,
}) => {
  await openExample(page, sandbox, 'Preparation guide: appliance’s own hotspot')
  await expect(page.getByText('Wi-Fi名称')).toBeVisible()
  // A network that isn't the appliance's must not take the guide any further.
  await joinWifi(page, 'Grandma')
  await page.waitForTimeout(1500)
  await expect(page).toHaveURL(/ManualConfig/)
  await joinWifi(page, HOTSPOT)
  await expect(page).toHaveURL(/SoftApLoading/)

  // The phone is still in the hotspot after this step back, so a guide that looked only at the
  // network would jump forward again at once. It has to stay put on the page about resetting and
  // after it.
  await page.goBack()
  await page.getByText('如何重置设备？').click()
  await page.waitForTimeout(1500)
  await expect(page).toHaveURL(/ResetDeviceTips/)
  await page.getByTestId('RESET_DONE').click()
  await page.waitForTimeout(1500)
  await expect(page).toHaveURL(/ManualConfig/)

  // Back from the phone's settings, still in that network.
  await page.getByTestId('TO_CONNECT').click()
  await page.getByRole('button', { name: '返回应用' }).click()
  await expect(page).toHaveURL(/SoftApLoading/)
})

test('the search for an appliance begins only after somebody has confirmed that it is ready', async ({
  page,
  sandbox,
}) => {
  await openExample(page, sandbox, 'Preparation guide: Wi-Fi broadcast')
  // Tapped with the box still empty, which has to bring up the reminder and not the search.
  await page.getByTestId('TO_CONNECT').click()
  await expect(page.getByText('请先完成以上操作并勾选')).toBeVisible()
  await page.getByRole('checkbox').click()
  await page.getByTestId('TO_CONNECT').click()
  await expect(page).toHaveURL(/DiscoverDevice/)
  await page.goBack()
  await page.getByText('如何重置设备？').click()
  // Having reset the appliance counts as a confirmation too: the search opens without another tap
  // on the box.
  await page.getByTestId('RESET_DONE').click()
  await expect(page).toHaveURL(/DiscoverDevice/)
  // A single step back leads from the search to the guide, so the page about resetting must not
  // lie between them.
  await page.goBack()
  await expect(page).toHaveURL(/AddDeviceTips/)
})

test('the steps for a router are in Chinese or English, whatever the language of the app', async ({
  page,
  sandbox,
}) => {
  // With German as the app's language the link is in German, while the router's steps fall back to
  // English.
  await withStored(page, { languageKey: 'de' })
  await openExample(page, sandbox, 'Wi-Fi for new appliances')
  await page.getByRole('link', { name: 'Routereinstellungen prüfen' }).click()
  await page.getByTestId('ASUS').click()
  await expect(page.getByText('turn Smart Connect off')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'ASUS' })).toBeVisible()
})
