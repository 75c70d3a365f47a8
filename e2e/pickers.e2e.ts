import type { Page } from '@playwright/test'
import { expect, test } from './app.ts'

test.use({ hasTouch: true, viewport: { width: 360, height: 780 } })

/** Moves a finger on the screen, and leaves it there until it is lifted. */
async function drag(page: Page, x: number, from: number, to: number) {
  const touch = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', y?: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: y === undefined ? [] : [{ x, y }] })
  await send('touchStart', from)
  for (let step = 1; step <= 8; step++) {
    await send('touchMove', from + ((to - from) * step) / 8)
    await page.waitForTimeout(16)
  }
  return () => send('touchEnd')
}

test('wheels turn by thumb and by mouse, and a long list follows the finger on its letters', async ({
  page,
  sandbox,
}) => {
  await page.addInitScript(() => localStorage.setItem('firstUseAppKey', 'true'))
  await page.goto(`${sandbox.address}/ComponentPage`)
  const middle = async (testId: string) => {
    const { x, y, width, height } = (await page.getByTestId(testId).boundingBox())!
    return { x: x + width / 2, y: y + height / 2, top: y, bottom: y + height }
  }

  await page.getByText('Time: 8:30').click()
  await expect(page.getByTestId('SAVE')).toBeInViewport({ ratio: 1 })
  await page.waitForTimeout(300)
  const hours = await middle('WHEEL_0')
  await page.mouse.move(hours.x, hours.y)
  await page.mouse.wheel(0, 120)
  const minutes = await middle('WHEEL_1')
  const lift = await drag(page, minutes.x, minutes.y, minutes.y - 135)
  await lift()
  // At once: the wheels still turn.
  await page.getByTestId('SAVE').click()
  await expect(page.getByText('Time: 9:33')).toBeVisible()

  await page.getByTestId('COUNTRY_DATA').first().click()
  await expect(page.getByText('安道尔')).toBeVisible()
  const letters = await middle('LETTER_INDEX')
  const liftFromLetters = await drag(page, letters.x, letters.top + 10, letters.bottom + 20)
  await expect(page.getByText('智利')).toBeInViewport()
  await liftFromLetters()
  await page.getByText('智利').click()
  await expect(page.getByTestId('COUNTRY_DATA').first()).toContainText('+56')
})
