/*
 * Takes the formula archive through adding, correcting, deleting and saving as a picture, and
 * checks the figures that the app shows against the sandbox's records. The tests open the archive
 * from the developer page, work through its sheets with small helpers, and set up one fault at a
 * time for the request that comes next. Costs follow from the price and the number of cans, so a
 * correction must make the old figures disappear. Permissions of the phone are stored beforehand,
 * since the app reads them when it saves the picture.
 */
import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import { formulas } from '../sandbox/resources/formula.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, loggedIn, pick, seeBanner, test, uncover, withStored } from './app.ts'

/**
 * Logs in first and then loads the developer page afresh, so calling it again also makes the app
 * fetch the babies and formulas anew.
 */
async function openArchive(page: Page, sandbox: Sandbox) {
  await loggedIn(page, sandbox)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Formula diary').click()
}
const stages = (page: Page) => page.locator('[data-testid^=STAGE_]').filter({ visible: true })
/** A text on the page. The copy of the page that becomes the picture has the same texts further on. */
const text = (page: Page, words: string) => page.getByText(words, { exact: true }).first()
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last()
/** Turns a wheel of the open sheet, and takes what it shows. */
async function take(page: Page, wheel?: number, option = '') {
  // Compared with undefined because 0 is a valid wheel. Without a wheel, the sheet is confirmed
  // with the value that it proposes.
  if (wheel !== undefined) await pick(page, wheel, option)
  await page.getByRole('dialog').getByTestId('SAVE').click()
  // Waits until the sheet is gone, so that the next tap can't land on it.
  await expect(page.getByTestId('WHEEL_0')).toHaveCount(0)
}
const babiesOf = ({ world }: Sandbox) => babies(world).of(accounts(world).byPhone(DEMO_PHONE)!.uid)

/**
 * The position counts from 0 in the order on the page, which may change when dates are corrected.
 */
async function edit(page: Page, at: number) {
  await uncover(page, stages(page).nth(at), page.getByRole('button', { name: /^编辑 / }).nth(at))
  await expect(text(page, '编辑阶段时间')).toBeVisible()
}

test('a formula is added and corrected, its cost follows, and the archive is saved as a picture', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  const [baby] = babiesOf(sandbox)
  await withStored(page, { 'phone.permissions': '{"photoLibrary":"granted"}' })
  await openArchive(page, sandbox)
  await expect(text(page, '¥2350')).toBeVisible()

  await page.getByTestId('ADD_FORMULA').click()
  const save = page.getByTestId('SAVE').last()
  // Nothing is filled in yet, so the form must name the first missing field and send nothing.
  await save.click()
  await seeBanner(page, '请选择奶粉原产地/地区')
  const choose = async (row: string, option: string) => {
    await page.getByTestId(row).click()
    await take(page, 0, option)
    await expect(page.getByTestId(row)).toContainText(option)
  }
  await choose('origin', '荷兰')
  await page.getByLabel('奶粉品牌').fill(' 小牧童 ')
  await page.getByLabel('奶粉系列').fill('成长')
  await choose('stage', '2段')
  await page.getByLabel('单罐奶粉价格').fill('0')
  await save.click()
  await seeBanner(page, '请输入有效的单罐奶粉价格')
  // A decimal comma is accepted: "99,5" is saved as 99.5. The spaces around the brand are dropped
  // likewise, as the saved record shows further down.
  await page.getByLabel('单罐奶粉价格').fill('99,5')
  await page.getByTestId('OPENED').click()
  await take(page)
  await choose('feeding', '奶粉')
  await choose('nextFeeding', '母乳')
  // After this failure the form must still hold its entries, because the next tap saves them
  // without filling in anything again.
  faults.push({ path: 'babyFormulaArchive', status: 500, times: 1 })
  await save.click()
  await seeBanner(page, '添加失败')
  const answer = Promise.withResolvers<void>()
  faults.push({ path: 'babyFormulaArchive', until: answer.promise, times: 1 })
  await save.click()
  // Nobody has to wait for a slow server: the archive has it as soon as it is saved.
  await page.goBack()
  // The answer is still held, so the archive has its two former formulas. The third one must turn
  // up by itself after the release, though the form is long closed.
  await expect(stages(page)).toHaveCount(2)
  answer.resolve()
  await seeBanner(page, '添加成功')
  await expect(stages(page)).toHaveCount(3)
  expect(formulas(sandbox.world).of(baby.id).at(-1)).toMatchObject({
    formulaOrigin: '荷兰',
    formulaBrand: '小牧童',
    singleCanPrice: 99.5,
  })

  // The formula that was chosen before stays chosen, so the new one has to be opened.
  await stages(page).nth(2).click()
  await expect(text(page, '¥0')).toBeVisible()
  await page.getByTestId('EDIT_CANS').click()
  await page.getByTestId('CAN_COUNT').fill('3')
  faults.push({ path: 'canCount', code: 500, message: '服务器开小差了', times: 1 })
  await button(page, '确定').click()
  await seeBanner(page, '服务器开小差了')
  // The cans are saved, but the request for the new figures fails. The message must still report
  // success, while the outdated ¥0 has to go.
  faults.push({ path: '/detail', status: 500, times: 1 })
  await button(page, '确定').click()
  await seeBanner(page, '保存成功')
  // The old figures are hidden, since they are wrong by now.
  await expect(text(page, '¥0')).toBeHidden()
  // Choosing another formula and coming back makes the app ask for the figures again, this time
  // without a fault.
  await stages(page).first().click()
  await stages(page).nth(2).click()
  // 3 cans × 99.5 = 298.5, shown as ¥299. The total is rounded just once: 2350 + 298.5 = 2648.5,
  // shown as ¥2649.
  await expect(text(page, '¥299')).toBeVisible()
  await expect(text(page, '¥2649')).toBeVisible()

  // Starts to wait before the tap, or a quick download could be missed.
  const arrival = page.waitForEvent('download')
  await page.getByTestId('SAVE_PICTURE').click()
  const picture = await arrival
  expect(picture.suggestedFilename()).toMatch(/^formula_archive_\d{13}\.png$/)
  const bytes = readFileSync(await picture.path())
  // A PNG file has its width at byte 16 and its height at byte 20, each as a big-endian number of
  // 32 bits.
  const [width, height] = [bytes.readUInt32BE(16), bytes.readUInt32BE(20)]
  // Three pixels for each CSS pixel, without 40 of the page's width: a viewport 390 wide would
  // give 3 × 350 = 1050.
  expect(width).toBe(3 * (page.viewportSize()!.width - 40))
  expect(height).toBeGreaterThan(1200)
  await seeBanner(page, '图片已保存到相册')
})

test('dates are corrected, an estimate of half a can isn’t saved as counted, and a formula is deleted', async ({
  page,
  sandbox,
}) => {
  const [baby] = babiesOf(sandbox)
  const archive = formulas(sandbox.world)
  const [first, second] = archive.of(baby.id)
  // The dates are fixed so that the estimate comes to 2.5 cans, which the check below makes sure
  // of before the app is opened.
  first.stageStartTime = '2026-09-10 00:00:00'
  second.stageStartTime = '2026-10-15 00:00:00'
  expect(archive.cans(first)).toBe(2.5)
  await openArchive(page, sandbox)
  await stages(page).first().click()
  await page.getByTestId('EDIT_CANS').click()
  await expect(page.getByTestId('CAN_COUNT')).toHaveValue('2.5')
  await button(page, '确定').click()
  await expect(page.getByTestId('CAN_COUNT')).toBeHidden()
  // Confirming the untouched 2.5 closes the sheet but must not turn the estimate into a count by
  // hand.
  expect(first.manualCanCount).toBeUndefined()

  await edit(page, 0)
  await page.getByTestId('start_DAY').click()
  // Wheel 1 holds the months, so the start moves to November 10 while the end still lies before
  // it. Saving is refused until the end gets December, too.
  await take(page, 1, '11')
  await expect(page.getByTestId('start_DAY')).toContainText('2026年11月10日')
  await button(page, '确定').click()
  await seeBanner(page, '结束日期不能早于开始日期')
  await page.getByTestId('end_DAY').click()
  await take(page, 1, '12')
  await button(page, '确定').click()
  await seeBanner(page, '保存成功')
  expect(first).toMatchObject({ stageStartTime: '2026-11-10 00:00:00', stageEndTime: '2026-12-10 00:00:00' })

  // The corrected formula now comes after the other one.
  await expect(stages(page).last()).toContainText('2026.12.10')
  // Position 1 is the corrected formula now; position 0 would delete the other one.
  await edit(page, 1)
  await page.getByTestId('DELETE_STAGE').click()
  await button(page, '删除').click()
  await seeBanner(page, '删除成功')
  await expect(stages(page)).toHaveCount(1)
  expect(archive.of(baby.id)).toEqual([second])
})

test('failing servers and a refused album are reported, and no formula is shown under another baby’s name', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  const [first, second] = babiesOf(sandbox)
  faults.push({ path: 'babyFormulaArchive', status: 500, times: 1 })
  await withStored(page, { 'phone.permissions': '{"photoLibrary":"blocked"}' })
  await openArchive(page, sandbox)
  await seeBanner(page, '获取奶粉档案失败')
  const figures = Promise.withResolvers<void>()
  // Holds the figures back, so the formulas are listed while their costs are unknown. In this
  // state no picture may be saved.
  faults.push({ path: '/detail', until: figures.promise, times: 1 })
  await page.getByRole('button', { name: '加载数据失败' }).filter({ visible: true }).click()
  await expect(stages(page)).toHaveCount(2)
  await expect(page.getByTestId('SAVE_PICTURE')).toBeDisabled()
  figures.resolve()
  await page.getByTestId('SAVE_PICTURE').click()
  await expect(text(page, '权限不足')).toBeVisible()
  await button(page, '取消').click()

  const late = Promise.withResolvers<void>()
  const choose = async ({ id }: { id: number }) => {
    await page.getByTestId('BABY').click()
    await page.getByTestId(`BABY_${id}`).click()
  }
  await choose(second)
  await page.getByTestId('SAVE_PICTURE').click()
  await seeBanner(page, '暂无奶粉档案可保存')
  // Only the first baby's archive is held. The app goes on to the second baby before it arrives,
  // so the late answer belongs to a baby who is no longer chosen.
  faults.push({ path: `babyFormulaArchive/${first.id}`, until: late.promise, times: 1 })
  await choose(first)
  await choose(second)
  const response = page.waitForResponse((answer) => answer.url().endsWith(`babyFormulaArchive/${first.id}`))
  late.resolve()
  await (await response).finished()
  // Gives the app time to handle the late answer, since the wrong formulas would appear only then.
  await page.waitForTimeout(300)
  await expect(page.getByTestId('BABY')).toContainText(second.name)
  await expect(stages(page)).toHaveCount(0)

  // With every baby of the account marked as deleted, the archive must offer to add one instead of
  // staying empty.
  for (const { id } of babiesOf(sandbox))
    babies(sandbox.world).all.find((one) => one.id === id)!.deleted = true
  await openArchive(page, sandbox)
  await page.getByTestId('ADD_BABY').click()
  await expect(page.getByLabel('宝宝昵称')).toBeVisible()
})
