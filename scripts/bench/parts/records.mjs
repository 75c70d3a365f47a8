// How quick the records are: from the tap on a curve to its line, beside a bare page, and a long list that scrolls.

import { createServer } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import { pumpRecords } from '../../../sandbox/resources/pumpRecords.ts'
import { atHome, inStartedApps, withApp } from '../app.mjs'
import { loadAll, scrollFrames, show, showBeside } from '../measure.mjs'

const ROUNDS = 1
const RECORDS = 500

/**
 * Notes in each iframe when its chart was first drawn, the messages that it got, and when the page was last touched.
 */
const watch = () => {
  window.messages = []
  addEventListener('message', ({ data }) => window.messages.push(data))
  addEventListener('pointerup', () => (window.touched = performance.timeOrigin + performance.now()), true)
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = () => (window.drawn = performance.timeOrigin + performance.now())
  // A chart without a line may wait there for its records.
  const hasLine = () => {
    const chart = window.echarts?.getInstanceByDom(document.querySelector('#main') ?? document.body)
    return chart?.getOption()?.series?.[0]?.data.some(([, amount]) => amount > 0)
  }
  const look = () => requestAnimationFrame(hasLine() ? () => port2.postMessage('') : look)
  look()
}

/** The iframe with the chart, once that is drawn. */
async function chartIn(page) {
  for (let i = 0; i < 300; i++) {
    for (const frame of page.frames()) {
      if (await frame.evaluate(() => window.drawn).catch(() => undefined)) return frame
    }
    await wait(100)
  }
  throw new Error('No chart was drawn')
}

async function openRecords(page, address) {
  await page.goto(address)
  const entry = page.getByText('吸奶记录', { exact: true })
  await entry.waitFor()
  // The button moves down while the home loads.
  await wait(1000)
  await entry.tap()
  await page.getByTestId('EARLIER').waitFor()
  await wait(1500)
}

/** Opens the records of a whole month, whose curve is one tap away. */
async function openMonth(page, address) {
  // Without animations, since browsers draw nothing in an iframe that is still sliding into sight.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await openRecords(page, address)
  await page.getByText('月', { exact: true }).tap()
  await wait(500)
  await page.getByTestId('EARLIER').tap()
}

/**
 * Serves the least page that draws the same curve: the chart's own document, with the last content in its first script.
 */
async function bareChart(frame) {
  const element = await frame.frameElement()
  const html = await element.getAttribute('srcdoc')
  const messages = await frame.evaluate(() => window.messages)
  const [, option] = messages
    .findLast((text) => text.includes('setOption('))
    .match(/setOption\((.*?)(, \w+, \w+\); chart|\);\n)/)
  const script = messages
    .find((text) => text.includes('echarts.init'))
    .replace(/setOption\(.*\);/, () => `setOption(${option});`)
  const page = html.replace('</body>', () => `<script>${script}</script></body>`)
  const server = createServer((_, answer) =>
    answer.setHeader('content-type', 'text/html; charset=utf-8').end(page),
  )
  await new Promise((resolve) => server.listen(0, '127.0.0.1', resolve))
  return server
}

await withApp(async (app) => {
  const { sandbox, uid } = app
  await app.browser.addInitScript(watch)
  const page = await atHome(app)
  const least = await app.browser.newPage()
  let server
  const openCurve = async (one) => {
    await one.getByText('总奶量曲线', { exact: true }).tap()
    const frame = await chartIn(one)
    const time = (await frame.evaluate(() => window.drawn)) - (await one.evaluate(() => window.touched))
    server ??= await bareChart(frame)
    await least.goto(`http://127.0.0.1:${server.address().port}`)
    await chartIn(least)
    return [time, await least.evaluate(() => window.drawn - performance.timeOrigin)]
  }
  const times = await inStartedApps(app, ROUNDS, openCurve, (one) => openMonth(one, sandbox.address))
  server.close()
  showBeside('tap on a curve to its month (most 2)', times)

  const [{ sno, productKey }] = pumpRecords(sandbox.world).of(uid)
  for (let i = 0; i < RECORDS; i++) {
    const time = sandbox.world.now() - i * 1000
    const amounts = { leftMilkAmount: 40 + (i % 30), rightMilkAmount: 50, duration: 900 }
    pumpRecords(sandbox.world).save({ uid, sno, productKey, time, ...amounts })
  }
  await openRecords(page, sandbox.address)
  await loadAll(page, app, 'v2/detail', RECORDS)
  show(`frames in time, scrolling ${RECORDS} records (least 95)`, await scrollFrames(page, app), '%')
})
