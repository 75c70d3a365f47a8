/*
 * Checks that the record lists take up what was recorded outside them, leave out pumps that were
 * switched off in the settings, and date a feeding by the browser's own time zone. The tests
 * change the sandbox or queue a fault, then go back and reopen the page to see whether it shows
 * the new state.
 */
import type { Page } from '@playwright/test'
import { models } from '../sandbox/appliances/models.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { pumpRecords } from '../sandbox/resources/pumpRecords.ts'
import { applianceOf, atNoon, expect, openHome, openShortcut, seeBanner, test } from './app.ts'

async function openRecords(page: Page) {
  await openShortcut(page, '吸奶记录')
  await expect(page).toHaveURL(/SuckRecordHome/)
}
const back = (page: Page) => page.goBack()

test('a new pumping is at the top of the list at the next visit', async ({ page, sandbox }) => {
  await atNoon(page, sandbox)
  const { all, appliance: pump } = applianceOf(sandbox, models.pumpR86)
  await openHome(page, sandbox)
  await openRecords(page)
  // The list has to be loaded once before the pumping, so that the second visit can't get by with
  // showing what it had.
  await expect(page.getByText('妈妈的吸奶器').last()).toBeVisible()
  await back(page)

  // The pump is commanded in the sandbox while no record page is open, and ten minutes pass at
  // once.
  all.command(pump, { power_status: true, start_status: true, work_mode: 2 })
  sandbox.world.setClock(sandbox.world.now() + 600_000)
  all.clock.catchUp()
  all.command(pump, { power_status: false })
  // Sorted by falling time, the first record is the newest. Its only source is the appliance, so
  // the app had no part in it.
  const [{ sum, from }] = pumpRecords(sandbox.world)
    .all()
    .sort((a, b) => b.time - a.time)
  expect(from).toEqual(['appliance'])
  await openRecords(page)
  await expect(page.getByText(/^\d\d:\d\d [AP]M$/).first()).toBeVisible()
  // The first text made of digits alone is taken as the amount in the top row.
  await expect(page.getByText(/^\d+$/).first()).toHaveText(`${sum}`)
})

test('records of a former pump can be left out; a refused list is asked for again', async ({
  page,
  sandbox,
}) => {
  const faults = ordersOf(sandbox.world).faults
  // Uncaught errors of the page are gathered from the start, so the test fails on one even if the
  // page looks right.
  const errors: Error[] = []
  page.on('pageerror', (error) => errors.push(error))
  await openHome(page, sandbox)
  await openRecords(page)
  const settings = page.getByTestId('DEVICE_SETTINGS')
  await settings.waitFor()
  // The list is refused once. The page must report that, must not claim that there are no devices,
  // and gets the list at the second try.
  faults.push({ path: 'v2/suckDevices', code: 500, message: '服务器开小差了', times: 1 })
  await settings.click()
  await seeBanner(page, '服务器开小差了')
  await expect(page.getByText('暂无设备')).toHaveCount(0)
  await page.getByText('加载数据失败，请重试').last().click()

  const former = page.getByRole('switch', { name: '轻韵吸奶器64系列' })
  const save = page.getByTestId('SAVE')
  await expect(former).toBeChecked()
  await expect(save).toBeDisabled()
  await former.click()
  // A failed save keeps the change and leaves the button enabled, so the second press needs no new
  // input.
  faults.push({ path: 'v2/syncConfig', status: 500, times: 1 })
  await save.click()
  await seeBanner(page, '保存失败')
  await save.click()
  await seeBanner(page, '保存成功')
  await expect(save).toBeDisabled()
  await back(page)
  await settings.click()
  await expect(former).not.toBeChecked()
  await expect(page.getByRole('switch', { name: '妈妈的吸奶器' })).toBeChecked()
  expect(errors).toEqual([])
})

test.describe('in a browser of another time zone', () => {
  test.use({ timezoneId: 'America/New_York' })

  test('a feeding at 01:27 is listed under today, at 01:27', async ({ page, sandbox }) => {
    // The offset fixes the instant whatever zone the test process runs in. 01:27 in New York is
    // 06:27 UTC, so a page that used another zone would show another hour. The sandbox and the
    // page get the same instant.
    const night = new Date('2027-03-05T01:27:00-05:00')
    sandbox.world.setClock(night.getTime())
    await page.clock.install({ time: night })
    await openHome(page, sandbox)
    await openShortcut(page, '喂养记录')
    await page.getByRole('tab', { name: '日', exact: true }).click()
    await page.getByTestId('ADD_RECORD').click()
    await page.getByTestId('AMOUNT').fill('77')
    await page.getByTestId('SAVE').click()
    await expect(page.getByTestId(/^RECORD_/).filter({ hasText: '77' })).toContainText('今天 01:27 AM')
  })
})
