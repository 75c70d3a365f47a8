/*
 * Follows panels from download to use: how the archive is fetched, kept, checked and replaced, and
 * how a running panel controls its appliance and reacts to what happens to it. Faults in the
 * sandbox's orders slow, silence or tamper with requests, and downloads counts how often the
 * archive was asked for. In the tests of control, the page and the appliance's points are compared
 * with each other, as a change has to arrive on both sides. Appliances, shares and groups are
 * prepared before openHome, so that the app loads them as they are.
 */
import type { Page } from '@playwright/test'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { panelRelease } from '../sandbox/panels/build.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { shares } from '../sandbox/shares.ts'
import { applianceOf, card, expect, openHome, seeBanner, test } from './app.ts'

/**
 * The part of the file name that versions of the pump's panel share; the version and the ending
 * follow it.
 */
const ARCHIVE = 'com.tavemi.6453w.'

const PUMP = '妈妈的吸奶器'
const back = (page: Page) => page.getByRole('button', { name: '返回' }).last().click()
const loading = (page: Page) => page.getByText(/\.\.\.\d+%/)
/**
 * Counts requests for the archive itself. Those for its signature end in .sig and are left out.
 */
const downloads = ({ world }: Sandbox) =>
  ordersOf(world).calls.filter(({ path }) => path.includes(ARCHIVE) && path.endsWith('.zip')).length

test('a panel is downloaded once, with its progress shown, and then opens at once, even without servers', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  // Slows the archive down, so that its progress can be seen and the page left before it is
  // complete.
  faults.push({ path: '.zip', speed: 12_000 })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  // Accepts 1 to 99 percent: neither the start nor the end would prove that progress is shown.
  await expect(loading(page)).toHaveText(/\.\.\.[1-9]\d?%/)
  // The page can be left during the download.
  await back(page)
  await card(page, PUMP).click()
  await expect(page.getByTestId('开始')).toBeVisible()
  await expect(loading(page)).toBeHidden()

  await back(page)
  faults.length = 0
  // Replaces the slow download: from here on, requests get no answer at all.
  faults.push({ path: '/', silent: true })
  await card(page, PUMP).click()
  // Requests to a silent server only fail after ten seconds: the panel must not wait for that.
  await expect(page.getByTestId('开始')).toBeVisible({ timeout: 8000 })
  // Empties the app's memory, so the panel has to come from what was stored.
  await page.reload()
  await card(page, PUMP).click()
  // The pump's state is unknown: it might be at work, so it can be paused.
  await expect(page.getByTestId('暂停')).toBeVisible({ timeout: 8000 })
  // Leaving during the download, opening the panel again and reloading have together cost one
  // request for the archive.
  expect(downloads(sandbox)).toBe(1)
})

test('the panel controls the pump, follows the pump’s own button, and reconnects by itself', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.set(pump, { work_mode: 2, level_2: 500 })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await page.getByTestId('开始').click()
  await expect.poll(() => pump.points.start_status).toBe(true)
  await expect(page.getByText('档位 5')).toBeVisible()

  // Presses faster than the pump answers add up.
  for (let i = 0; i < 3; i++) await page.getByTestId('轻一点').click()
  await expect(page.getByText('档位 2')).toBeVisible()
  await expect.poll(() => pump.points.level_2).toBe(200)
  await page.getByTestId('舒适循环').click()
  await expect(page.getByText(/第 1 段/)).toBeVisible()
  await page.getByTestId('强一点').click()
  // In this mode the button changes the cycle stored in the pump. Its beginning is enough to
  // compare, so the rest is cut off.
  await expect
    .poll(() => (pump.points.local_sxh_mode1 as number[]).slice(0, 6))
    .toEqual([2, 1, 144, 2, 0, 120])

  // Only a session that has begun can be resumed.
  await expect.poll(() => pump.points.work_sum_time).toBeGreaterThan(0)
  all.press(pump, 'start')
  await expect(page.getByTestId('继续')).toBeVisible()

  all.setReachable(pump, false)
  await expect(page.getByText('设备离线')).toBeVisible()
  // Nothing is pressed or reloaded after this, so the panel has to find the pump again by itself.
  all.setReachable(pump, true)
  await expect(page.getByText('已暂停')).toBeVisible()
})

test('people are told when they may only look at an appliance that is shared with them, and when the share has ended', async ({
  page,
  sandbox,
}) => {
  const { appliance: maker } = applianceOf(sandbox, models.makerN86pro)
  const allShares = shares(sandbox.world)
  const share = allShares.all().find(({ appliance }) => appliance === maker)!
  // Reduces the share to looking before the app loads it, and keeps its date of expiry.
  allShares.change(share, 1, share.expiresTime, '')
  await openHome(page, sandbox)
  await card(page, '办公室的冲奶机').click()
  await expect(page.getByText('仅可查看')).toBeVisible()
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId('设备信息').click()
  await expect(page.getByText('设备ID')).toBeVisible()
  const timeZone = page.getByTestId('TIME_ZONE')
  await expect(timeZone).toContainText('设备时区')
  // The time zone may be read but not changed: the entry is there without being a button.
  await expect(timeZone.and(page.getByRole('button'))).toBeHidden()
  await page.goBack()
  // The share ends while a page of the appliance is open, so the app has to tell people and leave
  // the panel without being asked.
  allShares.revoke(maker, '1001')
  await seeBanner(page, '已不再分享给您')
  await expect(page).not.toHaveURL(/TemplateScreen/)
})

test('the panel of a group sums up its appliances, and controls all of them', async ({ page, sandbox }) => {
  const all = appliances(sandbox.world)
  const [home] = homes(sandbox.world).of('1001')
  const warmers = ['A4C138006011', 'A4C138006012'].map((mac) =>
    all.add({ mac, model: models.warmerW60, users: { 1001: 'owner' }, ssid: 'home' }),
  )
  const group = { id: 7, name: '两个暖奶器', snos: warmers.map(({ sno }) => sno), gwDid: '', multicastId: '' }
  // The group is put straight into the first room, as the test is about its panel and not about
  // making it.
  home.rooms[0].groups.push(group)
  // The other warmer stays at 45, so the panel has to show a range and not a single temperature.
  all.set(warmers[1], { temp_set: 60 })
  await openHome(page, sandbox)
  await card(page, group.name).click()
  await expect(page.getByText('45–60°')).toBeVisible()
  await page.getByRole('switch', { name: '开关' }).click()
  // One switch on the page has to reach both warmers.
  await expect.poll(() => warmers.map(({ points }) => points.switch)).toEqual([true, true])

  all.setNetwork(warmers[0], false)
  all.setReachable(warmers[0], false)
  await expect(page.getByText('2 台中 1 台在线')).toBeVisible()
})

test('a panel that was changed during its download never runs; a good one does at the next try', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  // The signature isn't changed: the first order, without any trouble, is for it.
  faults.push({ path: '.zip.sig' }, { path: ARCHIVE, tamper: true })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  const retry = page.getByRole('button', { name: '重试', exact: true })
  await expect(retry).toBeVisible()
  // The retry button is already in sight after the first failure. Only a higher count shows that a
  // second download was made, and that the button seen afterwards belongs to it.
  const before = downloads(sandbox)
  await retry.click()
  await expect.poll(() => downloads(sandbox)).toBeGreaterThan(before)
  await expect(retry).toBeVisible()
  await expect(page.getByTestId('开始')).toBeHidden()
  faults.length = 0
  // The app may have loaded the panel by itself before the button is pressed.
  await expect(async () => {
    if (await retry.isVisible()) await retry.click({ timeout: 1000 })
    await expect(page.getByTestId('开始')).toBeVisible({ timeout: 1000 })
  }).toPass()
})

test('after an update of the app the pump’s former panel is used until the new one is downloaded', async ({
  page,
  sandbox,
}) => {
  const { appliance: pump } = applianceOf(sandbox, models.pumpR86)
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await expect(page.getByTestId('开始')).toBeVisible()
  // The stamp is part of the archive's name, and the app's scripts contain that name.
  const { stamp } = await panelRelease('pumpR86')
  await page.route(/\.js$/, async (route) => {
    const answer = await route.fetch()
    // Makes the scripts ask for a version the phone doesn't have yet, as they would after an
    // update of the app.
    await route.fulfill({ response: answer, body: (await answer.text()).replaceAll(`${stamp}.zip`, '1.zip') })
  })
  // Waiting begins before the app is opened again, and is awaited at the end: the new panel must
  // have been asked for while the former one was in use.
  const request = page.waitForRequest(/6453w\.1\.zip/)
  // The handler neither answers nor passes the request on, so the new panel stays on its way for
  // the whole test.
  await page.route(/6453w\.1\.zip/, () => {})
  await page.goto(sandbox.address)
  await card(page, PUMP).click()
  await page.getByTestId('开始').click()
  await expect.poll(() => pump.points.start_status).toBe(true)
  await request
})
