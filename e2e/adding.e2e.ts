import type { Page } from '@playwright/test'
import type { Sandbox } from '../sandbox/server.ts'
import { card, expect, inRoom, openHome, test, withStored } from './app.ts'

const [PUMP, MAKER] = ['轻韵®吸奶器75系列', '智能泡奶机N64']

/** The search is open, on a phone that has allowed all that it needs. */
async function search(page: Page, sandbox: Sandbox, kept: Record<string, string> = {}) {
  const allowed = { location: 'granted', bluetooth: 'granted', notifications: 'blocked' }
  await withStored(page, { 'phone.permissions': JSON.stringify(allowed), ...kept })
  await openHome(page, sandbox)
  await page.getByTestId('ADD_DEVICE_CARD').click()
}

const found = (page: Page, name: string) => page.getByTestId('FOUND_DEVICE').filter({ hasText: name })

async function giveWifi(page: Page, password: string) {
  await page.getByTestId('WIFI_PASSWORD').fill(password)
  await page.getByTestId('WIFI_CONFIRM').click()
}

test('one tap brings a pump into the home, without a question', async ({ page, sandbox }) => {
  await search(page, sandbox)
  await found(page, PUMP).click()
  await expect(card(page, PUMP)).toBeVisible({ timeout: 30_000 })
  expect(inRoom(sandbox, '全屋')).toEqual([PUMP])
})

test('a mistyped Wi-Fi password costs a formula maker one correction; then it has a name and a room', async ({
  page,
  sandbox,
}) => {
  await search(page, sandbox)
  await found(page, MAKER).click()
  await giveWifi(page, 'sleep-tigth')
  await page.getByText('更换网络').click({ timeout: 30_000 })
  await giveWifi(page, 'sleep-tight')
  await page.getByText('下一步').click({ timeout: 30_000 })
  await page.getByText('厨房', { exact: true }).click()
  await page.getByText('完成', { exact: true }).click()
  await expect(card(page, MAKER)).toBeVisible()
  expect(inRoom(sandbox, '厨房')).toContain(MAKER)
})

test('the search waits for what the phone has switched off, and its list can be closed and opened', async ({
  page,
  sandbox,
}) => {
  await search(page, sandbox)
  await expect(found(page, PUMP)).toBeVisible()
  const turnOff = (names: string) =>
    page.evaluate((off) => {
      localStorage.setItem('phone.switchedOff', off)
      dispatchEvent(new Event('phone.switchedOff'))
    }, names)
  for (const [name, tip] of [
    ['bluetooth', '请开启手机蓝牙'],
    ['location', '请开启手机定位服务'],
  ]) {
    await turnOff(name)
    await expect(page.getByText(tip)).toBeVisible()
    await expect(found(page, PUMP)).toBeHidden()
    await turnOff('')
    await expect(found(page, PUMP)).toBeVisible()
  }
  await page.getByLabel('关闭').click({ position: { x: 20, y: 20 } })
  await expect(found(page, PUMP)).toBeHidden()
  await page.getByText(/已发现\d台设备/).click()
  await expect(found(page, PUMP)).toBeVisible()
})
