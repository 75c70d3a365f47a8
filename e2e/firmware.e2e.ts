/*
 * Follows firmware updates from the offer to the installed version, over Bluetooth for a pump and
 * through the cloud for a formula maker, and checks when an offer must not appear. A test offers a
 * version to a simulated appliance, starts the update in the app, and then moves the sandbox's
 * clock, since the appliance finishes its work by that clock. Interruptions such as a lost
 * connection have to come before the clock moves, or the update would already be complete.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { shares } from '../sandbox/shares.ts'
import {
  applianceOf,
  ask,
  card,
  expect,
  hadBanner,
  openHome,
  readStored,
  seeBanner,
  test,
  withCaller,
} from './app.ts'

const PUMP = '妈妈的吸奶器'
const MAKER = '小满的冲奶机'

/** Sets the clock ahead, so that the appliances finish what they are doing. */
function passTime({ world }: Sandbox, { all }: ReturnType<typeof applianceOf>) {
  // Setting the clock isn't enough on its own: catchUp lets the appliances do what has become due
  // in those 20 seconds, without a real wait.
  world.setClock(world.now() + 20_000)
  all.clock.catchUp()
}

/**
 * Expects the appliance's panel to be open, because the menu belongs to it. The entry is given by
 * its test id.
 */
async function choose(page: Page, entry: string) {
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId(entry).click()
}

test('a pump gets new firmware over Bluetooth, at the second try', async ({ page, sandbox }) => {
  const found = applianceOf(sandbox, models.pumpR86)
  const { all, appliance: pump } = found
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await choose(page, '固件更新')
  await expect(page.getByText('TAVEMI.1.0.2')).toBeVisible()
  await expect(page.getByText('已是最新版本')).toBeVisible()
  await page.goBack()

  // Offered after the firmware page was left, so the page has to ask again when it is opened
  // instead of showing its former "up to date".
  all.offer(pump, 'MCU', '1.1.0')
  await choose(page, '固件更新')
  await page.getByTestId('START_UPDATE').click()
  await expect(page.getByText('更新中', { exact: true })).toBeVisible()
  // Every step back brings up the question whether to stop the update.
  for (const _ of [1, 2]) {
    await page.goBack()
    await page.getByText('继续更新').click()
    await expect(page).toHaveURL(/DeviceOTA$/)
  }
  // The clock hasn't been moved, so the update is still under way when the connection goes.
  all.setReachable(pump, false)
  await expect(page.getByText('更新失败')).toBeVisible()

  all.setReachable(pump, true)
  await page.getByRole('button', { name: '再试一次' }).click()
  await expect(page.getByText('更新中', { exact: true })).toBeVisible()
  passTime(sandbox, found)
  await seeBanner(page, '升级成功')
  await expect(page.getByText('已更新为最新版本')).toBeVisible()
  await page.getByText('确定', { exact: true }).click()
  await expect(page).toHaveURL(/HomeStack$/)

  await card(page, PUMP).click()
  await choose(page, '固件更新')
  // Opened anew from the home page, so the version comes from the pump's present state and not
  // from the finished update page.
  await expect(page.getByText('TAVEMI.1.1.0')).toBeVisible()
})

test('a formula maker gets new firmware through the cloud, at the second try, and keeps its time zone', async ({
  page,
  sandbox,
}) => {
  const found = applianceOf(sandbox, models.makerN75)
  const { all, appliance: maker } = found
  all.offer(maker, 'Module', '2.2.0')
  await withCaller(page, 'com.tavemi.rn.paonaiji.8026.1')
  await openHome(page, sandbox)
  await card(page, MAKER).click()
  await ask(page, 'goBleWifiOta')
  await page.getByTestId('START_UPDATE').click()
  await expect(page.getByText('更新中', { exact: true })).toBeVisible()
  // The cloud has taken the order, but the appliance hasn't begun. Waiting in the queue must not
  // be reported as a failure, which the next line checks.
  expect(maker.firmware.Module.upgrade?.status).toBe('QUEUED')
  expect(await hadBanner(page, '更新失败')).toBe(false)
  // First the network goes, then time passes: the maker reaches its turn while offline, and the
  // update fails.
  all.setNetwork(maker, false)
  passTime(sandbox, found)
  await seeBanner(page, '更新失败')

  all.setNetwork(maker, true)
  await page.getByTestId('START_UPDATE').click()
  await expect(page.getByText('更新中', { exact: true })).toBeVisible()
  passTime(sandbox, found)
  await seeBanner(page, '升级成功')
  await expect(page.getByText('TAVEMI.2.2.0')).toBeVisible()
  await expect(page.getByText('已是最新版本')).toBeVisible()
  await page.goBack()

  await ask(page, 'goDeviceInfoPage')
  await expect(page.getByText('：2.2.0')).toBeVisible()
  await expect(page.getByText('Wi-Fi名称')).toBeVisible()
  await page.getByTestId('TIME_ZONE').click()
  // The space inside the name is deliberate: the search has to find 洛杉矶 all the same.
  await page.getByTestId('SEARCH_TEXT').fill('洛 杉矶')
  await page.getByRole('button', { name: /^洛杉矶/ }).click()
  // Los Angeles is 8 hours behind GMT in winter and 7 in summer. Stopping after "-0" lets the
  // check hold all year.
  await expect(page.getByTestId('TIME_ZONE')).toContainText('洛杉矶 GMT:-0')

  // The refused change to 阿克拉 must put 洛杉矶 back on the page, and the reload below shows that it
  // was also kept.
  ordersOf(sandbox.world).faults.push({ path: 'v2/provisions', status: 500, times: 1 })
  await page.getByTestId('TIME_ZONE').click()
  await page.getByRole('button', { name: /^阿克拉/ }).click()
  await seeBanner(page, '更新失败')
  await expect(page.getByTestId('TIME_ZONE')).toContainText('洛杉矶')

  await page.reload()
  await card(page, MAKER).click()
  await ask(page, 'goDeviceInfoPage')
  await expect(page.getByTestId('TIME_ZONE')).toContainText('洛杉矶')
})

test('required firmware is offered only to people who may install it', async ({ page, sandbox }) => {
  const { all, appliance: maker } = applianceOf(sandbox, models.makerN86pro)
  all.offer(maker, 'MCU', '3.0.0', true)
  const book = shares(sandbox.world)
  // Compares the objects themselves, so this is the share of this very maker. The same share gets
  // a lower role further down.
  const share = book.all().find(({ appliance }) => appliance === maker)!
  const prompt = page.getByText('发现新版本')
  await openHome(page, sandbox)
  const open = () => card(page, '办公室的冲奶机').click()
  await open()
  await expect(prompt).toBeVisible()
  await page.getByText('稍后').click()
  await expect(prompt).toBeHidden()

  book.change(share, 1, share.expiresTime, '')
  await page.reload()
  // Until the new role is stored, the app would still treat the user as someone who may install,
  // and show the prompt.
  await expect.poll(async () => (await readStored(page, 'deviceShare')).receiveList[0].roleType).toBe(1)
  await open()
  // The prompt comes with a delay, so its absence proves something only after a while.
  await page.waitForTimeout(3000)
  await expect(prompt).toBeHidden()
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId('固件更新').click()
  await expect(page.getByText('TAVEMI.')).toBeVisible()
  // The current version is already shown; the wait gives an offer of 3.0.0 time to turn up, if
  // there were one.
  await page.waitForTimeout(1000)
  await expect(page.getByText('3.0.0')).toBeHidden()
})

test('a running pump is offered no firmware and gets none, and the firmware page says why', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.offer(pump, 'MCU', '1.1.0')
  // Set before the app starts, so the pump is already running when the app first reaches it.
  all.set(pump, { power_status: true, start_status: true, work_mode: 2 })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await expect(page.getByText('正在吸奶')).toBeVisible()
  // The offer would come a second after the pump was reached.
  await page.waitForTimeout(3000)
  await expect(page.getByText('发现新版本')).toBeHidden()
  await choose(page, '固件更新')
  await expect(page.getByText('设备正在工作')).toBeVisible()
  await expect(page.getByTestId('START_UPDATE')).toBeDisabled()
  await page.goBack()
  await page.getByTestId('暂停').click()
  // The offer was held back, not dropped: as soon as the pump is paused, the prompt appears
  // without the panel being opened again.
  await expect(page.getByText('发现新版本')).toBeVisible()
  await page.getByText('立即更新').click()
  await page.getByTestId('START_UPDATE').click()
  await expect(page.getByText('更新中', { exact: true })).toBeVisible()
})
