/*
 * Checks gestures that depend on real positions: turning wheels, sliding along an index of letters
 * and swiping rows. The tests measure elements, pass the coordinates to the mouse or to drag, and
 * judge the outcome by the chosen text or by how far a row has moved. What drag returns must be
 * called to lift the finger, so a test can look at the page while the finger is still down.
 */
import { drag, expect, openComponents, test } from './app.ts'

// The width matters to the click at x 300 further down, which has to land near the right edge of
// the page.
test.use({ hasTouch: true, viewport: { width: 360, height: 780 } })

test('wheels turn by thumb and by mouse, and a long list follows the finger on its letters', async ({
  page,
  sandbox,
}) => {
  await openComponents(page, sandbox)
  // Positions are in viewport pixels and read once, so measure again after anything that moves the
  // element.
  const middle = async (testId: string) => {
    const { x, y, width, height } = (await page.getByTestId(testId).boundingBox())!
    return { x: x + width / 2, y: y + height / 2, top: y, bottom: y + height }
  }

  await page.getByText('Time: 8:30').click()
  // Waits until the sheet has risen: then the button can be pressed.
  await page.getByTestId('SAVE').click({ trial: true })
  const hours = await middle('WHEEL_0')
  await page.mouse.move(hours.x, hours.y)
  // This turn takes the hour from 8 to 9; the drag of 135 pixels upwards then takes the minutes
  // from 30 to at least 33.
  await page.mouse.wheel(0, 120)
  const minutes = await middle('WHEEL_1')
  const lift = await drag(page, minutes.x, minutes.y, minutes.y - 135)
  await lift()
  // Pressed while the wheels still turn.
  await page.getByTestId('SAVE').click()
  // On a busy machine the wheel may turn a little further.
  await expect(page.getByText(/^Time: 9:3[3-5]$/)).toBeVisible()

  await page.getByTestId('COUNTRY_DATA').first().click()
  await expect(page.getByText('安道尔')).toBeVisible()
  const letters = await middle('LETTER_INDEX')
  // Runs from just inside the top of the letters to 20 pixels past their bottom. The list must
  // show 智利 before the finger is lifted, so it follows the movement and not the release.
  const liftFromLetters = await drag(page, letters.x, letters.top + 10, letters.bottom + 20)
  await expect(page.getByText('智利')).toBeInViewport()
  await liftFromLetters()
  await page.getByText('智利').click()
  await expect(page.getByTestId('COUNTRY_DATA').first()).toContainText('+56')
})

test('a row opens to the side and closes the one before; a finger on it still scrolls the page', async ({
  page,
  sandbox,
}) => {
  await page.addInitScript(() => localStorage.setItem('firstUseAppKey', 'true'))
  await page.goto(`${sandbox.address}/ComponentPage`)
  const row = (text: string) => page.getByText(text)
  const place = async (text: string) => (await row(text).boundingBox())!
  const swipe = async (text: string) => {
    const { x, y } = await place(text)
    // Start and end height are equal, so the finger moves purely sideways, 160 pixels to the left.
    await (await drag(page, x + 150, y + 8, y + 8, -160))()
  }
  await row('12:40').scrollIntoViewIfNeeded()
  const { x } = await place('06:30')
  // No row can be swiped while the page still scrolls.
  await expect(async () => {
    // Swipe and check are repeated as a pair until the row rests exactly 72 pixels to the left of
    // its first place.
    await swipe('06:30')
    expect((await place('06:30')).x).toBe(x - 72)
  }).toPass()
  await swipe('09:15')
  // Both places are read in one poll, because the first row slides back while the second opens.
  await expect.poll(async () => [(await place('06:30')).x, (await place('09:15')).x]).toEqual([x, x - 72])

  const { y } = await place('12:40')
  await (await drag(page, x + 100, y, y - 150))()
  await expect.poll(async () => (await place('12:40')).y).toBeLessThan(y - 100)
  // The page has scrolled since the last measurement. The click lands level with the row's middle,
  // on what the swipe uncovered at the right, and removes the row.
  const opened = await place('09:15')
  await page.mouse.click(300, opened.y + opened.height / 2)
  await expect(row('09:15')).toBeHidden()
})
