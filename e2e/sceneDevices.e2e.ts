/*
 * Checks how scenes and timers act on the sandbox's appliances, and what members of a home may do
 * with them. The tests tap through the app, then read the points of an appliance directly from the
 * sandbox, so they see what has really been switched and not just what the page says. A starting
 * state is set first where a change has to be recognised. Timers don't wait for real time: the
 * sandbox's clock is moved on and `catchUp` is called.
 */
import type { Page } from '@playwright/test'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { applianceOf, expect, openScenes, pick, seeBanner, test } from './app.ts'

const MAKER = '小满的冲奶机'
const FATHER = '13800000002'

/** Begins a scene with the formula maker's task "warm water". */
async function openWarmWater(page: Page, sandbox: Sandbox) {
  // Ends on the settings of the task, where a value can be changed and tried; nothing has been
  // added to the scene yet.
  await openScenes(page, sandbox)
  await page.getByTestId('ADD_SCENES').click()
  await page.getByTestId('COMPLETE_MANUALLY').click()
  await page.getByRole('button', { name: MAKER }).click()
  await page.getByTestId('TASK_warmWater').click()
}

test('a setting is tried on the formula maker, which then goes back to what it did', async ({
  page,
  sandbox,
}) => {
  const { appliance, all } = applianceOf(sandbox, models.makerN75)
  // A known state to return to. It differs from the trial in the switch and the temperature, so
  // both the trial and the way back can be seen.
  all.set(appliance, { switch: false, temp_set: 50, wateryield: 90 })
  // A function, since each poll must read the points anew.
  const state = () => [appliance.points.switch, appliance.points.temp_set, appliance.points.wateryield]
  await openWarmWater(page, sandbox)
  await page.getByRole('button', { name: '目标温度: 增加' }).click()
  await page.getByRole('button', { name: '试一试' }).click()
  // One tap raises 50 to 51. The trial also switches the appliance on, and leaves the 90 as it
  // was.
  await expect.poll(state).toEqual([true, 51, 90])

  await page.getByTestId('OK').click()
  await expect(page.getByTestId('RESULT_ITEM')).toContainText('备好温水')
  // Adding the step to the scene must not leave the tried values behind: the switch is off again
  // and 51 is back to 50.
  await expect.poll(state).toEqual([false, 50, 90])
})

test('who tries a setting on an appliance that doesn’t answer sees what to check', async ({
  page,
  sandbox,
}) => {
  await openWarmWater(page, sandbox)
  const { faults } = ordersOf(sandbox.world)
  // Set after the page has opened, so that just the trial fails. Both paths get a fault, so a
  // command finds no way round by the other one.
  faults.push({ path: 'sdk/sendDp', code: 8201 }, { path: 'device/control', code: 500 })
  await page.getByRole('button', { name: '试一试' }).click()
  const advice = page.getByRole('dialog', { name: '设备无响应' })
  await expect(advice).toContainText('手机网络连接正常')
  await advice.getByRole('button', { name: '关闭' }).click()
  await expect(advice).toBeHidden()
})

test('a timer of one appliance heats its water at that time', async ({ page, sandbox }) => {
  const { appliance, all } = applianceOf(sandbox, models.makerN75)
  all.set(appliance, { switch: false, temp_set: 60 })
  await openScenes(page, sandbox)
  await expect(page.getByTestId('ADD_SCENES')).toBeVisible()
  // The link for a new timer is on the page below the scenes, which `openScenes` has passed
  // through.
  await page.goBack()
  await page.getByTestId('Timer: new').click()
  // Saves the empty form on purpose: it must ask for an appliance and stay open to be filled in.
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '请选择设备')
  await page.getByTestId('TASK_NAME').fill('起床温水')
  await page.getByTestId('DEVICE').click()
  await page.getByTestId(`DEVICE_${MAKER}`).click()
  await page.getByTestId('TIME').click()
  // Waits for the sheet, since the page below has a SAVE button, too.
  await page.getByText('请选择时间').waitFor()
  // Accepts the time that the sheet suggests. The test counts on it being no more than 31 minutes
  // ahead.
  await page.getByTestId('SAVE').last().click()
  await page.getByTestId('temp_set').click()
  await pick(page, 0, '39')
  await page.getByTestId('SAVE').last().click()
  await page.getByTestId('switch').click()
  // Needs the exact name, as 开 could also be part of a longer one.
  await page.getByRole('radio', { name: '开', exact: true }).click()
  await page.getByRole('button', { name: '保存' }).last().click()
  await expect(page.getByTestId('temp_set')).toContainText('39℃')
  await page.getByTestId('SAVE').click()
  await expect(page.getByTestId('Scenes: whole home')).toBeVisible()

  // Saving the timer must not send its settings at once; without this check, a command sent too
  // early would pass as the timer's work.
  expect([appliance.points.switch, appliance.points.temp_set]).toEqual([false, 60])
  // Moves the clock on by 31 × 60,000 ms, past the suggested time, then lets the sandbox do what
  // has become due.
  sandbox.world.setClock(sandbox.world.now() + 31 * 60_000)
  appliances(sandbox.world).clock.catchUp()
  await expect.poll(() => [appliance.points.switch, appliance.points.temp_set]).toEqual([true, 39])
})

test('members of a home can run its scenes, but not change them', async ({ page, sandbox }) => {
  const [scene] = homes(sandbox.world).get(1)!.scenes
  await openScenes(page, sandbox, FATHER)
  await page.getByTestId(`MANUAL_SCENE_${scene.name}`).click()
  await seeBanner(page, '执行成功')
  await expect(page.getByTestId('ADD_SCENES')).toHaveCount(0)
  await page.getByTestId(`OPEN_SCENE_${scene.name}`).click()
  // Waits until the scene has been loaded. On a page that is still empty, the checks for zero
  // buttons would pass without proving anything.
  await expect(page.getByTestId('RESULT_ITEM').first()).toBeVisible()
  for (const id of ['SAVE', 'DELETE', 'RESULT_ADD', 'RESULT_DELETE', 'RESULT_HANDLE']) {
    await expect(page.getByTestId(id)).toHaveCount(0)
  }
})
