import { expect, seeBanner, test, withAllFeatures, withAnyPage } from './app.ts'

test('where the experience centre is switched on, a product opens without an appliance', async ({
  page,
  sandbox,
}) => {
  await withAllFeatures(page)
  const open = await withAnyPage(page, sandbox)
  await open('ExperienceCenter')
  const product = page.getByRole('button', { name: /暖奶摇奶器.*立即体验/ })

  const panels = '**/templates/com.tavemi.rn.nuannai.6010/*'
  await page.route(panels, (route) => route.abort())
  await product.click()
  await seeBanner(page, '加载数据失败，请重试')
  await page.unroute(panels)
  await product.click()
  await expect(page).toHaveURL(/TemplateScreen$/)
})
