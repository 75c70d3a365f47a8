/*
 * Checks whom the app notifies when an appliance has a fault: the contacts of a home, the numbers
 * of one appliance, and the switches for calls, messages and pushes. The pages are opened through
 * the developer page, because only panels lead to them. Each test works on the page and then
 * compares it with the sandbox's `world`, where contacts, settings and notices live and where
 * faults are ordered. Numbers are typed as people write them, but kept as a prefix and a national
 * part.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { notices } from '../sandbox/resources/notices.ts'
import type { Sandbox } from '../sandbox/server.ts'
import {
  applianceOf,
  changeAccount,
  expect,
  loggedIn,
  openHome,
  readStored,
  seeBanner,
  test,
  withStored,
} from './app.ts'

/**
 * The id under which the sandbox keeps the settings and notices of the account that `openHome`
 * logs in by default.
 */
const MOTHER = '1001'

/** Opens a page that only panels lead to. */
async function openByName(page: Page, { address }: Sandbox, title: string) {
  // `goto` loads the app anew, so the homes must have been stored first; otherwise the page could
  // open without one.
  await expect.poll(async () => (await readStored(page, 'homes')).data?.length).toBeGreaterThan(0)
  await page.goto(`${address}/Developer`)
  await page.getByTestId(title).click()
}
const turn = (page: Page, name: string) => page.getByRole('switch', { name }).last()
/**
 * The sandbox's own list of the first home, not a copy: a test can change a contact through it
 * before the app loads.
 */
const contacts = ({ world }: Sandbox) => homes(world).get(1)!.contacts

test('a foreign number from the phone’s address book keeps its prefix; a home has three contacts', async ({
  page,
  sandbox,
}) => {
  await withStored(page, { 'phone.system': 'ios', 'phone.permissions': '{"contacts":"granted"}' })
  await openHome(page, sandbox)
  await openByName(page, sandbox, 'Emergency contacts: home')
  const add = page.getByTestId('ADD_CONTACT')
  await add.click()
  await page.getByTestId('CONTACT_NUMBER').fill('Rose')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '请输入正确的手机号')
  await page.getByTestId('ADDRESS_BOOK').click()
  await page.getByTestId('PERSON_5').click()
  await page.goBack()
  // The number from the address book brings its +1 along, although a number typed here would get
  // +86.
  await expect(page.getByTestId('CONTACT_NUMBER')).toHaveValue('+15415550166')
  await page.getByTestId('SAVE').click()
  await expect(page.getByText('+15415550166')).toBeVisible()

  await add.click()
  // The home starts with this contact, so the number is refused as a duplicate.
  await page.getByTestId('CONTACT_NUMBER').fill('13800000066')
  await page.getByTestId('SAVE').click()
  await seeBanner(page, '该联系人已存在')
  await page.getByTestId('ADDRESS_BOOK').click()
  await page.getByTestId('PERSON_5').click()
  await page.goBack()
  // Typing replaces the chosen foreign number completely: 13900000012 is saved with +86, not with
  // the +1 that was in the field.
  await page.getByTestId('CONTACT_NUMBER').fill('13900000012')
  await page.getByTestId('SAVE').click()
  await expect(page.getByText('+8613900000012')).toBeVisible()
  // Three contacts are reached, the first one and the two added here, so the button goes until one
  // is deleted.
  await expect(add).toBeHidden()

  await page.getByText('+15415550166').click()
  await page.getByTestId('DELETE').click()
  await expect(add).toBeVisible()
  expect(contacts(sandbox).map(({ mobile }) => mobile)).toEqual(['13800000066', '13900000012'])
})

test('a fault calls the stored number, which costs coins; the next account on the phone sees no such number', async ({
  page,
  sandbox,
}) => {
  const { all, appliance } = applianceOf(sandbox, models.steriliserH86)
  await openHome(page, sandbox)
  await openByName(page, sandbox, 'Alarm notices: all appliances')
  await page.getByTestId('ALARM_PHONE_ACTION_1').click()
  await page.getByText('确定', { exact: true }).click()
  // With no number left, switching calls on has to ask for one first.
  await expect(page.getByTestId('ALARM_PHONE_1')).toHaveValue('')
  await turn(page, '电话通知').click()
  await page.getByTestId('FIRST_PHONE').fill('1380000')
  await page.getByText('保存', { exact: true }).last().click()
  await seeBanner(page, '请输入正确的11位手机号码')
  await page.getByTestId('FIRST_PHONE').fill('13700000031')
  await page.getByText('保存', { exact: true }).last().click()
  // The setting is awaited on the server, not just on the switch, before the fault below can lead
  // to a call.
  await expect.poll(() => notices(sandbox.world).settingOf(MOTHER).callNotice).toBe(true)
  await expect(turn(page, '电话通知')).toBeChecked()
  await expect(page.getByTestId('ALARM_PHONE_1')).toHaveValue('13700000031')

  // Without `times` this goes on failing until the list is emptied below.
  ordersOf(sandbox.world).faults.push({ path: 'notices/setting', code: 500 })
  await turn(page, '短信通知').click()
  await expect(turn(page, '短信通知')).not.toBeChecked()
  ordersOf(sandbox.world).faults.length = 0

  // The fault sets off the call, which then shows in the wallet, in its records and in the
  // account's notices.
  all.setFault(appliance, true)
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Wallet').click()
  await expect(page.getByTestId('BALANCE')).toHaveText('17')
  await page.getByTestId('CONSUME_RECORD').click()
  await expect(page.getByText('13700000031')).toBeVisible()
  expect(notices(sandbox.world).of(MOTHER)).toContainEqual(
    expect.objectContaining({ type: 3, result: 4, consumer: '13700000031' }),
  )

  // Same phone, other account: neither the number nor the switch may be left over from the first
  // one.
  await changeAccount(page, sandbox, '13800000008')
  await openByName(page, sandbox, 'Alarm notices: all appliances')
  await expect(page.getByTestId('ALARM_PHONE_1')).toHaveValue('')
  await expect(turn(page, '电话通知')).not.toBeChecked()
})

test('a typed number is one of the user’s country, written as people there write it', async ({
  page,
  sandbox,
}) => {
  // The stored country decides how a number without a prefix is read: 01701234567 loses its
  // leading 0 and becomes +491701234567.
  await withStored(page, { countryCode: 'DE', phoneCode: '+49' })
  // An earlier release took any digits as a number.
  contacts(sandbox)[0].mobile = '13800'
  await openHome(page, sandbox)
  await openByName(page, sandbox, 'Emergency contacts: home')
  await page.getByText('+8613800').click()
  // Only the name changes, so the old short number is accepted as it is and is still listed
  // afterwards.
  await page.getByTestId('CONTACT_NAME').fill('奶奶')
  await page.getByTestId('SAVE').click()
  await page.getByTestId('ADD_CONTACT').click()
  await page.getByTestId('CONTACT_NUMBER').fill('01701234567')
  await page.getByTestId('SAVE').click()
  await expect(page.getByText('+491701234567')).toBeVisible()

  // A number that is typed over a foreign one doesn't keep that one's prefix.
  await page.getByText('+8613800').click()
  await expect(page.getByTestId('CONTACT_NUMBER')).toHaveValue('+8613800')
  await page.getByTestId('CONTACT_NUMBER').fill('0170 1111111')
  await page.getByTestId('SAVE').click()
  await page.getByText('+491701111111').click()
  // A typed prefix wins over the user's country, and the spaces are dropped.
  await page.getByTestId('CONTACT_NUMBER').fill('+86 138 0000 0066')
  await page.getByTestId('SAVE').click()
  await expect(page.getByText('+8613800000066')).toBeVisible()

  await openByName(page, sandbox, 'Alarm notices: all appliances')
  await expect(page.getByTestId('ALARM_PHONE_1')).toHaveValue('+8613800000066')
  await page.getByTestId('ALARM_PHONE_1').fill('+8613800000067')
  await page.getByTestId('ALARM_PHONE_ACTION_1').click()
  await page.getByTestId('ALARM_PHONE_3').fill('0170 7654321')
  await page.getByTestId('ALARM_PHONE_ACTION_3').click()
  // A number of the user's own country is shown without its prefix, while the foreign one in the
  // first field keeps +86.
  await expect(page.getByTestId('ALARM_PHONE_3')).toHaveValue('1707654321')
  // Editing keeps a contact's place: the first is still the one that began as 13800, and the third
  // field added the third contact.
  expect(contacts(sandbox).map(({ areaCode, mobile }) => areaCode + mobile)).toEqual([
    '+8613800000067',
    '+491701234567',
    '+491707654321',
  ])

  await openByName(page, sandbox, 'Emergency contacts: one appliance')
  await page.getByTestId('ALARM_PHONE').fill('01701234567')
  await page.getByTestId('ADD_CONTACT').click()
  await expect(page.getByText('+491701234567')).toBeVisible()
})

test('one appliance has alarm numbers of its own; its switches show what is saved and what the phone allows', async ({
  page,
  sandbox,
}) => {
  await loggedIn(page, sandbox)
  await page.goto(sandbox.address)
  const { faults } = ordersOf(sandbox.world)
  // Hits only the first loading of the page, so tapping the error message loads the settings.
  faults.push({ path: 'getSingleDeviceNoticeSetting', code: 500, times: 1 })
  await openByName(page, sandbox, 'Alarm notices: one appliance')
  await page.getByText('加载数据失败，请重试').click()
  await expect(turn(page, 'APP 推送')).not.toBeChecked()
  await turn(page, 'APP 推送').click()
  await page.getByText('下一步').click()
  // The switch turns on before it is saved: the failure below must not hit the request that saves it.
  const isSaved = page.waitForResponse(/singleDeviceNoticeSetting/)
  await page.getByText('允许', { exact: true }).click()
  await expect(turn(page, 'APP 推送')).toBeChecked()
  await isSaved
  faults.push({ path: 'singleDeviceNoticeSetting', code: 500, times: 1 })
  await turn(page, '电话报警').click()
  await seeBanner(page, '设置失败，请重试')
  // A switch whose setting couldn't be saved goes back to what the server has.
  await expect(turn(page, '电话报警')).not.toBeChecked()
  await turn(page, '电话报警').click()
  await expect(turn(page, '电话报警')).toBeChecked()

  await page.getByTestId('DEVICE_CONTACTS').click()
  const add = page.getByTestId('ADD_CONTACT')
  await add.click()
  await seeBanner(page, '请输入正确的手机号')
  await page.getByTestId('ALARM_PHONE').fill('13600000045')
  await add.click()
  await expect(page.getByText('+8613600000045')).toBeVisible()
  // The field still holds the number just added, so a second press means a duplicate, not an empty
  // entry.
  await add.click()
  await seeBanner(page, '号码重复')
  await page.getByTestId('DELETE').click()
  await expect(page.getByText('+8613600000045')).toBeHidden()
})
