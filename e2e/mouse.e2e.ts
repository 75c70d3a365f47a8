/*
 * Checks that dragging with a mouse works like a swipe and doesn't set off clicks or select text.
 * Both tests use dragByMouse, which presses on an element, moves in small steps and releases
 * wherever the movement ends, even outside that element.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, openComponents, openHome, openShortcut, test } from './app.ts'

async function dragByMouse(page: Page, from: Locator, to: { x?: number; y?: number }) {
  // A page ignores the mouse in its first moments.
  await from.click({ trial: true })
  const { x, y, width, height } = (await from.boundingBox())!
  // The drag starts at most 30 pixels below the top: at 20 in a row 40 high, at 30 in a tall
  // strip.
  const [startX, startY] = [x + width / 2, y + Math.min(height / 2, 30)]
  await page.mouse.move(startX, startY)
  await page.mouse.down()
  await page.mouse.move(startX + (to.x ?? 0), startY + (to.y ?? 0), { steps: 8 })
  await page.mouse.up()
}

test('with a mouse, a drag is no click: a swiped record isn’t opened, and one isn’t deleted if the mouse moves away', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openShortcut(page, '宝宝档案')
  const rows = page.locator('[data-testid^=RECORD_]').filter({ visible: true })
  await expect(rows).toHaveCount(5)
  const { pathname } = new URL(page.url())
  await dragByMouse(page, rows.first(), { x: -160 })
  const remove = page.getByRole('button', { name: '删除' }).first()
  await dragByMouse(page, remove, { y: 150 })
  // Nothing is supposed to happen, so there is nothing to wait for. The pause gives a wrong click
  // time to show its effect.
  await page.waitForTimeout(500)
  expect(new URL(page.url()).pathname).toBe(pathname)
  await expect(rows).toHaveCount(5)
  await remove.click()
  await expect(rows).toHaveCount(4)
})

test('a mouse that is dragged along the letters scrolls the countries, and selects no texts', async ({
  page,
  sandbox,
}) => {
  await openComponents(page, sandbox)
  await page.getByTestId('COUNTRY_DATA').first().click()
  await expect(page.getByText('安道尔')).toBeVisible()
  const letters = page.getByTestId('LETTER_INDEX')
  const { height } = (await letters.boundingBox())!
  await dragByMouse(page, letters, { x: -60, y: height })
  await expect(page.getByText('智利')).toBeInViewport()
  expect(await page.evaluate(() => String(getSelection()))).toBe('')
})
