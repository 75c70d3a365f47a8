/*
 * Drives the pages around the account in a browser against the sandbox: terms and language before
 * the log-in, logging in and out, the profile, the link to WeChat, and what a visitor without an
 * account can reach. The steps go through test ids and visible texts, and the outcome is read from
 * the page, its URL or the objects in sandbox.world, which a test can also change before the app
 * loads them. The terms are shown in an iframe, so their headings are looked up inside it.
 */
import type { Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { expect, logIn, openHome, openTab, pick, test, withStored } from './app.ts'

const heading = (page: Page, name: string) => page.frameLocator('iframe').getByRole('heading', { name })

test('a parent reads the terms, chooses a language, logs in and out; the next account sees none of their data', async ({
  page,
  sandbox,
}) => {
  // The value has to be stored before goto, so that the app finds the permission already granted
  // when it starts.
  await withStored(page, { 'phone.permissions': '{"notifications":"granted"}' })
  await page.goto(sandbox.address)
  await page.getByTestId('USER_LICENSE').click()
  await expect(heading(page, '应用能做什么')).toBeVisible()
  await page.goBack()
  await page.getByTestId('AGREED').click()

  await page.getByTestId('LANGUAGE').click()
  await page.getByTestId('LANGUAGE_en').click()
  // The question after the choice is already worded in English. Cancel leaves the list of
  // languages open, so LANGUAGE_en can be clicked again without LANGUAGE.
  await page.getByText('Cancel', { exact: true }).click()
  await page.getByTestId('LANGUAGE_en').click()
  await page.getByText('Confirm', { exact: true }).click()
  await expect(page.getByTestId('LOGIN')).toHaveText('Log in')
  await expect(page.locator('html')).toHaveAttribute('lang', 'en')
  await page.getByRole('link', { name: 'Privacy Policy' }).click()
  await expect(heading(page, 'What we keep')).toBeVisible()
  await page.goBack()

  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, DEMO_PHONE)
  await openTab(page, 'MY')
  await page.getByText('小满妈妈').click()
  await expect(page.getByText('+86****0001')).toBeVisible()
  await page.getByTestId('LOG_OUT').click()
  await page.getByText('Confirm', { exact: true }).click()
  await expect(page).toHaveURL(/Login/)

  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, '13900000009')
  await page.getByText('Skip').click()
  await openTab(page, 'MY')
  // Waits for the second account's own data. Without this, the count of zero below would also hold
  // on a page that is still empty.
  await expect(page.getByTestId('ACCOUNT')).toContainText('Not set')
  const former = /小满妈妈|小满的家|妈妈的吸奶器|13800000001/
  await expect(page.getByText(former)).toHaveCount(0)
  // Data of the first account may linger in storage without being shown. The spread turns the
  // stored entries into a plain object, so that one string holds all keys and values.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toMatch(former)
})

test('without a network the page of the terms says so, and loads them once it is back', async ({
  page,
  sandbox,
  context,
}) => {
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('ABOUT_US').click()
  await context.setOffline(true)
  // Losing the network brings up a notice, which is closed before the page beneath it is used.
  await page.getByText('关闭', { exact: true }).click()
  await page.getByTestId('USER_LICENSE').click()
  const again = page.getByText('加载数据失败，请重试')
  await expect(again).toBeVisible()
  await context.setOffline(false)
  // The message itself is what has to be touched to load the page again.
  await again.click()
  await expect(heading(page, '应用能做什么')).toBeVisible()
})

test('a new birthday is saved, and a long nickname leaves its label in one line', async ({
  page,
  sandbox,
}) => {
  // This is the sandbox's own record, not a copy: the nickname set here reaches the app, and the
  // saved birthday can be read from it at the end.
  const person = accounts(sandbox.world).byPhone(DEMO_PHONE)!
  person.nickName = '小满和大满的妈妈'.repeat(8)
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('ACCOUNT').click()
  const height = async (label: string) => (await page.getByText(label, { exact: true }).boundingBox())?.height
  // A label that wrapped would be taller than the one-line label of the birthday. While either is
  // missing, the difference is NaN, which isn't 0, so the poll goes on.
  await expect.poll(async () => (await height('昵称'))! - (await height('生日'))!).toBe(0)

  await page.getByTestId('PROFILE_BIRTHDAY').click()
  await pick(page, 0, '1996')
  await page.getByTestId('SAVE').click()
  await expect(page.getByText('1996-03-12')).toBeVisible()
  // Only the year was picked; month and day stay 03-12. The identity is compared too, because
  // saving a birthday must leave it as it is.
  expect(person).toMatchObject({ birthday: '1996-03-12', identity: 1 })
})

test('WeChat is linked to the account and unlinked', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('ACCOUNT').click()
  const wechat = page.getByTestId('WECHAT')
  await expect(wechat).toContainText('未绑定')
  await wechat.click()
  await page.getByText('晴天妈妈', { exact: true }).click()
  await page.getByRole('button', { name: '允许' }).click()
  await expect(wechat).toContainText('已绑定')
  // The same entry does both: while unlinked it leads to WeChat, and once linked it asks whether
  // to unlink.
  await wechat.click()
  await page.getByText('确定', { exact: true }).click()
  await expect(wechat).toContainText('未绑定')
})

test('without an account people can read about the app; everything else leads to the log-in page', async ({
  page,
  sandbox,
}) => {
  await page.goto(sandbox.address)
  await page.getByText('浏览产品功能').click()
  await openTab(page, 'MY')
  await page.getByTestId('ABOUT_US').click()
  await expect(page).toHaveURL(/About/)
  await page.goBack()
  await page.getByTestId('MY_SCREEN_DEVICE_MANAGE').click()
  await expect(page).toHaveURL(/Login/)
})
