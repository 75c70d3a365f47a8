/*
 * Checks how a running breast pump is controlled from outside the app: by a floating window, by
 * the notification or by links. The simulated phone is drawn in the same page, so leaveApp and
 * openApp switch between its home screen and the app. A press becomes a command to the sandbox,
 * and pump.points holds what the pump really does, while the window's text shows what the app
 * believes. Faults delay, hold back or swallow answers to pull the two apart.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { applianceOf, card, expect, openHome, openLink, test, withStored } from './app.ts'

const PUMP = '妈妈的吸奶器'
const surface = (page: Page) => page.getByRole('region', { name: '吸奶器悬浮窗' })
const press = (page: Page, name: string) => surface(page).getByRole('button', { name }).click()
/**
 * The Home key acts as the phone's home button and brings up the home screen on which openApp
 * finds the app.
 */
const leaveApp = (page: Page) => page.keyboard.press('Home')
const openApp = (page: Page) =>
  page
    .getByRole('dialog', { name: '手机桌面' })
    .getByRole('button', { name: /TAVEMI/ })
    .click()

test('outside the app a floating window controls the running pump, until the session ends', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  // A second pump of the same model, so that a command sent to the wrong one would be noticed. Its
  // card is called Dev-6099, after the last four digits of its mac.
  const second = all.add({
    mac: 'A4C138006099',
    model: models.pumpR86,
    users: { 1001: 'owner' },
  })
  // Each work mode has its own level, here level_2 for mode 2. Levels are kept in hundreds: 500 is
  // shown as 5 档, and one press on 强一点 makes it 600.
  all.set(pump, { work_mode: 2, level_2: 500 })
  all.set(second, { power_status: true, work_mode: 3, level_3: 900 })
  await withStored(page, { 'phone.permissions': '{"overlay":"granted"}' })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await page.getByTestId('开始').click()
  await expect(page.getByText('正在吸奶')).toBeVisible()
  await expect(surface(page)).toBeHidden()

  await leaveApp(page)
  await expect(surface(page)).toContainText('5 档')
  await press(page, '强一点')
  await expect.poll(() => pump.points.level_2).toBe(600)
  await expect(surface(page)).toContainText('6 档')
  // Each press counts, though the pump answers late.
  const { faults } = ordersOf(sandbox.world)
  // The presses come about every 200 ms while an answer takes at least 500, so they overtake the
  // answers. Five steps down from 600 must still end at 100; counting from the last confirmed
  // level would send the same value twice and stop too high.
  faults.push({ path: 'sdk/sendDp', delay: 500, times: 5 })
  for (let i = 0; i < 5; i++) {
    await press(page, '轻一点')
    await page.waitForTimeout(200)
  }
  await expect.poll(() => pump.points.level_2).toBe(100)
  await press(page, '暂停')
  await expect.poll(() => pump.points.start_status).toBe(false)

  // Out of reach the pump keeps its level, and the floating window shows that.
  const answer = Promise.withResolvers<void>()
  // Holds the command back until the promise is resolved. In between the window already shows the
  // hoped-for 2 档. The pump has to be out of reach before the promise is resolved, or the command
  // would arrive and the window would be right.
  faults.push({ path: 'sdk/sendDp', until: answer.promise })
  await press(page, '强一点')
  await expect(surface(page)).toContainText('2 档')
  all.setReachable(pump, false)
  answer.resolve()
  await expect(surface(page)).toContainText('1 档')
  expect(pump.points.level_2).toBe(100)
  // The pump is still out of reach here, yet the window must close.
  await press(page, '关机')
  await expect(surface(page)).toBeHidden()

  await openApp(page)
  await expect(surface(page)).toBeHidden()
  await page.getByRole('button', { name: '返回' }).last().click()
  await card(page, 'Dev-6099').click()
  await expect(page.getByText('档位 9')).toBeVisible()
  await leaveApp(page)
  await expect(surface(page)).toContainText('Dev-6099')
  // The window belongs to the pump whose panel was opened last: the second one goes from 900 to
  // 800, and the first stays at 100.
  await press(page, '轻一点')
  await expect.poll(() => second.points.level_3).toBe(800)
  expect(pump.points.level_2).toBe(100)

  // The servers end the session, which waits until nobody needs the pump's panel.
  faults.splice(0, faults.length, { path: '/aep/', code: 526 })
  await openApp(page)
  await page.getByRole('button', { name: '返回' }).last().click()
  await expect(page).toHaveURL(/Login/)
  await leaveApp(page)
  await expect(surface(page)).toBeHidden()
})

test('in the floating window, too, "softer" starts from the pump’s present level, and a lost pause can be repeated', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.set(pump, { power_status: true, start_status: true, work_mode: 2, level_2: 900 })
  await withStored(page, { 'phone.permissions': '{"overlay":"granted"}' })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await expect(page.getByText('正在吸奶')).toBeVisible()
  await leaveApp(page)
  await expect(surface(page)).toContainText('9 档')

  // The level changes while the pump is out of reach, so the app still believes in 900. A softer
  // step from there would send 800, far stronger than the real 200.
  all.setReachable(pump, false)
  all.set(pump, { level_2: 200 })
  const answer = Promise.withResolvers<void>()
  const { faults, calls } = ordersOf(sandbox.world)
  // Holds back the answer about the pump's state. A growing number of requests then proves that
  // the app has noticed the pump's return and is waiting, and the next press falls into exactly
  // that gap.
  faults.push({ path: `sdk/getDp/${pump.id}`, until: answer.promise })
  const countRequests = () => calls.filter(({ path }) => path.startsWith(`sdk/getDp/${pump.id}`)).length
  const before = countRequests()
  all.setReachable(pump, true)
  await expect.poll(countRequests).toBeGreaterThan(before)
  await press(page, '轻一点')
  // Shows that nothing was sent: a wrong command gets half a second to arrive, as a check made at
  // once would pass too easily.
  await page.waitForTimeout(500)
  expect(pump.points.level_2).toBe(200)
  answer.resolve()
  await expect(surface(page)).toContainText('2 档')
  await press(page, '轻一点')
  await expect.poll(() => pump.points.level_2).toBe(100)

  // One command is lost without an answer. The button must still say 暂停 half a second later, or
  // the second press would find nothing to click.
  faults.push({ path: 'sdk/sendDp', times: 1, silent: true })
  await press(page, '暂停')
  await page.waitForTimeout(500)
  await press(page, '暂停')
  await expect.poll(() => pump.points.start_status).toBe(false)
  await expect(surface(page)).toContainText('开始')
})

test('without the permission for a floating window, the notification turns the pump off', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  await withStored(page, { 'phone.permissions': '{"notifications":"granted"}' })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await page.getByTestId('开始').click()
  // Declined once, the permission is never asked for again.
  await page.getByTestId('下次再说').click()
  await leaveApp(page)
  await page.getByRole('region', { name: '通知' }).getByRole('button', { name: '开关机' }).click()
  await expect.poll(() => pump.points.power_status).toBe(false)
  await expect(page.getByText('已关机')).toBeVisible()
  await expect(page.getByRole('region', { name: '通知' })).toBeHidden()

  // Any web page may open such links while somebody wears the pump: they only work while the notification shows.
  all.set(pump, { power_status: true, work_mode: 1, level_1: 300 })
  // Waits until the app knows the new state, so that the links below fail because of the rule and
  // not because the level is still unknown.
  await expect(page.getByText('档位 3')).toBeVisible()
  await openLink(page, `tavemi://pump-island/start?deviceId=${pump.id}&start=true`)
  await openLink(page, `tavemi://pump-island/level?deviceId=${pump.id}&delta=1`)
  await leaveApp(page)
  await expect(page.getByRole('region', { name: '通知' })).toBeVisible()
  // Waiting for the notification first gives the two links time to take effect. They were opened
  // inside the app, so the pump must still be stopped and at 300.
  expect([pump.points.start_status, pump.points.level_1]).toEqual([false, 300])
  // However large the delta, a link moves the level by one step: 300 becomes 400, not 1500.
  await openLink(page, `tavemi://pump-island/level?deviceId=${pump.id}&delta=1200`)
  await expect.poll(() => pump.points.level_1).toBe(400)
})

test('allowing the floating window opens the phone’s settings once, and the window shows as soon as it is permitted', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await page.getByTestId('开始').click()
  await page.getByTestId('允许').click()
  const settings = page.getByRole('dialog', { name: '手机设置' })
  await expect(settings).toBeVisible()
  // The running pump sends a report every second.
  await page.waitForTimeout(2500)
  // Several reports have come in by now, and none of them may have opened the settings a second
  // time.
  await expect(page.getByRole('dialog')).toHaveCount(1)
  await settings.getByLabel('显示在其他应用上').check()
  // The settings are still in front, so the app counts as left and the window shows at once.
  // Returning to the app hides it again.
  await expect(surface(page)).toBeVisible()
  await settings.getByRole('button', { name: '返回应用' }).click()
  await expect(surface(page)).toBeHidden()
})
