// Goes through one system's program as a person would on a phone, and reports faults. Called by run.mjs and draw.mjs.
import assert from 'node:assert/strict'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { pathToFileURL } from 'node:url'
import { Script } from 'node:vm'
import { chromium } from '@playwright/test'
import { encode } from 'fast-png'
import encodeQR from 'qr'
import { accounts, DEMO_PHONE } from '../../sandbox/accounts.ts'
import { homes } from '../../sandbox/homes.ts'
import { codes } from '../../sandbox/resources/codes.ts'
import { crashReports } from '../../sandbox/resources/crashes.ts'
import { startSandbox } from '../../sandbox/server.ts'
import { findBrowser } from '../browser.mjs'
import { cache } from '../lib.mjs'
import { htmlOf } from './drawing.mjs'
import { flawsOf } from './flaws.mjs'
import { expoModules, linkedPackages, reactModules } from './installed.mjs'
import { Phone } from './phone.mjs'

/**
 * This name is the same in every language: logging in waits for it in German and Arabic too.
 */
const PUMP = '妈妈的吸奶器'

/**
 * The order is that of `visit` in programs.mjs. Any name after the language means drawing pictures
 * instead of the full visit.
 */
const [system, file, dimensions, language, ...wanted] = process.argv.slice(2)
const [width, height] = dimensions.split('x').map(Number)
const size = { width, height }
const text = readFileSync(file, 'utf8')
const links = await linkedPackages(system)
/**
 * What all phones of this visit share; the program is parsed once, although `start` makes several
 * phones.
 */
const common = {
  system,
  size,
  program: { file, text, script: new Script(text, { filename: file }) },
  offers: { react: reactModules(system, links), expo: expoModules(system, links) },
}

/**
 * One sandbox serves every phone, so accounts, codes and homes outlast a restart of the app.
 */
const sandbox = await startSandbox()
/**
 * One entry for each check, true when it brought no new fault.
 */
const done = []
/**
 * Texts of faults already printed. A fault that comes back on later pages is neither printed nor
 * counted again.
 */
const reported = new Set()
let phone

for (const event of ['unhandledRejection', 'uncaughtException']) {
  // `phone` is read when the event happens, so the fault goes to the phone running then. Having a
  // listener also keeps Node from ending the process at an uncaught error.
  process.on(event, (error) => phone.fault(`${event}: ${error?.message ?? error}`, error?.stack))
}

/**
 * Tries `test` every 10 milliseconds for up to 20 seconds and returns its first truthy result,
 * which callers can use. `test` must not be async: a promise is truthy at once.
 */
async function until(what, test) {
  for (const end = Date.now() + 20_000; Date.now() < end; await wait(10)) {
    const found = test()
    if (found) return found
  }
  throw new Error(`${what} didn't appear. The screen shows ${JSON.stringify(phone.screen.texts())}`)
}

/** Waits until nothing is drawn or requested any more, or for 1.5 seconds: some pages never rest. */
async function rest() {
  const begin = Date.now()
  while (Date.now() < begin + 1500) {
    await wait(10)
    // The 60 quiet milliseconds count from the last drawing or from the call, whichever is later,
    // so that an action just taken has time to cause its first drawing or request.
    if (!phone.openRequests && Date.now() > Math.max(begin, phone.screen.drawnAt) + 60) return
  }
}

/** Gives a page a second to lose the flaws that it only has while it loads. */
async function lastingFlaws() {
  for (const end = Date.now() + 1000; Date.now() < end && flawsOf(phone).size; ) await wait(50)
  return flawsOf(phone)
}

/**
 * Runs one step and gathers what went wrong in it. An error in `work` becomes a fault instead of
 * ending the visit, so the next steps still run.
 */
async function check(doing, work = () => {}) {
  console.log(`… ${doing}`)
  try {
    await work()
    await rest()
  } catch (error) {
    phone.fault(error.message)
  }
  for (const flaw of await lastingFlaws()) phone.fault(flaw)
  for (const text of phone.screen.strayTexts()) phone.fault(`A text outside of Text: ${text}`)
  // Emptying the lists with `splice` keeps one step's faults and warnings from being blamed on the
  // next.
  const faults = phone.faults.splice(0).filter((fault) => !reported.has(fault.text))
  const warnings = new Set(phone.warnings.splice(0))
  const where = phone.isDevelopment ? `${system} in development` : system
  for (const { text, lines } of faults) {
    reported.add(text)
    console.log([`${where}, ${doing}: ${text}`, ...lines].join('\n      at '))
  }
  if (faults.length) for (const warning of warnings) console.log(`    (warned: ${warning})`)
  done.push(faults.length === 0)
}

/**
 * Ends the former phone before replacing it. Functions must read `phone` anew after this, as one
 * kept from before is the ended one.
 */
function start(settings) {
  phone?.end()
  phone = new Phone({ ...common, address: sandbox.address, ...settings })
}

async function logIn() {
  const { screen } = phone
  screen.type('ACCOUNT', DEMO_PHONE)
  screen.press('CHECK_LICENSE')
  await rest()
  const sent = () => codes(sandbox.world).last(`+86${DEMO_PHONE}`)
  // The sandbox may still hold the code of an earlier log-in, as the Arabic start uses the same
  // account. Only a record other than this one counts as the new code.
  const former = sent()
  screen.press('CODE_BUTTON')
  const { code } = await until('The code', () => sent() !== former && sent())
  screen.type('CODE', code)
  await until('The home', () => screen.find(PUMP))
}

async function firstStart(settings) {
  start(settings)
  await check(`the question for consent (${settings.language})`, () =>
    until('It', () => phone.screen.find('AGREED')),
  )
  await check('the log-in page', async () => {
    phone.screen.press('AGREED')
    await until('It', () => !phone.screen.find('AGREED'))
  })
  await check('logging in', logIn)
}

async function openPage(name) {
  // The check looks for flaws while the page's dialogs are still open. They are closed only
  // afterwards, so pictures show the page without them.
  await check(`the page ${name}`, () => phone.navigator().push(name))
  phone.screen.closeWindows()
  await rest()
}

async function openPanel() {
  phone.screen.press(PUMP)
  await until('The panel', () => phone.screen.find('开始'))
}

async function changePicture() {
  phone.navigator().push('Account')
  await rest()
  phone.screen.press('AVATAR')
  const choice = '从相册选择'
  await until('The choice', () => phone.screen.find(choice))
  phone.screen.press(choice)
  // Success is judged by the sandbox's account, not by the screen: its avatar must have got an
  // uploaded address.
  await until('The picture', () => accounts(sandbox.world).byPhone(DEMO_PHONE).avatar.includes('/upload/'))
}

/** The report of an error that nobody caught: its file name leads to the source map, and it contains no secret. */
async function reportCrash() {
  // The made-up token must not show up in any report, which the last assertion tests; the report
  // is therefore found by the start of the text alone.
  const error = 'no answer for token=hush-1'
  phone.throwUncaught(error)
  const isThrown = ({ text }) => text === error
  // React Native gets the error, and may end the app, only after the native SDK has got the report.
  await until('The error', () => phone.faults.some(isThrown))
  // This error was thrown on purpose; left in the list, it would make the check fail.
  phone.faults = phone.faults.filter((fault) => !isThrown(fault))
  const reports = crashReports(sandbox.world)
  const { body } = reports.find(({ body }) => body.exception?.values[0].value.startsWith('no answer'))
  const [{ filename, lineno, colno }] = body.exception.values[0].stacktrace.frames
  const bundle = system === 'ios' ? 'main.jsbundle' : 'index.android.bundle'
  assert.equal(`${filename}:${lineno}:${colno}`, `app:///${bundle}:1:2346`)
  assert.equal(body.release, 'com.tavemi.app2@1.0.0+1')
  assert.equal(body.user.id, accounts(sandbox.world).byPhone(DEMO_PHONE).uid)
  assert.doesNotMatch(JSON.stringify(reports), /hush/)
}

/** Puts a QR code into the album that lets somebody into the father's home; returns the home's name. */
function inviteByPicture() {
  const { uid } = accounts(sandbox.world).byPhone('13800000002')
  // The list for a user can hold homes of other owners, so the one that he owns is picked.
  const home = homes(sandbox.world)
    .of(uid)
    .find(({ owner }) => owner === uid)
  const token = homes(sandbox.world).invite(home.id, { ends: Date.now() + 60_000, left: 1 })
  const rows = encodeQR(`homeShare:${token}?CN`, 'raw', { border: 4, scale: 8 })
  // Each cell becomes three equal bytes for red, green and blue: a dark cell followed by a light
  // one gives 0, 0, 0, 255, 255, 255. The code is square, so the number of rows serves as width
  // and height.
  const data = Uint8Array.from(rows.flat().flatMap((isDark) => Array(3).fill(isDark ? 0 : 255)))
  phone.picture = join(dirname(file), 'invitation.png')
  writeFileSync(phone.picture, encode({ width: rows.length, height: rows.length, data, channels: 3 }))
  return home.name
}

async function showCode() {
  const { uid } = accounts(sandbox.world).byPhone(DEMO_PHONE)
  phone.navigator().push('HomeShare', { id: homes(sandbox.world).of(uid)[0].id })
  await until('The code', () => phone.screen.find('QR_CODE'))
}

async function joinByPicture() {
  const name = inviteByPicture()
  phone.screen.press('ADD_BUTTON')
  const entry = '扫一扫'
  await until('The menu', () => phone.screen.find(entry))
  phone.screen.press(entry)
  await until('The scanner', () => phone.screen.find('ALBUM'))
  phone.screen.press('ALBUM')
  await until('The other home', () => phone.screen.texts().includes(name))
}

/** Opens every tab and page, or those that are wanted. */
async function openAll(look = () => {}) {
  // Tabs and pages belong to two navigators: a tab is switched to, a page is pushed on top.
  const [tabs, pages] = [phone.navigator('tab'), phone.navigator()]
  const [tabNames, pageNames] = [tabs, pages].map((navigator) => navigator.getState().routeNames)
  const all = [...tabNames, ...pageNames]
  const names = wanted.length && wanted[0] !== 'all' ? wanted : all
  const unknown = names.find((name) => !all.includes(name))
  // Thrown outside of any check, so a misspelt name ends the visit before a page is opened.
  if (unknown) throw new Error(`There is no page ${unknown}; there are ${all.join(', ')}`)
  // The names are visited in the app's order, not in that of the arguments.
  for (const tab of tabNames.filter((name) => names.includes(name))) {
    await check(`the tab ${tab}`, () => tabs.navigate(tab))
    await look(tab)
  }
  for (const name of pageNames.filter((name) => names.includes(name))) {
    await openPage(name)
    await look(name)
    // Going back each time keeps pages from piling up, so each one opens from the same place.
    pages.popToTop()
  }
}

async function visitAll() {
  // What the app stores. The second start gets the same maps and must therefore reach the home
  // without logging in; the Arabic start gets none and begins with the question for consent.
  const memory = { kept: new Map(), secrets: new Map() }
  await firstStart({ language, ...memory })
  if (phone.isDevelopment) return
  await openAll()
  // The steps below find their buttons by Chinese texts.
  if (language !== 'zh-CN') return
  start({ language, ...memory })
  await check('the second start', () => until('The home', () => phone.screen.find(PUMP)))
  await check('a crash report', reportCrash)
  await check('a panel', openPanel)
  await check('a new picture', changePicture)
  await check('a code to join by', showCode)
  // The pages for the account and for sharing are still open, but the next step needs the button
  // on the home.
  phone.navigator().popToTop()
  await check('a code in a picture', joinByPicture)
  await firstStart({ language: 'ar-EG' })
  await check('the home in Arabic', () =>
    until('Arabic', () => /[\u0600-\u06ff]/.test(phone.screen.texts().join())),
  )
}

/** Takes pictures of the wanted pages and tabs. */
async function draw() {
  const { path } = await findBrowser()
  const browser = await chromium.launch({ executablePath: path, args: ['--allow-file-access-from-files'] })
  const tab = await browser.newPage({ viewport: size, deviceScaleFactor: 2 })
  const folder = join(cache, 'pictures', system, `${dimensions}-${language}`)
  mkdirSync(folder, { recursive: true })
  await firstStart({ language })
  const shoot = async (name) => {
    const page = join(folder, `${name}.html`)
    writeFileSync(page, phone.withSandbox(htmlOf(phone.screen, size)))
    await tab.goto(pathToFileURL(page).href)
    // Without this wait a picture could be taken before the fonts are there.
    await tab.evaluate(() => document.fonts.ready)
    await tab.screenshot({ path: join(folder, `${name}.png`) })
  }
  await openAll(shoot)
  await browser.close()
  console.log(folder)
}

try {
  await (wanted.length ? draw() : visitAll())
} catch (error) {
  console.log(`${system}: ${error.stack}`)
  // An error outside of the checks counts as one more failure, so the count below is still printed
  // and the exit code is 1.
  done.push(false)
}
phone.end()
const failed = done.filter((good) => !good).length
// run.mjs recognises a finished visit by the second line, so its form must stay: blanks, a number,
// "failed".
console.log(`  ${done.length - failed} passed\n  ${failed} failed`)
// The sandbox isn't closed before, so the process is ended explicitly.
process.exit(failed ? 1 : 0)
