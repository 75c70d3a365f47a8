/*
 * Runs the app in a browser whose storage refuses writes, and checks that the app gives the full
 * storage as the reason. Both tests patch a storage prototype in an init script, which has to be
 * registered before the app is opened, because it acts on documents loaded afterwards. One blocks
 * a database store for good, the other a single localStorage key until a flag appears on the
 * window.
 */
import type { Page } from '@playwright/test'
import { card, expect, openHome, seeBanner, test } from './app.ts'

/** The phone's storage is full: no file can be written. */
const fill = (page: Page) =>
  page.addInitScript(() => {
    const { put } = IDBObjectStore.prototype
    IDBObjectStore.prototype.put = function putIfRoom(value, key) {
      // Inside put, "this" is the object store, so writes to stores of other names still go
      // through.
      if (this.name === 'files') throw new DOMException('full', 'QuotaExceededError')
      return put.call(this, value, key)
    }
    navigator.storage.estimate = async () => ({ quota: 1e9, usage: 1e9 })
  })

test('when a full phone has no room for a panel, the app says so, and not that the network is bad', async ({
  page,
  sandbox,
}) => {
  await fill(page)
  await openHome(page, sandbox)
  await card(page, '妈妈的吸奶器').click()
  await expect(page.getByText('手机存储空间已满').last()).toBeVisible()
  await expect(page.getByText('加载数据失败')).toBeHidden()
  await expect(page.getByRole('button', { name: '重试' })).toBeVisible()
})

test('when a full phone has no room to store the consent, the app says so; it counts once there is room', async ({
  page,
  sandbox,
}) => {
  await page.addInitScript(() => {
    const { setItem } = Storage.prototype
    Storage.prototype.setItem = function setIfRoom(key, value) {
      // The flag is looked up at each call, so room can be made later without a reload.
      if (key === 'firstUseAppKey' && !('hasRoom' in window))
        throw new DOMException('full', 'QuotaExceededError')
      return setItem.call(this, key, value)
    }
  })
  await page.goto(sandbox.address)
  const agree = page.getByTestId('AGREED')
  await agree.click()
  await seeBanner(page, '手机存储空间已满')
  await page.evaluate(() => Object.assign(window, { hasRoom: true }))
  await agree.click()
  await expect(agree).toBeHidden()
})
