/*
 * Follows two ways to an appliance that the search doesn't offer: the catalogue with its own
 * search, and the page about a product series. Each ends at the address of the page where adding
 * goes on. The helper `product` looks at visible entries only, so it works in the catalogue and in
 * its search results alike.
 */
import type { Page } from '@playwright/test'
import { expect, openHome, readStored, test, withStored } from './app.ts'

const product = (page: Page, name: string) =>
  page.getByTestId('PRODUCT').filter({ hasText: name, visible: true })

test('an appliance that the search doesn’t show is found in the catalogue', async ({ page, sandbox }) => {
  const allowed = { location: 'granted', bluetooth: 'granted', notifications: 'blocked' }
  await withStored(page, { 'phone.permissions': JSON.stringify(allowed) })
  await openHome(page, sandbox)
  await page.getByTestId('ADD_DEVICE_CARD').click()
  // Waits for at least one search result before the sheet is closed.
  await expect(page.getByTestId('FOUND_DEVICE')).not.toHaveCount(0)
  await page.getByLabel('关闭').click({ position: { x: 20, y: 20 } })
  await page.getByText('手动添加 >').click()

  await product(page, '轻韵®').click()
  await expect(page).toHaveURL(/BleDeviceTips$/)
  await page.goBack()

  await page.getByTestId('SEARCH').click()
  await page.getByTestId('SEARCH_TEXT').fill('冰箱')
  await expect(page.getByText('未找到相关产品')).toBeVisible()
  // `fill` replaces the word that found nothing. The small h has to find the product with the
  // capital H.
  await page.getByTestId('SEARCH_TEXT').fill('h86')
  await product(page, '弯月全能H86').click()
  // This product asks for the Wi-Fi password before its instructions, whereas the pump above went
  // straight to them.
  await page.getByTestId('WIFI_PASSWORD').fill('sleep-tight')
  await page.getByTestId('WIFI_CONFIRM').click()
  await expect(page).toHaveURL(/AddDeviceTips$/)
})

test('the page about a product series leads to adding one', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  // The homes have to be stored first, because `goto` loads the app again.
  await expect.poll(async () => (await readStored(page, 'homes')).data?.length).toBeGreaterThan(0)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Product series').click()
  await page.getByText('弯月消毒系列').click()
  await expect(page.locator('img:visible')).not.toHaveCount(0)
  await page.getByText('已有设备，立即绑定').click()
  await expect(page).toHaveURL(/DiscoverDevices$/)
})
