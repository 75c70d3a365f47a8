/*
 * Tests how the app offers a newer version: required or optional, through a store or by its own
 * download. Each test publishes a release in the sandbox before `openHome`, because the app looks
 * for one when it starts. The store, the phone's settings and the installer appear as dialogs in
 * the same page, so `news` and `shop` tell the windows apart by text or name.
 */
import type { Page } from '@playwright/test'
import { releases } from '../sandbox/resources/releases.ts'
import { expect, openHome, openTab, seeBanner, test, withAllFeatures, withStored } from './app.ts'

const news = (page: Page) => page.getByRole('dialog').filter({ hasText: '发现新版本' })
const shop = (page: Page) => page.getByRole('dialog', { name: 'Google Play' })

test('a required update can’t be closed, and is shown again after a visit to the store', async ({
  page,
  sandbox,
}) => {
  const forced = { version: '9.0.0', force_update: true, popup_frequency: 24, upgrade_tips: '吸奶记录更准了' }
  releases(sandbox.world).publish('google', forced)
  await openHome(page, sandbox)
  await expect(news(page)).toContainText('吸奶记录更准了')
  // The single button is the one for updating, so there is none to close the window.
  await expect(news(page).getByRole('button')).toHaveCount(1)
  // Escape must have no effect either: the next step needs the window to be still open.
  await page.keyboard.press('Escape')

  await news(page).getByRole('button', { name: '立即更新' }).click()
  // Leaves the store without updating, so the requirement still stands and the window returns.
  await shop(page).getByRole('button', { name: '返回应用' }).click()
  await expect(shop(page)).toHaveCount(0)
  await expect(news(page)).toBeVisible()

  await news(page).getByRole('button', { name: '立即更新' }).click()
  await shop(page).getByRole('button', { name: '更新' }).click()
  await openTab(page, 'MY')
  await page.getByTestId('ABOUT_US').click()
  // Updating in the store changes the version that the app reports about itself, and with it the
  // result of the check.
  await expect(page.getByText('版本: 9.0.0')).toBeVisible()
  await expect(page.getByTestId('CHECK_UPGRADE')).toContainText('已是最新版本')
})

test('an optional update isn’t offered again once it was declined for good, but can be looked for', async ({
  page,
  sandbox,
}) => {
  // Without `force_update` the window can be closed.
  releases(sandbox.world).publish('google', { version: '9.0.0' })
  await openHome(page, sandbox)
  // The tick must be set before closing, as closing is what ends the question.
  await news(page).getByRole('checkbox', { name: '下次不再提醒' }).click()
  await news(page).getByRole('button', { name: '关闭' }).click()
  await expect(news(page)).toHaveCount(0)

  await page.reload()
  await openTab(page, 'MY')
  // Declining silences the window, but the hint in the tab stays.
  await expect(page.getByTestId('NEWER_VERSION')).toBeVisible()
  await page.getByTestId('ABOUT_US').click()
  await expect(page.getByTestId('CHECK_UPGRADE')).toContainText('已有新版本')
  // The window would come up a second after the start, if it did.
  await page.waitForTimeout(1500)
  await expect(news(page)).toHaveCount(0)
  // Asking by hand brings the window up in spite of the earlier refusal.
  await page.getByTestId('CHECK_UPGRADE').click()
  await expect(news(page)).toBeVisible()
  await news(page).getByRole('button', { name: '关闭' }).click()

  // With this release published there is nothing newer, so the same button now answers with a
  // banner.
  releases(sandbox.world).publish('google', {})
  await page.getByTestId('CHECK_UPGRADE').click()
  await seeBanner(page, '已是最新版本')
})

test('without a store the app downloads the update itself, and installs only a complete and genuine package', async ({
  page,
  sandbox,
}) => {
  const allReleases = releases(sandbox.world)
  allReleases.publish('google', { version: '9.0.0', force_update: true })
  await withAllFeatures(page)
  await openHome(page, sandbox)
  const update = news(page).getByRole('button', { name: '立即更新' })
  await update.click()
  const settings = page.getByRole('dialog', { name: '手机设置' })
  // Gives the app the right to install; the first tap on the update led to these settings.
  await settings.getByLabel('安装应用').check()
  // After such a quick return from the settings the update doesn't go on by itself.
  await settings.getByRole('button', { name: '返回应用' }).click()
  // A package cut short and one of foreign origin end in the same failure. The window stays open,
  // so the next round can tap the same button.
  for (const spoilt of ['part', 'foreign']) {
    allReleases.deliver(spoilt)
    await update.click()
    await expect(news(page).getByRole('progressbar')).toBeVisible()
    await expect(news(page)).toContainText('应用下载失败')
  }

  allReleases.deliver('slow')
  await update.click()
  // Matches 10 to 99, so the download is caught under way, neither at its start nor at 100.
  await expect(news(page).getByRole('progressbar')).toHaveAttribute('aria-valuenow', /^[1-9]\d$/)
  const installer = page.getByRole('dialog', { name: '安装更新' })
  // Cancelling the installer returns to the description of the update, from where it can be
  // started again.
  await installer.getByRole('button', { name: '取消' }).click()
  await expect(news(page)).toContainText('更新内容')
  await update.click()
  await installer.getByRole('button', { name: '安装' }).click()
  await openTab(page, 'MY')
  await page.getByTestId('ABOUT_US').click()
  await expect(page.getByText('版本: 9.0.0')).toBeVisible()
})

test('without an app market a banner says why nothing opens', async ({ page, sandbox }) => {
  releases(sandbox.world).publish('android', { version: '9.0.0', force_update: true })
  // The phone is set up before the app starts, with no market installed that could open the
  // update.
  await withStored(page, { 'phone.storeChannel': 'default', 'phone.missingApps': 'market' })
  await openHome(page, sandbox)
  await news(page).getByRole('button', { name: '立即更新' }).click()
  await seeBanner(page, '未安装该应用')
})

test('closing an optional update ends its download, too', async ({ page, sandbox }) => {
  releases(sandbox.world).publish('google', { version: '9.0.0' })
  releases(sandbox.world).deliver('slow')
  await withAllFeatures(page)
  // With the right to install already granted, the tap starts the download without a detour to the
  // settings.
  await withStored(page, { 'phone.permissions': '{"install":"granted"}' })
  await openHome(page, sandbox)
  await news(page).getByRole('button', { name: '立即更新' }).click()
  // Any value from 1 on will do: the download must be running before it can be broken off.
  await expect(news(page).getByRole('progressbar')).toHaveAttribute('aria-valuenow', /^[1-9]/)
  // An aborted request is reported as failed. The listener is set before the window is closed, or
  // the event could be missed.
  const end = page.waitForEvent('requestfailed', (request) => request.url().endsWith('9.0.0'))
  await news(page).getByRole('button', { name: '关闭' }).click()
  await end
})
