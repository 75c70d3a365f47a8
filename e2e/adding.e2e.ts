/*
 * Adds sandbox appliances to a home in the way a user does: search, tap, Wi-Fi password where one
 * is needed, progress, then name and room. Several appliances can be under way at once, so the
 * tests fix the order of events themselves: they hold an appliance back at a stage, do something
 * in the app, and let it go on. Faults and recorded calls are shared through the sandbox's
 * `world`, and the results are checked both on the page and in the rooms that the sandbox keeps.
 * An order of trouble has to be placed before the appliance reaches that stage.
 */
import type { Locator, Page } from '@playwright/test'
import type { Model } from '../sandbox/appliances/appliance.ts'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import type { Stage } from '../sandbox/appliances/stages.ts'
import { ordersOf, type Trouble } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import {
  applianceOf,
  ask,
  card,
  expect,
  inRoom,
  logIn,
  openHome,
  openTab,
  seeBanner,
  test,
  withCaller,
  withStored,
} from './app.ts'

/**
 * Product names as the app shows them. A finished appliance may have a longer name, which is why
 * many checks below only look for one that contains these.
 */
const [PUMP, MAKER, STERILISER] = ['轻韵®吸奶器75系列', '智能泡奶机N64', '弯月全能H86']

/** Opens the search, on a phone that has allowed all that it needs. */
async function search(page: Page, sandbox: Sandbox, stored: Record<string, string> = {}) {
  // Stored before the home opens, so the app already starts with these permissions. An entry of
  // the same name in `stored` replaces them.
  const allowed = { location: 'granted', bluetooth: 'granted', notifications: 'blocked' }
  await withStored(page, { 'phone.permissions': JSON.stringify(allowed), ...stored })
  await openHome(page, sandbox)
  await page.getByTestId('ADD_DEVICE_CARD').click()
}

/** The icon of a found appliance, which starts adding it. */
const found = (page: Page, name: string) => page.getByTestId('FOUND_DEVICE').and(page.getByLabel(name))
/** Opens the list of found appliances again, which a tap on one of them has closed. */
const openList = (page: Page) => page.getByText(/已发现\d台设备/).click()

/**
 * Writing to localStorage raises no storage event in the window that writes, so an event of its
 * own tells the app about the change.
 */
const switchOff = (page: Page, names: string) =>
  page.evaluate((off) => {
    localStorage.setItem('phone.switchedOff', off)
    dispatchEvent(new Event('phone.switchedOff'))
  }, names)

function setMakerReachable(sandbox: Sandbox, reachable: boolean) {
  const { all, appliance } = applianceOf(sandbox, models.makerN64)
  all.setReachable(appliance, reachable)
}

/**
 * Takes a locator as well as a page, for cases where a second password field lies on a page below
 * and only the one in a dialog is meant.
 */
async function giveWifi(page: Page | Locator, password: string) {
  await page.getByTestId('WIFI_PASSWORD').fill(password)
  await page.getByTestId('WIFI_CONFIRM').click()
}

/** Goes back from the page with the first appliance's progress, and starts adding another one. */
async function chooseAnother(page: Page, name: string) {
  // Going back doesn't stop the first appliance from being added. The next one starts without a
  // password dialog, because a pump needs no Wi-Fi and the others use the password typed before;
  // this helper therefore doesn't suit the first appliance that needs one.
  await page.goBack()
  await openList(page)
  await found(page, name).click()
  await expect(page).toHaveURL(/ConnectProgress|WifiConfigProgress/)
}

/** Starts adding the formula maker, and waits for the page with its progress. */
async function beginMaker(page: Page, sandbox: Sandbox, password = 'sleep-tight') {
  // The default is the password that the sandbox's Wi-Fi accepts; tests of a wrong one pass
  // `sleep-tigth`, with two letters swapped.
  await search(page, sandbox)
  await found(page, MAKER).click()
  await giveWifi(page, password)
  await expect(page).toHaveURL(/WifiConfigProgress/)
}

test('one tap adds a pump to the home, without a question', async ({ page, sandbox }) => {
  await search(page, sandbox)
  await found(page, PUMP).click()
  // Adding runs through several stages, which can take longer than Playwright's usual wait for an
  // expectation.
  await expect(card(page, PUMP)).toBeVisible({ timeout: 30_000 })
  // Nobody chose a room, so the pump is listed under the whole home.
  expect(inRoom(sandbox, '全屋')).toEqual([PUMP])
})

test('a formula maker is added after a mistyped Wi-Fi password was corrected, and gets a room', async ({
  page,
  sandbox,
}) => {
  await search(page, sandbox)
  await found(page, MAKER).click()
  await giveWifi(page, 'sleep-tigth')
  await page.getByText('更换网络').waitFor({ timeout: 30_000 })
  await expect(page.getByText('Wi-Fi密码错误').first()).toBeVisible()
  await page.getByText('更换网络').click()
  await expect(page.getByTestId('WIFI_PASSWORD')).toHaveAttribute('type', 'password')
  await giveWifi(page, 'sleep-tight')
  await page.getByText('下一步').click({ timeout: 30_000 })
  await page.getByText('厨房', { exact: true }).click()
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, MAKER)).toBeVisible()
  // The demo home has another appliance in this room, so the check asks for the maker among others
  // instead of an exact list.
  expect(inRoom(sandbox, '厨房')).toContain(MAKER)
})

test('a mistyped Wi-Fi password is reported for each chosen appliance by name, and corrected for the tapped one', async ({
  page,
  sandbox,
}) => {
  // Held back until the steriliser is chosen, too: otherwise the wrong password could be reported
  // before there are two appliances to report.
  const goOn = holdBack(sandbox, models.makerN64)
  await beginMaker(page, sandbox, 'sleep-tigth')
  await chooseAnother(page, STERILISER)
  await page.goBack()
  goOn()
  await seeBanner(page, `${MAKER}Wi-Fi密码错误`)
  await seeBanner(page, `${STERILISER}Wi-Fi密码错误`)
  await openList(page)
  await found(page, MAKER).click()
  await giveWifi(page, 'sleep-tight')
  await page.goBack()
  await openList(page)
  await expect(found(page, MAKER)).toHaveAccessibleName(/添加成功/, { timeout: 30_000 })
  // The new password was meant for the maker alone, so the steriliser keeps its error until it is
  // tapped itself.
  await expect(found(page, STERILISER)).toHaveAccessibleName(/Wi-Fi密码错误/)
})

test('the search pauses while Bluetooth or location is off, and its list can be closed and opened', async ({
  page,
  sandbox,
}) => {
  await search(page, sandbox)
  await expect(found(page, PUMP)).toBeVisible()
  for (const [name, tip] of [
    ['bluetooth', '请开启手机蓝牙'],
    ['location', '请开启手机定位服务'],
  ]) {
    // Each service is switched off by itself and on again before the next one, so each tip can
    // only come from its own cause.
    await switchOff(page, name)
    await expect(page.getByText(tip)).toBeVisible()
    await expect(found(page, PUMP)).toBeHidden()
    await switchOff(page, '')
    await expect(found(page, PUMP)).toBeVisible()
  }
  await page.getByLabel('关闭').click({ position: { x: 20, y: 20 } })
  await expect(found(page, PUMP)).toBeHidden()
  await page.getByText(/已发现\d台设备/).click()
  await expect(found(page, PUMP)).toBeVisible()
})

/** Orders trouble for a new appliance of this model, once, at one stage of being added. */
function orderTrouble({ world }: Sandbox, model: Model, stage: Stage, fault: Trouble) {
  // Finds an appliance that nobody owns, so it must be called before the appliance is bound. Its
  // id is part of the path, which keeps trouble for one appliance away from the others. `fault` is
  // spread last and may replace `times`.
  const { id } = [...appliances(world).all.values()].find((one) => one.model === model && !one.owner)!
  ordersOf(world).faults.push({ path: `settingUp/${id}/${stage}`, times: 1, ...fault })
}

/** Holds an appliance back at one stage of being added, usually while it joins the Wi-Fi. */
function holdBack(sandbox: Sandbox, model: Model, stage: Stage = 'router') {
  // The stage stays open until the returned function resolves this promise. If a test never calls
  // it, the appliance is stuck there for the rest of that test.
  const answer = Promise.withResolvers<void>()
  orderTrouble(sandbox, model, stage, { until: answer.promise })
  return () => answer.resolve()
}

test('the first of two chosen appliances can be named while the second is added, which a banner reports', async ({
  page,
  sandbox,
}) => {
  // Each appliance has a hold of its own, so the maker can finish while the steriliser is still on
  // its way.
  const [goOn, goOnToo] = [holdBack(sandbox, models.makerN64), holdBack(sandbox, models.steriliserH86)]
  await beginMaker(page, sandbox)
  await chooseAnother(page, STERILISER)
  await page.goBack()
  goOn()
  await page.getByText('完成', { exact: true }).last().click()
  // One text box, for the maker's name. The same count after the banner shows that the steriliser
  // didn't push a second field into a page that is already being filled in.
  await expect(page.getByRole('textbox')).toHaveCount(1)
  goOnToo()
  await seeBanner(page, `${STERILISER}绑定成功`)
  await expect(page.getByRole('textbox')).toHaveCount(1)
  await page.getByText('下一步').click()
  await page.getByText('厨房', { exact: true }).click()
  await page.getByText('完成', { exact: true }).last().click()
  await expect(card(page, MAKER)).toBeVisible()
  // The maker went to the chosen kitchen. The steriliser was only reported by a banner, so it has
  // no room and must be the only entry under the whole home.
  expect([inRoom(sandbox, '厨房'), inRoom(sandbox, '全屋')]).toEqual([
    expect.arrayContaining([MAKER]),
    [expect.stringContaining(STERILISER)],
  ])
})

test('once a pump is added the home opens; banners name the appliances that were chosen with it, added or refused', async ({
  page,
  sandbox,
}) => {
  const [goOn, goOnToo] = [holdBack(sandbox, models.makerN64), holdBack(sandbox, models.steriliserH86)]
  // A second order for the same maker: it first waits at the Wi-Fi stage, and once released it is
  // refused at binding. The stages have different paths, so the orders don't use each other up.
  orderTrouble(sandbox, models.makerN64, 'bind', { code: 500, message: '服务器忙，请稍后再试' })
  await beginMaker(page, sandbox)
  await chooseAnother(page, STERILISER)
  await chooseAnother(page, PUMP)
  goOn()
  await seeBanner(page, `${MAKER}服务器忙`)
  // The home opens for the pump although the steriliser is still held back; its banner has to
  // appear there.
  await expect(card(page, PUMP)).toBeVisible({ timeout: 30_000 })
  goOnToo()
  await seeBanner(page, `${STERILISER}绑定成功`)
  expect(inRoom(sandbox, '全屋')).toEqual([PUMP, expect.stringContaining(STERILISER)])
})

test('“done” explains why the only chosen appliance wasn’t added', async ({ page, sandbox }) => {
  const goOn = holdBack(sandbox, models.makerN64)
  orderTrouble(sandbox, models.makerN64, 'bind', { code: 500, message: '服务器忙，请稍后再试' })
  await beginMaker(page, sandbox)
  // Leaves the progress page before the failure happens, so the reason is still to be shown when
  // “done” is pressed in the list.
  await page.goBack()
  goOn()
  await page.getByText('完成', { exact: true }).last().click()
  await expect(page).toHaveURL(/ConfigDeviceFail/)
  await expect(page.getByText('服务器忙').last()).toBeVisible()
})

test('an appliance that is lost while the Wi-Fi password is typed is reported, and added by the next tap', async ({
  page,
  sandbox,
}) => {
  await search(page, sandbox)
  await found(page, MAKER).click()
  // Typed but not confirmed yet: the appliance has to disappear between these two steps.
  await page.getByTestId('WIFI_PASSWORD').fill('sleep-tight')
  const total = page.getByText(/已发现\d台设备/)
  const before = await total.innerText()
  setMakerReachable(sandbox, false)
  // A changed count proves that the app has noticed the loss. Confirming earlier could start
  // adding an appliance that still seems to be there.
  await expect(total).not.toHaveText(before)
  await page.getByTestId('WIFI_CONFIRM').click()
  await seeBanner(page, `${MAKER}找不到设备`)
  setMakerReachable(sandbox, true)
  await total.click()
  await found(page, MAKER).click()
  // This tap leads straight to the progress, without a password dialog: the password confirmed
  // before the loss is used.
  await expect(page).toHaveURL(/WifiConfigProgress/)
})

test('an appliance that is set up again for a new router keeps its name and its room', async ({
  page,
  sandbox,
}) => {
  // This maker already has an owner, a name and a room. The search lists it under its own name,
  // not under the product's.
  const { all, appliance } = applianceOf(sandbox, models.makerN75)
  all.join(appliance, '')
  await search(page, sandbox)
  await found(page, '小满的冲奶机').click()
  await giveWifi(page, 'sleep-tight')
  await page.getByText('下一步').click({ timeout: 30_000 })
  // No room is chosen here, so the kitchen checked below can only be the one it had before.
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, '小满的冲奶机')).toBeVisible()
  expect(inRoom(sandbox, '厨房')).toContain('小满的冲奶机')
})

test('a member of the home brings its formula maker into another Wi-Fi, which doesn’t bind it again', async ({
  page,
  sandbox,
}) => {
  const { all, appliance } = applianceOf(sandbox, models.makerN75)
  const allowed = { location: 'granted', bluetooth: 'granted', notifications: 'blocked' }
  await withStored(page, { 'phone.permissions': JSON.stringify(allowed) })
  // Prepares for `ask`, with which the test sends a request as the maker's own panel would.
  await withCaller(page, 'com.tavemi.rn.paonaiji.8026.1')
  // Logs in with a number other than the default one, since this is about a member of the home.
  await openHome(page, sandbox, '13800000002')
  await card(page, '小满的冲奶机').click()
  all.join(appliance, '')
  await ask(page, 'getToConfigWifi')
  await giveWifi(page, 'sleep-tight')
  await page.getByRole('checkbox').click()
  await page.getByTestId('TO_CONNECT').click()
  await found(page, '小满的冲奶机').click()
  await page.getByTestId('NEXT_STEP').click({ timeout: 30_000 })
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, '小满的冲奶机')).toBeVisible()
  expect(appliance.ssid).toBe('Home')
  // Binding again would show up as a call of `addDevice`, even if the server refused it. The
  // network checked above proves that the appliance did get through its set-up.
  expect(ordersOf(sandbox.world).calls.filter(({ path }) => path.includes('addDevice'))).toEqual([])
})

test('an appliance that is being added isn’t bound to the next account that logs in', async ({
  page,
  sandbox,
}) => {
  const goOn = holdBack(sandbox, models.makerN64)
  await beginMaker(page, sandbox)
  const { faults, calls } = ordersOf(sandbox.world)
  // One request is answered with this code, after which the app shows the log-in page. The
  // `online` event makes the app send such a request without a tap.
  faults.push({ path: '/aep/', code: 526, times: 1 })
  await page.evaluate(() => dispatchEvent(new Event('online')))
  await expect(page).toHaveURL(/Login/)
  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, '13900000009')
  await expect(page).toHaveURL(/Main|HomeStack|ProfileSetup/)
  // Released only when the next account is logged in; a binding that was still pending would now
  // go to the wrong person.
  goOn()
  // A fixed wait, because polling for something that must not happen would succeed at once.
  await page.waitForTimeout(2000)
  expect(calls.filter(({ path }) => path.includes('addDevice'))).toEqual([])
})

/** Renames an appliance on the page of all appliances. */
async function rename(page: Page, name: string, newName: string) {
  // Starts from a page with the tabs and ends on the home tab. The card with the new name is
  // awaited before going back, so the change isn't cut short.
  await openTab(page, 'MY')
  await page.getByText('设备管理').click()
  await page.getByTestId(`CARD_${name}`).getByTestId('EDIT_NAME').click()
  await page.getByTestId('DEVICE_NAME_INPUT').fill(newName)
  await page.getByText('确定', { exact: true }).click()
  await expect(page.getByTestId(`CARD_${newName}`)).toBeVisible()
  await page.goBack()
  await openTab(page, 'HOME')
}

test('three chosen appliances get into the home they were chosen for, even if another home is opened and one is renamed meanwhile', async ({
  page,
  sandbox,
}) => {
  const [goOn, goOnToo] = [holdBack(sandbox, models.makerN64), holdBack(sandbox, models.steriliserH86)]
  // The pump is held at binding, not at the Wi-Fi like the other two, so it can be released first
  // while they still wait.
  const bind = holdBack(sandbox, models.pump75, 'bind')
  await search(page, sandbox)
  await found(page, PUMP).click()
  await expect(page).toHaveURL(/ConnectProgress/)
  await page.goBack()
  await openList(page)
  // The maker is the first here to need Wi-Fi, so a password dialog comes before its progress
  // page, which `chooseAnother` doesn't expect.
  await found(page, MAKER).click()
  await giveWifi(page, 'sleep-tight')
  await chooseAnother(page, STERILISER)
  await page.goBack()
  // Leaves the search altogether; the three appliances are added on while the home is open.
  await page.getByLabel('返回').last().click()
  await expect(page.getByTestId('HOME_NAME')).toBeVisible()
  bind()
  await seeBanner(page, `${PUMP}绑定成功`)
  // Kept for the end of the test, where a field with this address would mean that the pump is to
  // be named a second time.
  const { mac } = applianceOf(sandbox, models.pump75).appliance
  // The full name is read from the sandbox, since renaming finds the card by its exact name.
  const first = inRoom(sandbox, '全屋')![0]
  expect(first).toContain(PUMP)
  await rename(page, first, '左边的吸奶器')
  await page.getByTestId('HOME_NAME').click()
  // Another home is open before the last two are bound. An app that looked up the home only at
  // binding would put them there.
  await page.getByTestId('FAMILY_1').click()
  goOn()
  await seeBanner(page, `${MAKER}绑定成功`)
  goOnToo()
  await seeBanner(page, `${STERILISER}绑定成功`)
  expect(inRoom(sandbox, '全屋')).toEqual([
    '左边的吸奶器',
    expect.stringContaining(MAKER),
    expect.stringContaining(STERILISER),
  ])

  // Appliances that are in the home already have their names: nobody is asked for another one.
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_0').click()
  const { all, appliance } = applianceOf(sandbox, models.steriliserH86)
  // Without its owner the steriliser can be added once more, while the renamed pump stays in the
  // home.
  all.revoke(appliance, appliance.owner!)
  all.join(appliance, '')
  await page.getByTestId('ADD_DEVICE_CARD').click()
  await found(page, STERILISER).click()
  await giveWifi(page, 'sleep-tight')
  await expect(page.getByRole('textbox')).toHaveCount(1, { timeout: 30_000 })
  await expect(page.getByTestId(`DEVICE_NAME_${mac}`)).toHaveCount(0)
  await page.getByText('下一步').click()
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, '左边的吸奶器')).toBeVisible()
})

test('an appliance that has joined the Wi-Fi, but wasn’t bound since the app was ended, can still be added', async ({
  page,
  sandbox,
}) => {
  const { all, appliance } = applianceOf(sandbox, models.makerN64)
  // On the Wi-Fi but without an owner: the state an appliance is left in when the app ends between
  // joining and binding.
  all.join(appliance, 'Home')
  await search(page, sandbox)
  await found(page, MAKER).click()
  await giveWifi(page, 'sleep-tight')
  await expect(page.getByText('下一步')).toBeVisible({ timeout: 30_000 })
})

test('a name that the server refuses is reported on the room’s page, and the next press saves it', async ({
  page,
  sandbox,
}) => {
  await beginMaker(page, sandbox)
  const name = page.getByRole('textbox', { name: '设备名称' })
  // The field appears only once the maker is added, hence the long wait.
  await name.fill('夜里的冲奶机', { timeout: 30_000 })
  // Two requests to save the name fail, then the order is used up and a later one succeeds.
  ordersOf(sandbox.world).faults.push({ path: 'v2/users/devices', method: 'PUT', code: 500, times: 2 })
  await page.getByText('下一步').click()
  await page.getByTestId('COMPLETED').click()
  await seeBanner(page, '重命名失败')
  await page.getByTestId('COMPLETED').click()
  await expect(card(page, '夜里的冲奶机')).toBeVisible()
})

test('when Bluetooth is switched off, the page of an appliance that still waits its turn says so, too', async ({
  page,
  sandbox,
}) => {
  // Never released, so the maker blocks the queue and the steriliser, whose page is in front,
  // hasn't begun when Bluetooth goes off.
  holdBack(sandbox, models.makerN64)
  await beginMaker(page, sandbox)
  await chooseAnother(page, STERILISER)
  await switchOff(page, 'bluetooth')
  await expect(page).toHaveURL(/ConfigDeviceFail/)
  await expect(page.getByText('请开启手机蓝牙').last()).toBeVisible()
})

/** Chooses the formula maker in the catalogue, types this Wi-Fi password, and opens the search for such makers. */
async function searchOneKind(page: Page, sandbox: Sandbox, password: string) {
  await search(page, sandbox)
  // Waits until the search has found the maker, so the catalogue is opened from a search that
  // works.
  await expect(found(page, MAKER)).toBeVisible()
  await page.getByLabel('关闭').click({ position: { x: 20, y: 20 } })
  await page.getByText('手动添加 >').click()
  await page.getByTestId('SEARCH').click()
  await page.getByTestId('SEARCH_TEXT').fill('N64')
  await page.getByTestId('PRODUCT').filter({ hasText: MAKER, visible: true }).click()
  await giveWifi(page, password)
  await page.getByRole('checkbox').click()
  await page.getByTestId('TO_CONNECT').click()
  await expect(page).toHaveURL(/DiscoverDevice$/)
}

test('an appliance from the catalogue asks for another Wi-Fi password after a wrong one, also after a step back', async ({
  page,
  sandbox,
}) => {
  await searchOneKind(page, sandbox, 'sleep-tigth')
  // The general search lies below and may show the same icon, so the last one is tapped.
  await found(page, MAKER).last().click()
  await page.getByText('更换网络').waitFor({ timeout: 30_000 })
  // After the step back a tap must ask for the password again and not repeat the wrong one.
  await page.goBack()
  await found(page, MAKER).last().click()
  // Only in the dialog: the page on which the first password was typed lies below.
  await giveWifi(page.getByRole('dialog'), 'sleep-tight')
  await expect(page.getByTestId('NEXT_STEP')).toBeVisible({ timeout: 30_000 })
})

test('the search for a product from the catalogue pauses while Bluetooth is off, too', async ({
  page,
  sandbox,
}) => {
  await searchOneKind(page, sandbox, 'sleep-tight')
  await switchOff(page, 'bluetooth')
  await expect(page.getByText('请开启手机蓝牙').last()).toBeVisible()
})

type Step = (page: Page, sandbox: Sandbox) => unknown
/**
 * One object for the table and the check: the test compares `says` with it by identity, so an
 * equal pattern written out in the table wouldn't match.
 */
const POWER = /请确认设备已通电/

/**
 * What goes wrong, for the title; the text the failure page shows; how the trouble begins; and how
 * it ends. The last row needs no end, because its order applies to one request only.
 */
const troubles: [what: string, says: string | RegExp, begin: Step, end?: Step][] = [
  [
    'Bluetooth is switched off',
    '请开启手机蓝牙',
    (page) => switchOff(page, 'bluetooth'),
    (page) => switchOff(page, ''),
  ],
  [
    'the appliance is lost',
    POWER,
    (_, sandbox) => setMakerReachable(sandbox, false),
    (_, sandbox) => setMakerReachable(sandbox, true),
  ],
  [
    'the server stays silent',
    '绑定失败',
    (_, { world }) => ordersOf(world).faults.push({ path: 'addDevice', times: 1, silent: true }),
  ],
]

for (const [what, says, begin, end] of troubles) {
  test(`when ${what}, the page says so, and the next try adds the appliance`, async ({ page, sandbox }) => {
    const goOn = holdBack(sandbox, models.makerN64)
    await beginMaker(page, sandbox)
    // The trouble is in place before the maker may go on, so it always strikes while the maker is
    // being added.
    await begin(page, sandbox)
    goOn()
    await expect(page).toHaveURL(/ConfigDeviceFail/, { timeout: 30_000 })
    await expect(page.getByText(says).last()).toBeVisible()
    // The advice to check the power belongs to a lost appliance: one such text there, none for
    // Bluetooth or a silent server.
    await expect(page.getByText(POWER)).toHaveCount(says === POWER ? 1 : 0)
    await end?.(page, sandbox)
    await page.getByTestId('BACK_TO_RETRY').click()
    await found(page, MAKER).click()
    // Confirmed without typing, since the dialog still holds the password from the first try.
    await page.getByTestId('WIFI_CONFIRM').click()
    await expect(page.getByText('下一步')).toBeVisible({ timeout: 30_000 })
  })
}
