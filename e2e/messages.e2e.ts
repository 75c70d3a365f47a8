/*
 * Checks the bell, the log, an appliance's own messages and the quiet hours against the notices
 * kept in the sandbox. Tests change the sandbox directly, for example with setFault or revoke, and
 * wait for the page to follow. Failed or slow answers are staged through the faults array from
 * ordersOf, which has to be filled before the page asks. Promises in those entries hold an answer
 * back until the test resolves them, so that the state during loading can be checked.
 */
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { notices } from '../sandbox/resources/notices.ts'
import { applianceOf, card, expect, hadBanner, openHome, test, turn } from './app.ts'

const MOTHER = '1001'
const FAULT = '出现故障，请检查设备。'
const NOTHING = '暂无记录'

test('a fault lights the bell, its message is in the log, and after a visit to the steriliser’s own messages the bell is off', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: steriliser } = applianceOf(sandbox, models.steriliserH86)
  await openHome(page, sandbox)
  const bell = page.getByTestId('UNREAD')
  await expect(bell).toBeVisible()
  // With every notice read, the bell goes off. When it lights again below, the new fault must be
  // the reason.
  for (const notice of notices(sandbox.world).of(MOTHER)) notice.read = true
  await expect(bell).toBeHidden()
  all.setFault(steriliser, true)
  await expect(bell).toBeVisible({ timeout: 5000 })

  await page.getByTestId('MESSAGES').click()
  await page.getByRole('tab', { name: '日志' }).click()
  const entry = page.locator('[data-testid^=MESSAGE_]', { hasText: FAULT })
  const mark = entry.getByTestId('UNREAD_MESSAGE')
  await expect(mark).toBeVisible()
  await entry.click()
  await expect(page).toHaveURL(/MessageDetail$/)
  await expect(page.getByText(FAULT).last()).toBeVisible()
  await page.goBack()
  // Opening the message clears its own mark, but the bell stays on, as checked below. It goes off
  // after the visit to the steriliser's messages.
  await expect(mark).toBeHidden()
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack$/)

  await expect(bell).toBeVisible()
  await card(page, '奶瓶消毒柜').click()
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId('消息记录').click()
  const list = page.locator('[data-testid^=NOTICE_]')
  // A fresh sandbox has two messages here, and the fault adds two more. Deleting the two under 故障
  // therefore has to leave two, both on the page and in the sandbox.
  await expect(list).toHaveCount(4)

  // Messages that were selected under another category are not deleted with the others.
  const show = async (category: string) => {
    await page.getByTestId('CATEGORY').click()
    await page.getByRole('menuitem', { name: category }).click()
  }
  await page.getByTestId('SELECT_MESSAGES').click()
  await page.getByTestId('SELECT_ALL').click()
  await show('故障')
  await expect(list).toHaveCount(2)
  await page.getByTestId('DELETE_MESSAGES').click()
  await page.getByRole('dialog').getByText('删除', { exact: true }).click()
  await expect(page.getByText(NOTHING)).toBeVisible()
  expect(await hadBanner(page, '删除失败')).toBe(false)
  await show('全部类型')
  await expect(list).toHaveCount(2)
  expect(notices(sandbox.world).of(MOTHER)).toHaveLength(2)

  await page.goBack()
  await expect(page).toHaveURL(/TemplateScreen$/)
  await page.goBack()
  await expect(page).toHaveURL(/HomeStack$/)
  await expect(bell).toBeHidden()
})

test('the page with a steriliser’s messages closes when the steriliser is given away', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: steriliser } = applianceOf(sandbox, models.steriliserH86)
  await openHome(page, sandbox)
  await card(page, '奶瓶消毒柜').click()
  await page.getByTestId('PANEL_MENU').click()
  await page.getByTestId('消息记录').click()
  await expect(page.locator('[data-testid^=NOTICE_]')).toHaveCount(2)
  // The appliance is taken away in the sandbox while its messages are open, so the page has to
  // close without any tap.
  all.revoke(steriliser, MOTHER)
  await expect(page).not.toHaveURL(/DeviceNotification$/)
  await expect(page.getByTestId('MESSAGES')).toBeVisible()
})

test('quiet hours survive a restart, and a change that can’t be saved is taken back', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  const open = async () => {
    await page.getByTestId('MESSAGES').click()
    await page.getByTestId('MESSAGE_SETTING').click()
  }
  await open()
  await page.getByTestId('DO_NOT_DIATURB_SWITCH').click()
  const period = page.getByTestId('DO_NOT_DIATURB_PERIOD')
  await period.click()
  const dialog = page.getByRole('dialog')
  // Only the start is turned. The end keeps its value, which gives 23:00-07:00.
  await turn(page, dialog.getByRole('slider', { name: '开始时间' }), '23')
  await dialog.getByText('确定').click()
  await expect(period).toContainText('23:00-07:00')
  // The next line loads the app afresh, which could cut off a save that is still under way. So the
  // new hour has to reach the sandbox first.
  await expect.poll(() => notices(sandbox.world).settingOf(MOTHER).beginHour).toBe(23)
  await page.goto(sandbox.address)
  await open()
  await expect(period).toContainText('23:00-07:00')

  ordersOf(sandbox.world).faults.push({ path: 'notices/setting', code: 500 })
  // The switch takes effect before the answer is known: the period disappears at once, and the
  // refused save then brings it back.
  await page.getByTestId('DO_NOT_DIATURB_SWITCH').click()
  await expect(period).toBeHidden()
  await expect(period).toContainText('23:00-07:00')
})

test('a list of messages that can’t be loaded isn’t shown as empty', async ({ page, sandbox }) => {
  await openHome(page, sandbox)
  const { faults } = ordersOf(sandbox.world)
  const answer = Promise.withResolvers<void>()
  for (const path of ['device_list', 'community/list']) {
    // Both lists wait for the same promise, so the spinner can be checked while nothing has
    // arrived. After resolve() each fails once, and times: 1 lets the retry succeed.
    faults.push({ path, until: answer.promise, code: 500, times: 1 })
  }
  await expect(page.getByTestId('UNREAD')).toBeVisible()
  await page.getByTestId('MESSAGES').click()
  const spinner = page.getByRole('progressbar', { name: '加载中' }).first()
  await expect(spinner).toBeVisible()
  await expect(page.getByText(NOTHING)).toHaveCount(0)
  answer.resolve()
  const again = page.getByText('加载数据失败，请重试')
  // There are two because both lists failed, each with its own message. The retry below is for the
  // log.
  await expect(again).toHaveCount(2)
  await page.getByRole('tab', { name: '日志' }).click()
  await again.last().click()
  const message = page.locator('[data-testid^=MESSAGE_]', { hasText: '滤芯' })
  await expect(message).toBeVisible()

  // Known messages are shown while they are loaded again.
  await page.goBack()
  const seenAgain = Promise.withResolvers<void>()
  // There is no code here, so the answer is merely delayed. A message that is visible before
  // resolve() must come from what was loaded earlier.
  faults.push({ path: 'device_list', until: seenAgain.promise })
  await page.getByTestId('MESSAGES').click()
  await page.getByRole('tab', { name: '日志' }).click()
  await expect(message).toBeVisible()
  seenAgain.resolve()

  await page.goBack()
  await card(page, '奶瓶消毒柜').click()
  await page.getByTestId('PANEL_MENU').click()
  // This fault has no times, so it is taken out by hand before the retry.
  faults.push({ path: 'user/notices', code: 500 })
  await page.getByTestId('消息记录').click()
  await expect(again).toBeVisible()
  await expect(page.getByText(NOTHING)).toHaveCount(0)
  faults.length = 0
  await again.click()
  await expect(page.locator('[data-testid^=NOTICE_]')).toHaveCount(2)
})
