/*
 * Plays through the pump panel in a browser, while the sandbox behind the app is changed and read
 * directly from the test. A typical test sets points on a simulated pump, opens the home page,
 * taps the pump's card, presses a button and then polls the pump's points or the shown text.
 * Entries pushed to the `faults` of the sandbox's orders make chosen requests fail, wait or go
 * unanswered. They have to be in place before the action that sends the request.
 */
import type { Page } from '@playwright/test'
import type { Appliance, Model } from '../sandbox/appliances/appliance.ts'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { pumpRecords } from '../sandbox/resources/pumpRecords.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { anotherPhone, applianceOf, card, expect, openHome, openScenes, test } from './app.ts'

const PUMP = '妈妈的吸奶器'
const FATHER = '13800000002'
/**
 * The tests find the card of a pump from `another` by this text. It ends in the same four digits
 * as the default `mac` there, so the two have to change together.
 */
const OTHER = 'Dev-0087'

/** Adds another pump of the mother's. */
const another = ({ world }: Sandbox, model: Model, mac = 'A4C138000087') =>
  appliances(world).add({ mac, model, users: { 1001: 'owner' } })

/** Makes these pumps a group in the mother's home; returns its name. */
function addGroup({ world }: Sandbox, ...pumps: Appliance[]) {
  // The id is fixed, so a second call in the same world would create two groups with the same id.
  const group = { id: 77, name: '两只吸奶器', snos: pumps.map(({ sno }) => sno), gwDid: '', multicastId: '' }
  // The group goes straight into the first room of home 1, with no request from the app.
  homes(world).get(1)!.rooms[0].groups.push(group)
  return group.name
}

/** The pumps for which the app has saved a record since then. */
const recordedPumps = ({ world }: Sandbox, since: number) =>
  pumpRecords(world)
    .all()
    .filter(({ time, from }) => time > since && from.includes('panel'))
    .map(({ sno }) => sno)

/**
 * `last()` picks the latest match in the document, so a test id that occurs more than once doesn't
 * trip Playwright's strict mode.
 */
const button = (page: Page, name: string) => page.getByTestId(name).last()

// The same steps run once for each model. The model is part of the title because Playwright
// doesn't accept two tests of the same title in a file.
for (const product of ['pumpR86', 'pumpWearable'] as const) {
  test(`"softer" starts from the present level of a ${product}, however late that is reported`, async ({
    page,
    sandbox,
  }) => {
    const all = appliances(sandbox.world)
    const pump = another(sandbox, models[product])
    // Levels are stored in hundreds: 900 is shown as 档位 9. This first visit lets the app learn a
    // level that is out of date later.
    all.set(pump, { power_status: true, work_mode: 2, level_2: 900 })
    await openHome(page, sandbox)
    await card(page, OTHER).click()
    await expect(page.getByText('档位 9')).toBeVisible()
    await button(page, '返回').click()

    // The level drops to 200 while the pump is out of reach. The fault is set before the pump is
    // back, so that no `getDp` request for it gets through before `answer` is resolved.
    all.setReachable(pump, false)
    all.set(pump, { level_2: 200 })
    const answer = Promise.withResolvers<void>()
    ordersOf(sandbox.world).faults.push({ path: `sdk/getDp/${pump.id}`, until: answer.promise })
    all.setReachable(pump, true)
    await card(page, OTHER).click()
    await expect(button(page, '暂停')).toBeEnabled()
    await page.waitForTimeout(4000)
    // `force` skips Playwright's check that the button is enabled, so the press is tried even if
    // the panel blocks it. The half second after it gives a wrong order time to arrive: a step
    // down from the old 900 would have left 800 instead of 200.
    await button(page, '轻一点').click({ force: true })
    await page.waitForTimeout(500)
    expect(pump.points.level_2).toBe(200)
    answer.resolve()
    await expect(page.getByText('档位 2')).toBeVisible()
    // Now that the real level is known, one step down gives 200 − 100 = 100.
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
  // One press lowers each side by one step from its own level, 900 to 800 and 200 to 100, instead
  // of giving both the same value.
  await button(page, '轻一点').click()
  await expect.poll(() => [pump.points.left_level_2, pump.points.right_level_2]).toEqual([800, 100])
  // The label has to be absent first, otherwise its presence after `charge_status` is set would
  // prove nothing.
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
  // From level 3, one press must leave 200 in the entry with index 2 of this array.
  await expect.poll(() => (pump.points.local_sxh_mode1 as number[])[2]).toBe(200)
  // The world jumps ahead by 125 seconds, which brings the cycle into its second step without
  // waiting that long. The level shown there has to be the lowered 2.
  sandbox.world.setClock(sandbox.world.now() + 125_000)
  all.clock.catchUp()
  await expect(page.getByText(/第 2 段/)).toBeVisible()
  await expect(page.getByText('档位 2')).toBeVisible()
})

test('a paused pump of a group never gets stronger', async ({ page, sandbox }) => {
  const { all, appliance: left } = applianceOf(sandbox, models.pumpR86)
  const right = another(sandbox, models.pumpR86)
  // The left pump is pumping at 9, the right one is on but not started, at 2. The panel therefore
  // shows the range 2–9.
  all.set(left, { power_status: true, start_status: true, work_mode: 2, level_2: 900 })
  all.set(right, { power_status: true, work_mode: 2, level_2: 200 })
  await openHome(page, sandbox)
  await card(page, addGroup(sandbox, left, right)).click()
  await expect(page.getByText('档位 2–9')).toBeVisible()
  // The step counts from the lower end of the range: 200 − 100 = 100, for both. Taking 900 − 100 =
  // 800 for both would make the paused pump stronger.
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
  // The first order gets no answer and the second is refused with a code. Each fault is used up
  // after one request, so the third press gets through.
  faults.push({ path: 'sdk/sendDp', times: 1, silent: true }, { path: 'sdk/sendDp', times: 1, code: 8201 })
  // After each failed press the panel must go on showing the pumping. The half second leaves room
  // for a wrong change to appear.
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
  // Only the left pump is switched on here. A single press of 开始 must still end with
  // `start_status` true on both.
  all.set(left, { power_status: true })
  await openHome(page, sandbox)
  await card(page, group).click()
  await expect(page.getByText('准备好了')).toBeVisible()
  await button(page, '开始').click()
  await expect.poll(() => [left, right].map(({ points }) => points.start_status)).toEqual([true, true])

  await openScenes(page, sandbox)
  await page.getByTestId('ADD_SCENES').click()
  await page.getByTestId('COMPLETE_MANUALLY').click()
  // Waiting for an appliance that is offered shows that the list has been drawn. Without it, the
  // check for no group would also pass on a page that is still empty.
  await expect(page.getByRole('button', { name: '小满的冲奶机' })).toBeVisible()
  await expect(page.getByRole('button', { name: group })).toHaveCount(0)
})

test('of two pumps in a group only the one that has pumped gets a record', async ({ page, sandbox }) => {
  const { all, appliance: left } = applianceOf(sandbox, models.pumpR86)
  const right = another(sandbox, models.pumpR86)
  // Taken before the pumping starts, so that records already in the sandbox don't count.
  const since = sandbox.world.now()
  all.press(left, 'start')
  await openHome(page, sandbox)
  await card(page, addGroup(sandbox, left, right)).click()
  await expect(page.getByText('正在吸奶')).toBeVisible()
  // The left pump needs some working time behind it before the power goes off, or there would be
  // nothing to record.
  await expect.poll(() => left.points.work_sum_time).toBeGreaterThan(2)
  await button(page, '关机').click()
  await expect.poll(() => recordedPumps(sandbox, since)).toContain(left.sno)
  // The left pump's record is there by now. The pause gives one for the right pump, or a second
  // one for the left, time to show up, and the exact comparison would then fail.
  await page.waitForTimeout(500)
  expect(recordedPumps(sandbox, since)).toEqual([left.sno])
})

test('a pumping that the panel sees only in part keeps its length, and stays the mother’s', async ({
  browser,
  page,
  sandbox,
}) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  const { world } = sandbox
  const since = world.now()
  // Moves the sandbox's clock by whole minutes and lets the appliances catch up, so a long pumping
  // takes no real time.
  const letPump = (minutes: number) => {
    world.setClock(world.now() + minutes * 60_000)
    all.clock.catchUp()
  }
  await openHome(page, sandbox)
  await card(page, PUMP).click()
  await button(page, '开始').click()
  await expect.poll(() => pump.points.work_sum_time).toBeGreaterThan(2)
  // Leaving the app closes the mother's panel while the pump goes on working.
  await page.goto('about:blank')

  // The father looks at the pump, and sees how the pumping ends.
  const father = await anotherPhone(browser)
  await openHome(father, sandbox, FATHER)
  await card(father, PUMP).click()
  await expect(father.getByText('正在吸奶')).toBeVisible()
  letPump(14)
  await expect(father.getByText(/^14:/)).toBeVisible()
  // The power is pressed on the pump itself, with only the father's panel open. The record must
  // still carry the uid 1001, as the comparison at the end demands.
  all.press(pump, 'power')
  await expect(father.getByText('已关机')).toBeVisible()

  await page.goto(sandbox.address)
  await card(page, PUMP).click()
  await expect(page.getByText('已关机')).toBeVisible()
  // The pump gets lost during the next pumping.
  await button(page, '开机').click()
  await button(page, '开始').click()
  // The panel has to see a few seconds of the pumping before the pump is lost. Any time from 3 to
  // 9 seconds will do.
  await expect(page.getByText(/^00:0[3-9]/)).toBeVisible()
  all.setReachable(pump, false)
  await expect(page.getByText('它会继续工作，靠近后自动连上')).toBeVisible()
  // Ten minutes and the switching off both happen out of reach, so the panel sees neither until
  // the pump is back.
  letPump(10)
  all.press(pump, 'power')
  all.setReachable(pump, true)
  await expect(page.getByText('已关机')).toBeVisible()
  // Leaves time for a surplus record to arrive. The comparison below allows exactly two.
  await page.waitForTimeout(3000)
  const pumpings = pumpRecords(world)
    .all()
    .filter(({ time }) => time > since)
  // Durations are in seconds, and the few extra ones are cut off: 14 minutes and 5 seconds are
  // 845, and 845 / 60 rounds down to 14.
  expect(pumpings.map(({ uid, duration }) => [uid, Math.floor(duration / 60)])).toEqual([
    ['1001', 14],
    ['1001', 10],
  ])
})
