import { expect, test } from './app.ts'

test('the app opens', async ({ page, sandbox }) => {
  await page.goto(sandbox.address)
  await expect(page.getByText(`${sandbox.address}/aep/`)).toBeVisible()
})
