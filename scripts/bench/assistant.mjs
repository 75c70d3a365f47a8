// How quick the feeding assistant is: from an answer's first character to the screen, and its typing under a long talk.
import { setTimeout as wait } from 'node:timers/promises'
import { assistant } from '../../sandbox/resources/assistant.ts'
import { withApp } from './app.mjs'
import { tasksIn } from './appliances.mjs'
import { atHome, middle } from './home.mjs'

const ROUNDS = 8
/**
 * Questions and answers together: 50 exchanges make 100 bubbles.
 */
const BUBBLES = 100
const QUESTION = '宝宝多久喂一次合适？'
const ANSWER = '宝宝饿了就喂'
/** Typing that is measured; the answer is longer. */
const SPAN = 2500

/** When the page has read the first piece of an answer, and when a frame with its first character was drawn. */
const watch = () => {
  // Wraps the browser's own read, which is still called with the reader as `this`. Nothing is
  // noted until `ask` sets `heard` to an empty string.
  const { read } = ReadableStreamDefaultReader.prototype
  ReadableStreamDefaultReader.prototype.read = async function readNoted() {
    const part = await read.call(this)
    if (part.value && window.heard !== undefined) {
      // Pieces are joined because an event may be split between two reads. The pattern wants a
      // content that is not empty, and `??=` keeps the time of the first match.
      window.heard += new TextDecoder().decode(part.value)
      if (/"content":"[^"]+"}\n\n/.test(window.heard)) window.arrived ??= performance.now()
    }
    return part
  }
}

async function ask(page) {
  await page.getByTestId('QUESTION').fill(QUESTION)
  await page.evaluate((start) => {
    Object.assign(window, { heard: '', arrived: undefined })
    const { port1, port2 } = new MessageChannel()
    window.shown = new Promise((resolve) => {
      port1.onmessage = () => resolve(performance.now())
    })
    const answers = () => [...document.querySelectorAll('[data-testid=ANSWER]')].at(-1)?.textContent ?? ''
    // Earlier answers begin with the same character, so the text alone would match at once; a
    // higher count shows that the last answer is a new one.
    const before = document.querySelectorAll('[data-testid=ANSWER]').length
    const look = () => {
      const isNew = document.querySelectorAll('[data-testid=ANSWER]').length > before
      // The message arrives when this frame has been drawn.
      if (isNew && answers().startsWith(start)) port2.postMessage('')
      else requestAnimationFrame(look)
    }
    look()
  }, ANSWER[0])
  await page.getByTestId('SEND').tap()
  // Both times come from the clock of the same page, so they can be subtracted.
  return page.evaluate(async () => (await window.shown) - window.arrived)
}

/** Until the last character has been typed. */
const answered = async (page) => {
  // Some text is put in the field, without sending it, so that an empty field cannot be what keeps
  // the button disabled.
  await page.getByTestId('QUESTION').fill('.')
  await page.locator('[data-testid=SEND]:not([aria-disabled=true])').waitFor({ timeout: 60_000 })
}

async function openAssistant(page, address) {
  await page.goto(address)
  await page.getByTestId('ASSISTANT').tap()
  await page.getByTestId('QUESTION').waitFor()
  await wait(2000)
}

/**
 * Milliseconds of processor time that the page's thread spends within the next SPAN.
 */
const busy = async (browser, page) => {
  await browser.startTracing(page, { categories: ['toplevel'] })
  await wait(SPAN)
  return tasksIn(await browser.stopTracing()).reduce((sum, task) => sum + task, 0)
}

export const bench = (show) =>
  withApp('assistant was', async ({ browser, sandbox, uid }) => {
    const page = await atHome(browser, sandbox, uid)
    // Takes effect from the next navigation on, which `openAssistant` makes in each round.
    await page.addInitScript(watch)
    const delays = []
    const costs = { none: [], many: [] }
    for (let i = 0; i < 2 * ROUNDS; i++) {
      // Even rounds have no earlier talk, odd ones 50 exchanges; taking turns spreads the
      // machine's other load over both kinds.
      const [kind, count] = i % 2 ? ['many', BUBBLES / 2] : ['none', 0]
      const service = assistant(sandbox.world)
      service.forget(uid)
      let id
      for (let j = 0; j < count; j++) {
        // The first call passes no id; the later ones pass the id of the conversation it returned,
        // so all exchanges join one talk.
        const { conversation, record } = service.ask(uid, QUESTION, id)
        id = conversation.id
        record.assistantMessage = ANSWER.repeat(12)
      }
      await openAssistant(page, sandbox.address)
      // What this page costs at rest is taken off below: 900 ms while typing and 100 ms idle leave
      // 800.
      const idle = await busy(browser, page)
      delays.push(await ask(page))
      costs[kind].push((await busy(browser, page)) - idle)
      // The next round forgets the talk and loads the page anew, so this answer has to end first.
      await answered(page)
    }
    show('first character of an answer on screen (most 100)', middle(delays), 'ms')
    show(`typing under ${BUBBLES} bubbles (most 1.5)`, middle(costs.many) / middle(costs.none), 'times none')
    show('  that is', middle(costs.many), `ms of ${SPAN} beside ${middle(costs.none).toFixed(0)} ms`)
  })
