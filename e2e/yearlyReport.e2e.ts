/*
 * Follows the yearly report from the pop-up on the home through the film and the loading count to
 * the pages and the card. `offerReport` prepares time and sound before the app opens, `openReport`
 * goes on to the film's page, and `seeFilm` skips to the count. Faults in the sandbox hold back or
 * spoil the report's answer, which lets a test stop at a certain moment. Most ways out end in
 * `expectHomeInSilence`.
 */
import type { Page } from '@playwright/test'
import { ordersOf } from '../sandbox/orders.ts'
import type { Sandbox } from '../sandbox/server.ts'
import { expect, openHome, stopClock, test, withStored } from './app.ts'

/**
 * The first account has no pumpings in that year; the second has no milk boost, so its report goes
 * from page 7 to page 9.
 */
const FATHER = '13800000002'
const NEIGHBOUR = '13800000008'
/** A point beside everything that a page shows. */
const EDGE = { x: 8, y: 400 }

/** Records every AudioContext of the page. */
const watchSounds = () => {
  // This function runs inside the page, so it can't use anything from the test's own scope.
  const sounds: AudioContext[] = []
  // Only sounds created after this replacement are recorded, which is why it has to run before the
  // app's code.
  window.AudioContext = class extends AudioContext {
    constructor() {
      super()
      sounds.push(this)
    }
  }
  Object.assign(window, { sounds })
}
/**
 * Counts contexts that are running: paused or closed ones stay in the list but are silent.
 */
const sounding = (page: Page) =>
  page.evaluate(
    () =>
      (window as unknown as { sounds: AudioContext[] }).sounds.filter(({ state }) => state === 'running')
        .length,
  )

/** Opens the home on 5 January 2026, when the report is offered. */
async function offerReport(page: Page, sandbox: Sandbox, phone?: string) {
  const time = new Date('2026-01-05T10:00:00+08:00')
  // Server and browser get the same time, 02:00 UTC, so that they agree on the day.
  sandbox.world.setClock(time.getTime())
  await page.clock.install({ time })
  await page.addInitScript(watchSounds)
  await withStored(page, { SYSTEM_UPGRADE_POPUP_DISMISS: 'true' })
  await openHome(page, sandbox, phone)
}

async function openReport(page: Page, sandbox: Sandbox, phone?: string) {
  await offerReport(page, sandbox, phone)
  await page.getByTestId('ANNUAL_REPORT').click()
  await expect(page).toHaveURL(/AnnualReport/)
}

const film = (page: Page) => page.locator('video')
const time = (page: Page) => film(page).evaluate((video: HTMLVideoElement) => video.currentTime)

/** Starts the film, and skips to its last second. */
async function seeFilm(page: Page) {
  await page.getByTestId('OPEN_REPORT').click()
  // Once the film moves, its length is known. Before that, `duration` is NaN, and setting
  // `currentTime` to it throws an error.
  await expect.poll(() => time(page)).toBeGreaterThan(0)
  await film(page).evaluate((video: HTMLVideoElement) => {
    video.currentTime = video.duration - 1
  })
  await expect(page.getByText('正在生成2025年度有爱报告')).toBeVisible()
}

/** The opacity of a text together with everything around it. */
function opacity(text: Element) {
  let combined = 1
  for (let view: Element | null = text; view; view = view.parentElement)
    combined *= Number(getComputedStyle(view).opacity)
  return combined
}

async function expectHomeInSilence(page: Page) {
  await expect(page).toHaveURL(/\/(Main|HomeStack)?$/)
  await expect.poll(() => sounding(page)).toBe(0)
  // Lets timers that were left behind fire. The checks are then repeated, so a late one can't
  // bring back the report or the music unnoticed.
  await page.clock.runFor(5000)
  await expect(page).toHaveURL(/\/(Main|HomeStack)?$/)
  await expect(page.getByTestId('REPORT_BACK')).toHaveCount(0)
  expect(await sounding(page)).toBe(0)
}

test('the pop-up leads through the film to the report, with music; both pause while another app is open', async ({
  page,
  sandbox,
}) => {
  // The report's answer is held back until `answer` is resolved, so the app can't leave the count
  // early.
  const answer = Promise.withResolvers<void>()
  ordersOf(sandbox.world).faults.push({ path: 'suckAnnualReport/2025', until: answer.promise })
  await openReport(page, sandbox)
  await expect.poll(() => sounding(page)).toBe(1)
  await page.getByTestId('OPEN_REPORT').click()
  await expect.poll(() => time(page)).toBeGreaterThan(0.5)

  // Puts the app in the background; the button with its name brings it back.
  await page.keyboard.press('Home')
  await expect.poll(() => sounding(page)).toBe(0)
  await expect(film(page)).toHaveJSProperty('paused', true)
  await page.getByRole('button', { name: '塔维米' }).click()
  await expect(film(page)).toHaveJSProperty('paused', false)
  await expect.poll(() => sounding(page)).toBe(1)

  // The count stops at 99% as long as the answer is missing.
  await expect(page.getByText('99%')).toBeVisible({ timeout: 15_000 })
  answer.resolve()
  await expect(page).toHaveURL(/AnnualReportPage3/)
  await expect(page.getByText('2024年12月28日')).toBeVisible()
  await page.getByTestId('MUSIC').click()
  await expect.poll(() => sounding(page)).toBe(0)
  await page.getByTestId('MUSIC').click()
  await expect.poll(() => sounding(page)).toBe(1)
  // Back from the first page leads home, not to the film again.
  await page.goBack()
  await expectHomeInSilence(page)
})

const waysBack = {
  'the back button': (page: Page) => page.getByTestId('REPORT_BACK').click(),
  'the system’s back': (page: Page) => page.goBack(),
}
// Makes six tests: two ways back, each during the film, the count and the last fade.
for (const [name, back] of Object.entries(waysBack)) {
  test(`${name} ends the film`, async ({ page, sandbox }) => {
    await openReport(page, sandbox)
    await page.getByTestId('OPEN_REPORT').click()
    await expect.poll(() => time(page)).toBeGreaterThan(0)
    await back(page)
    await expectHomeInSilence(page)
  })

  for (const moment of ['count', 'last fade']) {
    test(`${name} ends the ${moment}`, async ({ page, sandbox }) => {
      const answered = Promise.withResolvers<void>()
      ordersOf(sandbox.world).faults.push({ path: 'suckAnnualReport/2025', until: answered.promise })
      await openReport(page, sandbox)
      await seeFilm(page)
      await expect(page.getByText('99%')).toBeVisible()
      if (moment === 'last fade') {
        const answer = page.waitForResponse(/suckAnnualReport\/2025/)
        // Stopped before the answer is released, or the fade could be over before the test sees
        // it.
        await stopClock(page)
        answered.resolve()
        await answer
        await expect(async () => {
          // Goes on in steps of 50 ms until "100%" is there but no longer fully opaque. Waiting
          // between the attempts would be useless with a stopped clock.
          await page.clock.runFor(50)
          await expect(page.getByText('100%')).toBeVisible({ timeout: 100 })
          expect(await page.getByText('100%').evaluate(opacity)).toBeLessThan(1)
        }).toPass({ intervals: [0] })
      }
      await back(page)
      // During the count, the answer only arrives now, after leaving, and must not open the
      // report. After the last fade, this second call does nothing.
      answered.resolve()
      await page.clock.resume()
      await expectHomeInSilence(page)
    })
  }
}

/**
 * The numbers 3 to 14. Page 15 is reached by a button instead of a tap on the page.
 */
const ALL = Array.from({ length: 12 }, (_, i) => i + 3)
/** Numbers on the pages, and the unit with which the card repeats them. */
const TOTALS: Record<number, [pattern: RegExp, unit: string]> = {
  4: [/([\d.]+) mL的口粮/, 'mL'],
  5: [/([\d.]+)分钟/, 'min'],
  6: [/([\d.]+)\s*次吸乳/, '次'],
}
for (const [name, phone, pages] of [
  ['a year with milk boost', undefined, ALL],
  ['a year without it', NEIGHBOUR, ALL.filter((number) => number !== 8)],
] as const) {
  test(`${name} is shown page by page, up to the card`, async ({ page, sandbox }) => {
    await openReport(page, sandbox, phone)
    await seeFilm(page)
    const totals: string[] = []
    for (const number of pages) {
      const sheet = page.getByTestId(`AnnualReportPage${number}`)
      // Goes one page back and forward again on the way. A single tap is enough here, since the
      // earlier page has already finished its animation.
      if (number === 9) {
        await page.goBack()
        await expect(sheet).toHaveCount(0)
        await page.getByTestId('TURN_PAGE').filter({ visible: true }).click({ position: EDGE })
      }
      await expect(sheet).toBeVisible()
      if (number in TOTALS) {
        const [pattern, unit] = TOTALS[number]
        // A page that reads "123.4 mL的口粮" gives "123.4 mL". If the pattern finds nothing, the text
        // starts with "undefined", and the check on the card fails.
        totals.push(`${(await sheet.textContent())?.match(pattern)?.[1]} ${unit}`)
      }
      // The first tap only ends the animation.
      const touches = number < 14 ? 2 : 0
      for (let touch = 0; touch < touches; touch++) {
        await sheet.getByTestId('TURN_PAGE').click({ position: EDGE })
      }
    }
    await expect(async () => {
      // Taps only while page 14 is still open, so a repeated attempt can't tap on the page after
      // it.
      if (/Page14$/.test(page.url())) await page.getByTestId('VIEW_KEYWORD').click({ timeout: 1000 })
      await expect(page).toHaveURL(/AnnualReportPage15$/, { timeout: 1000 })
    }).toPass()
    await page.getByTestId('SHARE_YEAR').click()
    for (const total of totals) await expect(page.getByTestId('YEARLY_CARD')).toContainText(total)
    await page.getByTestId('CLOSE_CARD').click()
    await page.getByTestId('REPORT_BACK').filter({ visible: true }).click()
    await expectHomeInSilence(page)
  })
}

test('a report that couldn’t be loaded is loaded again by a tap', async ({ page, sandbox }) => {
  // Only the first request fails, so the one after the tap gets the report.
  ordersOf(sandbox.world).faults.push({ path: 'suckAnnualReport/2025', status: 500, times: 1 })
  await openReport(page, sandbox)
  await seeFilm(page)
  await page.getByText('加载数据失败，请重试').click()
  await expect(page).toHaveURL(/AnnualReportPage3/)
})

test.describe('on a phone that lies on its side', () => {
  test.use({ viewport: { width: 844, height: 390 } })
  test('the pop-up can be closed', async ({ page, sandbox }) => {
    await offerReport(page, sandbox)
    await page.getByTestId('ANNUAL_REPORT_CLOSE').click()
    await expect(page.getByTestId('ANNUAL_REPORT')).toBeHidden()
  })
})

test('people without pumpings in that year are told so', async ({ page, sandbox }) => {
  await openReport(page, sandbox, FATHER)
  await seeFilm(page)
  await expect(page.getByText('检测到您今年暂未使用 [吸奶器] 相关功能')).toBeVisible()
  // The music goes on here, which makes the silence after leaving meaningful.
  expect(await sounding(page)).toBe(1)
  await page.getByTestId('BACK_HOME').click()
  await expectHomeInSilence(page)
})

test('the music stops when the session ends on a page of the report', async ({ page, sandbox }) => {
  await openReport(page, sandbox, FATHER)
  await seeFilm(page)
  await expect(page.getByTestId('BACK_HOME')).toBeVisible()
  // From now on, requests to these addresses are answered with the code that ends the session.
  ordersOf(sandbox.world).faults.push({ path: '/aep/', code: 526 })
  // The app asks for news from time to time.
  await page.clock.fastForward('10:00')
  await expect(page).toHaveURL(/Login/)
  await expect.poll(() => sounding(page)).toBe(0)
})

test('the sandbox’s page opens the app on a day on which the report is offered', async ({
  page,
  sandbox,
}) => {
  await page.goto(`${sandbox.address}/sandbox`)
  await page.getByText('The yearly report').click()
  await page.getByRole('button', { name: /^小满妈妈: / }).click()
  await expect(page.getByTestId('ANNUAL_REPORT')).toBeVisible()
  // Read inside the page: here the sandbox has moved the clock, not the test.
  expect(await page.evaluate(() => new Date().toDateString())).toBe('Mon Jan 05 2026')
  await page.goto(`${sandbox.address}/sandbox`)
  await page.getByText('The yearly report').click()
  await page.getByRole('button', { name: 'Back to today' }).click()
  // The page that is left names the appliance as well.
  await expect(page.getByTestId('DEVICE_NAME').getByText('妈妈的吸奶器')).toBeVisible()
  expect(await page.evaluate(() => new Date().toDateString())).toBe(new Date().toDateString())
})
