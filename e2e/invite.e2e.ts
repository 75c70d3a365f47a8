/*
 * Checks the ways into somebody else's home: a QR code that is scanned, the same code as a
 * picture, and a text message. Two phones take part, each a page of its own, and both use one
 * sandbox, so what the friend does reaches the owner. The code travels as a screenshot of the
 * owner's page, which is held before the friend's camera or chosen as a file. The friend's account
 * has to exist before either phone needs it.
 */
import type { Browser, Page } from '@playwright/test'
import { accounts } from '../sandbox/accounts.ts'
import { homes } from '../sandbox/homes.ts'
import { texts } from '../sandbox/resources/externalServices.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { anotherPhone, card, expect, openHome, openTab, seeBanner, test } from './app.ts'
import { choosePicture, holdBefore, openScanner, withCamera } from './camera.ts'

const FRIEND = '13800000003'
const HOME = '小满的家'

async function invite(page: Page, way: string) {
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_FAMILY_MANAGE').click()
  // The button's name only begins with that of the home, so the pattern is tied to the start.
  await page.getByRole('button', { name: new RegExp(`^${HOME}`) }).click()
  await page.getByTestId('ADD_MEMBER').click()
  await page.getByTestId(way).click()
}

/** Another account, on a phone of its own. */
async function guestPhone(browser: Browser, sandbox: Sandbox) {
  const page = await anotherPhone(browser)
  // The camera is replaced before the app opens, so that the scanner finds the substitute.
  await withCamera(page)
  await openHome(page, sandbox, FRIEND)
  await expect(page.getByTestId('HOME_NAME')).toHaveText('晴天的家')
  return page
}

/** Opens the invitation's QR code on the owner's phone; returns a screenshot for others to scan. */
async function showCode(page: Page, sandbox: Sandbox) {
  await openHome(page, sandbox)
  await invite(page, 'QRCODE')
  await expect(page.getByTestId('QR_CODE')).toBeVisible()
  return page.screenshot()
}

test.beforeEach(({ sandbox }) => {
  // `guestPhone` waits for this home's name, and a finished profile lets the friend go straight to
  // the home.
  accounts(sandbox.world).add({ phone: FRIEND, homeName: '晴天的家', profileDone: true })
})

test('scanning the code on the owner’s phone brings a friend into the home at once, and the owner is told', async ({
  page,
  sandbox,
  browser,
}) => {
  const code = await showCode(page, sandbox)
  const friend = await guestPhone(browser, sandbox)
  await openScanner(friend)
  await holdBefore(friend, code)
  await seeBanner(friend, '添加成功')
  await expect(friend.getByTestId('HOME_NAME')).toHaveText(`${HOME}来自小满妈妈的分享`)
  await expect(card(friend, '小满的冲奶机')).toBeVisible()
  await seeBanner(page, '添加成员成功')
  await expect(page.getByTestId('QR_CODE')).toBeHidden()

  // The same code once more: a member gets a notice instead of being added again.
  await openScanner(friend)
  await holdBefore(friend, code)
  await seeBanner(friend, '您已加入该家庭')
})

test('a picture of the code works, too; one without a code leaves the scanner open', async ({
  page,
  sandbox,
  browser,
}) => {
  const code = await showCode(page, sandbox)
  const friend = await guestPhone(browser, sandbox)
  await openScanner(friend)
  // The friend's own screen serves as the picture without a code. The second picture follows
  // without opening the scanner anew, which shows that it stayed open.
  await choosePicture(friend, await friend.screenshot())
  await seeBanner(friend, '未识别到有效的二维码')
  await choosePicture(friend, code)
  await seeBanner(friend, '添加成功')
  await expect(friend.getByTestId('HOME_NAME')).toHaveText(`${HOME}来自小满妈妈的分享`)
  await seeBanner(page, '添加成员成功')
})

test('an invitation by text message arrives complete, whatever the home is called', async ({
  page,
  sandbox,
}) => {
  const [home] = homes(sandbox.world).of('1001')
  // A space, `&` and `#` have a meaning in addresses: put into one unescaped, they would cut the
  // message short.
  home.name = `${HOME}&花园 #1`
  await openHome(page, sandbox)
  await invite(page, 'MESSAGE')
  await page.getByRole('button', { name: '发送' }).click()
  // A dot matches no line break, so the name's end and the period of validity must stand on the
  // same line, after the line with the eight-character code.
  await expect.poll(() => texts(sandbox.world)[0]?.text).toMatch(/^邀请码：\w{8}\n.*&花园 #1”.*3日内有效/)
})
