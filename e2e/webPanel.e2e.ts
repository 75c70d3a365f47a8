/*
 * Works the steriliser through a web panel that runs in a frame of the app. In both tests page
 * stands for the app around it and panel for the frame, and a button has to be looked for on the
 * right side. Commands from the panel are checked on the sandbox's appliance, and changes made
 * there through all must show up in the panel or the app.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { applianceOf, card, expect, openHome, test, webPanel } from './app.ts'

const STERILISER = '外婆家的消毒柜'

/** Opens the panel of the steriliser in the grandparents' home. */
async function openSteriliser(page: Page, sandbox: Sandbox) {
  await openHome(page, sandbox)
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_1').click()
  await card(page, STERILISER).click()
  return webPanel(page)
}
/**
 * This button belongs to the app, but the entries that it opens are drawn by the panel.
 */
const menu = (page: Page) => page.getByRole('button', { name: '更多设置' }).click()

test('a web panel runs the steriliser; a foreign site that is opened in it gets no messages and can’t send commands', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: steriliser } = applianceOf(sandbox, models.steriliserH75)
  const panel = await openSteriliser(page, sandbox)
  await panel.getByRole('radio', { name: '烘干' }).click()
  await panel.getByRole('button', { name: '开始' }).click()
  // Mode 2 is the drying chosen above.
  await expect.poll(() => [steriliser.points.switch, steriliser.points.work_mode]).toEqual([true, 2])
  await expect(panel.getByText('分钟后完成')).toBeVisible()
  // Pressed on the appliance itself: the panel must follow a change that it didn't ask for.
  all.press(steriliser, 'power')
  await expect(panel.getByText('空闲')).toBeVisible()

  const back = page.getByRole('button', { name: '返回' }).filter({ visible: true })
  // On its first page the panel shows no back button of the app. Deeper inside, the button appears
  // and leads back within the panel.
  await expect(back).toHaveCount(0)
  await panel.getByRole('button', { name: '各程序时长' }).click()
  await panel.getByRole('button', { name: '烘干: 增加' }).click()
  await expect.poll(() => steriliser.points.dry_time).toBe(45)
  await back.click()
  await expect(panel.getByRole('button', { name: '开始' })).toBeVisible()

  await menu(page)
  await panel.getByRole('button', { name: '设备信息' }).click()
  await expect(page).toHaveURL(/DeviceInfo$/)
  await page.goBack()

  // The site sends the panel's own command, in every way that it could know.
  const site = 'https://example.com/'
  // The test answers this address itself, so nothing is loaded from the network. The page shows 0
  // and adds a word for each message that it hears, which makes the exact match on 0 fail.
  await page.route(site, (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<h1>0</h1><script>
        const text = JSON.stringify({ cmd: 'callService', data: { func: 'sendCmd', params: [{ switch: true }] } })
        addEventListener('message', () => (document.querySelector('h1').textContent += ' heard'))
        const { port1, port2 } = new MessageChannel()
        port1.onmessage = () => (document.querySelector('h1').textContent += ' heard')
        parent.postMessage(text, '*', [port2])
        port1.postMessage({ text })
        window.ReactNativeWebView?.postMessage(text)
      </script>`,
    }),
  )
  // Counted at the servers, so that a command is noticed even if it leaves the switch as it was.
  const commands = () => ordersOf(sandbox.world).calls.filter(({ path }) => path.includes('sendDp')).length
  const before = commands()
  // Run inside the frame, so the foreign page replaces the panel while the app around it stays.
  await panel.locator('body').evaluate((_body, address) => {
    location.href = address
  }, site)
  await expect(panel.getByText('0', { exact: true })).toBeVisible()
  // The app would report this change to its panel; the page now in the frame must not hear of it.
  all.set(steriliser, { dry_time: 50 })
  // There is nothing to poll for when nothing may happen, so a message or a command gets this long
  // to arrive.
  await page.waitForTimeout(1500)
  await expect(panel.getByText('0', { exact: true })).toBeVisible()
  expect([steriliser.points.switch, commands()]).toEqual([false, before])
  await back.click()
  await expect(panel.getByRole('button', { name: '开始' })).toBeVisible()
})

test('a web panel’s menu renames the steriliser, sets its timers, and leads to help while it is offline', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: steriliser } = applianceOf(sandbox, models.steriliserH75)
  const panel = await openSteriliser(page, sandbox)
  const button = (name: string | RegExp) => panel.getByRole('button', { name })
  await menu(page)
  await button('名称').click()
  await panel.getByRole('textbox').fill('外婆的消毒柜')
  await button('保存').click()
  await expect(page.getByText('外婆的消毒柜').last()).toBeVisible()

  await menu(page)
  await button('定时').click()
  await button('添加定时').click()
  await panel.getByLabel('时间').fill('06:30')
  await button('保存').click()
  await button(/^06:30/).click()
  await button('删除').click()
  // The confirmation uses the same word as the button just pressed, so it is looked for inside the
  // menu only.
  await panel.locator('#menu').getByText('删除', { exact: true }).click()
  await expect(panel.getByText('还没有定时')).toBeVisible()
  await page.getByRole('button', { name: '返回' }).filter({ visible: true }).click()

  all.setNetwork(steriliser, false)
  const notice = page.getByText('设备离线', { exact: true })
  await expect(notice).toBeVisible()
  await menu(page)
  // Opening the menu takes the notice away.
  await expect(notice).toBeHidden()
  // The app looks for another connection, in vain.
  all.setReachable(steriliser, false)
  // The search gets time to fail. The menu opened before it must still be there, as the next click
  // uses it without opening it again.
  await page.waitForTimeout(1500)
  await button('使用帮助').click()
  await expect(page).toHaveURL(/DeviceFAQ$/)
})
