import type { Page } from '@playwright/test'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { models } from '../sandbox/appliances/models.ts'
import { Phone } from '../sandbox/appliances/phone.ts'
import { ordersOf } from '../sandbox/orders.ts'
import { expect, loggedIn, test } from './app.ts'

/** What the app keeps of a store; it writes that down half a second after a change. */
const kept = (page: Page, store: string) =>
  page.evaluate((name) => JSON.parse(localStorage.getItem(name) ?? '{}'), store)

test('appliances are followed live, commands reach them, and a failed one leaves the truth', async ({
  page,
  sandbox,
}) => {
  await loggedIn(page, sandbox)
  await page.goto(sandbox.address)
  await expect.poll(async () => (await kept(page, 'deviceList')).data?.length, { timeout: 10_000 }).toBe(5)
  const all = appliances(sandbox.world)
  const pump = [...all.all.values()].find(({ model }) => model === models.pumpR86)!
  const reach = async () => (await kept(page, 'deviceList')).bleCapacityMap[pump.id]
  const isOn = async () => (await kept(page, 'deviceData')).data?.[pump.id]?.data.power_status
  const soon = { timeout: 1500, intervals: [50] }

  for (let i = 0; i < 100; i++) all.setReachable(pump, i % 2 === 1)
  await expect.poll(reach).toBe(1)
  for (const listener of all.listeners) if (listener instanceof Phone) listener.link(pump, 'BLE')
  await expect.poll(reach).toBe(4)

  all.press(pump, 'power')
  await expect.poll(isOn, soon).toBe(true)

  const order = (power: boolean) =>
    page.evaluate((link) => {
      location.hash = `link=${encodeURIComponent(link)}`
    }, `tavemi://pump-island/power?deviceId=${pump.id}&power=${power}`)
  await order(false)
  await expect.poll(isOn, soon).toBe(false)
  expect(pump.points.power_status).toBe(false)

  const { faults, calls } = ordersOf(sandbox.world)
  faults.push({ path: 'sdk/sendDp', code: 8201, delay: 1000 })
  await order(true)
  await expect.poll(isOn, soon).toBe(true)
  await expect.poll(isOn).toBe(false)
  // The cloud was tried too.
  expect(calls.some(({ path }) => path.includes('tavemi/app/device/control'))).toBe(true)
})
