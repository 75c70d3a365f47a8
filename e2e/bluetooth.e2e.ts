/*
 * Adds breast pumps over a simulated Bluetooth search in three ways: picked from the catalogue,
 * found by the phone on its own, and refused because somebody else owns the pump. Permissions are
 * stored before the app opens, and the sandbox's `faults` make single requests fail. The last two
 * tests load the app anew on its developer page, so they first wait until the list of appliances
 * has been stored. Results are read from the page, and for the room also from the sandbox.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import {
  applianceOf,
  card,
  expect,
  inRoom,
  openHome,
  readStored,
  seeBanner,
  test,
  withStored,
} from './app.ts'

const PUMP = '轻韵®吸奶器75系列'
/**
 * A pump can be listed in more than one place, so test id and label have to match on the same
 * element, and hidden ones are left out.
 */
const found = (page: Page, name: string) =>
  page.getByTestId('FOUND_DEVICE').and(page.getByLabel(name)).filter({ visible: true })

async function openReadyHome(page: Page, sandbox: Sandbox) {
  const allowed = { location: 'granted', bluetooth: 'granted', notifications: 'blocked' }
  await withStored(page, { 'phone.permissions': JSON.stringify(allowed) })
  await openHome(page, sandbox)
}

test('a pump from the catalogue is added at the second try, with a name and a room', async ({
  page,
  sandbox,
}) => {
  await openReadyHome(page, sandbox)
  await page.getByTestId('ADD_DEVICE_CARD').click()
  await expect(found(page, PUMP)).toBeVisible()
  // Playwright clicks the centre of an element by default; the position moves the click to a spot
  // near the top left corner.
  await page.getByLabel('关闭').click({ position: { x: 20, y: 20 } })
  await page.getByText('手动添加 >').click()
  await page.getByTestId('PRODUCT').filter({ hasText: '轻韵®', visible: true }).click()

  // Pressed before the box is ticked, to see that the app refuses to go on; the same button works
  // after the tick.
  await page.getByTestId('TO_CONNECT').click()
  await seeBanner(page, '请先完成以上操作并勾选')
  await page.getByRole('checkbox').click()
  await page.getByTestId('TO_CONNECT').click()

  const { id } = applianceOf(sandbox, models.pump75).appliance
  // Only the first attempt to bind this pump fails. The retry button leads back to the search,
  // where the same pump is chosen again and gets through.
  ordersOf(sandbox.world).faults.push({ path: `settingUp/${id}/bind`, times: 1, code: 2000063 })
  await found(page, PUMP).click()
  await page.getByTestId('BACK_TO_RETRY').click({ timeout: 30_000 })
  await found(page, PUMP).click()
  await page.getByRole('textbox').fill('小吸', { timeout: 30_000 })
  await page.getByTestId('NEXT_STEP').click()
  await page.getByRole('radio', { name: '厨房' }).click()
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, '小吸')).toBeVisible()
  expect(inRoom(sandbox, '厨房')).toContain('小吸')
})

test('pumps that the phone finds by itself are added at once, and get their names', async ({
  page,
  sandbox,
}) => {
  await openReadyHome(page, sandbox)
  // `goto` below starts the app afresh, so the seven appliances have to be in its storage before
  // that.
  await expect.poll(async () => (await readStored(page, 'deviceList')).data?.length).toBe(7)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Nearby appliances: added at once').click()
  const name = page.getByTestId(`DEVICE_NAME_${applianceOf(sandbox, models.pump75).appliance.mac}`)
  // An empty name is refused with a banner and the page stays open, so a proper one can be entered
  // afterwards.
  await name.fill('')
  await page.getByTestId('COMPLETED').click()
  await seeBanner(page, '请输入设备名称')
  await name.fill('小吸')
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, '小吸')).toBeVisible()
  await expect(card(page, '妈妈的吸奶器')).toBeVisible()
})

test('when the phone finds only somebody else’s pump, the page says so, and what its owner can do', async ({
  page,
  sandbox,
}) => {
  await openReadyHome(page, sandbox)
  await expect.poll(async () => (await readStored(page, 'deviceList')).data?.length).toBe(7)
  // Kept in a variable because the sandbox counts `times` down in this very object: 1 before the
  // refusal, 0 after it. That is how the test learns that the app has tried the pump.
  const refusal = { path: 'addDevice', code: 2000045, times: 1 }
  ordersOf(sandbox.world).faults.push(refusal)
  // The clock has to be replaced before the app loads, so that the app's timers run on it.
  await page.clock.install()
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Nearby appliances: added at once').click()
  await expect.poll(() => refusal.times).toBe(0)
  // Skips 20 seconds of searching without waiting for them. It comes after the refusal, or the
  // search could end before the pump was tried at all.
  await page.clock.fastForward(20_000)
  await expect(page.getByText('该设备已被其他用户绑定')).toBeVisible()
  await expect(page.getByText('请让原来的主人在 App 中移除它')).toBeVisible()
})
