/*
 * Checks the home page: the cards of the appliances, scenes, the change between homes, share
 * links, the way to the search and pop-ups. The tests change appliances and server answers in the
 * sandbox's world, then wait for the page to follow. Faults without `times` stay in force until
 * the array is emptied or the test ends. Where something must not appear, a test first waits for a
 * fixed time or for another sign that the page has moved on, since a check for absence passes at
 * once on a page that is merely slow.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Page } from '@playwright/test'
import { DEMO_PHONE } from '../sandbox/accounts.ts'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { news } from '../sandbox/resources/announcements.ts'
import {
  applianceOf,
  card,
  changeAccount,
  drag,
  expect,
  logIn,
  openHome,
  openLink,
  readStored,
  seeBanner,
  tap,
  test,
  withStored,
} from './app.ts'

const PUMP = '妈妈的吸奶器'
const MAKER = '小满的冲奶机'

/**
 * The badges are not inside the card's own element, so the search goes one step up to its parent
 * and then down to the icon.
 */
const badge = (page: Page, name: string, picture: string) =>
  card(page, name).locator('..').getByTestId(`home_icon_${picture}`)
const names = (page: Page) => page.getByTestId('DEVICE_NAME')

test('after the log-in the home shows which appliances can be reached, and opens again when no server answers', async ({
  page,
  sandbox,
}) => {
  // Notifications are granted beforehand, along with the agreement to the terms and the country,
  // so that no question about them stands in the way of the log-in.
  const allowed = JSON.stringify({ notifications: 'granted' })
  await withStored(page, { firstUseAppKey: '1', countryCode: 'CN', 'phone.permissions': allowed })
  await page.goto(sandbox.address)
  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, DEMO_PHONE)
  await expect(page.getByTestId('HOME_NAME')).toHaveText('小满的家')
  await expect(names(page)).toHaveText([PUMP, '夜里的暖奶器', MAKER, '奶瓶消毒柜', '办公室的冲奶机'])

  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  await expect(badge(page, PUMP, 'ble_sel')).toBeVisible()
  // Bluetooth reach and network are changed one at a time, and each is restored before the next
  // part, so that a badge can only have changed for one reason.
  all.setReachable(pump, false)
  await expect(badge(page, PUMP, 'ble_offline')).toBeVisible()
  all.setReachable(pump, true)
  await expect(badge(page, PUMP, 'ble_sel')).toBeVisible()

  const { appliance: maker } = applianceOf(sandbox, models.makerN75)
  // Within reach, the phone would connect to the maker over Bluetooth while its network is cut.
  all.setReachable(maker, false)
  const state = card(page, MAKER).getByTestId('DEVICE_STATUS')
  await expect(badge(page, MAKER, 'wifi_sel')).toBeVisible()
  await expect(state).toHaveText('在线')
  all.setNetwork(maker, false)
  await expect(badge(page, MAKER, 'wifi_offline')).toBeVisible()
  await expect(state).toHaveText('离线')
  all.setNetwork(maker, true)
  await expect(badge(page, MAKER, 'wifi_sel')).toBeVisible()

  // The layout is told by the width of a card: more than 300 pixels means the list, less means
  // cards side by side. An element that isn't visible has no box, hence the `?.`.
  const width = async (name: string) => (await card(page, name).boundingBox())?.width
  await page.getByTestId('FILTER_RIGHT_BUTTON').click()
  await page.getByText('列表显示').click()
  await expect.poll(() => width(PUMP)).toBeGreaterThan(300)

  const choose = async (index: number) => {
    await page.getByTestId('HOME_NAME').click()
    await page.getByTestId(`FAMILY_${index}`).click()
  }
  // Sums up what the app has stored as the current home, the number of appliances and whether the
  // scene is among the scenes, so that two moments can be compared with one `toEqual`.
  const stored = async () => {
    const [homes, devices, scenes] = await Promise.all(
      ['homes', 'deviceList', 'scenes'].map((name) => readStored(page, name)),
    )
    return [homes.current, devices.data?.length, JSON.stringify(scenes).includes('小满晚安')]
  }
  // Seven fits the names checked in this test: five in the first home and three in the second,
  // with 办公室的冲奶机 in both, so 5 + 3 - 1.
  await expect.poll(stored).toEqual([expect.any(Number), 7, true])
  const before = await stored()
  await choose(1)
  await expect(page.getByTestId('HOME_NAME')).toHaveText('外公外婆家')
  await expect(names(page)).toHaveText(['外婆家的消毒柜', '外婆家的冲奶机', '办公室的冲奶机'])
  // The list was chosen in the first home only; the second still shows narrow cards, so the choice
  // belongs to a home and not to the whole app.
  await expect.poll(() => width('办公室的冲奶机')).toBeLessThan(300)
  await choose(0)
  await expect(names(page)).toHaveCount(5)

  // The app writes its storage some time after the page has changed. Without this wait the reload
  // could find the second home stored as the current one.
  await expect.poll(stored).toEqual(before)
  // From here on no request gets an answer, so whatever the reloaded page shows comes from the
  // phone's storage, the chosen layout included.
  ordersOf(sandbox.world).faults.push({ path: '/', silent: true })
  await page.reload()
  await expect(page.getByTestId('HOME_NAME')).toHaveText('小满的家')
  await expect(names(page)).toHaveCount(5)
  await expect.poll(() => width(PUMP)).toBeGreaterThan(300)
  await expect(page.getByTestId('SCENE_ITEM_小满晚安')).toBeVisible()
})

test('a tap runs a scene, a long press opens it, and a tap on a card opens its appliance', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  const { appliance: cabinet } = applianceOf(sandbox, models.steriliserH86)
  // The cabinet has to be off at first, or the check after the scene would prove nothing.
  expect(cabinet.points.switch).toBe(false)
  const { faults, calls } = ordersOf(sandbox.world)
  await page.getByTestId('SCENE_ITEM_奶瓶洗香香').click()
  await seeBanner(page, '执行成功')
  expect(cabinet.points.switch).toBe(true)
  // The second scene breaks off after its first step, once only.
  faults.push({ path: '/execute', breakAfter: 1, times: 1 })
  await page.getByTestId('SCENE_ITEM_小满晚安').click()
  await seeBanner(page, '执行失败')
  // Two taps, two calls: up to here the app has not sent the failed scene again by itself.
  expect(calls.filter(({ path }) => path.endsWith('/execute'))).toHaveLength(2)
  // The press rests for 800 ms, which makes it a long one: it opens the scene's page, where the
  // name can be edited.
  await tap(page, page.getByTestId('SCENE_ITEM_小满晚安'), { rest: 800 })
  await expect(page.getByTestId('SCENE_NAME_INPUT')).toHaveValue('小满晚安')
  await page.goBack()

  await card(page, PUMP).click()
  await expect(page).toHaveURL(/TemplateScreen/)
  await page.goBack()
  await expect(card(page, PUMP)).toBeVisible()
})

test('a thumb on the middle of a card opens its appliance, however near its badges are', async ({
  page,
  sandbox,
}) => {
  // A narrow screen makes the cards small, so that a touch with a radius of 14 around the middle
  // comes close to the badges.
  await page.setViewportSize({ width: 360, height: 844 })
  await openHome(page, sandbox)
  for (const name of ['夜里的暖奶器', '办公室的冲奶机']) {
    await tap(page, card(page, name), { radius: 14 })
    await expect(page).toHaveURL(/TemplateScreen/)
    // Each round has to end on the home again, because the next card is looked for there.
    await page.goBack()
    await expect(card(page, name)).toBeVisible()
  }
})

test('the scenes of a home are shown at once after a visit to another home', async ({ page, sandbox }) => {
  const scene = page.getByTestId('SCENE_ITEM_小满晚安')
  const choose = async (index: number, name: string) => {
    await page.getByTestId('HOME_NAME').click()
    await page.getByTestId(`FAMILY_${index}`).click()
    await expect(page.getByTestId('HOME_NAME')).toHaveText(name)
  }
  await openHome(page, sandbox)
  await expect(scene).toBeVisible()
  await choose(1, '外公外婆家')
  await expect(scene).toHaveCount(0)
  // Pushed only after the first home has shown its scenes. On the way back the request for them
  // stays unanswered, so the scene can only come from what the app kept.
  ordersOf(sandbox.world).faults.push({ path: 'manual_scenes', silent: true })
  await choose(0, '小满的家')
  await expect(scene).toBeVisible()
})

test('when the homes can’t be loaded, the page says so beside shared appliances; pulling down loads them and the scenes again', async ({
  page,
  sandbox,
}) => {
  // Without `times` this goes on failing, so the retry button stays until the faults are cleared
  // below.
  ordersOf(sandbox.world).faults.push({ path: 'v2/homes', status: 500 })
  await openHome(page, sandbox)
  await expect(page.getByTestId('RETRY')).toBeVisible()
  await expect(names(page)).toHaveText(['办公室的冲奶机'])
  // Emptying the array in place lifts the fault for the requests that the pull sets off.
  ordersOf(sandbox.world).faults.length = 0
  const lift = await drag(page, 200, 300, 500)
  await lift()
  await expect(names(page)).toHaveCount(5)
  await expect(page.getByTestId('RETRY')).toBeHidden()
  await expect(page.getByTestId('SCENE_ITEM_小满晚安')).toBeVisible()
})

test('a card shows whether its appliance is off, at work, done or faulty', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  const { all, appliance: cabinet } = applianceOf(sandbox, models.steriliserH86)
  const cabinetCard = card(page, '奶瓶消毒柜')
  const fault = cabinetCard.getByTestId('FAULT')
  // Compares the card's first picture with the sandbox's own file for that state, byte for byte as
  // base64. A card that shows the picture of another state therefore fails, even if it looks
  // similar.
  const shows = (state: string) => {
    const file = join(import.meta.dirname, `../sandbox/panels/steriliserH86/card/${state}.png`)
    const address = `data:image/png;base64,${readFileSync(file, 'base64')}`
    return expect(cabinetCard.locator('img').first()).toHaveAttribute('src', address)
  }
  await shows('off')
  all.set(cabinet, { switch: true })
  await shows('working')
  all.set(cabinet, { status: 2 })
  await shows('done')
  // Checked before the fault is set, so that the mark seen next is known to come from `setFault`.
  await expect(fault).toBeHidden()
  all.setFault(cabinet, true)
  await expect(fault).toBeVisible()
  // While the appliance is offline, nobody knows whether the fault is over.
  all.setNetwork(cabinet, false)
  await expect(fault).toBeHidden()
})

test('senseless entries in the servers’ answers break no page', async ({ page, sandbox }) => {
  // The fault has no `times`, so it also meets the requests of the second home and of the MY tab
  // further down.
  ordersOf(sandbox.world).faults.push({ path: '/aep/', odd: true })
  await openHome(page, sandbox)
  await expect(names(page)).toHaveCount(5)
  await expect(page.getByTestId('SCENE_ITEM_小满晚安')).toBeVisible()
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_1').click()
  await expect(names(page)).toHaveText(['外婆家的消毒柜', '外婆家的冲奶机', '办公室的冲奶机'])
  await page.getByTestId('MY_TAB_BUTTON').click()
  await expect(page.getByText('小满妈妈')).toBeVisible()
})

test('before the search for appliances people are led to the settings and permissions that are missing', async ({
  page,
  sandbox,
}) => {
  // Bluetooth is switched off before the app starts; the permissions are left as they are and come
  // up after it.
  await withStored(page, { 'phone.switchedOff': 'bluetooth' })
  await openHome(page, sandbox)
  await page.getByTestId('ADD_DEVICE_CARD').click()
  await expect(page.getByText('添加设备前，请先开启手机蓝牙')).toBeVisible()
  await page.getByText('去开启', { exact: true }).click()
  await page.getByRole('checkbox', { name: '蓝牙' }).check()
  await page.getByRole('button', { name: '返回应用' }).click()

  await expect(page).toHaveURL(/AddDevicePermissionSettings/)
  const missing = page.getByText('去开启', { exact: true })
  // Each permission that is granted takes one 去开启 away: two at first, then one. Waiting for the
  // count before the click keeps `first()` from hitting the row that was just dealt with. After
  // the second grant the app goes on to the search without another press.
  for (const left of [2, 1]) {
    await expect(missing).toHaveCount(left)
    await missing.first().click()
    await page.getByRole('button', { name: '允许', exact: true }).click()
  }
  await expect(page).toHaveURL(/DiscoverDevices/)
})

test('a link that shares an appliance brings up a question', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  // The link is opened only when the home is there, which sets this case apart from the next test,
  // where nobody is logged in yet.
  await expect(names(page).first()).toBeVisible()
  const { host } = new URL(sandbox.address)
  await openLink(page, `TavemiSmartHome://${host}/5a0dbe11/?a=ds&code=12345678&p=11#intent`)
  await expect(page.getByText('收到新的设备分享，要接受分享吗？')).toBeVisible()
  await page.getByText('取消', { exact: true }).click()
  await expect(page.getByText('收到新的设备分享，要接受分享吗？')).toBeHidden()
})

test('a share link that was opened before the log-in brings up its question after it, once', async ({
  page,
  sandbox,
}) => {
  const allowed = JSON.stringify({ notifications: 'granted' })
  await withStored(page, { firstUseAppKey: '1', countryCode: 'CN', 'phone.permissions': allowed })
  await page.goto(sandbox.address)
  await page.getByTestId('CHECK_LICENSE').click()
  const { host } = new URL(sandbox.address)
  // Opened while the log-in page is shown: the app has to keep the link until somebody is logged
  // in.
  await openLink(page, `TavemiSmartHome://${host}/5a0dbe11/?a=ds&code=12345678&p=11#intent`)
  await logIn(page, sandbox, '13800000001')
  const question = page.getByText('收到新的设备分享，要接受分享吗？')
  await expect(question).toBeVisible()
  await page.getByText('取消', { exact: true }).click()
  await expect(question).toBeHidden()
  await changeAccount(page, sandbox, '13800000008')
  // `toBeHidden` passes at once while the question is absent. Without this pause a question that
  // came up late for the second account would go unnoticed.
  await page.waitForTimeout(1500)
  await expect(question).toBeHidden()
})

test('pop-ups come up one after the other, and not again', async ({ page, sandbox }) => {
  news(sandbox.world).announcement = { id: 7, title: '新的一年', content: '祝小满健康长大。' }
  // The report's answer comes a second late, so the order of the pop-ups doesn't depend on it
  // being there first.
  ordersOf(sandbox.world).faults.push({ path: 'suckAnnualReport', delay: 1000 })
  // Has to be in place before the page opens, so that the app reads this date from its very start.
  await page.clock.install({ time: new Date('2026-01-05T10:00:00+08:00') })
  await openHome(page, sandbox)
  const popups = [
    page.getByText('系统升级公告'),
    page.getByText('新的一年'),
    page.getByTestId('ANNUAL_REPORT'),
  ]
  const [night, announcement, report] = popups

  await expect(night).toBeVisible()
  await page.getByTestId('NOT_AGAIN').click()
  await page.getByText('我知道了').click()
  await expect(announcement).toBeVisible()
  // The first pop-up must be gone while the second is shown: they may not lie on top of each
  // other.
  await expect(night).toBeHidden()
  await page.getByText('我知道了').click()
  await report.click()
  await expect(page).toHaveURL(/AnnualReport/)

  await page.goBack()
  await expect(names(page).first()).toBeVisible()
  // Longer than the 1000 ms by which the report is delayed, so a pop-up that came up again would
  // be seen by the loop.
  await page.waitForTimeout(1500)
  for (const popup of popups) await expect(popup).toBeHidden()
})

test('an announcement that arrives while a panel is open waits until the home is shown', async ({
  page,
  sandbox,
}) => {
  news(sandbox.world).announcement = { id: 7, title: '新的一年', content: '祝小满健康长大。' }
  const answer = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: 'announcement/popup', until: answer.promise })
  // Both waits begin before the home opens and are awaited later. Begun after it, they could miss
  // a request that was sent while the page was loading.
  const [request, response] = [page.waitForRequest(/announcement/), page.waitForResponse(/announcement/)]
  await openHome(page, sandbox)
  // The panel may open only once the request is out; otherwise the answer would not arrive during
  // the panel.
  await request
  await card(page, PUMP).click()
  await expect(page).toHaveURL(/TemplateScreen/)
  answer.resolve()
  await response
  // Gives the app half a second to act on the answer before the check that nothing has appeared.
  await page.waitForTimeout(500)
  await expect(page.getByText('新的一年')).toBeHidden()
  await page.goBack()
  await expect(page.getByText('新的一年')).toBeVisible()
})
