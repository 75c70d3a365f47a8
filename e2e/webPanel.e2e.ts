import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { applianceOf, card, expect, openHome, test } from './app.ts'

const STERILISER = '外婆家的消毒柜'

test('a panel that is a web page runs the steriliser; a site opened in it hears nothing and moves nothing', async ({
  page,
  sandbox,
}) => {
  const { all, appliance: steriliser } = applianceOf(sandbox, models.steriliserH75)
  await openHome(page, sandbox)
  await page.getByTestId('HOME_NAME').click()
  await page.getByTestId('FAMILY_1').click()
  await card(page, STERILISER).click()
  const panel = page.frameLocator('iframe')
  await panel.getByRole('radio', { name: '烘干' }).click()
  await panel.getByRole('button', { name: '开始' }).click()
  await expect.poll(() => [steriliser.points.switch, steriliser.points.work_mode]).toEqual([true, 2])
  await expect(panel.getByText('分钟后完成')).toBeVisible()
  all.press(steriliser, 'power')
  await expect(panel.getByText('空闲')).toBeVisible()

  const back = page.getByRole('button', { name: '返回' }).filter({ visible: true })
  await expect(back).toHaveCount(0)
  await panel.getByRole('button', { name: '各程序时长' }).click()
  await panel.getByRole('button', { name: '烘干: 增加' }).click()
  await expect.poll(() => steriliser.points.dry_time).toBe(45)
  await back.click()
  await expect(panel.getByRole('button', { name: '开始' })).toBeVisible()

  await page.getByRole('button', { name: '更多设置' }).click()
  await panel.getByRole('button', { name: '设备信息' }).click()
  await expect(page).toHaveURL(/DeviceInfo$/)
  await page.goBack()

  // What it sends is what the panel itself would, by every way that it could know.
  const site = 'https://example.com/'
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
  const commands = () => ordersOf(sandbox.world).calls.filter(({ path }) => path.includes('sendDp')).length
  const before = commands()
  await panel.locator('body').evaluate((_body, address) => {
    location.href = address
  }, site)
  await expect(panel.getByText('0', { exact: true })).toBeVisible()
  all.set(steriliser, { dry_time: 50 })
  await page.waitForTimeout(1500)
  await expect(panel.getByText('0', { exact: true })).toBeVisible()
  expect([steriliser.points.switch, commands()]).toEqual([false, before])
  await back.click()
  await expect(panel.getByRole('button', { name: '开始' })).toBeVisible()
})
