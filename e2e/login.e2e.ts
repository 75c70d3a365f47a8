/*
 * Checks how people get into the app and out of it: terms, codes by phone, captcha, the carrier's
 * page, WeChat, Google and Apple, and the log-out. Most tests start from `openLogin` or
 * `loggedIn`, and `seeLoggedIn` confirms the result by the address of the page. Codes and captchas
 * are read from the sandbox, which stands for the message or picture a person would look at. What
 * the server has recorded, such as bindings and agreed versions, is checked there as well.
 */
import type { Page } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { codes } from '../sandbox/resources/codes.ts'
import { carrier } from '../sandbox/resources/externalServices.ts'
import { pushBindings } from '../sandbox/resources/session.ts'
import { terms } from '../sandbox/resources/terms.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, loggedIn, logIn, openTab, seeBanner, test, withStored } from './app.ts'

/** Waits for the page after the log-in: the app prepares the account first. */
const seeLoggedIn = (page: Page) => expect(page).toHaveURL(/Main|HomeStack|ProfileSetup/)

/** Opens the log-in page on a phone on which the terms are agreed to. */
async function openLogin(page: Page, sandbox: Sandbox, stored: Record<string, string> = {}) {
  // `stored` is spread last, so a test's own values win: with `countryCode: 'DE'` the phone is a
  // German one despite the default.
  await withStored(page, { firstUseAppKey: '1', countryCode: 'CN', ...stored })
  await page.goto(sandbox.address)
  await expect(page.getByTestId('ACCOUNT')).toBeVisible()
}

/** Goes back by script: while a document still loads in its iframe, Playwright doesn't notice a step back. */
const leaveDocument = (page: Page) => page.evaluate(() => history.back())

test('a new parent agrees to the terms, gets a code and is logged in', async ({ page, sandbox }) => {
  await page.goto(sandbox.address)
  await page.getByTestId('AGREED').click()
  await page.getByTestId('ACCOUNT').fill('139 0000 0009')
  await page.getByTestId('CODE_BUTTON').click()
  // Nothing is sent before the person agrees, and nothing has to be pressed twice.
  expect(codes(sandbox.world).sent).toHaveLength(0)
  await page.getByRole('dialog').getByRole('link', { name: '《用户协议》' }).click()
  // While the document is open, the question about it is out of sight; after the step back it must
  // be there again, still unanswered.
  await expect(page.getByText('同意', { exact: true })).toBeHidden()
  await leaveDocument(page)
  await page.getByText('同意', { exact: true }).click()
  await expect(page.getByTestId('CODE')).toBeFocused()
  // The number was typed with spaces, but the code is filed under its full form with +86. Filling
  // it in is the last step: no button is pressed before the log-in.
  await page.getByTestId('CODE').fill(codes(sandbox.world).last('+8613900000009')!.code)
  await seeLoggedIn(page)
  expect(accounts(sandbox.world).byPhone('13900000009')).toBeTruthy()
})

test('a phone number goes out as it is typed, with the prefix of the country', async ({ page, sandbox }) => {
  await openLogin(page, sandbox, { countryCode: 'DE', phoneCode: '+49' })
  await page.getByTestId('CHECK_LICENSE').click()
  await page.getByTestId('ACCOUNT').fill('mama@example.com')
  // A mail address is no phone number, so no code can be asked for.
  await expect(page.getByTestId('CODE_BUTTON')).toBeDisabled()
  await page.getByTestId('ACCOUNT').fill('0171 2345678')
  await page.getByTestId('CODE_BUTTON').click()
  // Only the space is dropped. The leading zero stays: +49 and 0171 2345678 become +4901712345678.
  await expect.poll(() => codes(sandbox.world).sent.map(({ to }) => to)).toEqual(['+4901712345678'])
})

test('after a log-out without reception no more notices come, and the phone is unbound as soon as the server answers', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  // The accounts to which the server would send notices, one entry for each bound phone.
  const bound = () => [...pushBindings(sandbox.world).values()]
  await loggedIn(page, sandbox)
  await page.goto(sandbox.address)
  await expect.poll(bound).toEqual(['1001'])
  // Lasts through the log-out and the first reload, until the faults are emptied below.
  faults.push({ path: 'jpush_binding/del', status: 503 })
  await openTab(page, 'MY')
  await page.getByText('小满妈妈').click()
  await page.getByTestId('LOG_OUT').click()
  await page.getByText('确定', { exact: true }).click()
  await expect(page.getByTestId('ACCOUNT')).toBeVisible()
  const isStopped = () => page.evaluate(() => localStorage.getItem('phone.pushStopped'))
  // The server still has the binding, so the phone itself has to stop the notices right away.
  expect(await isStopped()).toBe('true')
  await page.reload()
  await expect(page.getByTestId('ACCOUNT')).toBeVisible()
  // Another start with the fault still in force changes nothing on the server.
  expect(bound()).toEqual(['1001'])
  faults.length = 0
  // With the fault gone, the next start makes up for the missed unbinding, though nobody is logged
  // in.
  await page.reload()
  await expect.poll(bound).toEqual([])

  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, '13800000008')
  await seeLoggedIn(page)
  await expect.poll(bound).toHaveLength(1)
  // The new account wants its notices, so the mark that stopped them must be removed, not just
  // overruled.
  expect(await isStopped()).toBeNull()
})

test('the terms can be read and declined, and the app can be looked at without an account', async ({
  page,
  sandbox,
}) => {
  await page.goto(sandbox.address)
  const window = page.getByTestId('LICENSE_TITLE')
  await page.getByTestId('PRIVATE_DEAL').click()
  await expect(page).toHaveURL(/PrivacyLicense/)
  // The window with the terms makes way for the document and comes back after it, so reading is
  // neither agreeing nor declining.
  await expect(window).toBeHidden()
  await leaveDocument(page)
  await expect(window).toBeVisible()
  await page.getByText('浏览产品功能').click()
  await expect(page).toHaveURL(/Main|HomeStack/)
  await openTab(page, 'COMMUNITY')
  await expect(page.getByTestId('COMMUNITY_SEARCH')).toBeVisible()
  await page.getByText('去登录').last().click()
  await expect(window).toBeVisible()
  await page.getByTestId('DON_IT_AGREE').click()
  // Declining leaves the app altogether instead of going back to the log-in page.
  await expect(page).toHaveURL('about:blank')
})

test('without a network the terms can’t be agreed to', async ({ page, sandbox, context }) => {
  await page.goto(sandbox.address)
  await expect(page.getByTestId('AGREED')).toBeVisible()
  // Cut only after the page has loaded, since the app itself comes over the same network.
  await context.setOffline(true)
  const closeDialog = page.getByText('关闭', { exact: true })
  // This first dialog comes from the loss of the network. It has to be closed before the button
  // below it can be pressed, and that press brings up another.
  await closeDialog.click()
  await page.getByTestId('AGREED').click()
  await closeDialog.click()
  await expect(closeDialog).toBeHidden()
  await expect(page.getByTestId('AGREED')).toBeVisible()
  // The agreement must not be stored while offline, or the next start would skip the question.
  expect(await page.evaluate(() => localStorage.getItem('firstUseAppKey'))).toBeNull()
  await context.setOffline(false)
  await page.getByTestId('AGREED').click()
  await expect(page.getByTestId('AGREED')).toBeHidden()
})

test('new terms are shown to somebody who is logged in', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox)
  const allTerms = terms(sandbox.world)
  // Raised between the log-in and the start of the app, so that somebody with a valid session
  // meets terms they haven't seen.
  allTerms.version = '2.0'
  await page.goto(sandbox.address)
  await page.getByTestId('AGREED').click()
  await expect(page.getByTestId('AGREED')).toBeHidden()
  await expect.poll(() => [...allTerms.agreedVersions.values()]).toEqual(['2.0'])
})

test('a wrong code logs nobody in; the next person on the phone finds only the last phone number', async ({
  page,
  sandbox,
}) => {
  await openLogin(page, sandbox)
  await page.getByTestId('CHECK_LICENSE').click()
  // The last argument makes the helper enter a wrong code.
  await logIn(page, sandbox, DEMO_PHONE, true)
  await seeBanner(page, '验证码错误')
  await expect(page.getByTestId('START')).toBeEnabled()
  // The same code request still counts: the right code works after a wrong one without asking for
  // another.
  await page.getByTestId('CODE').fill(codes(sandbox.world).last(`+86${DEMO_PHONE}`)!.code)
  await seeLoggedIn(page)

  const { calls, faults } = ordersOf(sandbox.world)
  // Waits for the log-in's own call, so that the fault meets the next one.
  await expect.poll(() => calls.some(({ path }) => path.includes('user/active'))).toBe(true)
  // Meets the call that the app makes after the reload and ends the session there. The log-in page
  // then keeps the number but not the code.
  faults.push({ path: 'user/active', code: 526, times: 1 })
  await page.reload()
  await expect(page.getByTestId('ACCOUNT')).toHaveValue(DEMO_PHONE)
  await expect(page.getByTestId('CODE')).toHaveValue('')

  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, '13900000009')
  await page.getByText('跳过').click()
  await expect(page.getByText('我的家')).toBeVisible()
  // The second person's home is new, so neither the home nor the pump of the first may show, not
  // even from the phone's storage.
  await expect(page.getByText(/小满的家|妈妈的吸奶器/)).toHaveCount(0)
})

test('a captcha comes before the code when the server wants one', async ({ page, sandbox }) => {
  const allTerms = codes(sandbox.world)
  // Set before the app opens, so that already the first request for a code meets the captcha.
  allTerms.captchaAlways = true
  await openLogin(page, sandbox)
  await page.getByTestId('CHECK_LICENSE').click()
  await page.getByTestId('ACCOUNT').fill(DEMO_PHONE)
  await page.getByTestId('CODE_BUTTON').click()
  const answer = page.getByPlaceholder('请输入图形验证码')
  await expect(answer).toBeFocused()
  await expect.poll(() => allTerms.captchas.size).toBe(1)
  const confirm = page.getByRole('button', { name: '确认', exact: true })
  await answer.fill('?')
  await confirm.click()
  await expect(page.getByText('图形验证码错误，请重新输入')).toBeVisible()
  // A wrong answer uses up the picture: the server makes a second one, and the first solution is
  // of no more use.
  await expect.poll(() => allTerms.captchas.size).toBe(2)
  // A map keeps the order of insertion, so the last value belongs to the picture shown now.
  await answer.fill([...allTerms.captchas.values()].at(-1)!.text)
  // The button works only once the new picture is there.
  await expect(confirm).toBeEnabled()
  await answer.press('Enter')
  await expect(page.getByTestId('CODE')).toBeFocused()
  // Only the solved captcha led to a code; the wrong answer sent none.
  expect(allTerms.sent).toHaveLength(1)
})

test("the carrier's page opens by itself and logs in; its agreement is asked for there", async ({
  page,
  sandbox,
}) => {
  carrier(sandbox.world).insert()
  // Fails the first log-in through the carrier, which shows that the ordinary log-in page is there
  // to fall back on.
  ordersOf(sandbox.world).faults.push({ path: 'mobile/onekey', code: 504, times: 1 })
  await openLogin(page, sandbox)
  const carrierPage = page.getByRole('dialog', { name: '一键登录' })
  const button = carrierPage.getByRole('button', { name: '一键登录', exact: true })
  // Pressed without the box being ticked, the button asks for the agreement. A refusal leaves the
  // page open, so the button can be pressed again.
  await button.click()
  await carrierPage.getByText('不同意', { exact: true }).click()
  await button.click()
  await carrierPage.getByText('同意', { exact: true }).click()
  await seeBanner(page, '登录失败')
  await expect(page.getByTestId('ACCOUNT')).toBeVisible()

  await page.getByTestId('MOBILE_NUMBER_QUICK_LOGIN').click()
  // Choosing another number closes the carrier's page without a log-in, and it can be opened again
  // from the button.
  await carrierPage.getByText('切换号码').click()
  await expect(carrierPage).toBeHidden()
  await page.getByTestId('QUICK_LOGIN').click()
  // Ticked beforehand, the box makes the question unnecessary, and the next press logs in
  // directly.
  await carrierPage.getByRole('checkbox').check()
  await button.click()
  await seeLoggedIn(page)
})

/**
 * `way` is also the test id of the button. The names and answers are those of each service's own
 * page, Chinese for one and English for the other.
 */
const ways = [
  { way: 'wechat', country: 'CN', papa: '小满爸爸', sunny: '晴天妈妈', yes: '允许', no: '拒绝' },
  { way: 'google', country: 'DE', papa: 'Papa Xiaoman', sunny: 'Sunny', yes: 'Continue', no: 'Cancel' },
]
for (const { way, country, papa, sunny, yes, no } of ways) {
  test(`${way} logs somebody in, or first asks for a phone number`, async ({ page, sandbox }) => {
    await openLogin(page, sandbox, { countryCode: country })
    await page.getByTestId('CHECK_LICENSE').click()
    // Picks a person on the service's page and gives the answer there, so that one helper serves
    // for both consent and refusal.
    const start = async (person: string, answer: string) => {
      await page.getByTestId(way).click()
      await page.getByText(person, { exact: true }).click()
      await page.getByRole('button', { name: answer }).click()
    }
    await start(papa, no)
    await seeBanner(page, '授权登录失败')

    // Whether the account has a number is not known: that is no reason to bind one.
    ordersOf(sandbox.world).faults.push({ path: 'users/detail', code: 500, times: 1 })
    await start(papa, yes)
    await seeBanner(page, '登录失败')
    await expect(page).toHaveURL(/Login/)

    // This person's account has no phone number yet, so the app asks for one. Going back must
    // leave nothing behind that hinders the other person's log-in.
    await start(sunny, yes)
    await expect(page).toHaveURL(/BindPhone/)
    await page.goBack()
    await start(papa, yes)
    await seeLoggedIn(page)
  })
}

test('after a first log-in with Apple the app asks for a phone number', async ({ page, sandbox }) => {
  await openLogin(page, sandbox)
  await page.getByTestId('apple').click()
  // The box for the terms was left unticked on purpose in this test, so the app asks for the
  // agreement before the service's page opens.
  await page.getByText('同意', { exact: true }).click()
  await page.getByRole('button', { name: 'Continue' }).click()
  await expect(page).toHaveURL(/BindPhone/)
})

test.describe('on a phone whose language names no country', () => {
  // A language without a region, so it can't tell the app which country's services to offer.
  test.use({ locale: 'en' })
  test('the log-in page offers the services that suit the phone prefix which it shows', async ({
    page,
    sandbox,
  }) => {
    await openLogin(page, sandbox, { countryCode: '' })
    await expect(page.getByText('+86').first()).toBeVisible()
    await expect(page.getByTestId('wechat')).toBeVisible()
    // Checked after the other button is visible; on a page that is still empty it would pass
    // without proving anything.
    await expect(page.getByTestId('google')).toBeHidden()
  })
})
