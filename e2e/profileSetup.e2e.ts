/*
 * Takes an account with an empty profile through the questions after the first login: the parent,
 * the stage the family is at, then the baby. openWizard prepares the account, logs in and returns
 * the sandbox's live record, which a test can compare after saving. The pages have to be answered
 * in order, as each button leads on to the next one, and the end is recognised by the URL of the
 * main pages.
 */
import type { Page } from '@playwright/test'
import { accounts } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { babies } from '../sandbox/resources/babies.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, pick, seeBanner, test, withStored } from './app.ts'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/** Logs somebody in whose profile is still empty. */
async function openWizard(page: Page, sandbox: Sandbox) {
  const parent = accounts(sandbox.world).byPhone('13800000002')!
  // Changes the sandbox's own record before the login, so that the app opens the first step, and
  // the values found there later can only come from the form.
  Object.assign(parent, { profileDone: false, nickName: '', birthday: '' })
  await withStored(page, { firstUseAppKey: '1', countryCode: 'CN' })
  await page.goto(sandbox.address)
  await page.getByTestId('CHECK_LICENSE').click()
  await page.getByTestId('wechat').click()
  await button(page, '允许').click()
  await expect(page).toHaveURL(/ProfileSetupStep1/)
  // The phone asks whether the app may send notices.
  await page.getByText('取消', { exact: true }).click()
  return parent
}

test('a new parent fills in their profile and adds the baby', async ({ page, sandbox }) => {
  const parent = await openWizard(page, sandbox)
  // The spaces around the name must be gone when the record is compared at the end.
  await page.getByLabel('您的昵称').fill('  小满爸爸 ')
  await page.getByRole('radio', { name: '爸爸', exact: true }).click()
  await button(page, '下一步').click()
  await seeBanner(page, '请选择您的生日')

  await button(page, '您的生日').click()
  // Only the month is turned. The year 1995 and the day 01 are what the wheels already stood on,
  // which gives 1995/02/01.
  await pick(page, 1, '02')
  await page.getByText('确定').click()
  await expect(page.getByText('1995/02/01')).toBeVisible()
  ordersOf(sandbox.world).faults.push({ path: 'saveProfile', code: 504, message: '昵称不可用', times: 1 })
  await button(page, '下一步').click()
  await seeBanner(page, '昵称不可用')
  await button(page, '下一步').click()

  // Without a baby yet (备孕中) this page would be the last. The choice can be changed, and is kept on the way back.
  await page.getByRole('radio', { name: /备孕中/ }).click()
  await expect(page.getByText('第 3 步 / 共 3 步')).toBeVisible()
  await page.getByRole('radio', { name: /宝宝已出生/ }).click()
  await expect(page.getByText('第 2 步 / 共 3 步')).toBeVisible()
  // Goes on to the baby's page just to come back from it, which shows whether the changed choice
  // or the first one was kept.
  await button(page, '完成并开启').click()
  await page.getByLabel('返回').click()
  await expect(page.getByRole('radio', { name: /宝宝已出生/ })).toBeChecked()
  await button(page, '完成并开启').click()

  await page.getByLabel('宝宝姓名/昵称').fill('小满')
  await page.getByRole('button', { name: '宝宝性别' }).click()
  await page.getByText('女孩').click()
  await page.getByText('确定').click()
  await page.getByRole('button', { name: '宝宝生日' }).click()
  await page.getByText('确定').click()
  await page.getByLabel('出生身高').fill('50.5cm')
  // A weight of 0 counts as not given: the request below has no weight at all, while 50.5cm is
  // sent as the number 50.5.
  await page.getByLabel('出生体重').fill('0')
  // Listening starts before the click, so the request can't slip by.
  const request = page.waitForRequest('**/baby/save')
  await button(page, '完成并开启').click()
  // The Swedish locale writes a date as year-month-day, the form the request uses. The birthday
  // wheels were confirmed without being turned, so they must give today, in a time zone shared by
  // the test and the browser.
  const today = new Date().toLocaleDateString('sv')
  expect((await request).postDataJSON().data).toEqual({
    name: '小满',
    gender: 2,
    birthday: today,
    height: 50.5,
  })
  await expect(page).toHaveURL(/Main|HomeStack/)
  expect(parent).toMatchObject({ nickName: '小满爸爸', identity: 2, birthday: '1995-02-01' })
  expect(babies(sandbox.world).of(parent.uid)).toHaveLength(1)
})

test('an expected baby needs a due date; skipped questions aren’t asked again', async ({ page, sandbox }) => {
  await openWizard(page, sandbox)
  await page.getByLabel('您的昵称').fill('M')
  await button(page, '您的生日').click()
  // No wheel is turned: this test needs just some birthday to get past the first page.
  await page.getByText('确定').click()
  await button(page, '下一步').click()
  await page.getByRole('radio', { name: /怀孕中/ }).click()
  await button(page, '完成并开启').click()
  await page.getByLabel('宝宝姓名/昵称').fill('豆豆')
  await button(page, '完成并开启').click()
  await seeBanner(page, '请选择预产期')
  // The due date is demanded, but an expected baby's gender isn't asked for.
  await expect(page.getByText('宝宝性别')).toBeHidden()
  await page.getByText('跳过').click()
  await expect(page).toHaveURL(/Main|HomeStack/)
  // The key may be written after the page has changed, hence the poll. It ends with the account's
  // uid, so skipping is remembered for each account.
  await expect
    .poll(() => page.evaluate(() => Object.keys(localStorage)))
    .toContain('PROFILE_SETUP_SKIPPED_1002')
})
