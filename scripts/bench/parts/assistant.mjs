// How quick the feeding assistant is: from receiving an answer's first character to showing it, and what it costs to
// type an answer below a long conversation.
import { setTimeout as wait } from 'node:timers/promises'
import { assistant } from '../../../sandbox/resources/assistant.ts'
import { atHome, withApp } from '../app.mjs'
import { middle, opening, show, threadTime } from '../measure.mjs'

const ROUNDS = 5
const BUBBLES = 100
const QUESTION = '宝宝多久喂一次合适？'
const ANSWER = '宝宝饿了就喂'
/** Milliseconds of typing that are measured; the whole answer takes longer. */
const SPAN = 1500

/** Notes in the page when it has received an answer's first piece. */
const watch = () => {
  const { read } = ReadableStreamDefaultReader.prototype
  ReadableStreamDefaultReader.prototype.read = async function readNoted() {
    const part = await read.call(this)
    if (part.value && window.received !== undefined) {
      window.received += new TextDecoder().decode(part.value)
      if (/"content":"[^"]+"}\n\n/.test(window.received)) window.arrived ??= performance.now()
    }
    return part
  }
}

const isAnswered = ([count, start]) => {
  const answers = document.querySelectorAll('[data-testid=ANSWER]')
  return answers.length > count && answers[answers.length - 1].textContent.startsWith(start)
}

/** Milliseconds from receiving an answer's first character to the frame that shows it. */
async function ask(page) {
  await page.getByTestId('QUESTION').fill(QUESTION)
  await page.evaluate(() => {
    window.received = ''
  })
  const count = await page.getByTestId('ANSWER').count()
  const { to } = await opening(page, page.getByTestId('SEND'), [count, ANSWER[0]], isAnswered)
  return to - (await page.evaluate(() => window.arrived))
}

/** Replaces the account's conversations by one with so many questions and answers. */
function setConversation({ sandbox: { world }, uid }, questions) {
  const service = assistant(world)
  service.deleteOf(uid)
  let id
  for (let i = 0; i < questions; i++) {
    const { conversation, record } = service.ask(uid, QUESTION, id)
    id = conversation.id
    record.assistantMessage = ANSWER.repeat(12)
  }
}

async function openAssistant(page, address) {
  await page.goto(address)
  await page.getByTestId('ASSISTANT').tap()
  await page.getByTestId('QUESTION').waitFor()
  await wait(1500)
}

await withApp(async (app) => {
  const page = await atHome(app)
  await page.addInitScript(watch)
  const delays = []
  const costs = { none: [], many: [] }
  for (let i = 0; i < 2 * ROUNDS; i++) {
    const [kind, questions] = i % 2 ? ['many', BUBBLES / 2] : ['none', 0]
    setConversation(app, questions)
    await openAssistant(page, app.sandbox.address)
    const idle = await threadTime(page, SPAN)
    delays.push(await ask(page))
    costs[kind].push((await threadTime(page, SPAN)).busy - idle.busy)
  }
  const [none, many] = [middle(costs.none), middle(costs.many)]
  show('first character of an answer on screen (most 100)', middle(delays), 'ms')
  show(`typing under ${BUBBLES} bubbles (most 1.5)`, many / none, 'times none')
  show('  that is', many, `ms of ${SPAN} beside ${none.toFixed(0)} ms`)
})
