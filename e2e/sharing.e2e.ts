/*
 * Plays the sharing of appliances from both ends: the owner works in `page`, and where a recipient
 * has to act, a second phone from `anotherPhone` logs in as `GRANDMA`. Both talk to one sandbox,
 * and the tests reach into its world directly to add accounts, appliances and groups, to hold or
 * fail answers, and to read the resulting shares and offers. The screens retry until they match,
 * but reads of the world happen once, so a visible result on a page is awaited before them.
 */
import type { Page } from '@playwright/test'
import { accounts } from '../sandbox/accounts.ts'
import { models } from '../sandbox/appliances/models.ts'
import { homes } from '../sandbox/homes.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { news } from '../sandbox/resources/announcements.ts'
import { shares } from '../sandbox/shares.ts'
import {
  anotherPhone,
  applianceOf,
  card,
  expect,
  hadBanner,
  logIn,
  openHome,
  openTab,
  seeBanner,
  test,
} from './app.ts'

/**
 * The added account and the log-in on the second phone both use this number, so it must stay the
 * same for both.
 */
const GRANDMA = '13800000003'
/**
 * It goes into test ids and, unescaped, into regular expressions, so a name with characters such
 * as brackets or dots would change what is matched.
 */
const MAKER = '小满的冲奶机'

/**
 * Has to run before anybody logs in as `GRANDMA`. The returned account holds the `uid` by which
 * tests find her row and her shares.
 */
const addGrandma = ({ world }: Parameters<typeof applianceOf>[0]) =>
  accounts(world).add({ phone: GRANDMA, nickName: '外婆', homeName: '外婆的家', profileDone: true })

/**
 * Starts at the tabs, so a test that is on some other page goes to '/' first. SHARE is looked up
 * inside the appliance's card because other elements carry the same test id.
 */
async function openUsers(page: Page) {
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_DEVICE_MANAGE').click()
  await page.getByTestId(`CARD_${MAKER}`).getByTestId('SHARE').click()
}

/** Opens a page that nothing in the app leads to. */
async function openExample(page: Page, title: string) {
  // This is a full page load: whatever the app held in memory is gone, and the page must get its
  // data from storage or the server.
  await page.goto('/Developer')
  await page.getByText(title).click()
}
const openShares = (page: Page) => openExample(page, 'Shared appliances')

test('an owner shares a formula maker by link, changes what may be done with it, and ends it', async ({
  page,
  browser,
  sandbox,
}) => {
  const { uid } = addGrandma(sandbox)
  await openHome(page, sandbox)
  await openUsers(page)
  await expect(page.getByText('还未分享给任何好友')).toBeVisible()
  await page.getByTestId('SHARE_DEVICE').click()
  // Zero people is refused and the dialog stays open, whereas the emptied field below is accepted
  // by the same button.
  await page.getByTestId('PEOPLE').fill('0')
  // Several elements may have this test id at once, and a click on an ambiguous locator throws;
  // `last()` takes the latest one in the document.
  await page.getByTestId('SHARE').last().click()
  await seeBanner(page, '人数不能为0')
  await page.getByTestId('PEOPLE').fill('')
  await expect(page.getByTestId('ROLE')).toContainText('只读权限')
  await page.getByTestId('UNTIL_DATE').click()
  // Takes the date from the page instead of computing it, so the test holds on any day. The
  // pattern picks the first run of digits and hyphens, and `day` is then compared with both the
  // guest's list and the stored share.
  const [day] = (await page.getByTestId('LAST_DAY').textContent())!.match(/[\d-]+/)!
  await page.getByTestId('SHARE').last().click()
  await page.getByTestId('COPY').click()
  const [link] = (await page.getByText(/https?:/).textContent())!.match(/https?:\S+/)!

  const guest = await anotherPhone(browser)
  // The guest is logged in before the link is opened, so that the acceptance belongs to her
  // account.
  await openHome(guest, sandbox, GRANDMA)
  await guest.goto(link)
  await expect(guest.getByText('可以查看，不能控制')).toBeVisible()
  await guest.getByText('在这个浏览器里接受').click()
  // Without `exact`, a text locator also matches longer texts that contain these characters.
  await guest.getByText('确定', { exact: true }).click()
  await seeBanner(guest, '成功')
  await expect(card(guest, MAKER)).toBeVisible()
  await openShares(guest)
  await guest.getByText('分享给我的').click()
  const received = guest.getByRole('button', { name: new RegExp(MAKER) })
  await expect(received).toContainText('只读')
  await expect(received).toContainText(`至 ${day} 有效`)

  // The owner's page still shows the dialog with the link; it has to be closed before going back
  // to the list of users.
  await page.getByText('关闭', { exact: true }).click()
  await page.goBack()
  // A locator is looked up anew at each use, so this one also serves on the page of shares and
  // after the reload further down.
  const person = page.getByTestId(`USER_${uid}`)
  await person.getByTestId('EDIT_REMARK').click()
  // The blanks around the remark are dropped: ' 奶奶 ' is stored as '奶奶'.
  await page.getByTestId('REMARK').fill(' 奶奶 ')
  await page.getByText('确定', { exact: true }).click()
  await expect(person).toContainText('奶奶')
  // A function, because the share is changed later and each check needs its state at that moment.
  const share = () =>
    shares(sandbox.world)
      .all()
      .find(({ userId }) => userId === uid)
  // Role 1 is the read-only right that was preset, and the share lasts to the last second of the
  // chosen day.
  expect(share()).toMatchObject({ remark: '奶奶', roleType: 1, expiresTime: `${day} 23:59:59` })

  await openShares(page)
  await page.getByRole('button', { name: new RegExp(`${MAKER}.*1人`) }).click()
  await person.getByTestId('EDIT_SHARE').click()
  await page.getByTestId('ROLE').click()
  await page.getByText('控制权限', { exact: true }).click()
  await page.getByText('保存', { exact: true }).click()
  await page.getByTestId('SAVE').click()
  // The page has to show the new right first, since `share()` doesn't wait for the change to
  // arrive.
  await expect(person).toContainText('可控')
  // Changing the right to 2 must leave the remark and the end date alone.
  expect(share()).toMatchObject({ remark: '奶奶', roleType: 2, expiresTime: `${day} 23:59:59` })

  await page.goto('/')
  await openUsers(page)
  await person.getByTestId('END_SHARE').click()
  await page.getByText('确定', { exact: true }).click()
  await expect(page.getByText('还未分享给任何好友')).toBeVisible()
  await guest.goto('/')
  // A page that hasn't rendered yet has no cards either, so the count of 0 below would mean
  // nothing without this wait.
  await expect(guest.getByTestId('HOME_NAME')).toBeVisible()
  await expect(card(guest, MAKER)).toHaveCount(0)
})

test('sharing a group shares all appliances in it', async ({ page, browser, sandbox }) => {
  addGrandma(sandbox)
  const { all, appliance: first } = applianceOf(sandbox, models.makerN75)
  // It gets no name here, and its card is expected as Dev-7512, after the last four digits of this
  // `mac`.
  const second = all.add({
    mac: 'A4C138007512',
    model: models.makerN75,
    users: { 1001: 'owner' },
    ssid: 'home',
  })
  const snos = [first.sno, second.sno]
  const group = { id: 7, name: '两台冲奶机', snos, gwDid: '', multicastId: '' }
  // The group is put into the world before the app starts, so the first loading of the home
  // already brings it.
  homes(sandbox.world).of('1001')[0].rooms[0].groups.push(group)
  await openHome(page, sandbox)
  await card(page, group.name).click()
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId('设备分享').click()
  await page.getByTestId('SHARE').last().click()
  await page.getByTestId('QRCODE').click()
  await expect(page.getByTestId('QR_CODE')).toBeVisible()

  const guest = await anotherPhone(browser)
  await openHome(guest, sandbox, GRANDMA)
  // Reads the code of the newest offer from the world instead of decoding the picture. The QR code
  // must be visible by then, as this read doesn't wait.
  const { code } = shares(sandbox.world).offers.at(-1)!
  await guest.goto(`/aep/app/any/shareDevice/index.html?shareId=${code}`)
  // An announcement comes meanwhile, and waits until the dialog of the invitation is closed.
  news(sandbox.world).announcement = { id: 7, title: '新的一年', content: '祝小满健康长大。' }
  // Registered before the tap that may trigger the request; a response that came earlier would be
  // missed.
  const response = guest.waitForResponse('**/announcement/popup')
  await guest.getByText('在这个浏览器里接受').click()
  await response
  await guest.getByText('确定', { exact: true }).click()
  // This button belongs to the announcement and can be reached after the invitation's dialog was
  // confirmed.
  await guest.getByText('我知道了').click()
  // One code brought both members of the group.
  await expect(card(guest, MAKER)).toBeVisible()
  await expect(card(guest, 'Dev-7512')).toBeVisible()
})

test('selecting a home selects its rooms and appliances, and after the shares were ended none is selected', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openShares(page)
  // Anchored at the start, because a row's accessible name may go on after the name itself.
  const row = (name: string) => page.getByRole('checkbox', { name: new RegExp(`^${name}`) })
  const checked = (...names: string[]) =>
    Promise.all(names.map((name) => expect(row(name)).toHaveAttribute('aria-checked', 'true')))
  // Demands exactly 'false', so a half-selected row reported as 'mixed' would fail.
  const open = (...names: string[]) =>
    Promise.all(names.map((name) => expect(row(name)).toHaveAttribute('aria-checked', 'false')))

  await page.getByTestId('MANAGE').click()
  await row('小满的家').click()
  await checked('小满的家', '厨房', '婴儿房', MAKER)
  // Taking one appliance out unticks its room and the home above it, but neither the other room
  // nor the other appliances. Putting it back ticks both again.
  await row(MAKER).click()
  await open('小满的家', '厨房', MAKER)
  await checked('婴儿房', '奶瓶消毒柜')
  await row(MAKER).click()
  await checked('小满的家', '厨房')
  await row('婴儿房').click()
  await open('小满的家', '婴儿房')

  // Selected appliances are visible, also in a room that was folded meanwhile.
  await page.getByTestId('CANCEL').click()
  // Folding is done outside of the selection mode, where the rows are buttons and not checkboxes.
  await page.getByRole('button', { name: '厨房' }).click()
  await expect(page.getByRole('button', { name: MAKER })).toHaveCount(0)
  // The selection outlives CANCEL: these two are still ticked, though 婴儿房 was taken out.
  await page.getByTestId('MANAGE').click()
  await checked(MAKER, '奶瓶消毒柜')
  await page.getByTestId('STOP_SHARE').click()
  await page.getByText('确定', { exact: true }).click()
  await page.getByTestId('MANAGE').click()
  await open('厨房')
  await expect(page.getByTestId('SHARE')).toBeDisabled()
})

test('a share by account and one by QR code give the rights that were chosen', async ({
  page,
  browser,
  sandbox,
}) => {
  const { uid } = addGrandma(sandbox)
  await openHome(page, sandbox)
  await openExample(page, 'Share an appliance: by account')
  // No account has this number, so the invitation is refused and the form stays for the second
  // try.
  await page.getByTestId('PHONE_OR_EMAIL').fill('13800000009')
  await page.getByTestId('SEND').click()
  await seeBanner(page, '该账号尚未注册')
  await page.getByTestId('PHONE_OR_EMAIL').fill(GRANDMA)
  await page.getByTestId('SEND').click()
  await seeBanner(page, '邀请已发送')
  await expect(page.getByTestId('SEND')).toHaveCount(0)
  await page.goto('/sandbox')
  // The sandbox's own page accepts for her, so no second phone is needed yet. Once the entry is
  // gone, the share can be read.
  await page.getByText('Accept for 外婆').click()
  await expect(page.getByText('Accept for 外婆')).toHaveCount(0)
  const given = () =>
    shares(sandbox.world)
      .all()
      .filter(({ userId }) => userId === uid)
  // Comparing with an array also fixes its length: there is exactly one share. The test entered
  // neither right nor date; both come with the example page.
  expect(given()).toMatchObject([{ roleType: 1, expiresTime: '2099-01-01 23:59:59' }])

  await page.goto('/')
  await openUsers(page)
  await page.getByTestId('SHARE_DEVICE').click()
  await page.getByTestId('SHARE').last().click()
  await page.getByTestId('QRCODE').click()
  await expect(page.getByTestId('QR_CODE')).toBeVisible()
  const { code } = shares(sandbox.world).offers.at(-1)!
  const guest = await anotherPhone(browser)
  await openHome(guest, sandbox, GRANDMA)
  // Opens the code's link, as a phone's own camera does.
  await guest.goto(`/aep/app/any/shareDevice/index.html?shareId=${code}`)
  await guest.getByText('在这个浏览器里接受').click()
  await guest.getByText('确定', { exact: true }).click()
  await expect(card(guest, MAKER)).toBeVisible()
  // The second share stands beside the first instead of replacing it. Her deletion below takes
  // away one of the two.
  expect(given()).toHaveLength(2)

  await openTab(guest, 'MY')
  await guest.getByTestId('MY_SCREEN_DEVICE_MANAGE').click()
  const sharedCard = guest.getByTestId(`CARD_${MAKER}`)
  await expect(sharedCard).toContainText('他人共享')
  // An appliance received from somebody else can't be passed on.
  await expect(sharedCard.getByTestId('SHARE')).toHaveCount(0)
  await sharedCard.getByTestId('DELETE').click()
  await guest.getByText('确定', { exact: true }).click()
  await expect(sharedCard).toHaveCount(0)
  expect(await hadBanner(guest, '失败')).toBe(false)
  expect(given()).toHaveLength(1)
})

test('while the server is silent or fails, the page doesn’t say that an appliance isn’t shared', async ({
  page,
  sandbox,
}) => {
  const { faults } = ordersOf(sandbox.world)
  const answer = Promise.withResolvers<void>()
  // The request hangs until `answer` is resolved and then fails with 500. With `times: 1` the
  // retry gets a normal answer.
  faults.push({ path: 'singleDeviceShareUserList', until: answer.promise, status: 500, times: 1 })
  await openHome(page, sandbox)
  await openUsers(page)
  await expect(page.getByText('可以使用该设备的人')).toBeVisible()
  // That a text stays away can't be awaited, so the page gets half a second to show it wrongly.
  await page.waitForTimeout(500)
  await expect(page.getByText('还未分享给任何好友')).toHaveCount(0)
  answer.resolve()
  await page.getByText('加载数据失败，请重试').click()
  await expect(page.getByText('还未分享给任何好友')).toBeVisible()
})

test('the next account sees none of the former shares, and no "no records" before its own are loaded', async ({
  page,
  sandbox,
}) => {
  addGrandma(sandbox)
  await openHome(page, sandbox)
  await openShares(page)
  await expect(page.getByText(MAKER).last()).toBeVisible()
  await page.getByText('分享给我的').click()
  // Both lists of the first account were loaded by now, so there is something that could be left
  // over for the next one.
  await expect(page.getByText('办公室的冲奶机').last()).toBeVisible()
  await page.goto('/')
  await openTab(page, 'MY')
  await page.getByTestId('ACCOUNT').click()
  await page.getByTestId('LOG_OUT').click()
  await page.getByText('确定', { exact: true }).click()

  const answer = Promise.withResolvers<void>()
  // Set after the log-out, so it holds the lists of the new account. Nine times leaves room for
  // repeated requests.
  ordersOf(sandbox.world).faults.push({ path: 'shareDeviceListV2', until: answer.promise, times: 9 })
  await page.getByTestId('CHECK_LICENSE').click()
  await logIn(page, sandbox, GRANDMA)
  await expect(page.getByTestId('HOME_NAME')).toBeVisible()
  await openShares(page)
  // Her home appears while the answer is still held, which shows that the page is up before the
  // absence of `MAKER` is checked.
  await expect(page.getByText('外婆的家').last()).toBeVisible()
  await expect(page.getByText(MAKER)).toHaveCount(0)
  await page.getByText('分享给我的').click()
  await expect(page.getByLabel('加载中').last()).toBeVisible()
  await expect(page.getByText('办公室的冲奶机')).toHaveCount(0)
  await expect(page.getByText('暂无记录')).toHaveCount(0)
  answer.resolve()
  await expect(page.getByText('暂无记录').last()).toBeVisible()
})
