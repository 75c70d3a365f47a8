// Shared by all parts: the app in a browser, against a sandbox of its own, with somebody logged in.
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { chromium } from '@playwright/test'
import { accounts, DEMO_PHONE } from '../../sandbox/accounts.ts'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { models } from '../../sandbox/appliances/models.ts'
import { registry } from '../../sandbox/appliances/registry.ts'
import { homes } from '../../sandbox/homes.ts'
import { terms } from '../../sandbox/resources/terms.ts'
import { startSandbox } from '../../sandbox/server.ts'
import { cache } from '../lib.mjs'

const TOGETHER = 6
const PHONE = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true }
/** Waits until an app that was just started has loaded the pages that it loads ahead. */
export const readAhead = () => wait(5000)

/**
 * Calls `measure` with a browser, the sandbox that serves the app, the demo account and the address of the bare page.
 */
export async function withApp(measure) {
  const [sandbox, bare] = await Promise.all(
    ['web', 'barePage'].map((folder) => startSandbox({ webRoot: join(cache, folder) })),
  )
  // A persistent profile: like people's browsers, it caches compiled scripts between visits.
  const browser = await chromium.launchPersistentContext('', {
    executablePath: process.env.CHROMIUM,
    ...PHONE,
  })
  try {
    const { uid } = accounts(sandbox.world).byPhone(DEMO_PHONE)
    return await measure({ browser, sandbox, uid, bare: bare.address })
  } finally {
    await browser.close()
    await Promise.all([sandbox.close(), bare.close()])
  }
}

export const ownHomes = ({ sandbox, uid }) =>
  homes(sandbox.world)
    .of(uid)
    .filter(({ owner }) => owner === uid)

/** Adds appliances to one of the account's homes until there are `count`. */
export function addAppliances({ sandbox: { world }, uid }, home, count) {
  const kinds = [models.pumpR86, models.makerN75, models.steriliserH86, models.warmerW60]
  for (let i = homes(world).contents(home).length; i < count; i++) {
    const mac = `B${home.id.toString(16).padStart(5, '0')}${i.toString(16).padStart(6, '0')}`.toUpperCase()
    const appliance = appliances(world).add({
      mac,
      model: kinds[i % 4],
      users: { [uid]: 'owner' },
      ssid: 'home',
    })
    const roomId = home.rooms[i % home.rooms.length].id
    Object.assign(registry(world).place(uid, appliance), {
      name: `${home.name} ${i}`,
      homeId: home.id,
      roomId,
    })
  }
  homes(world).settle()
}

/** A page with the account logged in, whose home was loaded once: all that it shows is stored. */
export async function atHome({ browser, sandbox: { address, world }, uid }) {
  const page = await browser.newPage()
  const { token, refreshToken, createdAt, expiredAt } = accounts(world).open(uid)
  terms(world).agreedVersions.set(uid, terms(world).version)
  const session = { token, uid, refreshToken, createdAt: `${createdAt}`, expiredAt: `${expiredAt}` }
  await page.goto(`${address}/sandbox`)
  await page.evaluate(
    (entries) => {
      for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value)
    },
    { firstUseAppKey: '1', languageKey: 'zh', ...session },
  )
  await page.goto(address)
  await page.getByTestId('DEVICE_NAME').first().waitFor({ timeout: 60_000 })
  // Stores save their data a moment later.
  await wait(1500)
  return page
}

/**
 * Measures in apps that were just started, where everything opens for the first time. Several are started together,
 * since that takes longer than the measurement; `open` brings them to the page where it begins.
 */
export async function inStartedApps(
  { browser, sandbox },
  rounds,
  measure,
  open = (page) => page.goto(sandbox.address),
) {
  const pages = await Promise.all(Array.from({ length: TOGETHER }, () => browser.newPage()))
  const results = []
  for (let round = 0; round <= rounds; round++) {
    await Promise.all(pages.map(open))
    await readAhead()
    for (const [i, page] of pages.entries()) results.push(await measure(page, i))
  }
  await Promise.all(pages.map((page) => page.close()))
  // The first round fills the browser's caches.
  return results.slice(TOGETHER)
}
