/*
 * Follows bottles and pumpings from the moment they are made to the records on the servers and the
 * charts in the panels. A test prepares the appliance in the sandbox, works in the panel or at the
 * appliance itself, and then compares the chart's labels with the stored records. Records can have
 * two sources, the appliance and its panel, and must still count once. Time is moved through the
 * sandbox's clock, followed by catchUp.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { makerRecords } from '../sandbox/resources/makerRecords.ts'
import { pumpRecords } from '../sandbox/resources/pumpRecords.ts'
import { applianceOf, atNoon, card, expect, openHome, test } from './app.ts'

/**
 * Takes the last match, because pages beneath the open one stay in the document. Exact names keep
 * 小雨 apart from 小雨的奶瓶.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test('a bottle that was made from the panel is in its chart, and can be corrected and deleted', async ({
  page,
  sandbox,
}) => {
  // The charts and sentences count by the day, so the test stays away from midnight.
  await atNoon(page, sandbox)
  const { all, appliance: maker } = applianceOf(sandbox, models.makerN75)
  // Starts without records, so that the one bottle made here is the whole count.
  makerRecords(sandbox.world).remove(() => true)
  // The water already has the temperature that is set below, 45, so the maker needn't heat it
  // first.
  maker.state.memory.water = 45
  all.set(maker, { switch: true, wateryield: 70, temp_set: 45 })
  await openHome(page, sandbox)
  await card(page, '小满的冲奶机').click()
  // One step takes 10 ml off the 70 set above, hence the 60 ml on the button.
  await page.getByTestId('出水量: 减少').click()
  await press(page, '冲 60 ml')
  await expect(page.getByText('冲好了')).toBeVisible({ timeout: 15_000 })

  await press(page, '今天')
  // The two labels differ in form: a bar covers an hour, as in “12:00–13:00: 60 ml”, while a row
  // has the minute and the baby, as in “12:05 60 ml 小满”.
  const bar = (amount: number) => page.getByLabel(new RegExp(`^\\d+:00–\\d+:00: ${amount} ml$`))
  const row = (amount: number) =>
    page.getByRole('button', { name: new RegExp(`^\\d\\d:\\d\\d ${amount} ml 小满$`) })
  await expect(bar(60)).toBeVisible()
  // The maker and its panel both report the bottle, which counts once.
  await expect(page.getByText('今天冲了 1 瓶')).toBeVisible()

  await row(60).click()
  // A step up corrects the bottle from 60 to 70 ml, so its bar and row are found by 70 from here
  // on.
  await page.getByTestId('出水量: 增加').click()
  await press(page, '保存')
  await expect(bar(70)).toBeVisible()
  await row(70).click()
  await press(page, '删除')
  await expect(page.getByText(/^确定要删除/)).toBeVisible()
  await page.getByRole('dialog').getByText('删除', { exact: true }).last().click()
  const none = page.getByText('今天还没有冲奶')
  await expect(none).toBeVisible()
  expect(makerRecords(sandbox.world).all()).toEqual([])

  // Records come from the servers, also while the maker is offline.
  all.setNetwork(maker, false)
  all.setReachable(maker, false)
  await press(page, '冲奶')
  const notice = page.getByText('请确保设备已通电，且路由器网络正常', { exact: true })
  await expect(notice).toBeVisible()
  const time = sandbox.world.now()
  // Saved straight into the sandbox, so the bottle can't have come to the panel from the maker,
  // which is offline.
  makerRecords(sandbox.world).save({ sno: maker.sno, wateryield: 90, temp: 45, time })
  await press(page, '今天')
  await expect(page.getByText('今天冲了 1 瓶')).toBeVisible()
  await expect(notice).toBeHidden()
})

test('a pumping is saved by the panel, once, and is in the week’s chart', async ({ page, sandbox }) => {
  await atNoon(page, sandbox)
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  const since = sandbox.world.now()
  const newRecords = () =>
    pumpRecords(sandbox.world)
      .all()
      .filter(({ time }) => time > since)
  await openHome(page, sandbox)
  await card(page, '妈妈的吸奶器').click()
  await page.getByTestId('开始').click()
  // The pumping has to be under way before the clock jumps, or there would be no session for the
  // ten minutes to count in.
  await expect.poll(() => pump.points.work_sum_time).toBeGreaterThan(1)
  sandbox.world.setClock(sandbox.world.now() + 600_000)
  all.clock.catchUp()
  // Matches any time from 10:00 to 10:09, since a few seconds go by besides the 600 that were
  // skipped.
  await expect(page.getByText('10:0')).toBeVisible()
  await page.getByTestId('关机').click()
  // One entry with both sources means that the two reports were merged; reported apart, they would
  // make two entries.
  await expect.poll(() => newRecords().map(({ from }) => from)).toEqual([['appliance', 'panel']])

  await page.getByTestId('近七天奶量').click()
  const today = pumpRecords(sandbox.world)
    .all()
    .filter(
      ({ sno, time }) => sno === pump.sno && new Date(time).toDateString() === new Date(since).toDateString(),
    )
  // Earlier pumpings of the same day are in the bar too, so the expected amount is the sum of them
  // all.
  const sum = today.reduce((total, entry) => total + entry.sum, 0)
  await expect(page.getByLabel(new RegExp(`^星期.: ${sum} ml$`)).last()).toBeVisible()
})

test('another baby and its bottle are added in the panel, and the next feed is recorded for them', async ({
  page,
  sandbox,
}) => {
  await atNoon(page, sandbox)
  const { all, appliance: maker } = applianceOf(sandbox, models.makerN75)
  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: `/app/baby/${maker.productKey}`, status: 500 })
  await openHome(page, sandbox)
  await card(page, '小满的冲奶机').click()
  // A list that couldn't be loaded can be loaded again.
  await press(page, '为谁冲奶: 暂时读不到记录')
  // The fault has no number of times, so it would hit the retry as well if the list weren't
  // emptied.
  faults.length = 0
  await press(page, '重试')
  for (const [add, name] of [
    ['添加宝宝', '小雨'],
    ['添加奶瓶', '小雨的奶瓶'],
  ]) {
    await press(page, add)
    await page.getByRole('textbox').fill(name)
    // Saving adds the entry, and pressing its name then chooses it. The count of one makes sure
    // that it wasn't added twice.
    await press(page, '保存')
    await press(page, name)
    await expect(page.getByRole('button', { name, exact: true })).toHaveCount(1)
  }
  await press(page, '小满的奶瓶: 编辑')
  await press(page, '删除')
  await expect(page.getByText(/^确定要删除/)).toBeVisible()
  await page.getByRole('dialog').getByText('删除', { exact: true }).last().click()
  // The bottle in use may be the one just deleted, so the new one is chosen before the summary is
  // checked.
  await press(page, '小雨的奶瓶')
  await expect(page.getByRole('button', { name: '小满的奶瓶' })).toHaveCount(0)
  await press(page, '关闭')
  await expect(page.getByRole('button', { name: '为谁冲奶: 小雨 · 小雨的奶瓶' })).toBeVisible()

  // Makes a bottle at the maker itself, with the panel closed.
  await press(page, '返回')
  maker.state.memory.water = 45
  all.set(maker, { switch: true, wateryield: 40 })
  // This is the maker's own button. The record must still go to 小雨, so the choice made in the
  // panel has to be known while the panel is closed.
  all.press(maker, 'pour')
  await expect.poll(() => maker.points.output_process, { timeout: 15_000 }).toBe(2)
  await card(page, '小满的冲奶机').click()
  await press(page, '今天')
  await expect(page.getByRole('button', { name: /40 ml 小雨$/ })).toBeVisible()
})
