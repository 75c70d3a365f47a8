/*
 * Runs flows in which the app and an appliance could disagree: old stored values, commands that
 * arrive out of order, servers that don't answer. A flow sets the appliance directly through
 * `all`, acts on the page and then reads `points`, the state that the sandbox holds. A fault holds
 * up calls by their path, so it has to be pushed before the tap whose call it should hit.
 */
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { applianceOf, card, expect, openHome, readStored, test } from './app.ts'

for (const [state, isRunning] of [
  ['rests', false],
  ['is at work', true],
] as const) {
  test(`opening the app changes nothing on a pump that ${state}`, async ({ page, sandbox }) => {
    const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
    all.set(pump, { level_2: 900 })
    await openHome(page, sandbox)
    // While nothing is stored, `readStored` gives `{}` and this gives undefined, so the poll goes
    // on until the store has saved.
    const level = async () => (await readStored(page, 'deviceData')).data?.[pump.id]?.data.level_2
    await expect.poll(level).toBe(900)
    // The pump changes while the app is away, and 900 stays in local storage as the old value that
    // must not be sent back.
    await page.goto('about:blank')
    all.set(pump, { level_2: 200, power_status: true, start_status: isRunning })
    await page.goto(sandbox.address)
    await expect.poll(level).toBe(200)
    // The poll ends at the first 200. This second leaves time for a late command with 900 to show.
    await page.waitForTimeout(1000)
    expect([pump.points.level_2, await level()]).toEqual([200, 200])
  })
}

test('a formula maker stops even if the command to pour arrives after the one to stop', async ({
  page,
  sandbox,
}) => {
  const { appliance: maker } = applianceOf(sandbox, models.makerN86pro)
  await openHome(page, sandbox)
  await card(page, '办公室的冲奶机').click()
  const pour = page.getByRole('button', { name: /^冲 \d/ })
  await expect(pour).toBeEnabled()
  const { faults } = ordersOf(sandbox.world)
  const arrival = Promise.withResolvers<void>()
  // `times: 1` is used up by the pour, so the stop goes through at once.
  faults.push({ path: 'device/control', until: arrival.promise, times: 1 })
  await pour.click()
  await page.getByRole('button', { name: '停止' }).click()
  await page.waitForTimeout(500)
  // Listening starts before the release, or the held call's response could be missed.
  const response = page.waitForResponse(/device\/control/)
  arrival.resolve()
  await response
  await expect.poll(() => maker.points.water_output).toBe(false)
  await page.waitForTimeout(500)
  expect(maker.points.water_output).toBe(false)
  await expect(pour).toBeVisible()
})

test('a formula maker that pours can be stopped in an app that was just opened, while the servers are silent', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: maker } = applianceOf(sandbox, models.makerN86pro)
  await openHome(page, sandbox)
  await card(page, '办公室的冲奶机').click()
  await expect(page.getByRole('button', { name: /^冲 \d/ })).toBeEnabled()
  await page.goto('about:blank')
  all.press(maker, 'pour')
  ordersOf(sandbox.world).faults.push({ path: '/aep/', silent: true })
  await page.goto(sandbox.address)
  await card(page, '办公室的冲奶机').click()
  await page.getByRole('button', { name: '停止' }).click()
  await expect.poll(() => maker.points.water_output, { timeout: 3000 }).toBe(false)
})

test('each tap on "stronger" counts, even if the first command arrives last', async ({ page, sandbox }) => {
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  all.set(pump, { power_status: true, work_mode: 2, level_2: 300 })
  await openHome(page, sandbox)
  await card(page, '妈妈的吸奶器').click()
  await expect(page.getByText('档位 3')).toBeVisible()
  ordersOf(sandbox.world).faults.push({ path: 'sdk/sendDp', delay: 1500, times: 1 })
  for (const level of [4, 5, 6, 7]) {
    await page.getByTestId('强一点').click()
    await expect(page.getByText(`档位 ${level}`)).toBeVisible()
  }
  // Outlasts the delay of 1500 ms: if the first command, for level 4, had the last word, the pump
  // would end at 400 instead of 700.
  await page.waitForTimeout(2500)
  expect(pump.points.level_2).toBe(700)
  await expect(page.getByText('档位 7')).toBeVisible()
})
