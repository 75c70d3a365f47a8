// Shared by the parts: the app in a browser, against a sandbox of its own, with somebody logged in.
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
/** Until an app that has just been started has read and run all pages that it reads ahead. */
export const readAhead = () => wait(5000)

/** Gives `measure` the app, the demo account, and the address of the least page that the same tools can make. */
export async function withApp(measure) {
  const [sandbox, bare] = await Promise.all(
    ['web', 'barePage'].map((folder) => startSandbox({ webRoot: join(cache, folder) })),
  )
  // A lasting profile, as people have one: it keeps compiled scripts from one visit to the next.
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
export function furnish({ sandbox: { world }, uid }, home, count) {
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

/** A page on which the account has been at home before: all that it shows is in the storage. */
export async function atHome({ browser, sandbox: { address, world }, uid }) {
  const page = await browser.newPage()
  const { token, refreshToken, createdAt, expiredAt } = accounts(world).open(uid)
  terms(world).signed.set(uid, terms(world).version)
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
  // Stores write down what is new a moment later.
  await wait(1500)
  return page
}

/**
 * Measures in apps that have just been started: what opens there opens for the first time. Some are made ready
 * together, for that takes longer than the measurement; `open` brings them to where it begins.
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
  // The first ones fill the browser's caches.
  return results.slice(TOGETHER)
}
