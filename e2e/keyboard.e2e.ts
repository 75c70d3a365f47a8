/*
 * Uses the app without a finger: Tab moves the focus, while Enter, the space bar and the arrows
 * act on what has it. The tests check that the focus never lands on something covered, that a
 * choice made by keys takes effect, and that the focus returns to where it was when a sheet or
 * page closes.
 */
import type { Locator, Page } from '@playwright/test'
import { expect, openHome, openShortcut, openTab, test } from './app.ts'

/** Everything that the Tab key reaches, once around; what can't be seen is marked. */
async function reachedByTab(page: Page) {
  const names: string[] = []
  // Ends when a name comes up a second time. Two elements with the same name would end the round
  // early, so names on the page should differ.
  for (;;) {
    await page.keyboard.press('Tab')
    const name = await page.evaluate(() => {
      const element = document.activeElement!
      const { x, y, width, height } = element.getBoundingClientRect()
      // Asks what lies on top in the middle of the focused element. If that is something else, or
      // the point is outside the window, the element counts as hidden. The body is exempt: it has
      // the focus between two rounds.
      const top = document.elementFromPoint(x + width / 2, y + height / 2)
      const mark = element === document.body || element.contains(top) ? '' : ' (hidden)'
      return `${element.getAttribute('aria-label') ?? element.textContent?.trim()}${mark}`
    })
    if (names.includes(name)) return names
    names.push(name)
  }
}

test('the Tab key only reaches what is visible, and moves no banner', async ({ page, sandbox }) => {
  // The clock is installed before the app starts, so that its timers can be moved on by hand
  // further down.
  await page.clock.install()
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await openHome(page, sandbox)
  const banner = page.getByRole('button', { name: '第一周，慢慢来' })
  await expect(banner).toBeInViewport()
  // Visits the other tabs first, so that their contents have been opened and would be noticed if
  // Tab could still reach them.
  for (const tab of ['COMMUNITY', 'MY', 'HOME'] as const) await openTab(page, tab)
  await expect(banner).toBeInViewport()
  const names = await reachedByTab(page)
  expect(names).toEqual(expect.arrayContaining(['小满的家', '第一周，慢慢来', '妈妈的吸奶器', '我的']))
  expect(names.filter((name) => name.endsWith('(hidden)'))).toEqual([])
  // With reduced motion the banners don't turn by themselves.
  await page.clock.runFor(6000)
  // Six seconds have passed on the page's clock, and the banner still stands at its place, 20
  // pixels from the left.
  expect((await banner.boundingBox())?.x).toBe(20)
})

test('a date can be chosen with the keyboard', async ({ page, sandbox }) => {
  await openHome(page, sandbox, '13800000002')
  await openShortcut(page, '宝宝档案')
  await page.getByTestId('ADD_BABY').click()
  const birthday = page.getByTestId('BIRTHDAY')
  const year = page.getByRole('slider', { name: '年' })
  await birthday.focus()
  await page.keyboard.press('Enter')
  await expect(year).toBeVisible()
  const now = Number(await year.getAttribute('aria-valuetext'))
  const tabTo = async (target: Locator) => {
    // Presses Tab until the target has the focus. A target that can't be reached keeps this going
    // until the test times out.
    while (!(await target.evaluate((element) => element === document.activeElement))) {
      await page.keyboard.press('Tab')
    }
  }
  await tabTo(year)
  // One step down is one year back: 2025 would become 2024.
  await page.keyboard.press('ArrowDown')
  await expect(year).toHaveAttribute('aria-valuetext', `${now - 1}`)
  await tabTo(page.getByTestId('SAVE').last())
  await page.keyboard.press('Enter')
  await expect(birthday).toContainText(`${now - 1}`)
  // Closing the picker has to give the focus back to the field that opened it.
  await expect(birthday).toBeFocused()
})

test('the space bar chooses an option, and after a step back the focus is where it was before', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  await openShortcut(page, '喂养记录')
  const add = page.getByTestId('ADD_RECORD')
  await add.focus()
  await page.keyboard.press('Enter')
  const milk = page.getByRole('radio', { name: '母乳' })
  await milk.focus()
  await page.keyboard.press(' ')
  await expect(milk).toBeChecked()
  await page.goBack()
  await expect(add).toBeFocused()
})
