// How quickly the app starts in a browser, beside the bare page.
import { addAppliances, atHome, ownHomes, withApp } from '../app.mjs'
import { showBeside, startTime } from '../measure.mjs'

const STARTS = 16
/** Bytes a second while nothing is cached. */
const LINE = 5e6

/** Starts both pages in turn, so that other work of the machine slows both alike. */
async function startTimes(home, least, app, { slowdown = 1, isCached = true }) {
  const browsers = []
  for (const page of [home, least]) {
    const devtools = await page.context().newCDPSession(page)
    await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    const speed = { downloadThroughput: isCached ? -1 : LINE, uploadThroughput: -1 }
    await devtools.send('Network.emulateNetworkConditions', { offline: false, latency: 0, ...speed })
    browsers.push(devtools)
  }
  const times = []
  for (let i = 0; i <= STARTS; i++) {
    if (!isCached) await browsers[0].send('Network.clearBrowserCache')
    const bareTime = await startTime(least, app.bare)
    times.push([await startTime(home, app.sandbox.address, '[data-testid=DEVICE_NAME]'), bareTime])
  }
  // Ends the throttling, which would otherwise slow the next measurement.
  for (const devtools of browsers) await devtools.detach()
  // The first start fills the browser's caches.
  return times.slice(1)
}

await withApp(async (app) => {
  for (const home of ownHomes(app)) addAppliances(app, home, 20)
  const home = await atHome(app)
  const least = await app.browser.newPage()
  for (const [name, line] of [
    ['home of 20 from storage (most 1.4)', {}],
    ['the same, processor 4 times slower (most 1.9)', { slowdown: 4 }],
    ['the same, nothing cached (most 1.7)', { isCached: false }],
  ]) {
    showBeside(name, await startTimes(home, least, app, line))
  }
})
