import type { Page } from '@playwright/test'
import type { Appliance, Model } from '../sandbox/appliances/appliance.ts'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { pumpRecords } from '../sandbox/resources/pumpRecords.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { applianceOf, atNoon, card, expect, openHome, openScenes, seeBanner, test } from './app.ts'

const PUMP = '妈妈的吸奶器'
const OTHER = 'Dev-0087'

/** Adds another pump of the mother's. */
const another = ({ world }: Sandbox, model: Model, mac = 'A4C138000087') =>
  appliances(world).add({ mac, model, users: { 1001: 'owner' } })

/** Makes these pumps a group in the mother's home; returns its name. */
function addGroup({ world }: Sandbox, ...pumps: Appliance[]) {
  const group = { id: 77, name: '两只吸奶器', snos: pumps.map(({ sno }) => sno), gwDid: '', multicastId: '' }
  homes(world).get(1)!.rooms[0].groups.push(group)
  return group.name
}

/** The pumps for which the app has saved a record since then. */
const recordedPumps = ({ world }: Sandbox, since: number) =>
  pumpRecords(world)
    .all()
    .filter(({ time, from }) => time > since && from.includes('panel'))
    .map(({ sno }) => sno)

const button = (page: Page, name: string) => page.getByTestId(name).last()

for (const product of ['pumpR86', 'pumpWearable'] as const) {
  test(`"softer" starts from the present level of a ${product}, however late that is reported`, async ({
    page,
    sandbox,
  }) => {
    const all = appliances(sandbox.world)
    const pump = another(sandbox, models[product])
    all.set(pump, { power_status: true, work_mode: 2, level_2: 900 })
    await openHome(page, sandbox)
    await card(page, OTHER).click()
    await expect(page.getByText('档位 9')).toBeVisible()
    await button(page, '返回').click()

    all.setReachable(pump, false)
    all.set(pump, { level_2: 200 })
    const answer = Promise.withResolvers<void>()
    ordersOf(sandbox.world).faults.push({ path: `sdk/getDp/${pump.id}`, until: answer.promise })
    all.setReachable(pump, true)
    await card(page, OTHER).click()
    await expect(button(page, '暂停')).toBeEnabled()
    await page.waitForTimeout(4000)
    await button(page, '轻一点').click({ force: true })
    await page.waitForTimeout(500)
    expect(pump.points.level_2).toBe(200)
    answer.resolve()
    await expect(page.getByText('档位 2')).toBeVisible()
    await button(page, '轻一点').click()
    await expect.poll(() => pump.points.level_2).toBe(100)
  })
}

test('each side of a pump keeps its own level, and both can be paused', async ({ page, sandbox }) => {
  const all = appliances(sandbox.world)
  const pump = another(sandbox, models.pumpK8)
  all.set(pump, { power_status: true, work_mode: 2, left_level_2: 900, right_level_2: 200 })
  await openHome(page, sandbox)
  await card(page, OTHER).click()
  await button(page, '轻一点').click()
  await expect.poll(() => [pump.points.left_level_2, pump.points.right_level_2]).toEqual([800, 100])
  await expect(page.getByLabel(/充电中/)).toHaveCount(0)
  all.set(pump, { charge_status: true })
  await expect(page.getByLabel(/充电中/)).toBeVisible()

  // The right side alone was started.
  all.set(pump, { fight_start_status: true })
  await button(page, '暂停').click()
  await expect.poll(() => pump.points.fight_start_status).toBe(false)
  await expect(button(page, '开始')).toBeEnabled()
})

test('a level that was lowered in a comfort cycle stays lowered in its next step', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.set(pump, { power_status: true, start_status: true, sxh_status: 2 })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await expect(page.getByText('档位 3')).toBeVisible()
  await button(page, '轻一点').click()
  await expect.poll(() => (pump.points.local_sxh_mode1 as number[])[2]).toBe(200)
  sandbox.world.setClock(sandbox.world.now() + 125_000)
  all.clock.catchUp()
  await expect(page.getByText(/第 2 段/)).toBeVisible()
  await expect(page.getByText('档位 2')).toBeVisible()
})

test('a paused pump of a group never gets stronger', async ({ page, sandbox }) => {
  const { all, appliance: left } = applianceOf(sandbox, models.pumpR86)
  const right = another(sandbox, models.pumpR86)
  all.set(left, { power_status: true, start_status: true, work_mode: 2, level_2: 900 })
  all.set(right, { power_status: true, work_mode: 2, level_2: 200 })
  await openHome(page, sandbox)
  await card(page, addGroup(sandbox, left, right)).click()
  await expect(page.getByText('档位 2–9')).toBeVisible()
  await button(page, '轻一点').click()
  await expect.poll(() => [left.points.level_2, right.points.level_2]).toEqual([100, 100])
})

test('a pump whose pause got lost is still shown as pumping, and the next press pauses it', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.set(pump, { power_status: true, start_status: true, work_mode: 2 })
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await expect(page.getByText('正在吸奶')).toBeVisible()
  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: 'sdk/sendDp', times: 1, silent: true }, { path: 'sdk/sendDp', times: 1, code: 8201 })
  for (let i = 0; i < 2; i++) {
    await button(page, '暂停').click()
    await page.waitForTimeout(500)
    await expect(page.getByText('正在吸奶')).toBeVisible()
  }
  expect(pump.points.start_status).toBe(true)
  await button(page, '暂停').click()
  await expect.poll(() => pump.points.start_status).toBe(false)
  await expect(page.getByText('已暂停')).toBeVisible()
})

test('"start" also starts a pump of a group that is off, and scenes don’t offer groups of pumps', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: left } = applianceOf(sandbox, models.pumpR86)
  const right = another(sandbox, models.pumpR86)
  const group = addGroup(sandbox, left, right)
  all.set(left, { power_status: true })
  await openHome(page, sandbox)
  await card(page, group).click()
  await expect(page.getByText('准备好了')).toBeVisible()
  await button(page, '开始').click()
  await expect.poll(() => [left, right].map(({ points }) => points.start_status)).toEqual([true, true])

  await openScenes(page, sandbox)
  await page.getByTestId('ADD_SCENES').click()
  await page.getByTestId('COMPLETE_MANUALLY').click()
  await expect(page.getByRole('button', { name: '小满的冲奶机' })).toBeVisible()
  await expect(page.getByRole('button', { name: group })).toHaveCount(0)
})

test('of two pumps in a group only the one that has pumped gets a record', async ({ page, sandbox }) => {
  const { all, appliance: left } = applianceOf(sandbox, models.pumpR86)
  const right = another(sandbox, models.pumpR86)
  const since = sandbox.world.now()
  all.press(left, 'start')
  await openHome(page, sandbox)
  await card(page, addGroup(sandbox, left, right)).click()
  await expect(page.getByText('正在吸奶')).toBeVisible()
  await expect.poll(() => left.points.work_sum_time).toBeGreaterThan(2)
  await button(page, '关机').click()
  await expect.poll(() => recordedPumps(sandbox, since)).toContain(left.sno)
  await seeBanner(page, '吸奶记录 · 00:0')
  await page.waitForTimeout(500)
  expect(recordedPumps(sandbox, since)).toEqual([left.sno])
})

test('a pumping is saved once, even if its panel is closed and the servers refuse it at first', async ({
  page,
  sandbox,
}) => {
  await atNoon(page, sandbox)
  const pump = another(sandbox, models.pumpWearable)
  const all = appliances(sandbox.world)
  const since = sandbox.world.now()
  await openHome(page, sandbox)
  await card(page, OTHER).click()
  await button(page, '开始').click()
  await expect.poll(() => pump.points.work_sum_time).toBeGreaterThan(2)
  await button(page, '返回').click()

  const { faults, calls } = ordersOf(sandbox.world)
  faults.push({ path: 'addSuckRecord', code: 500, times: 1 })
  all.press(pump, 'power')
  await expect.poll(() => calls.filter(({ path }) => path.includes('addSuckRecord')).length).toBe(1)
  await page.clock.fastForward(20_000)
  await expect.poll(() => recordedPumps(sandbox, since)).toEqual([pump.sno])

  await page.clock.fastForward('02:00:00')
  await page.reload()
  await card(page, OTHER).click()
  await expect(page.getByText('已关机')).toBeVisible()
  await page.waitForTimeout(3000)
  expect(recordedPumps(sandbox, since)).toEqual([pump.sno])
})
