/*
 * Follows the lists of scenes, states and controls that the app stores for its widgets, and
 * compares them with what the widgets' page shows. Each test opens the home page first, since the
 * app fills the lists from there, and then goes through openWidgets, which waits for that. Edits
 * count only after SAVE, so the stored lists are read once the app is back on the widgets' page.
 */
import type { Page } from '@playwright/test'
import { ordersOf } from '../sandbox/orders.ts'
import { changeAccount, expect, openHome, openLink, readStored, test, withAllFeatures } from './app.ts'
import { choosePicture, openScanner, pictureOfCode, withCamera } from './camera.ts'

const LINK = 'TavemiSmartHome://action=widgetControlDevice'

/**
 * Gives the stored names in their order, or the mac where an entry has no name. A list that isn't
 * there yet counts as empty, so that callers can poll for it.
 */
const names = async (page: Page, kind: string) => {
  const list = await readStored(page, `widget.${kind}`)
  return Array.isArray(list) ? list.map(({ name, mac }: any) => name ?? mac) : []
}

/** Opens the widgets' page once the app has filled the lists. */
async function openWidgets(page: Page) {
  await expect.poll(async () => (await names(page, 'scene')).length).toBeGreaterThan(0)
  // In a browser, links that come before the app has started are lost.
  await expect(page.getByTestId('DEVICE_NAME').first()).toBeVisible()
  await openLink(page, LINK)
  await expect(page).toHaveURL(/WidgetList$/)
}

test('the app fills the widgets’ lists until somebody edits them; the next account finds none of them', async ({
  page,
  sandbox,
}) => {
  await withAllFeatures(page)
  await withCamera(page)
  await openHome(page, sandbox)
  await openScanner(page)
  await choosePicture(page, await pictureOfCode(page, sandbox, 'New product: Bottle warmer W80'))
  await expect(page).toHaveURL(/TemplateScreen/)
  await page.goto(sandbox.address)
  await openWidgets(page)
  await expect(page.getByTestId('CONTROLS')).toContainText('Dev-D000  开关')

  await page.getByTestId('STATES_EDIT').click()
  const count = page.getByTestId('COUNT').filter({ visible: true })
  // Until the entries are loaded the counter may read 0, and the number taken next would be wrong.
  await expect(count).not.toContainText('（0/')
  // From （5/16 this takes the 5; after one removal the counter must then read 4/16.
  const before = Number((await count.textContent())!.match(/(\d+)\/16/)![1])
  await page.getByRole('button', { name: /^删除 Dev-D000/ }).click()
  await expect(count).toContainText(`${before - 1}/16`)
  await page.getByTestId('SAVE').click()
  await expect(page).toHaveURL(/WidgetList$/)
  const chosen = await names(page, 'state')
  expect(chosen).toHaveLength(before - 1)

  // Another start fills the other lists anew, and leaves this one alone.
  await page.goto(sandbox.address)
  // Without this, the scenes left from the first start would satisfy the wait in openWidgets at
  // once, before the new start had filled anything.
  await page.evaluate(() => localStorage.removeItem('widget.scene'))
  await openWidgets(page)
  expect(await names(page, 'state')).toEqual(chosen)

  // Read before the account changes, because afterwards these entries must be gone.
  const former = (await page.evaluate(() => localStorage.getItem('widget.control')))!.match(/A4C1\w+/g)!
  await changeAccount(page, sandbox, '13800000008')
  // Joins keys and values into one text, so a leftover is found in either.
  const left = () =>
    page.evaluate(() =>
      Object.entries(localStorage)
        .filter(([key]) => /^(widget|haveEdit)/.test(key))
        .join(),
    )
  for (const mac of [...former, 'haveEdit']) expect(await left()).not.toContain(mac)
})

test('a card can be dragged to another place, and the widget keeps the order', async ({ page, sandbox }) => {
  await withAllFeatures(page)
  await openHome(page, sandbox)
  await openWidgets(page)
  await page.getByTestId('SCENES_EDIT').click()
  // Only cards that can be removed belong to the widget, which is why their number must equal the
  // stored list's.
  const cards = page
    .getByTestId('WIDGET_BOX')
    .filter({ visible: true, has: page.getByTestId('WIDGET_REMOVE') })
  const order = await names(page, 'scene')
  await expect(cards).toHaveCount(order.length)
  // Found by its name and not by its place, so it is still the same card after the others have
  // moved.
  const first = cards.filter({ hasText: order[0] })
  // A card can be dragged once the grid has laid it out.
  await expect(async () => {
    // The block is repeated until it passes, and a failed try leaves the mouse pressed; it is
    // released before the next one.
    await page.mouse.up()
    await cards.nth(2).hover()
    const { x, y, width } = (await first.boundingBox())!
    await page.mouse.down()
    // Long enough for the press to count as holding.
    await page.waitForTimeout(500)
    // Drags the third card to where the first one lies, in several steps so that the grid sees it
    // move.
    await page.mouse.move(x + width / 2, y + width / 2, { steps: 12 })
    // The first card has made room once it is more than its own width to the right of where it
    // was.
    const hasMadeRoom = async () => (await first.boundingBox())!.x > x + width
    await expect.poll(hasMadeRoom, { timeout: 2000 }).toBe(true)
  }).toPass()
  await page.mouse.up()
  await expect(cards.first()).toContainText(order[2])
  await page.getByTestId('SAVE').click()
  await expect(page).toHaveURL(/WidgetList$/)
  // The third card is now in front and the two before it have moved up by one: 0, 1, 2, 3 became
  // 2, 0, 1, 3.
  expect(await names(page, 'scene')).toEqual([order[2], order[0], order[1], ...order.slice(3)])
})

test('scenes that can’t be loaded stay in the widget', async ({ page, sandbox }) => {
  await withAllFeatures(page)
  await openHome(page, sandbox)
  await openWidgets(page)
  const chosen = await names(page, 'scene')
  ordersOf(sandbox.world).faults.push({ path: 'homes/0/manual_scenes', code: 500 })
  // Set up before the click, so that the failed answer can't slip by; the counter is read only
  // after it has come.
  const refusal = page.waitForResponse(/manual_scenes/)
  await page.getByTestId('SCENES_EDIT').click()
  await refusal
  const count = page.getByTestId('COUNT').filter({ visible: true })
  await expect(count).toContainText(`${chosen.length}/16`)
  // Saving now must not replace the stored scenes with the empty result of the failed request.
  await page.getByTestId('SAVE').click()
  await expect(page).toHaveURL(/WidgetList$/)
  expect(await names(page, 'scene')).toEqual(chosen)
  await expect(page.getByTestId('SCENES')).toContainText(chosen[0])
})
