// How quick the records are: from the tap on a curve to its line, beside a bare page, and a long list that scrolls.
import { createServer } from 'node:http'
import { setTimeout as wait } from 'node:timers/promises'
import { appliances } from '../../sandbox/appliances/appliances.ts'
import { ordersOf } from '../../sandbox/orders.ts'
import { pumpRecords } from '../../sandbox/resources/pumpRecords.ts'
import { withApp } from './app.mjs'
import { atHome, middle, scrollFrames } from './home.mjs'

const VISITS = 12
const RECORDS = 500
const CURVE = '总奶量曲线'

/** In each frame: when its chart was first drawn, what it was told to draw, and when the page was last touched. */
const watch = () => {
  window.told = []
  addEventListener('message', ({ data }) => window.told.push(data))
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

/** The frame with the chart, once that is drawn. */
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
  await page.getByText('吸奶记录', { exact: true }).tap()
  await page.getByTestId('EARLIER').waitFor()
  await wait(1500)
}

/** From the tap on the curve's tab to the line of a whole month. */
async function openCurve(page, address) {
  await openRecords(page, address)
  await page.getByText('月', { exact: true }).tap()
  await wait(500)
  await page.getByTestId('EARLIER').tap()
  await wait(1500)
  await page.getByText(CURVE, { exact: true }).tap()
  const frame = await chartIn(page)
  const touched = await page.evaluate(() => window.touched)
  return { frame, time: (await frame.evaluate(() => window.drawn)) - touched }
}

/** The least page that draws the same: the chart's own document, whose first script draws what was shown last. */
async function barePage(frame) {
  const element = await frame.frameElement()
  const html = await element.getAttribute('srcdoc')
  const told = await frame.evaluate(() => window.told)
  const [, option] = told
    .findLast((text) => text.includes('setOption('))
    .match(/setOption\((.*?)(, \w+, \w+\); chart|\);\n)/)
  const script = told
    .find((text) => text.includes('echarts.init'))
    .replace(/setOption\(.*\);/, () => `setOption(${option});`)
  const page = html.replace('</body>', () => `<script>${script}</script></body>`)
  const server = createServer((_, answer) =>
    answer.setHeader('content-type', 'text/html; charset=utf-8').end(page),
  )
  await new Promise((resolve) => server.listen(0, '127.0.0.1', resolve))
  return server
}

async function compareCurves(page, bare, address) {
  const { frame } = await openCurve(page, address)
  const server = await barePage(frame)
  const times = { curve: [], bare: [] }
  for (let i = 0; i < VISITS; i++) {
    times.curve.push((await openCurve(page, address)).time)
    await bare.goto(`http://127.0.0.1:${server.address().port}`)
    await chartIn(bare)
    times.bare.push(await bare.evaluate(() => window.drawn - performance.timeOrigin))
  }
  server.close()
  return { curve: middle(times.curve), bare: middle(times.bare) }
}

/** Scrolls on until every page of ten has come of a list that is asked for at `path`. */
export async function loadAll(page, { world }, path, count) {
  const asked = () => ordersOf(world).calls.filter((call) => call.path.endsWith(path)).length
  const scroll = (isEnd) =>
    page.evaluate((toEnd) => {
      for (const element of document.querySelectorAll('div')) {
        if (element.scrollHeight > element.clientHeight + 200) element.scrollTop = toEnd ? 1e6 : 0
      }
    }, isEnd)
  const before = asked()
  for (let i = 0; asked() - before < count / 10 - 1 && i < 600; i++) {
    await scroll(true)
    await wait(50)
  }
  await scroll(false)
  await wait(1000)
}

export const bench = (show) =>
  withApp('records were', async ({ browser, sandbox, uid }) => {
    const page = await atHome(browser, sandbox, uid)
    await page.addInitScript(watch)
    // Browsers draw nothing in a frame that still slides into sight.
    await page.emulateMedia({ reducedMotion: 'reduce' })
    await openRecords(page, sandbox.address)
    if (await page.getByText(CURVE, { exact: true }).count()) {
      const bare = await browser.newPage({ viewport: page.viewportSize() })
      await bare.addInitScript(watch)
      const times = await compareCurves(page, bare, sandbox.address)
      show('tap on a curve to its month (most 2)', times.curve / times.bare, 'bare pages')
      show('  that is', times.curve, `ms beside ${times.bare.toFixed(0)} ms`)
      await bare.close()
    }

    await page.emulateMedia({ reducedMotion: 'no-preference' })
    const [pump] = pumpRecords(sandbox.world).of(uid)
    for (let i = 0; i < RECORDS; i++) {
      const amounts = { leftMilkAmount: 40 + (i % 30), rightMilkAmount: 50, duration: 900 }
      const { sno, productKey } = pump
      pumpRecords(sandbox.world).save({
        uid,
        sno,
        productKey,
        time: sandbox.world.now() - i * 1000,
        ...amounts,
      })
    }
    await openRecords(page, sandbox.address)
    await loadAll(page, sandbox, 'v2/detail', RECORDS)
    const household = { all: appliances(sandbox.world), uid }
    show(
      `frames in time, scrolling ${RECORDS} records (least 95)`,
      100 * (await scrollFrames(page, household)),
      '%',
    )
  })
