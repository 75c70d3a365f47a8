/*
 * Takes new people through logging in and registering in a browser, while the sandbox server plays
 * the back end. No message is ever read: both tests take the codes straight from the sandbox's
 * `world`, which also shows which account came out. Pages that were left open below stay in the
 * document with the same test ids, so `last()` picks the fields of the page in front.
 */
import { accounts, DEMO_EMAIL } from '../sandbox/accounts.ts'
import { codes } from '../sandbox/resources/codes.ts'
import { expect, seeBanner, test, withStored } from './app.ts'

test('after a first log-in with WeChat people bind a phone number, then come to the questions about themselves', async ({
  page,
  sandbox: { address, world },
}) => {
  await withStored(page, { firstUseAppKey: '1', countryCode: 'CN' })
  await page.goto(address)
  await page.getByTestId('CHECK_LICENSE').click()
  await page.getByTestId('wechat').click()
  await page.getByText('晴天妈妈').click()
  await page.getByText('允许', { exact: true }).click()
  await expect(page).toHaveURL(/BindPhone/)

  // The log-in page, which has the same fields, stays below.
  const field = (name: string) => page.getByTestId(name).last()
  // Asks for a code only if this number has none yet, so the second call types the code that the
  // first one requested. A wrong code must differ from the real one: for 1234 it types 4321, for
  // anything else 1234.
  const bind = async (phone: string, wrong = false) => {
    await field('ACCOUNT').fill(phone)
    const lastCode = () => codes(world).last(`+86${phone}`, 'bind')
    if (!lastCode()) await field('CODE_BUTTON').click()
    await expect.poll(lastCode).toBeTruthy()
    const { code } = lastCode()!
    await field('CODE').fill(wrong ? (code === '1234' ? '4321' : '1234') : code)
    await field('START').click()
  }
  // A foreign number is refused as soon as a code is requested.
  await field('ACCOUNT').fill('+49 151 23456789')
  await field('CODE_BUTTON').click()
  await seeBanner(page, '请输入正确的手机号')

  await bind('13900000009', true)
  const agree = page.getByText('同意', { exact: true })
  await agree.click()
  await seeBanner(page, '验证码错误')
  // A window keeps the focus until it has faded.
  await expect(agree).toBeHidden()
  await bind('13900000009')
  await expect(page).toHaveURL(/ProfileSetupStep1/)
  // The WeChat identity now belongs to the account with the bound number.
  expect(accounts(world).byPhone('13900000009')?.external).toEqual({ wechat: 'wx-union-sunny' })
})

test('an e-mail account is registered, gets another password and is logged in to', async ({
  page,
  sandbox: { address, world },
}) => {
  const mail = 'new@example.com'
  const fill = async (email: string, password: string, repeat = password) => {
    // Only the page in front has this field: once it is filled, the last of the other fields are this page's, too.
    await page.getByTestId('REPEAT').fill(repeat)
    await page.getByTestId('ACCOUNT').last().fill(email)
    await page.getByTestId('PASSWORD').last().fill(password)
  }
  const goBack = async () => {
    await page.goBack()
    await expect(page.getByTestId('REPEAT')).toBeHidden()
  }
  // Polls for any code sent to the address, so an older one would end the wait too early.
  const getCode = async (email: string) => {
    await page.getByTestId('CODE_BUTTON').last().click()
    await expect.poll(() => codes(world).last(email)).toBeTruthy()
    // The focus moves on to the password when the code is on its way.
    await expect(page.getByTestId('PASSWORD').last()).toBeFocused()
    await page.getByTestId('CODE').last().fill(codes(world).last(email)!.code)
  }
  await withStored(page, { firstUseAppKey: '1', countryCode: 'CN' })
  await page.goto(`${address}/MailLogin`)
  await page.getByTestId('REGISTER_IMMEDIATELY').click()

  // Starts with two mistakes, different passwords and an unaccepted agreement. The agreement is
  // checked before a code is sent, the passwords only on registering.
  await fill(DEMO_EMAIL, 'Sunny123', 'Sunny124')
  await page.getByTestId('CODE_BUTTON').last().click()
  await seeBanner(page, '请先阅读并同意协议')
  expect(codes(world).sent).toHaveLength(0)
  await page.getByTestId('CHECK_LICENSE').last().click()
  await getCode(DEMO_EMAIL)
  // A locator searches anew at each use, so this one also finds the button after the page was
  // closed and opened again.
  const register = page.getByTestId('REGISTER_IMMEDIATELY').last()
  await register.click()
  await seeBanner(page, '密码不一致')
  await fill(DEMO_EMAIL, 'Sunny123')
  await register.click()
  await seeBanner(page, '该邮箱已被绑定')
  await goBack()

  await page.getByTestId('REGISTER_IMMEDIATELY').click()
  await fill(mail, 'Sunny123')
  await page.getByTestId('CHECK_LICENSE').last().click()
  await getCode(mail)
  await register.click()
  await expect(page).toHaveURL(/MailLogin/)

  await page.getByTestId('FORGET_PASSWORD').click()
  await fill('nobody@example.com', 'Other123')
  // Even an address without an account gets a code; only the last step refuses it.
  await getCode('nobody@example.com')
  await page.getByTestId('COMPLETED').click()
  await seeBanner(page, '该邮箱尚未注册')
  await goBack()
  // Registering has already sent a code to this address. With the list emptied, `getCode` has to
  // wait for the new one.
  codes(world).sent.length = 0
  await page.getByTestId('FORGET_PASSWORD').click()
  await fill(mail, 'Other123')
  await getCode(mail)
  await page.getByTestId('COMPLETED').click()
  await expect(page).toHaveURL(/MailLogin/)

  await page.getByTestId('CHECK_LICENSE').last().click()
  // The spaces must not reach the account: the stored address is compared without them below.
  await page.getByTestId('ACCOUNT').last().fill(` ${mail} `)
  // The password from the registration has to fail now, which proves that the reset replaced it.
  await page.getByTestId('PASSWORD').fill('Sunny123')
  await page.getByTestId('START').last().click()
  await seeBanner(page, '账号或密码错误')
  await page.getByTestId('PASSWORD').fill('Other123')
  await page.getByTestId('START').last().click()
  await expect(page).toHaveURL(/ProfileSetupStep1/)
  await expect.poll(() => page.evaluate(() => localStorage.getItem('email'))).toBe(mail)
})
