/*
 * Follows a baby's measurements through the growth page: entering them, the list, the curves, and
 * the choice between two babies. The tests read results from the screen, from the ECharts instance
 * inside the chart's iframe, or from the sandbox's records. Several of them hold an answer back
 * with a promise in the list of faults, change the page meanwhile and then let the answer go, to
 * show that late data doesn't end up in the wrong place. Where nothing is supposed to happen, a
 * short pause comes before the check, which would otherwise pass too early.
 */
import type { Page, Route } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { growthRecords } from '../sandbox/resources/growth.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, openShortcut, pick, returnToApp, seeBanner, test, uncover } from './app.ts'

/**
 * Hidden rows can share the prefix, so the count is limited to what is visible.
 */
const rows = (page: Page) => page.locator('[data-testid^=RECORD_]').filter({ visible: true })
const tab = (page: Page, name: string) => page.getByRole('tab', { name }).click()
const open = (page: Page) => openShortcut(page, '宝宝档案')

async function fill(page: Page, measures: { WEIGHT?: string; HEIGHT?: string; HEADCIRCUMFERENCE?: string }) {
  // The keys are the test ids of the fields. A measure that is left out keeps what its field
  // already holds, which the correction of the height alone relies on.
  for (const [id, value] of Object.entries(measures)) await page.getByTestId(id).fill(value)
}

/** Taps on the baby's line at a month, and waits for the chart's tooltip. */
async function touchCurve(page: Page, month: string) {
  const frame = page
    .frameLocator('iframe')

    .last()
  const box = frame.locator('#main')
  // The whole block is repeated until it succeeds. As long as the chart doesn't exist, the lookup
  // throws, and the place of the point is computed anew for each attempt because the chart can
  // still change. The short timeouts make a missed tap fail quickly.
  await expect(async () => {
    const at = await box.evaluate((main, wanted) => {
      const chart = (window as any).echarts.getInstanceByDom(main)
      const { xAxis, series } = chart.getOption()
      const index = xAxis[0].data.indexOf(wanted)
      // The baby's own line has to be the last series, after the reference lines. convertToPixel
      // turns the month's index and the value into pixels from the corner of the chart's element,
      // which is also where a click's position is measured from.
      const line = series.length - 1
      const [x, y] = chart.convertToPixel({ seriesIndex: line }, [index, series[line].data[index]])
      return { x, y }
    }, month)
    await box.click({ position: at, timeout: 1000 })
    await expect(frame.getByText(month)).toBeVisible({ timeout: 500 })
  }).toPass()
  return frame
}

test('a measurement is written down, found on the curve, corrected and deleted', async ({
  page,
  sandbox,
}) => {
  const { calls } = ordersOf(sandbox.world)
  await openHome(page, sandbox)
  // Marks where the calls of the growth page begin, so that those of the home aren't counted.
  const before = calls.length
  await open(page)
  await expect(rows(page)).toHaveCount(5)
  await expect(page.getByText('第 127 天')).toBeVisible()
  await expect.poll(() => calls.filter(({ path }) => path.includes('growth/ai-analysis')).length).toBe(3)
  const requests = calls.slice(before).filter(({ path }) => /baby\/(list|growth)/.test(path))
  // Opening the page may cost exactly 2 + 3 * 3 = 11 such requests. One that is sent twice fails
  // the test.
  expect(requests).toHaveLength(2 + 3 * 3)
  // Charts are loaded only when their tab is opened.
  await expect(page.locator('iframe')).toHaveCount(0)

  // The chart's library arrives only when the form already covers the chart.
  const drawLate = async (route: Route) => {
    await page.getByTestId('WEIGHT').waitFor()
    await route.continue()
  }
  // Has to be in place before the tab is opened, since that is what loads the chart. With times: 1
  // later requests for libraries aren't held up.
  await page.route('**/libraries/**', drawLate, { times: 1 })
  await tab(page, '体重曲线')
  await page.getByRole('button', { name: '添加生长记录' }).click()
  // A decimal comma has to be accepted: 7,25 is shown and stored as 7.25. The head's measure is
  // left out on purpose, so that the first save is refused.
  await fill(page, { WEIGHT: '7,25', HEIGHT: '64.5' })
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '请输入有效头围')
  await fill(page, { HEADCIRCUMFERENCE: '41' })
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '保存成功')
  await expect(page.getByText('7.25', { exact: true }).filter({ visible: true })).toBeVisible()
  const chart = await touchCurve(page, '4 个月')
  await expect(chart.getByText('7.25')).toBeVisible()

  await tab(page, '记录列表')
  await expect(rows(page).first()).toContainText('64.5')
  await page.getByText('点击自动生成AI分析').first().click()
  await expect(page.getByText('每个宝宝都有自己的节奏')).toBeVisible()
  await returnToApp(page)
  // The text is visible at once in any case. The pause gives a reload after the return time to
  // remove it, if it did.
  await page.waitForTimeout(300)
  await expect(page.getByText('每个宝宝都有自己的节奏')).toBeVisible()
  await rows(page).first().click()
  await fill(page, { HEIGHT: '65' })
  await page.getByTestId('SAVE').last().click()
  await seeBanner(page, '保存成功')
  await expect(rows(page).first()).toContainText('65cm')
  // The weight wasn't typed again, so 7.25 shows that the form opened with the old values and sent
  // them along with the new height.
  expect(growthRecords(sandbox.world).all.at(-1)).toMatchObject({ weight: 7.25, height: 65 })
  // The AI's text was about the old numbers, so it is gone.
  await expect(page.getByText('每个宝宝都有自己的节奏')).toBeHidden()

  await uncover(page, rows(page).first(), page.getByRole('button', { name: '删除' }).first())
  await seeBanner(page, '删除成功')
  // Five at first, one added and one deleted make five again.
  await expect(rows(page)).toHaveCount(5)
  await tab(page, '体重曲线')
  await expect(page.getByText('6.9', { exact: true }).filter({ visible: true }).last()).toBeVisible()
})

/** Two babies, of whom each was measured once. */
function twoBabies({ world }: Sandbox) {
  const { uid = '' } = accounts(world).byPhone(DEMO_PHONE) ?? {}
  const growth = growthRecords(world)
  // Clears the sandbox's own records, so that a weight on the page can belong to one baby only:
  // 11.1 to the first, 22.2 to the second.
  growth.all = []
  const [first] = babies(world).of(uid)
  const second = babies(world).add(uid, { name: '安安', gender: 1, birthday: '2026-10-01' })
  for (const [{ id: babyId }, weight] of [[first, 11.1] as const, [second, 22.2] as const])
    growth.add({ babyId, weight, height: 50, headCircumference: 35, measureDate: '2026-11-02' })
  return [first, second]
}

test('neither of two babies is shown with the other’s numbers, however late the answers come', async ({
  page,
  sandbox,
}) => {
  const [first, second] = twoBabies(sandbox)
  const choose = async ({ id, name }: { id: number; name: string }) => {
    await page.getByTestId('BABY').click()
    await page.getByTestId(`BABY_${id}`).click()
    await expect(page.getByTestId('BABY')).toContainText(name)
  }
  const own = page.getByText('11.1', { exact: true })
  const other = page.getByText('22.2', { exact: true })
  await openHome(page, sandbox)
  await open(page)
  // A weight is expected in two places of the page, so a count of 2 says that both have been
  // filled.
  await expect(own).toHaveCount(2)

  const late = Promise.withResolvers<void>()
  const delays = ['record/list', 'growth/overview', 'growth/curve'].map((path) => ({
    path,
    until: late.promise,
  }))
  // Without times the faults hold the requests for both babies. When the promise resolves, answers
  // about the second baby can arrive while the first one is chosen.
  ordersOf(sandbox.world).faults.push(...delays)
  await choose(second)
  // The old numbers must go as soon as another baby is chosen, although nothing has arrived to
  // replace them.
  await expect(own).toHaveCount(0)
  await choose(first)
  // The waiting has to begin before the promise is resolved, or an answer could pass unnoticed.
  const answers = ['record/list', 'growth/overview'].map((path) =>
    page.waitForResponse((answer) => answer.url().includes(path)),
  )
  late.resolve()
  await Promise.all(answers)
  await expect(own).toHaveCount(2)
  // Leaves a late answer time to be drawn. The count of 0 that follows is already true now and
  // would prove nothing without the pause.
  await page.waitForTimeout(300)
  await expect(other).toHaveCount(0)
  await choose(second)
  await expect(other).toHaveCount(2)
  await expect(own).toHaveCount(0)

  // The records of a baby that was just deleted are requested once more: no banner says that there are none.
  await page.getByTestId('BABY').click()
  await page.getByTestId(`EDIT_BABY_${second.id}`).click()
  await page.getByTestId('DELETE_BABY').click()
  await page.getByRole('dialog').getByText('删除', { exact: true }).click()
  await seeBanner(page, '删除成功')
  await expect(page.getByTestId('BABY')).toContainText(first.name)
  await expect(own).toHaveCount(2)
  // Half a second for a late banner to appear; one that is still in the list then fails the test.
  await page.waitForTimeout(500)
  expect(await page.evaluate(() => (window as any).banners)).toEqual([])
})

test('a measurement that is saved after its form was left changes neither the chosen baby nor the open tab', async ({
  page,
  sandbox,
}) => {
  const [, second] = twoBabies(sandbox)
  const answer = Promise.withResolvers<void>()
  // Holds the answer to the save, so that the form can be left, another baby chosen and another
  // tab opened before the app learns that it succeeded.
  ordersOf(sandbox.world).faults.push({ path: 'record/add', until: answer.promise, times: 1 })
  await openHome(page, sandbox)
  await open(page)
  await page.getByRole('button', { name: '添加生长记录' }).click()
  await fill(page, { WEIGHT: '12.4', HEIGHT: '70', HEADCIRCUMFERENCE: '45' })
  await page.getByTestId('SAVE').click()
  await page.goBack()
  await page.getByTestId('BABY').click()
  await page.getByTestId(`BABY_${second.id}`).click()
  await tab(page, '体重曲线')
  await expect(page.getByText('体重生长曲线')).toBeInViewport()
  // After the save the app asks for the babies again, and this reload is what could reset the
  // choice. The checks therefore come after the request, which has to be watched for before the
  // answer is released.
  const request = page.waitForRequest('**/baby/list*')
  answer.resolve()
  await seeBanner(page, '保存成功')
  await request
  await expect(page.getByTestId('BABY')).toContainText(second.name)
  await expect(page.getByText('体重生长曲线')).toBeInViewport()
})

test('after a correction of the baby’s sex the curve lies over the other sex’s lines', async ({
  page,
  sandbox,
}) => {
  const [{ id, gender }] = twoBabies(sandbox)
  await openHome(page, sandbox)
  await open(page)
  await tab(page, '体重曲线')
  const main = page.frameLocator('iframe').last().locator('#main')
  // Reads the first value of the middle reference line from the chart's options. It depends on the
  // baby's sex and not on its measurements, so a new value means that the other sex's lines are
  // drawn.
  const median = () =>
    main.evaluate((chart) => {
      const { series } = (window as any).echarts.getInstanceByDom(chart).getOption()
      return series.find(({ name }: { name: string }) => name === 'WHO 50%').data[0]
    })
  const before = await median()
  await page.getByTestId('BABY').click()
  await page.getByTestId(`EDIT_BABY_${id}`).click()
  // Picks the opposite of what the sandbox holds, so the test works whichever sex the first baby
  // has.
  await page.getByRole('radio', { name: gender === 1 ? '女宝' : '男宝' }).click()
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '保存成功')
  await expect.poll(median).not.toBe(before)
})

test('refusals of the server are reported, and each part of the page can be loaded again', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  // The parts of the page share this label, so the visible one belongs to the part that has just
  // failed.
  const retry = page.getByRole('button', { name: '加载数据失败' }).filter({ visible: true })
  await openHome(page, sandbox)
  faults.push({ path: 'baby/list', code: 500, message: '', times: 1 })
  await open(page)
  await seeBanner(page, '获取宝宝列表失败')
  // Queued before the retry: once the babies are there, the records are requested and fail in
  // their turn, which needs a second retry.
  faults.push({ path: 'record/list', code: 500, message: '', times: 1 })
  // Three refusals are enough for the curve to be still missing when its tab is opened, so it has
  // to be loaded again from there.
  faults.push({ path: 'growth/curve', code: 500, message: '', times: 3 })
  await retry.click()
  await seeBanner(page, '获取生长记录失败')
  await retry.click()
  await expect(rows(page)).toHaveCount(5)
  await tab(page, '身高曲线')
  await retry.click()
  // A tooltip appears only on a chart that has been drawn with its data, so this proves that the
  // last retry worked.
  await touchCurve(page, '3 个月')
})

test('for a measurement from before the birthday the app offers to correct the birthday', async ({
  page,
  sandbox,
}) => {
  const [{ id, name }] = twoBabies(sandbox)
  await openHome(page, sandbox)
  await open(page)
  await page.getByRole('button', { name: '添加生长记录' }).click()
  await fill(page, { WEIGHT: '3.3', HEIGHT: '50', HEADCIRCUMFERENCE: '34' })
  await page.getByTestId('DATE').click()
  // The year has to lie before the first baby's birthday, which comes from the sandbox's data.
  // Otherwise the offer to correct the birthday wouldn't appear.
  await pick(page, 0, '2025')
  await page.getByText('确定', { exact: true }).click()
  await page.getByRole('button', { name: '保存记录' }).click()
  // The first attempt is refused. The offer must stay open after the banner, because the same
  // button is pressed again.
  ordersOf(sandbox.world).faults.push({ path: 'record/add', code: 500, message: '稍后再试', times: 1 })
  const correct = page.getByText('保存并修改生日')
  await correct.click()
  await seeBanner(page, '稍后再试')
  await correct.click()
  await expect(page.getByTestId('BIRTHDAY')).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('BABY')).toContainText(name)
  await expect(rows(page)).toHaveCount(2)
  // One record from the preparation and one from the second attempt make two: the refused attempt
  // has left none, and going back without a new birthday doesn't undo the save.
  expect(growthRecords(sandbox.world).of(id)).toHaveLength(2)
})
