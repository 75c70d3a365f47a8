/*
 * Checks the panels of appliances that heat when reports, commands or answers are late or lost.
 * The tests change an appliance in the sandbox, hold back or fail requests through the list of
 * faults, and then compare the panel with the appliance's points. Values written straight into the
 * points stand for a change by hand that the app isn't told about, while those set through the
 * collection of appliances are the ordinary way. Promises decide when a held answer arrives, so
 * the order of events doesn't depend on the machine's speed.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import {
  applianceOf,
  atNoon,
  card,
  expect,
  hideStates,
  openHome,
  readStored,
  returnToApp,
  stopClock,
  tap,
  test,
  webPanel,
} from './app.ts'

const MAKER = '小满的冲奶机'
/**
 * If several buttons match, the last one in the page is taken. Names given as text have to match
 * in full.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last()

/** Sets a formula maker to 120 ml, opens its panel once, and closes the app. */
async function openPanelOnce(page: Page, sandbox: Sandbox) {
  const { all, appliance: maker } = applianceOf(sandbox, models.makerN75)
  all.set(maker, { switch: true, wateryield: 120, temp_set: 45 })
  await openHome(page, sandbox)
  await card(page, MAKER).click()
  await expect(button(page, '冲 120 ml')).toBeEnabled()
  // The app stores its data half a second later.
  await page.waitForTimeout(700)
  // Ends the running app but keeps its stored data, so the next start begins with the 120 ml from
  // this visit.
  await page.goto('about:blank')
  return { all, maker }
}

test('a formula maker pours the amount on the button, even if it was set to another one by hand meanwhile', async ({
  page,
  sandbox,
}) => {
  const { maker } = await openPanelOnce(page, sandbox)
  await page.goto(sandbox.address)
  await card(page, MAKER).click()
  await expect(button(page, '冲 120 ml')).toBeEnabled()
  // Somebody sets the maker by hand, and the phone gets no report of it.
  Object.assign(maker.points, { wateryield: 240, temp_set: 70 })
  // The button still promises 120 ml while the maker is set to 240 ml and 70°. The press therefore
  // has to send amount and temperature along, and not just the order to pour.
  await button(page, '冲 120 ml').click()
  await expect.poll(() => maker.points.water_output).toBe(true)
  expect([maker.points.wateryield, maker.points.temp_set]).toEqual([120, 45])
})

test('a formula maker that pours can be stopped before its state is known, but nothing else can be changed', async ({
  page,
  sandbox,
}) => {
  const { all, maker } = await openPanelOnce(page, sandbox)
  // Differs from the stored 120 ml on purpose: a button with 500 ml at the end can only come from
  // the state that is let through last.
  all.set(maker, { wateryield: 500, temp_set: 95 })
  all.press(maker, 'pour')
  const answer = Promise.withResolvers<void>()
  hideStates(sandbox, { until: answer.promise })
  await page.goto(sandbox.address)
  await card(page, MAKER).click()
  await expect(button(page, '停止')).toBeEnabled()
  // The amount isn't known yet, so a step up from it would start from an outdated number. Stopping
  // needs no such value and stays possible.
  await expect(page.getByTestId('出水量: 增加')).toBeDisabled()
  // The first command gets lost, and the second press has to stop the maker, too.
  ordersOf(sandbox.world).faults.unshift(
    { path: 'sdk/sendDp', times: 1, code: 8201 },
    { path: 'device/control', times: 1, status: 500 },
  )
  // The pause lets the first press use up both faults, one for each path a command can take,
  // before the second press follows.
  for (let i = 0; i < 2; i++) {
    await button(page, '停止').click()
    await page.waitForTimeout(500)
  }
  await expect.poll(() => maker.points.water_output).toBe(false)
  answer.resolve()
  await expect(button(page, '冲 500 ml')).toBeEnabled()
})

test('a double tap on "start" starts the steriliser, and a timer that is saved late closes no second page', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: steriliser } = applianceOf(sandbox, models.steriliserH75)
  await openHome(page, sandbox)
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_1').click()
  await card(page, '外婆家的消毒柜').click()
  const panel = await webPanel(page)
  const start = panel.getByRole('button', { name: '开始' })
  // A trial click waits until the button can be pressed but doesn't press it, so that both taps
  // that follow find it ready.
  await start.click({ trial: true })
  await tap(page, start, { times: 2 })
  await expect(panel.getByRole('button', { name: '停止' })).toBeEnabled()
  // If the second tap had counted as "stop", the command could still be on its way. The pause
  // gives it time to show in the sandbox.
  await page.waitForTimeout(500)
  expect(steriliser.points.switch).toBe(true)

  // A tap on the running programme doesn't restart it.
  all.set(steriliser, { work_remain_time: 7 })
  await panel.getByRole('radio', { name: '自动' }).click()
  await page.waitForTimeout(500)
  // The time left was put to 7, from where it can only run down. A restart would show as a larger
  // number.
  expect(steriliser.points.work_remain_time).toBeLessThan(8)

  await page.getByRole('button', { name: '更多设置' }).click()
  await panel.getByRole('button', { name: '定时' }).click()
  await panel.getByRole('button', { name: '添加定时' }).click()
  const late = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: '/scheduler', until: late.promise, times: 1 })
  await panel.getByRole('button', { name: '保存' }).click()
  await page.getByRole('button', { name: '返回' }).filter({ visible: true }).click()
  await expect(panel.getByRole('button', { name: '添加定时' })).toBeVisible()
  // The form was left by hand before its save was answered. The late success must not go back once
  // more, so the list has to stay open and show the new timer.
  late.resolve()
  await expect(panel.getByRole('button', { name: /^07:00/ })).toBeVisible()
})

test('an impatient second tap doesn’t turn a warmer on again that was turned off late', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: warmer } = applianceOf(sandbox, models.warmerW60)
  all.set(warmer, { switch: true })
  await atNoon(page, sandbox)
  await openHome(page, sandbox)
  await card(page, '夜里的暖奶器').click()
  const power = page.getByRole('switch', { name: '开关' })
  await expect(power).toBeChecked()
  const arrival = Promise.withResolvers<void>()
  const { faults } = ordersOf(sandbox.world)
  // Both paths a command can take are held. No times is given, but once the promise is resolved
  // the faults no longer delay anything.
  for (const path of ['sdk/sendDp', 'device/control']) faults.push({ path, until: arrival.promise })
  await power.click()
  // From here on the app's timers move only with runFor, so the test decides how much time passes
  // for the app between the change and the next tap.
  await stopClock(page)
  arrival.resolve()
  await expect.poll(() => warmer.points.switch).toBe(false)
  // Moves the app's clock in steps of 50 ms and stops as soon as the switch shows "off", so the
  // next tap falls right after the change.
  await expect(async () => {
    await page.clock.runFor(50)
    await expect(power).not.toBeChecked({ timeout: 100 })
  }).toPass()
  // force skips the wait for a switch that is ready to be pressed, since an impatient finger
  // doesn't wait either.
  await power.click({ force: true })
  // This pause is real time for a command to reach the sandbox; the app's own clock stands still
  // meanwhile.
  await page.waitForTimeout(500)
  expect(warmer.points.switch).toBe(false)
  // After one more second of the app's time a tap is meant as a new one and has to turn the warmer
  // on.
  await page.clock.runFor(1000)
  await power.click()
  await expect.poll(() => warmer.points.switch).toBe(true)
})

test('a warmer’s panel asks for its state when it opens, and keeps its values at a return to the app', async ({
  page,
  sandbox,
}) => {
  const { appliance: warmer } = applianceOf(sandbox, models.warmerW60)
  await openHome(page, sandbox)
  // Undefined until the app has stored an entry for this warmer, and false once its first state is
  // loaded. The change by hand has to come after that, or the first load would already bring it.
  const isLoading = async () => (await readStored(page, 'deviceData')).data?.[warmer.id]?.loading
  await expect.poll(isLoading).toBe(false)
  // Somebody turns it on by hand, and the phone gets no report of it.
  Object.assign(warmer.points, { switch: true, temp_set: 42 })
  await card(page, '夜里的暖奶器').click()
  const power = page.getByRole('switch', { name: '开关' })
  const warmerButton = page.getByRole('button', { name: '目标温度: 增加' })
  await expect(power).toBeChecked()
  await expect(warmerButton).toBeEnabled()
  hideStates(sandbox, { silent: true })
  await returnToApp(page)
  await expect(warmerButton).toBeDisabled()
  await expect(page.getByText('42°')).toBeVisible()
  await expect(power).toBeChecked()
  // The switch has to work although the state is still unknown and the temperature's button is
  // disabled.
  await power.click()
  await expect.poll(() => warmer.points.switch).toBe(false)
})
