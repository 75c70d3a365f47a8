/*
 * Runs one test per appliance: the starting value is set in the world, a button is tapped six
 * times while answers are delayed, and the appliance must end six steps further. A step computed
 * from a stale value would leave the sum short.
 */
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { applianceOf, card, expect, openHome, tap, test } from './app.ts'

for (const { name, model, plus, point, from, step, home } of [
  { name: '妈妈的吸奶器', model: models.pumpR86, plus: '强一点', point: 'level_2', from: 300, step: 100 },
  {
    name: '小满的冲奶机',
    model: models.makerN75,
    plus: '出水量: 增加',
    point: 'wateryield',
    from: 120,
    step: 10,
  },
  {
    name: '夜里的暖奶器',
    model: models.warmerW60,
    plus: '目标温度: 增加',
    point: 'temp_set',
    from: 45,
    step: 1,
  },
  {
    name: '外婆家的消毒柜',
    model: models.steriliserH75,
    plus: '烘干: 增加',
    point: 'dry_time',
    from: 40,
    step: 5,
    home: 'FAMILY_1',
  },
]) {
  test(`six taps make six steps, though the answers come late: ${name}`, async ({ page, sandbox }) => {
    const { all, appliance } = applianceOf(sandbox, model)
    all.set(appliance, { power_status: true, start_status: true, work_mode: 2, [point]: from })
    await openHome(page, sandbox)
    if (home) {
      await page.getByTestId('HOME_NAME').click()
      await page.getByTestId(home).click()
    }
    await card(page, name).click()
    // The entry with a `home` belongs to another home, and its panel is looked up inside an
    // iframe.
    const panel = home ? page.frameLocator('iframe') : page
    if (home) await panel.getByRole('button', { name: '各程序时长' }).click()
    const button = panel.getByRole('button', { name: plus, exact: true })
    await expect(button).toBeEnabled()
    // Both paths for sending are delayed. At about 120 ms between taps, several follow before the
    // first answer after 500 ms.
    ordersOf(sandbox.world).faults.push(
      { path: 'sdk/sendDp', delay: 500 },
      { path: 'device/control', delay: 500 },
    )
    for (let i = 0; i < 6; i++) {
      await tap(page, button)
      await page.waitForTimeout(120)
    }
    // For the pump that is 300 + 6 * 100 = 900, for the warmer 45 + 6 * 1 = 51.
    await expect.poll(() => appliance.points[point]).toBe(from + 6 * step)
  })
}
