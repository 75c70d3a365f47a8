/*
 * Sets up appliances in the ways the app knows: over their own hotspot, by broadcast, on a cable
 * and through a gateway. Most tests start with unpack, which scans two codes and ends at the start
 * of the setup, then go on with giveWifi and either joinHotspot or confirmGuide, and finish with
 * giveRoom, which expects the new card on the home page. Trouble is caused from the sandbox's
 * side, by pushing faults for certain requests or by putting an appliance out of reach.
 */
import type { Page } from '@playwright/test'
import { appliances } from '../sandbox/appliances/appliances.ts'
import { extras } from '../sandbox/families/extras.ts'
import { xiaoman } from '../sandbox/families/xiaoman.ts'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { card, expect, openHome, seeBanner, test, withStored } from './app.ts'
import { choosePicture, openScanner, pictureOfCode } from './camera.ts'

/**
 * Granted beforehand, so that no question about permissions interrupts the scanning and the setup.
 */
const permissions = JSON.stringify({ camera: 'granted', bluetooth: 'granted', location: 'granted' })

/** Shows the scanner a code of the sandbox's page. */
async function scan(page: Page, sandbox: Sandbox, title: string) {
  const picture = await pictureOfCode(page, sandbox, title)
  await openScanner(page)
  await choosePicture(page, picture)
}

/** Scans the code of a new product, then the one on its box, which starts setting it up. */
async function unpack(page: Page, sandbox: Sandbox, name: string) {
  await withStored(page, { 'phone.permissions': permissions })
  await openHome(page, sandbox)
  await scan(page, sandbox, `New product: ${name}`)
  await expect(page).toHaveURL(/TemplateScreen/)
  // The first scan has led to a panel. Opening the address again brings the app back to where the
  // scanner can be opened for the second code.
  await page.goto(sandbox.address)
  await scan(page, sandbox, `Box: ${name}`)
}

async function giveWifi(page: Page, password?: string) {
  // Without a password the field is left as it is, for a network that is already filled in or an
  // appliance that needs none.
  if (password) await page.getByTestId('WIFI_PASSWORD').fill(password)
  await page.getByTestId('WIFI_CONFIRM').click()
}

async function confirmGuide(page: Page) {
  await page.getByRole('checkbox').click()
  await page.getByTestId('TO_CONNECT').click()
}

async function joinHotspot(page: Page) {
  await page.getByTestId('TO_CONNECT').click()
  await page
    .getByRole('radio', { name: /^TAVEMI-/ })
    .first()
    .click()
  // Joining happens outside the app, so this button has to lead back before the setup can go on.
  await page.getByRole('button', { name: '返回应用' }).click()
}

async function giveRoom(page: Page, name: RegExp) {
  await page.getByRole('radio', { name: '厨房' }).click()
  // An earlier page of the setup can still be in the document with a button of the same id; the
  // last one belongs to the page on top.
  await page.getByTestId('COMPLETED').last().click()
  await expect(card(page, '').filter({ hasText: name })).toBeVisible()
}

test('an appliance with a hotspot gets the home’s Wi-Fi over that, also after a mistyped password', async ({
  page,
  sandbox,
}) => {
  await unpack(page, sandbox, 'Bottle warmer W20')
  // The mistake shows only after the hotspot is joined and the appliance has tried the password.
  // The second round therefore repeats both steps.
  await giveWifi(page, 'sleep-tihgt')
  await joinHotspot(page)
  await page.getByTestId('CHANGE_NETWORK_2').click()
  await giveWifi(page, 'sleep-tight')
  await joinHotspot(page)
  await giveRoom(page, /W20-A001/)
})

test('a phone that is still in an appliance’s hotspot is offered the home’s Wi-Fi, and the next try works', async ({
  page,
  sandbox,
}) => {
  await unpack(page, sandbox, 'Bottle warmer W20')
  // The fault is used up after one request, so the next try succeeds without anything being
  // cleared.
  ordersOf(sandbox.world).faults.push({ path: 'settingUp/', times: 1, code: 500 })
  await giveWifi(page, 'sleep-tight')
  await joinHotspot(page)
  await page.getByTestId('CHANGE_NETWORK_2').click()
  await expect(page.getByTestId('SELECT_WIFI')).toContainText('Home')
  // Neither a password nor joinHotspot is needed this time: the app still knows the password, and
  // the phone is still in the hotspot.
  await giveWifi(page)
  await giveRoom(page, /W20-A001/)
})

test('an appliance with a hotspot is bound even if the server fails at first', async ({ page, sandbox }) => {
  await unpack(page, sandbox, 'Bottle warmer W20')
  // Two requests fail and the test touches nothing in between, so the app has to repeat the
  // binding by itself until the third succeeds.
  ordersOf(sandbox.world).faults.push({ path: 'addDevice', code: 500, times: 2 })
  await giveWifi(page, 'sleep-tight')
  await joinHotspot(page)
  await giveRoom(page, /W20-A001/)
})

test('an appliance is still added after a step back: a banner says so, and the page stays', async ({
  page,
  sandbox,
}) => {
  const hasLeft = Promise.withResolvers<void>()
  const { faults, calls } = ordersOf(sandbox.world)
  await unpack(page, sandbox, 'Bottle warmer W20')
  // Forgets the requests made so far, so that the poll below can only find an addDevice of this
  // setup.
  calls.splice(0)
  // The answer is held back until the promise resolves, which leaves time to step back while the
  // request is under way.
  faults.push({ path: 'addDevice', until: hasLeft.promise })
  await giveWifi(page, 'sleep-tight')
  await joinHotspot(page)
  // Going back before the request was sent would test something else: a setup that was given up.
  await expect.poll(() => calls.some(({ path }) => path.includes('addDevice'))).toBe(true)
  await page.goBack()
  await expect(page.getByTestId('TO_CONNECT')).toBeVisible()
  hasLeft.resolve()
  await seeBanner(page, '绑定成功')
  // Looked at again after the banner, because the late success must not carry people off to
  // another page.
  await expect(page.getByTestId('TO_CONNECT')).toBeVisible()
})

test('an appliance that gets the Wi-Fi by broadcast is missing for a minute, and found once it is back in reach', async ({
  page,
  sandbox,
}) => {
  const all = appliances(sandbox.world)
  const steriliser = [...all.all.values()].find(({ model }) => model.name.en === 'Sterilizer H50')!
  all.setReachable(steriliser, false)
  // The clock has to be installed before the app loads, so that the app's timers follow it.
  await page.clock.install()
  await unpack(page, sandbox, 'Sterilizer H50')
  await giveWifi(page, 'sleep-tight')
  await confirmGuide(page)
  // Progress above zero shows that the search is running; only then does it make sense to let the
  // minute pass.
  await expect(page.getByRole('progressbar')).toHaveText(/[1-9]%/)
  await page.clock.fastForward(60_000)
  // Comes after the jump in time: an appliance in reach any earlier could be found by the first
  // search, and there would be no retry to test.
  all.setReachable(steriliser, true)
  await page.getByTestId('BACK_TO_RETRY').click()
  await page.getByTestId('TO_CONNECT').click()
  await page.getByTestId('COMPLETED').click()
  await giveRoom(page, /H50-A002/)
})

test('an appliance on a cable is found in the network', async ({ page, sandbox }) => {
  await unpack(page, sandbox, 'Formula maker N50')
  await giveWifi(page)
  await confirmGuide(page)
  await page.getByTestId('COMPLETED').click()
  await giveRoom(page, /N50-A003/)
})

test('a gateway finds a new appliance around it, and doesn’t list it before', async ({ page, sandbox }) => {
  // Added before the home page opens, so that the gateway is in the first list the app loads.
  extras.gateway.add(sandbox.world, xiaoman)
  await openHome(page, sandbox)
  await expect(card(page, '走廊的网关')).toBeVisible()
  await page.goto(`${sandbox.address}/Developer`)
  await page.getByTestId('Gateway').click()
  // Waits for an appliance the gateway already knows. Otherwise the absence of C005 could be that
  // of a list not yet loaded.
  await expect(page.getByText('楼下的暖奶器').last()).toBeVisible()
  await expect(page.getByText(/C005/)).toHaveCount(0)
  await page.getByTestId('ADD_BLUETOOTH_DEVICE').click()
  await page.getByTestId('COMPLETED').click()
  await giveRoom(page, /W60-C005/)
})
