import { expect, seeBanner, test, withAllFeatures, withAnyPage } from './app.ts'

test('where the experience centre is switched on, a product opens without an appliance', async ({
  page,
  sandbox,
}) => {
  await withAllFeatures(page)
  // Blocked before the app starts, since it loads the panels of the home's appliances by itself.
  const panels = '**/templates/com.tavemi.rn.nuannai.6010/*'
  await page.route(panels, (route) => route.abort())
  const open = await withAnyPage(page, sandbox)
  await open('ExperienceCenter')
  const product = page.getByRole('button', { name: /暖奶摇奶器.*立即体验/ })
  await product.click()
  await seeBanner(page, '加载数据失败，请重试')
  await page.unroute(panels)
  await product.click()
  // The demo simulates an appliance, which does what is pressed.
  await page.getByRole('switch', { name: '开关' }).click()
  await expect(page.getByText('加热中')).toBeVisible()
  await page.getByRole('button', { name: '目标温度: 增加' }).click()
  await expect(page.getByText('46°', { exact: true })).toBeVisible()
  await page.goBack()

  // This product uses another one's panel.
  await page.getByRole('button', { name: /弯月轻享H66.*立即体验/ }).click()
  await expect(page.getByText('烘干后保管')).toBeVisible()
})
