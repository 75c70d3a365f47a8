// How quick the home is, in a browser, beside the least page that the same tools can make.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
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
import { findBrowser } from '../browser.mjs'
import { bin, cache, exportApp, root, run } from '../lib.mjs'

const STARTS = 40
/** Bytes a second while nothing is cached. */
const LINE = 5e6
const SWITCHES = 16
const REPORTS_A_SECOND = 20
const FRAME = 16.7

/** The mean of the middle half: what ends with a frame has times that come in steps. */
export function middle(values) {
  const quarter = Math.floor(values.length / 4)
  const half = values.toSorted((a, b) => a - b).slice(quarter, -quarter)
  return half.reduce((sum, value) => sum + value, 0) / half.length
}

/** The demo account with two homes of its own, so many appliances in each. */
function furnish({ world }, count) {
  const all = appliances(world)
  const { uid } = accounts(world).byPhone(DEMO_PHONE)
  const kinds = [models.pumpR86, models.makerN75, models.steriliserH86, models.warmerW60]
  for (const home of homes(world)
    .of(uid)
    .filter(({ owner }) => owner === uid)) {
    for (let i = homes(world).contents(home).length; i < count; i++) {
      const mac = `B${home.id.toString(16).padStart(5, '0')}${i.toString(16).padStart(6, '0')}`.toUpperCase()
      const appliance = all.add({ mac, model: kinds[i % 4], users: { [uid]: 'owner' }, ssid: 'home' })
      const roomId = home.rooms[i % home.rooms.length].id
      Object.assign(registry(world).place(uid, appliance), {
        name: `${home.name} ${i}`,
        homeId: home.id,
        roomId,
      })
    }
  }
  homes(world).settle()
  return { all, uid }
}

/** A page on which the account has been at home before: all that it shows is in the storage. */
export async function atHome(browser, sandbox, uid) {
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
  })
  const { token, refreshToken, createdAt, expiredAt } = accounts(sandbox.world).open(uid)
  terms(sandbox.world).signed.set(uid, terms(sandbox.world).version)
  const session = { token, uid, refreshToken, createdAt: `${createdAt}`, expiredAt: `${expiredAt}` }
  await page.goto(`${sandbox.address}/sandbox`)
  await page.evaluate(
    (entries) => {
      for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value)
    },
    { firstUseAppKey: '1', languageKey: 'zh', ...session },
  )
  await page.goto(sandbox.address)
  await page.getByTestId('DEVICE_NAME').first().waitFor({ timeout: 60_000 })
  await wait(8000)
  return page
}

/** From the start of the navigation until a frame is drawn with what `selector` finds, and no splash over it. */
export async function startTime(page, address, selector) {
  await page.goto('about:blank')
  // What the page before leaves behind is cleared away first.
  await wait(500)
  await page.goto(address, { waitUntil: 'commit' })
  return page.evaluate(
    (wanted) =>
      new Promise((resolve) => {
        const drawn = () => resolve(performance.now())
        const look = () => {
          const splash = document.getElementById('splash')
          // Comes right after this frame has been drawn, before what the page goes on with.
          if (document.querySelector(wanted) && (!splash || splash.hidden))
            scheduler.postTask(drawn, { priority: 'user-blocking' })
          else requestAnimationFrame(look)
        }
        requestAnimationFrame(look)
      }),
    selector,
  )
}

/** Taps on something, and tells when that was and when a frame was drawn with what `selector` finds. */
export async function opening(page, button, selector) {
  await page.evaluate((wanted) => {
    window.opened = new Promise((resolve) => {
      const begin = () => {
        const from = performance.now()
        const drawn = () => resolve({ from, to: performance.now() })
        const look = () => {
          if (document.querySelector(wanted)) scheduler.postTask(drawn, { priority: 'user-blocking' })
          else requestAnimationFrame(look)
        }
        look()
      }
      addEventListener('pointerup', begin, { once: true, capture: true })
    })
  }, selector)
  await button.tap()
  return page.evaluate(() => window.opened)
}

/** Both pages in turn, so that whatever else the machine does slows both alike. */
async function compareStarts(home, bare, addresses, { slowdown = 1, isCached = true }) {
  const browsers = []
  for (const page of [home, bare]) {
    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    const speed = { downloadThroughput: isCached ? -1 : LINE, uploadThroughput: -1 }
    await devtools.send('Network.emulateNetworkConditions', { offline: false, latency: 0, ...speed })
    browsers.push(devtools)
  }
  const times = { home: [], bare: [] }
  for (let i = 0; i <= STARTS; i++) {
    if (!isCached) await browsers[0].send('Network.clearBrowserCache')
    const bareTime = await startTime(bare, addresses.bare, '[data-testid=TEXT]')
    const homeTime = await startTime(home, addresses.home, '[data-testid=DEVICE_NAME]')
    // The first ones fill the browser's caches.
    if (i) {
      times.bare.push(bareTime)
      times.home.push(homeTime)
    }
  }
  return { home: middle(times.home), bare: middle(times.bare) }
}

/** Share of the next frames that are in time. */
export async function framesInTime(page, count = 600) {
  const lengths = await page.evaluate(
    (wanted) =>
      new Promise((resolve) => {
        const lengths = []
        let last
        const frame = (time) => {
          if (last !== undefined) lengths.push(time - last)
          last = time
          if (lengths.length < wanted) requestAnimationFrame(frame)
          else resolve(lengths)
        }
        requestAnimationFrame(frame)
      }),
    count,
  )
  // The browser rounds both ends of a frame to tenths of a millisecond.
  return lengths.filter((length) => length < FRAME + 0.15).length / lengths.length
}

/** Share of the frames that were in time while the list is scrolled and appliances report. */
export async function scrollFrames(page, { all, uid }) {
  const reporters = all.of(uid).filter(({ online }) => online)
  let sent = 0
  const reports = setInterval(() => {
    const appliance = reporters[sent++ % reporters.length]
    all.set(appliance, { temp_current: 20 + (sent % 70) })
  }, 1000 / REPORTS_A_SECOND)
  const frames = framesInTime(page)
  const devtools = await page.context().newCDPSession(page)
  for (const yDistance of [-3000, -3000, 3000, -3000]) {
    await devtools.send('Input.synthesizeScrollGesture', { x: 195, y: 600, yDistance, speed: 1500 })
  }
  const share = await frames
  clearInterval(reports)
  return share
}

/** From the touch on another home to the first frame with its cards. */
async function switchTime(page) {
  const times = []
  for (let i = 0; i < SWITCHES; i++) {
    await page.getByTestId('HOME_NAME').tap()
    const row = page.getByTestId(`FAMILY_${(i + 1) % 2}`)
    await row.waitFor()
    await wait(600)
    await page.evaluate(() => {
      const before = document.querySelector('[data-testid=DEVICE_NAME]').textContent
      window.switched = new Promise((resolve) => {
        const begin = () => {
          const from = performance.now()
          const look = () => {
            const isNew = document.querySelector('[data-testid=DEVICE_NAME]')?.textContent !== before
            requestAnimationFrame(isNew ? () => resolve(performance.now() - from) : look)
          }
          look()
        }
        addEventListener('pointerup', begin, { once: true, capture: true })
      })
    })
    await row.tap()
    times.push(await page.evaluate(() => window.switched))
    await wait(900)
  }
  return middle(times)
}

let bareBuild

/** The least page that the same tools can make; one export does for all measurements. */
export async function exportBarePage() {
  const folder = join(cache, 'barePage')
  bareBuild ??= run(bin('expo'), ['export', '-p', 'web', '--output-dir', folder], {
    cwd: join(root, 'scripts/bench/barePage'),
  })
  return { ...(await bareBuild), folder }
}

export async function bench(show) {
  const built = await exportApp('web')
  const bareBuilt = await exportBarePage()
  const { path, reason } = await findBrowser()
  const failed = [built, bareBuilt].find(({ code }) => code !== 0)?.output ?? reason
  if (failed) return console.log(`The home was not measured: ${failed}`)

  const sandbox = await startSandbox({ webRoot: built.folder })
  const bareServer = await startSandbox({ webRoot: bareBuilt.folder })
  // A lasting profile, as people have one: it keeps compiled scripts from one visit to the next.
  const profile = mkdtempSync(join(tmpdir(), 'bench-'))
  const phone = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true }
  const browser = await chromium.launchPersistentContext(profile, { executablePath: path, ...phone })
  try {
    const { uid } = furnish(sandbox, 20)
    const home = await atHome(browser, sandbox, uid)
    const bare = await browser.newPage()
    const addresses = { home: sandbox.address, bare: bareServer.address }
    for (const [name, most, line] of [
      ['home of 20 from storage', 1.8, {}],
      ['the same, processor 4 times slower', 2.5, { slowdown: 4 }],
      ['the same, nothing cached', 2, { isCached: false }],
    ]) {
      const times = await compareStarts(home, bare, addresses, line)
      show(`${name} (most ${most})`, times.home / times.bare, 'bare pages')
      show('  that is', times.home, `ms beside ${times.bare.toFixed(0)} ms`)
    }
    await home.close()

    const visitor = await atHome(browser, sandbox, uid)
    show('another home, to its first cards (most 100)', await switchTime(visitor), 'ms')
    await visitor.close()

    const household = furnish(sandbox, 200)
    const reader = await atHome(browser, sandbox, uid)
    show('frames in time, scrolling 200 cards (least 95)', 100 * (await scrollFrames(reader, household)), '%')
    await reader.getByTestId('FILTER_RIGHT_BUTTON').tap()
    await reader.getByText('删除设备').tap()
    await reader.getByRole('checkbox').first().waitFor()
    show('  where some can be removed (least 95)', 100 * (await scrollFrames(reader, household)), '%')
  } finally {
    await browser.close()
    await Promise.all([sandbox.close(), bareServer.close()])
    rmSync(profile, { recursive: true, force: true })
  }
}
