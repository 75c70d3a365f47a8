/*
 * Checks the settings that the app keeps on the phone, and the pages behind the tab MY. Choices
 * are made by tapping, and a reload then shows whether they were stored or merely displayed. What
 * is to be stored beforehand, and the call that enables all features, come before the app is
 * opened, since it reads them at its start.
 */
import type { Page } from '@playwright/test'
import {
  expect,
  openHome,
  openTab,
  readStored,
  seeBanner,
  stopClock,
  test,
  withAllFeatures,
  withStored,
} from './app.ts'

async function openMore(page: Page) {
  await openTab(page, 'MY')
  await page.getByTestId('MY_SCREEN_MORE_SETTINGS').click()
}

test('the page "more settings" shows the phone’s permissions, and saves the assistant’s switch', async ({
  page,
  sandbox,
}) => {
  await openHome(page, sandbox)
  // Seen here first, so that its absence after the reload can be put down to the switch.
  await expect(page.getByTestId('ASSISTANT')).toBeVisible()
  await openMore(page)
  await expect(page.getByTestId('LANGUAGE')).toContainText('中文')

  await page.getByTestId('CALENDAR_ENABLE').click()
  // The permission is refused first and then given in the phone's settings, played by a dialog.
  // Back in the app, the page must notice the change by itself.
  await page.getByRole('button', { name: '不允许' }).click()
  const settings = page.getByRole('dialog', { name: '手机设置' })
  await settings.getByLabel('日历').check()
  await settings.getByRole('button', { name: '返回应用' }).click()
  await expect(page.getByText('已授权')).toBeVisible()
  await expect(page.getByTestId('CALENDAR_ENABLE')).toHaveCount(0)

  const assistant = page.getByRole('switch', { name: 'AI 助手' })
  await expect(assistant).toBeChecked()
  await assistant.click()
  await expect(assistant).not.toBeChecked()
  // Waits until the choice has been stored; a reload before that could lose it.
  await expect.poll(() => readStored(page, 'appState')).toMatchObject({ aiAssistantEnabled: false })
  await page.reload()
  // The home must be complete before the assistant is looked for, or it would count as gone while
  // the page is still loading.
  await expect(page.getByTestId('DEVICE_NAME').first()).toBeVisible()
  await expect(page.getByTestId('ASSISTANT')).toHaveCount(0)
  await openMore(page)
  await expect(assistant).not.toBeChecked()
})

test('eleven quick taps on the logo open the log, a long hold changes the servers', async ({
  page,
  sandbox,
}) => {
  await page.clock.install()
  await withStored(page, { appState: '{"isQAMode":false}' })
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('ABOUT_US').click()
  const logo = page.getByTestId('LOGO')
  await logo.waitFor()
  // With the clock stopped no time passes between the taps, so they count as quick however slow
  // the machine is.
  await stopClock(page, 1000)
  // Ten taps must not be enough; the single one after the check is the eleventh.
  await logo.click({ clickCount: 10 })
  await expect(page.getByText('Debug')).toHaveCount(0)
  await logo.click()
  await expect(page.getByText('Debug')).toBeVisible()

  await logo.hover()
  await page.mouse.down()
  // Moves the stopped clock on by 10.5 seconds while the button is down, so the long hold needs no
  // real waiting.
  await page.clock.runFor(10_500)
  await page.mouse.up()
  // The clock must run again before the banner and the change of page, which may depend on timers.
  await page.clock.resume()
  await seeBanner(page, 'QA 模式已开启')
  await expect(page).toHaveURL(/Login/)
})

test('a dark mode that was chosen by hand is kept after a restart', async ({ page, sandbox }) => {
  await withAllFeatures(page)
  await openHome(page, sandbox)
  await openMore(page)
  await page.getByTestId('DEEP_MODE').click()
  // While the app follows the system there is nothing to choose; the two modes appear once that
  // switch is off.
  await expect(page.getByRole('radio')).toHaveCount(0)
  await page.getByRole('switch', { name: '跟随系统' }).click()
  await expect(page.getByRole('radio', { name: '浅色模式' })).toBeChecked()
  await page.getByRole('radio', { name: '深色模式' }).click()
  await expect(page.getByRole('radio', { name: '深色模式' })).toBeChecked()
  await page.reload()
  await openMore(page)
  // The words come twice because the row's title and the chosen value are the same; found once,
  // they would be just the title.
  await expect(page.getByTestId('DEEP_MODE')).toContainText('深色模式深色模式')
})

test('the page about the brand has its pictures and its video', async ({ page, sandbox }) => {
  await withAllFeatures(page)
  await openHome(page, sandbox)
  await openTab(page, 'MY')
  await page.getByTestId('ABOUT_US').click()
  await expect(page.getByText('400-000-0000')).toBeVisible()
  // The page below has an element with the same id, so the visible one is picked.
  await page.getByTestId('ABOUT_US').filter({ visible: true }).click()
  await expect(page.locator('img[src*="pumpK8.png"]').filter({ visible: true })).toHaveCount(1)
  await page.getByTestId('PLAY_VIDEO').click()
  // The button for a pause replaces the one for playing, which shows that the tap has started the
  // video.
  await expect(page.getByTestId('PAUSE_VIDEO')).toBeVisible()
})
