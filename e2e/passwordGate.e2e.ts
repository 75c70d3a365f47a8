/*
 * Drives one locked appliance through the app in a browser while reading its state straight from
 * the sandbox. Each test takes the appliance from applianceOf, reaches its card by switching to
 * another family, and compares what the page shows with maker.points, so a hidden button and an
 * untouched appliance are checked separately. Both tests empty the sandbox's list of faults before
 * the step that needs working answers.
 */
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { terms } from '../sandbox/resources/terms.ts'
import {
  applianceOf,
  card,
  expect,
  hideStates,
  logIn,
  openHome,
  readStored,
  returnToApp,
  seeBanner,
  test,
} from './app.ts'

const FATHER = { uid: '1002', phone: '13800000002' }

test('a locked appliance opens with its password, and asks the next account again', async ({
  page,
  sandbox,
}) => {
  const { appliance: maker } = applianceOf(sandbox, models.steriliserMakerC98)
  // The last part of the test logs in with this second account and needs the same card to be
  // there, so it joins the appliance's users before any page opens.
  maker.users.set(FATHER.uid, 'control')
  terms(sandbox.world).agreedVersions.set(FATHER.uid, terms(sandbox.world).version)
  await openHome(page, sandbox)
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_1').click()
  const open = () => card(page, '外婆家的冲奶机').click()
  const password = page.getByTestId('DEVICE_PASSWORD')
  const type = async (text: string) => {
    await password.fill(text)
    await page.getByRole('button', { name: '确定' }).click()
  }
  const panel = page.getByRole('button', { name: /^冲 \d/ })

  await open()
  // 1234 and 001234 differ only in leading zeros. The first must be refused and the second
  // accepted, so the password has to be compared as text, not as a number.
  await type('1234')
  await seeBanner(page, '密码错误')
  await expect(password).toHaveValue('')
  await type('001234')
  await expect(password).toBeHidden()
  await panel.click()
  await expect.poll(() => maker.points.water_output).toBe(true)
  await page.getByRole('button', { name: '停止' }).click()
  await expect.poll(() => maker.points.water_output).toBe(false)

  await page.reload()
  await open()
  await expect(panel).toBeVisible()
  // A hidden field is also what the page shows before it has decided to ask. The two seconds give
  // a late question time to appear; without them the next check could pass too early.
  await page.waitForTimeout(2000)
  await expect(password).toBeHidden()
  // The quotes in the second search matter: without them password_power, which has to be there,
  // would match it too.
  const stored = JSON.stringify(await readStored(page, 'deviceData'))
  expect([stored.includes('password_power'), stored.includes('"password"')]).toEqual([true, false])

  const { faults } = ordersOf(sandbox.world)
  // Without a times value the fault answers each request to this path, so it is cleared before the
  // next login.
  faults.push({ path: 'app/user/active', code: 526 })
  await page.reload()
  await expect(page).toHaveURL(/Login/)
  faults.length = 0
  await returnToApp(page)
  // Both run together so that the consent can be answered while logIn is still under way; the
  // click waits until its text appears.
  await Promise.all([logIn(page, sandbox, FATHER.phone), page.getByText('同意', { exact: true }).click()])
  const cancel = page.getByRole('button', { name: '取消' })
  // The question about notices comes first.
  await cancel.click()
  await open()
  await expect(password).toBeVisible()
  await cancel.click()
  await expect(panel).toBeHidden()
})

test('a locked appliance whose state can’t be read at first pours nothing without its password', async ({
  page,
  sandbox,
}) => {
  const { appliance: maker } = applianceOf(sandbox, models.steriliserMakerC98)
  hideStates(sandbox, { code: 500 })
  await openHome(page, sandbox)
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_1').click()
  await card(page, '外婆家的冲奶机').click()
  // The stop button proves that the panel is drawn. Only then does a count of zero mean that
  // pouring is withheld, not that the page is still empty.
  await expect(page.getByRole('button', { name: '停止' })).toBeVisible()
  await expect(page.getByRole('button', { name: /^冲 / })).toHaveCount(0)
  ordersOf(sandbox.world).faults.length = 0
  await expect(page.getByTestId('DEVICE_PASSWORD')).toBeVisible()
  expect(maker.points.water_output).toBe(false)
})
