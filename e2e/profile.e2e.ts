/*
 * Follows a person through the pages of their account: picture, names, phone number, deletion and
 * password. The tests act on the page and then compare the screen with the sandbox's own accounts,
 * codes and wallets, which all hang on sandbox.world. Through the same records they prepare a
 * state before the page loads, such as bought coins or a profile that can't be read. A fault with
 * times: 1 fails a single request, so the same button can be pressed again and succeed.
 */
import type { Page } from '@playwright/test'
import { accounts, DEMO_PASSWORD, DEMO_PHONE } from '../sandbox/accounts.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { codes, type Purpose } from '../sandbox/resources/codes.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { packages, wallets } from '../sandbox/wallets.ts'
import { expect, loggedIn, logIn, openHome, openTab, seeBanner, test, withStored } from './app.ts'

/**
 * Held in memory and handed to the file chooser under a made-up name, so the upload needs no file
 * on disk.
 */
const PICTURE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

async function openAccount(page: Page, sandbox: Sandbox) {
  // Has to be stored before the first page opens: with notices already granted, the phone has no
  // question to lay over the pages.
  await withStored(page, { 'phone.permissions': '{"notifications":"granted"}' })
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('ACCOUNT').click()
}

/** A field of the page by its label: the tab below has fields with the same test IDs. */
const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true })

/**
 * The click returns before the sandbox has issued the code, hence the poll. The number needs its
 * country prefix, and no earlier code may exist for the same number and purpose, as it would end
 * the wait at once.
 */
async function takeCode(page: Page, { world }: Sandbox, to: string, purpose: Purpose) {
  await page.getByTestId('CODE_BUTTON').click()
  await expect.poll(() => codes(world).last(to, purpose)).toBeTruthy()
  return codes(world).last(to, purpose)!.code
}

test('picture and nickname are changed; a name stays typed when it could not be saved', async ({
  page,
  sandbox,
}) => {
  const person = accounts(sandbox.world).byPhone(DEMO_PHONE)!
  await openAccount(page, sandbox)
  await page.getByTestId('AVATAR').click()
  // The wait starts before the click that opens the chooser and is awaited only afterwards; the
  // other way round the event could pass unnoticed.
  const chooser = page.waitForEvent('filechooser')
  await page.getByText('从相册选择').click()
  await (await chooser).setFiles({ name: 'me.png', mimeType: 'image/png', buffer: PICTURE })
  // The account gets its new address only when the upload is done. The page must then show that
  // very address, not just a local preview.
  await expect.poll(() => person.avatar).toMatch(/^http.*upload/)
  await expect(page.getByTestId('AVATAR').locator('img').first()).toHaveAttribute('src', person.avatar)

  await page.getByTestId('NICK_NAME').click()
  // Fails only the first save. The second press sends the name without typing it again, so it
  // succeeds only if the field has kept it.
  ordersOf(sandbox.world).faults.push({ path: 'smartHome/users', code: 500, times: 1 })
  await field(page, '昵称').fill('圆圆妈')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '修改失败，请重试')
  await expect(field(page, '昵称')).toHaveValue('圆圆妈')
  await page.getByTestId('SAVE').click()
  await expect(page.getByTestId('NICK_NAME')).toContainText('圆圆妈')

  await page.getByTestId('PROFILE_IDENTITY').click()
  await expect(page.getByRole('radio', { name: '妈妈' })).toBeChecked()
  await page.getByRole('radio', { name: '爸爸' }).click()
  await expect(page.getByTestId('PROFILE_IDENTITY')).toContainText('爸爸')
  // Two separate saves lie behind this record, the nickname and the identity, where 2 is 爸爸. The
  // birthday wasn't edited and must survive both.
  expect(person).toMatchObject({ nickName: '圆圆妈', identity: 2, birthday: '1995-03-12' })
})

test('the account gets a new phone number after a wrong captcha, and is logged in to with it', async ({
  page,
  sandbox,
}) => {
  const book = codes(sandbox.world)
  // While this is on, asking for a code opens the captcha dialog. It is switched off again before
  // the login at the end.
  book.captchaAlways = true
  await openAccount(page, sandbox)
  await page.getByTestId('PHONE_NUMBER').click()
  const number = field(page, '手机号')
  const getCode = page.getByTestId('CODE_BUTTON')
  // Two numbers are refused with a banner: one with a foreign prefix, then the account's own.
  await number.fill('+49 151 23456789')
  await getCode.click()
  await seeBanner(page, '请输入正确的手机号')
  await number.fill(DEMO_PHONE)
  await getCode.click()
  await seeBanner(page, '这是您当前的手机号')

  await number.fill('139 0000 0009')
  await getCode.click()
  const window = page.getByRole('dialog')
  const answer = window.getByPlaceholder('请输入图形验证码')
  const confirm = window.getByRole('button', { name: '确认', exact: true })
  await answer.fill('?')
  await confirm.click()
  await expect(window.getByText('图形验证码错误，请重新输入')).toBeVisible()
  // A wrong answer brings a second captcha, so the map grows from one entry to two. A Map keeps
  // its insertion order, which makes the last entry the one on screen; reading it before the size
  // is 2 would give the old text.
  await expect.poll(() => book.captchas.size).toBe(2)
  await answer.fill([...book.captchas.values()].at(-1)!.text)
  await confirm.click()
  await expect(page.getByTestId('CODE')).toBeFocused()
  // Typed as 139 0000 0009, the number is looked up without spaces and with +86 in front.
  const { code } = book.last('+8613900000009', 'bind')!

  const save = page.getByTestId('SAVE')
  // A fixed wrong code could be the right one by chance, so 4321 takes over when the real code is
  // 1234.
  await page.getByTestId('CODE').fill(code === '1234' ? '4321' : '1234')
  await save.click()
  await seeBanner(page, '验证码错误')
  await page.getByTestId('CODE').fill(code)
  await save.click()
  await seeBanner(page, '手机号更换成功')
  await expect(page.getByTestId('PHONE_NUMBER')).toContainText('+86****0009')

  book.captchaAlways = false
  await page.getByTestId('LOG_OUT').click()
  await page.getByText('确定', { exact: true }).click()
  await page.getByTestId('CHECK_LICENSE').click()
  await expect(page.getByTestId('ACCOUNT')).toHaveValue('13900000009')
  // The new number must lead to the same person: the nickname 小满妈妈 shows that the account was kept
  // and not begun anew.
  await logIn(page, sandbox, '13900000009')
  await openTab(page, 'MY')
  await expect(page.getByTestId('ACCOUNT')).toContainText('小满妈妈')
})

test('an account with bought coins can’t be deleted; after a deletion its phone number begins a new account', async ({
  page,
  sandbox,
}) => {
  const { uid, phone } = accounts(sandbox.world).byPhone(DEMO_PHONE)!
  const allWallets = wallets(sandbox.world)
  // An order paid directly in the wallets gives the account bought coins without a visit to the
  // shop pages.
  const [small] = packages[1]
  allWallets.pay(allWallets.order(uid, 2, small))
  await withStored(page, { account: phone })
  await openAccount(page, sandbox)
  await page.getByTestId('CANCELLATION_OF_ACCONUT').click()
  const remove = page.getByTestId('DELETE')
  await expect(page.getByText(`+86${phone}`)).toBeVisible()
  await expect(remove).toBeDisabled()
  const code = await takeCode(page, sandbox, `+86${phone}`, 'delete')
  await page.getByTestId('CODE').fill(code)
  // The first press fails on the server and the second is refused because of the balance. The code
  // is typed only once and has to work for the third press too, so neither failure may use it up
  // or clear the field.
  ordersOf(sandbox.world).faults.push({ path: 'smartHome/users', status: 500, times: 1 })
  await remove.click()
  await seeBanner(page, '请确保网络畅通')
  await remove.click()
  await seeBanner(page, '你的帐号还有昆玛豆余额')
  await expect(page.getByTestId('CODE')).toHaveValue(code)

  // Charges one call after another until no bought coins are left, which is when the deletion goes
  // through.
  while (allWallets.hasBought(uid)) allWallets.spend({ uid, phone }, { isCall: true, consumer: phone })
  await remove.click()
  await seeBanner(page, '账号已注销')
  expect(accounts(sandbox.world).all.has(uid)).toBe(false)

  await page.getByTestId('CHECK_LICENSE').click()
  // The number was stored as the account at the start of the test, so an empty field shows that
  // the deletion cleared it.
  await expect(page.getByTestId('ACCOUNT')).toHaveValue('')
  await logIn(page, sandbox, phone)
  await page.getByText('跳过').click()
  await expect(page.getByText('我的家')).toBeVisible()
  // Names from the deleted account. Logging in again with the same phone number may bring them
  // back neither on the page nor in local storage.
  const former = /小满|妈妈的吸奶器/
  await expect(page.getByText(former)).toHaveCount(0)
  await openTab(page, 'MY')
  await expect(page.getByTestId('ACCOUNT')).toContainText('未设置')
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toMatch(former)
})

test('before the profile is loaded, nothing is shown as unset, and nothing can be changed', async ({
  page,
  sandbox,
}) => {
  // With an openid the account counts as bound, so 未绑定 would be a false statement at any time, and
  // 已绑定 can only appear once the profile is loaded.
  accounts(sandbox.world).byPhone(DEMO_PHONE)!.openid = 'wx-open'
  const { faults } = ordersOf(sandbox.world)
  faults.push({ path: 'users/detail', status: 500 })
  await openAccount(page, sandbox)
  // These rows open nothing yet: the birthday's wheels, for example, would begin with today.
  for (const row of ['WECHAT', 'PROFILE_BIRTHDAY']) {
    await page.getByTestId(row).click()
    await seeBanner(page, '加载数据失败，请重试')
  }
  await expect(page.getByText(/未绑定|未设置/)).toHaveCount(0)
  await page.getByTestId('CANCELLATION_OF_ACCONUT').click()
  const retry = page.getByRole('button', { name: '加载数据失败，请重试' })
  await expect(retry).toBeVisible()
  await expect(page.getByTestId('DELETE')).toBeHidden()
  // The fault has no times value, so loading keeps failing until the list is emptied. The retry
  // happens on the deletion page, yet the account page behind it must show the loaded profile as
  // well.
  faults.length = 0
  await retry.click()
  await expect(page.getByText(`+86${DEMO_PHONE}`)).toBeVisible()
  await page.goBack()
  await expect(page.getByTestId('WECHAT')).toContainText('已绑定')
})

test('a new password needs the old one, and ends the session', async ({ page, sandbox }) => {
  await loggedIn(page, sandbox)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Change the password').click()
  // Leaving out repeat makes it equal to the new password, so only the first attempt below has a
  // mismatch.
  const fill = async (old: string, password: string, repeat = password) => {
    await field(page, '请输入原密码').fill(old)
    await field(page, '请输入新密码').fill(password)
    await field(page, '请确认新密码').fill(repeat)
    await page.getByTestId('SAVE').click()
  }
  // Each attempt has fewer errors than the one before, which fixes the order of the checks: the
  // mismatch is reported first, and the wrong old password only when nothing else is left to
  // object to.
  await fill('Wrong123', 'short', 'other')
  await seeBanner(page, '密码不一致')
  await fill('Wrong123', 'abcdef1')
  await seeBanner(page, '密码必须包含数字')
  await fill('Wrong123', 'Sunny123')
  await seeBanner(page, '原密码错误')
  await fill(DEMO_PASSWORD, 'Sunny123')
  await expect(page).toHaveURL(/Login/)
  const people = accounts(sandbox.world)
  // Landing on the login page doesn't prove that the password was changed, so the sandbox is asked
  // whether the new one fits.
  expect(people.passwordFits(people.byPhone(DEMO_PHONE)!, 'Sunny123')).toBe(true)
})
