/*
 * Opens samples from the page of components and uses them as a person would. The first test goes
 * through the panel kit's slider, chart and sheet one after another, returning to the list in
 * between; the second plays the videos of appliances and counts the files they come from.
 */
import { expect, openComponents, test } from './app.ts'

test('a finger moves the slider of the panel kit, its chart is drawn, and its sheet opens and closes', async ({
  page,
  sandbox,
}) => {
  const faults: string[] = []
  // Listens from before the page loads, and the list is compared at the end: an uncaught error in
  // any of the three samples fails the test, even if the sample looks right.
  page.on('pageerror', (error) => faults.push(error.message))
  await openComponents(page, sandbox)
  const sample = (name: string) => page.getByRole('button', { name, exact: true }).click()

  await sample('SliderDemo')
  const slider = page.getByRole('slider')
  // Hovering scrolls the slider into view, so the box measured next holds coordinates the mouse
  // can use.
  await slider.hover()
  const { x, y } = (await slider.boundingBox())!
  await page.mouse.move(x + 11, y + 22)
  await page.mouse.down()
  await page.mouse.move(x + 150, y + 30, { steps: 4 })
  // Checked while the button is down and again after its release, as letting go must not change
  // the value.
  await expect(slider).toHaveAttribute('aria-valuenow', '0.5')
  await page.mouse.up()
  await expect(slider).toHaveAttribute('aria-valuenow', '0.5')
  await page.goBack()

  await sample('ChartDemo')
  await expect(page.frameLocator('iframe').last().locator('canvas').first()).toBeVisible()
  await page.getByText('Set Option').click()
  await page.goBack()

  await sample('ModalDemo')
  await page.getByTestId('modal-open-button').click()
  await expect(page.getByText('翻蛋设置')).toBeVisible()
  await page.getByText('保存').click()
  // Saving leaves the sheet open; closing it takes its own button.
  await expect(page.getByText('翻蛋设置')).toBeVisible()
  await page.getByLabel('关闭').last().click()
  await expect(page.getByText('翻蛋设置')).toBeHidden()
  expect(faults).toEqual([])
})

test('videos of appliances play, each packaged one from its own file', async ({ page, sandbox }) => {
  // A set, because one video may be requested more than once. Its size equals the number of names
  // only if no two videos share an address.
  const files = new Set<string>()
  page.on('request', (request) => request.url().includes('/clips/') && files.add(request.url()))
  await openComponents(page, sandbox)
  const video = page.getByTestId('Videos of appliances').locator('video')
  const names = ['Boil check', 'Clean', 'Water', 'Comfort cycle', 'Cup', 'Wakes, tank', 'Lid', 'Door']
  for (const name of names) {
    await page.getByRole('button', { name, exact: true }).click()
    const playTime = () => video.evaluate(({ currentTime }: HTMLVideoElement) => currentTime)
    // A play time that has moved past 0.2 seconds shows that the video runs, not merely that it is
    // there.
    await expect.poll(playTime, name).toBeGreaterThan(0.2)
  }
  expect(files.size).toBe(names.length)
})
