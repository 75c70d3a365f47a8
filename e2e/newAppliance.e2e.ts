/*
 * Covers the last steps of adding appliances, reached through ready-made examples on the Developer
 * page instead of a real setup. One test names two appliances and gives them a room, the other
 * looks at the page after a failed setup and its two ways back. Both open the home page first, as
 * openExample loads the app anew.
 */
import type { Page } from '@playwright/test'
import type { Sandbox } from '../sandbox/server.ts'
import { card, expect, openHome, readStored, seeBanner, test } from './app.ts'

async function openExample(page: Page, sandbox: Sandbox, title: string) {
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId(title).click()
}

test('new appliances get their names, then their room', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  // Leaving for the Developer page reloads the app, so the list has to be in storage by then.
  await expect.poll(async () => (await readStored(page, 'deviceList')).data?.length).toBe(7)
  await openExample(page, sandbox, 'Names of new appliances: two')
  const first = page.getByRole('textbox').first()
  // A name of nothing but spaces must be refused with a banner, without leaving the page.
  await first.fill('  ')
  await page.getByTestId('NEXT_STEP').click()
  await seeBanner(page, '请输入设备名称')
  await first.fill('外婆家的吸奶器')
  await page.getByTestId('NEXT_STEP').click()
  await page.getByRole('radio', { name: '厨房' }).click()
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, '外婆家的吸奶器')).toBeVisible()
  await expect(card(page, '夜里的暖奶器')).toBeVisible()
})

test('after an appliance couldn’t be added, the page shows the Wi-Fi, but not its password, and leads back', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openExample(page, sandbox, 'Setup failure: wrong Wi-Fi password')
  // One asterisk stands for each character, so 14 are expected for this password.
  await expect(page.getByText('*'.repeat('wrong-password'.length))).toBeVisible()
  await expect(page.getByText('wrong-password')).toHaveCount(0)
  await page.getByTestId('BACK_TO_RETRY').click()
  await expect(page).toHaveURL(/AddDeviceTips$/)
  // Back on the failure page, its second way out can be tried.
  await page.goBack()
  await page.getByTestId('CHANGE_NETWORK_2').click()
  await expect(page).toHaveURL(/WifiSelect$/)
})
