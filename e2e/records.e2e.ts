/*
 * Adds, edits and deletes pumping and feeding records through their forms, at times close to
 * midnight and with answers that fail, get lost or come late. Where the date matters, the
 * sandbox's clock and the page's clock are set to the same moment before the app is opened. Faults
 * are queued just before the press they are meant for, mostly for one request, so that the same
 * press works when repeated.
 */
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { atNoon, expect, openHome, openShortcut, pick, seeBanner, test, uncover } from './app.ts'

test('a pumping at 00:20 is added, corrected, shown in both curves and deleted by a swipe', async ({
  page,
  sandbox,
}) => {
  // Months count from 0, so this is 5 March, in the time zone of the test process.
  const night = new Date(2027, 2, 5, 0, 20)
  sandbox.world.setClock(night.getTime())
  await page.clock.install({ time: night })
  await openHome(page, sandbox)
  await openShortcut(page, '吸奶记录')
  // Locators are resolved anew at each use, so `rows` follows the list. Rows that are in the
  // document but not visible are left out.
  const rows = page.locator('[data-testid^=RECORD_]').filter({ visible: true })
  await expect(rows.first()).toBeVisible()

  await page.getByTestId('ADD_RECORD').click()
  const save = page.getByTestId('SAVE').last()
  // Both fields get untidy input on purpose: `62,4` ends up as 62 and `058` as 58.
  await page.getByLabel('左').fill('62,4')
  await page.getByLabel('右').fill('058')
  await expect(page.getByTestId('TIME')).toContainText('00:20')
  // The duration is still missing, so the form itself has to refuse.
  await save.click()
  await seeBanner(page, '请选择吸奶时长')
  await page.getByTestId('DURATION').click()
  await pick(page, 0, '21')
  // This confirms the picker, not the form: while it is open, the last SAVE in the document
  // belongs to it.
  await page.getByTestId('SAVE').last().click()
  await expect(page.getByTestId('DURATION')).toContainText('21 分')
  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: 'addManualSuckRecord', code: 500, message: '服务器开小差了', times: 1 })
  await save.click()
  await seeBanner(page, '服务器开小差了')
  // The pumping is saved, but the answer gets lost.
  faults.push({ path: 'addManualSuckRecord', breakAfter: 1, times: 1 })
  await save.click()
  await seeBanner(page, '添加失败')
  // The record exists already, so this third attempt must not add it twice. The second row is
  // checked for that below.
  await save.click()
  await seeBanner(page, '添加成功')
  await expect(rows.first()).toContainText('00:20')
  // The sum of both sides: 62 + 58 = 120. After the left side is corrected to 70 it is 128.
  await expect(rows.first()).toContainText('120')
  await expect(rows.nth(1)).not.toContainText('00:20')

  await rows.first().click()
  await expect(page.getByLabel('左')).toHaveValue('62')
  await page.getByLabel('左').fill('70')
  await page.getByTestId('SAVE').last().click()
  await seeBanner(page, '保存成功')
  await expect(rows.first()).toContainText('128')

  await page.getByRole('tab', { name: '日', exact: true }).click()
  // The day's list holds this one pumping alone, which the empty list after the deletion relies
  // on.
  await expect(rows).toHaveCount(1)
  // The first request for the curve fails. The page shows `--` in place of figures and offers
  // another try.
  ordersOf(sandbox.world).faults.push({ path: 'v2/detail', code: 500, times: 1 })
  await page.getByRole('tab', { name: '总奶量曲线' }).click()
  await seeBanner(page, '获取曲线数据失败')
  await expect(page.getByText('--').first()).toBeVisible()
  await page.getByText('加载数据失败，请重试').click()
  // There can be two iframes: the other tab may be loading its chart already.
  const charts = page.frameLocator('iframe')
  for (const [tab, chart, tooltip] of [
    ['总奶量曲线', charts.first(), /00:20奶量\s*128/],
    ['左右奶量曲线', charts.last(), /左: 70\s*右: 58/],
  ] as const) {
    await page.getByRole('tab', { name: tab }).click()
    // A chart on a canvas has no elements that tell when it is drawn, and a click that comes too
    // early has no effect. So click and check are repeated together, with short time limits to let
    // a vain attempt end quickly.
    await expect(async () => {
      await chart.locator('canvas').first().click({ timeout: 1000 })
      await expect(chart.getByText(tooltip).first()).toBeVisible({ timeout: 500 })
    }).toPass()
    // The tooltip has to go away without another click.
    await expect(chart.getByText(tooltip).first()).toBeHidden()
  }

  await page.getByRole('tab', { name: '记录列表' }).click()
  // This function runs in the browser, so it can use its argument and the page's globals but no
  // variables of the test. `focus()` does nothing on an element that can't take the focus, and the
  // comparison then gives false.
  const isReached = (button: HTMLElement) => {
    button.focus()
    return document.activeElement === button
  }
  expect(await page.getByTestId('ADD_FLOATING').first().evaluate(isReached)).toBe(false)
  expect(await page.getByTestId('ADD_RECORD').evaluate(isReached)).toBe(true)
  await uncover(page, rows.first(), page.getByRole('button', { name: '删除' }).first())
  await seeBanner(page, '删除成功')
  await expect(rows).toHaveCount(0)
  await expect(page.getByText('暂无吸奶记录')).toBeVisible()
})

test('at 00:20 a feeding at 23:50 is saved for the evening before, even if that was last week', async ({
  page,
  sandbox,
}) => {
  // 7 March 2027 is a Sunday. With weeks that start on Sunday, the evening before belongs to the
  // previous week.
  const night = new Date(2027, 2, 7, 0, 20)
  sandbox.world.setClock(night.getTime())
  await page.clock.install({ time: night })
  await openHome(page, sandbox)
  await openShortcut(page, '喂养记录')
  const { faults } = ordersOf(sandbox.world)
  // The page has to be ready first, because the fault below swallows a single request and is meant
  // for the form's.
  await page.getByTestId('ADD_RECORD').waitFor()
  // The form gets the baby from the page before, and doesn't need this answer.
  faults.push({ path: 'baby/list', silent: true, times: 1 })
  await page.getByTestId('ADD_RECORD').click()
  await page.getByTestId('AMOUNT').fill('77')
  const save = page.getByRole('button', { name: '保存记录' })
  await page.getByTestId('TIME').click()
  await pick(page, 0, '23')
  await pick(page, 1, '50')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByTestId('TIME')).toContainText('23:50')
  // 23:50 today is still ahead at 00:20, so saving asks which day is meant. Cancelling returns to
  // the form with nothing saved, and the second press asks again.
  await save.click()
  await page.getByRole('button', { name: '取消' }).click()
  await save.click()
  await page.getByRole('button', { name: '昨天 23:50' }).click()
  await seeBanner(page, '添加成功')
  // The list opens at the present period, and the record is found one step earlier.
  await page.getByTestId('EARLIER').first().click()
  await expect(page.locator('[data-testid^=RECORD_]', { hasText: '77' })).toContainText('昨天 11:50 PM')
})

test('a feeding that is being typed outlasts a visit to a baby’s page, and is saved for the chosen baby', async ({
  page,
  sandbox,
}) => {
  const { uid = '' } = accounts(sandbox.world).byPhone(DEMO_PHONE) ?? {}
  const sister = babies(sandbox.world).add(uid, { name: '小雨', gender: 2, birthday: '2026-01-01' })
  await openHome(page, sandbox)
  await openShortcut(page, '喂养记录')
  await page.getByTestId('ADD_RECORD').click()
  await page.getByRole('radio', { name: '母乳' }).click()
  await page.getByTestId('AMOUNT').fill('95,4')
  await page.getByTestId('REMARK').fill('胃口很好')
  // The page below the form has a BABY element too; the last one is the form's.
  await page.getByTestId('BABY').last().click()
  await page.getByTestId(`BABY_${sister.id}`).click()
  await page.getByTestId('BABY').last().click()
  await page.getByTestId(`EDIT_BABY_${sister.id}`).click()
  await expect(page.getByTestId('AMOUNT')).toBeHidden()
  // Renames the baby in the sandbox directly, while her page is open. The form must show the new
  // name on return and still hold the amount and remark typed before.
  sister.name = '小雨点'
  await page.goBack()
  await expect(page.getByTestId('BABY').last()).toContainText('小雨点')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '添加成功')

  const rows = page.locator('[data-testid^=RECORD_]').filter({ visible: true })
  await expect(page.getByTestId('BABY')).toContainText('小雨点')
  await expect(rows).toHaveCount(1)
  await expect(rows).toContainText('95')
  await rows.click()
  await expect(page.getByTestId('REMARK')).toHaveValue('胃口很好')
  // An emptied remark must be saved as empty instead of leaving the former text in place.
  await page.getByTestId('REMARK').fill('')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '保存成功')
  await rows.click()
  await expect(page.getByTestId('REMARK')).toHaveValue('')

  // The same baby is chosen at the next visit, and on other pages.
  await page.goto(sandbox.address)
  await openShortcut(page, '喂养记录')
  await expect(page.getByTestId('BABY')).toContainText('小雨点')
  await page.goBack()
  await openShortcut(page, '接种提醒')
  await expect(page.getByTestId('BABY')).toContainText('小雨点')
})

test('a pumping that is saved slowly appears in the list after its form was left', async ({
  page,
  sandbox,
}) => {
  // The test itself decides when the server answers: the fault holds the request until `answer` is
  // resolved.
  const answer = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: 'addManualSuckRecord', until: answer.promise, times: 1 })
  await atNoon(page, sandbox)
  await openHome(page, sandbox)
  await openShortcut(page, '吸奶记录')
  await page.getByTestId('ADD_RECORD').click()
  await page.getByLabel('左').fill('333')
  await page.getByTestId('DURATION').click()
  await pick(page, 0, '20')
  // The exact name 保存 confirms the duration; 添加记录 then sends the form.
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await page.getByRole('button', { name: '添加记录' }).click()
  await page.goBack()
  const newest = page.locator('[data-testid^=RECORD_]').filter({ visible: true }).first()
  // The form is left while the request is still held, so the record can't be listed yet. It has to
  // appear later without a reload.
  await expect(newest).not.toContainText('333')
  answer.resolve()
  await expect(newest).toContainText('333')
  // One step back must lead home. A late success that navigated by itself would end up elsewhere.
  await page.goBack()
  await expect(page.getByRole('button', { name: '吸奶记录' })).toBeVisible()
})
