/*
 * Checks the animation of a report page at exact moments, then the ways forward and back. The
 * clock is installed before the app loads and stopped before the page opens, so that only `runFor`
 * moves the animation on.
 */
import type { Page } from '@playwright/test'
import { expect, loggedIn, stopClock, test } from './app.ts'

/** The opacity of a text together with everything around it. */
const presence = (page: Page, text: string) =>
  page.getByText(text).evaluate((element) => {
    // Opacities multiply: a text at 0.5 inside a view at 0.5 is seen at 0.25.
    let combined = 1
    for (let one: Element | null = element; one; one = one.parentElement)
      combined *= +getComputedStyle(one).opacity
    return combined
  })

test('a tap ends a page’s animation, the next one turns the page, and the back button leaves the report', async ({
  page,
  sandbox,
}) => {
  await page.clock.install()
  await loggedIn(page, sandbox)
  await page.goto(`${sandbox.address}/Developer`)
  const start = page.getByTestId('Page 6')
  await start.waitFor()
  await stopClock(page, 1000)
  await start.click()
  // Pages that were left can stay in the document with the same button, so only the visible one is
  // meant.
  const turn = page.getByTestId('TURN_PAGE').filter({ visible: true })
  await turn.waitFor()
  await page.clock.runFor(1800)
  const [first, last] = ['这一年，您使用吸奶器', '这串数字的背后']
  const begun = await presence(page, first)
  expect(begun).toBeGreaterThan(0.05)
  expect(begun).toBeLessThan(0.95)
  expect(await presence(page, last)).toBe(0)

  await turn.click()
  await page.clock.runFor(60)
  // The tap must not make a text that is fading in jump back.
  expect(await presence(page, first)).toBeGreaterThanOrEqual(begun)
  await page.clock.runFor(1500)
  expect([await presence(page, first), await presence(page, last)]).toEqual([1, 1])

  await turn.click()
  await expect(page).toHaveURL(/AnnualReportPage7$/)
  await page.goBack()
  await expect(page).toHaveURL(/AnnualReportPage6$/)
  // A page to which one returns is finished, and doesn't play its animation again.
  expect(await presence(page, last)).toBe(1)
  // A page that has just come to the front ignores touches.
  await page.clock.runFor(300)
  await turn.click()
  await expect(page).toHaveURL(/AnnualReportPage7$/)
  await page.clock.runFor(300)
  // Unlike the system's back, this button skips the earlier pages.
  await page.getByTestId('REPORT_BACK').filter({ visible: true }).click()
  await expect(page).toHaveURL(/HomeStack$/)
  await page.clock.runFor(1000)
  await expect(page.getByTestId(/^AnnualReportPage/)).toHaveCount(0)
})
