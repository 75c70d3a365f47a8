/*
 * Checks that hasty, slow, repeated and long taps each have exactly the effect they should, by
 * counting what arrives in the sandbox or by looking at which page is open. Some tests control the
 * page's clock to fix the rhythm of the taps, while others delay the server's answers so that a
 * further tap falls into the wait. Where nothing may happen, the tests first wait a while, since
 * an unwanted effect could come late.
 */
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { applianceOf, card, expect, openHome, openTab, pick, stopClock, tap, test, webPanel } from './app.ts'

test('the second tap of a double tap does nothing on the page or sheet that the first one has opened', async ({
  page,
  sandbox,
}) => {
  // Stops the page's clock during the double tap, so that a busy machine can't make it a slow one.
  const hurry = async (tapTwice: () => Promise<unknown>) => {
    await stopClock(page, 1000)
    await tapTwice()
    await page.clock.resume()
    // An unwanted second navigation would need a moment to show, so the caller's checks have to
    // come after this wait.
    await page.waitForTimeout(1000)
  }
  await page.clock.install()
  await openHome(page, sandbox)
  const home = page.getByTestId('HOME_NAME')
  await home.waitFor()
  await hurry(() => home.dblclick())
  // Works only if the sheet with the homes is still open, so it also proves that the second tap
  // neither closed it nor chose a home.
  await page.getByTestId('FAMILY_0').click()

  await openTab(page, 'MY')
  const homes = page.getByTestId('MY_SCREEN_FAMILY_MANAGE')
  const other = page.getByText('外公外婆家')
  await homes.click()
  await expect(other).toBeVisible()
  // Lets the stopped clock go on during slow taps: the page is loaded by now, and opens before the second tap ends.
  const pause = (time: number) => page.clock.runFor(time)
  // Once as a quick double click and once as two slower taps, during which the clock moves on.
  // Each round first goes back, so that both start from the same page.
  for (const tapTwice of [() => homes.dblclick(), () => tap(page, homes, { rest: 220, times: 2, pause })]) {
    await page.goBack()
    await expect(other).toBeHidden()
    await hurry(tapTwice)
    await expect(page).toHaveURL(/HomeManager/)
  }
  await other.click()
  await expect(page).toHaveURL(/HomeEdit/)
  const back = page.getByRole('button', { name: '返回' }).last()
  // One step back leads from HomeEdit to HomeManager. If the second tap counted too, the app would
  // leave HomeManager as well.
  await hurry(() => back.dblclick())
  await expect(page).toHaveURL(/HomeManager/)
})

for (const { name, model, running, plus, point, from, step, home } of [
  {
    name: '妈妈的吸奶器',
    model: models.pumpR86,
    running: { power_status: true, start_status: true, work_mode: 2 },
    plus: '强一点',
    point: 'level_2',
    from: 300,
    step: 100,
  },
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
    // Only the pump has running values; spreading undefined adds nothing for the others.
    all.set(appliance, { ...running, [point]: from })
    await openHome(page, sandbox)
    if (home) {
      await page.getByTestId('HOME_NAME').click()
      await page.getByTestId(home).click()
    }
    await card(page, name).click()
    const panel = home ? await webPanel(page) : page
    if (home) await panel.getByRole('button', { name: '各程序时长' }).click()
    const button = panel.getByRole('button', { name: plus })
    await expect(button).toBeEnabled()
    // Commands may take either path, so both are slowed down. Neither delay has a limit of times,
    // so it applies to all six steps.
    ordersOf(sandbox.world).faults.push(
      { path: 'sdk/sendDp', delay: 500 },
      { path: 'device/control', delay: 500 },
    )
    // The taps go on for longer than the delay of 500 ms, so early answers arrive between later
    // taps. They must not reset the value: the pump, for example, has to get from 300 to 300 + 6 ×
    // 100 = 900.
    await tap(page, button, { times: 6, rest: 200 })
    await expect.poll(() => appliance.points[point]).toBe(from + 6 * step)
  })
}

test('holding a button changes the value step by step, and a tap on the figure opens its wheel', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: warmer } = applianceOf(sandbox, models.warmerW60)
  all.set(warmer, { temp_set: 45 })
  await openHome(page, sandbox)
  await card(page, '夜里的暖奶器').click()
  const more = page.getByRole('button', { name: '目标温度: 增加' })
  await expect(more).toBeEnabled()
  const { calls } = ordersOf(sandbox.world)
  // Without the commands that the app itself may send to the pump meanwhile.
  const toWarmer = new RegExp(`sendDp/${warmer.id}|control`)
  const commands = () => calls.filter(({ path }) => toWarmer.test(path)).length
  // Taken once the button is enabled, so that commands sent while the panel was opening don't
  // count.
  const before = commands()
  await tap(page, more, { rest: 2500 })
  // More than ten steps from 45, so holding has repeated the step and not just made a single one.
  await expect.poll(() => warmer.points.temp_set).toBeGreaterThan(55)
  // The whole change is sent as one command.
  expect(commands()).toBe(before + 1)
  // The pattern is anchored at both ends, so it matches the figure, such as "目标温度: 45°", but not
  // the buttons that increase or decrease it.
  await tap(page, page.getByRole('button', { name: /^目标温度: \d+°$/ }))
  await pick(page, 0, '70')
  await page.getByTestId('SAVE').click()
  await expect.poll(() => warmer.points.temp_set).toBe(70)
})

test('a hasty second tap adds no second baby, and deletes none', async ({ page, sandbox }) => {
  const names = () =>
    babies(sandbox.world)
      .of('1001')
      .map(({ name }) => name)
  // Exact, because "小雨" would otherwise also match "小雨: 编辑".
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const before = names()
  await openHome(page, sandbox)
  await card(page, '小满的冲奶机').click()
  await page.getByTestId('为谁冲奶').click()
  await button('添加宝宝').click()
  await page.getByRole('textbox').fill('小雨')
  // Keeps the first request pending while the second tap comes, which is when a second baby could
  // be added.
  ordersOf(sandbox.world).faults.push({ path: '/baby/', delay: 500 })
  await tap(page, button('保存'), { times: 2 })
  await expect(button('小雨')).toBeVisible()
  expect(names()).toEqual([...before, '小雨'])

  await button('小雨: 编辑').click()
  await tap(page, button('删除'), { times: 2 })
  await expect(page.getByText('确定要删除该宝宝档案吗')).toBeVisible()
  // Longer than the delay of 500 ms that is still in force, so a deletion confirmed by the second
  // tap would have been carried out by now.
  await page.waitForTimeout(1000)
  expect(names()).toContain('小雨')
  await page.getByText('删除', { exact: true }).last().click()
  await expect.poll(names).toEqual(before)
})

test('the tap that closes the pump’s panel opens nothing behind it', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  await card(page, '妈妈的吸奶器').click()
  await expect(page.getByTestId('开始')).toBeVisible()
  await tap(page, page.getByRole('button', { name: '返回' }).last())
  await expect(page.getByTestId('开始')).toBeHidden()
  await page.waitForTimeout(1000)
  // FAMILY_1 is an entry of the list that a tap on the home's name opens, so its absence shows
  // that the tap didn't go through to the page behind.
  await expect(page.getByTestId('FAMILY_1')).toBeHidden()
})
