/*
 * Tests the crash reporter against a fake `fetch` that records each envelope it accepts. A test
 * creates a reporter, starts it with `options` and reports errors; creating another one stands for
 * the app's next run, which may send what the last one couldn't. `status` decides how the service
 * answers, and `settle` gives sending that nobody awaits the time to finish.
 */
import { createReporter } from './crashClient'

const sent: { address: string; lines: any[] }[] = []
/**
 * The service's answer; 0 stands for a phone that is offline, where `fetch` throws and nothing is
 * recorded.
 */
let status = 200
globalThis.fetch = jest.fn(async (address: string, { body }: { body: string }) => {
  if (!status) throw new Error('offline')
  // An envelope is several lines of JSON. The tests read `lines[2]`, the error or trace itself,
  // which follows two header lines.
  sent.push({ address, lines: body.split('\n').map((line) => JSON.parse(line)) })
  return { status }
}) as never

const options = { address: 'https://key1@crash.example/7', environment: 'production', tracesSampleRate: 1 }
const settle = () => new Promise((resolve) => setTimeout(resolve, 5))

beforeEach(() => {
  sent.length = 0
  status = 200
})

test('an error is reported with its user and screens, without secrets, and only after the start', async () => {
  // Replaced by the reporter's own handler once it calls the function given to `createReporter`;
  // the test then plays an uncaught error with it.
  let uncaught = async (_: unknown) => {}
  const reporter = createReporter((report) => {
    uncaught = report
  })
  const listeners: Record<string, () => void> = {}
  reporter.traceNavigation({
    addListener: (name, listener) => {
      listeners[name] = listener
      return () => {}
    },
    getCurrentRoute: () => ({ name: 'Main' }),
  })
  reporter.setUser({ id: '1001' })
  // Reported before `start`, so it must not be sent; the count of two at the end proves that.
  await reporter.report(new Error('too early'))

  reporter.start(options)
  jest.useFakeTimers()
  // The action begins a navigation and the new state completes it, which yields both the
  // breadcrumb and the trace.
  listeners.__unsafe_action__()
  listeners.state()
  await uncaught(new TypeError('no answer for token=hush-1'))
  await jest.advanceTimersByTimeAsync(1000)
  jest.useRealTimers()

  // The order matters: the error is sent at once, the trace by the end of the second that the fake
  // clock advances.
  const [error, trace] = sent.map(({ lines }) => lines[2])
  // The part before "@" moves into the query as the key, and the path's last segment becomes the
  // project.
  expect(sent[0].address).toBe('https://crash.example/api/7/envelope/?sentry_version=7&sentry_key=key1')
  expect(trace).toMatchObject({ transaction: 'Main', contexts: { trace: { op: 'navigation' } } })
  expect(error.release).toMatch(/^com\.tavemi\.app2@\d/)
  expect(error).toMatchObject({ user: { id: '1001' }, breadcrumbs: { values: [{ message: 'Main' }] } })
  expect(error.exception.values[0].type).toBe('TypeError')
  expect(error.exception.values[0].stacktrace.frames.at(-1).filename).toContain('crashClient.test')
  // The message contained a token, whose value must be gone from everything that was sent.
  expect(JSON.stringify(sent)).not.toContain('hush')
  expect(sent).toHaveLength(2)
})

test('reports go to the project, also of a service in a folder of its host', async () => {
  const reporter = createReporter(() => {})
  reporter.start({ ...options, address: 'https://key1@tools.example/sentry/7' })
  await reporter.report(new Error('first'))
  expect(sent[0].address).toMatch('https://tools.example/sentry/api/7/envelope/?')
})

// Offline and 503 may pass, so the report is kept for a later start; 400 is final and the report
// is dropped.
test.each([
  ['could not be sent', 1, 0],
  ['met a failing service', 1, 503],
  ['was refused', 0, 400],
])('a report that %s is sent %i times after later starts', async (_name, times, firstStatus) => {
  status = firstStatus
  const reporter = createReporter(() => {})
  reporter.start(options)
  await reporter.report(new Error('the last one'))
  await settle()
  // The fake service also records what it answers with 503 or 400, so the first attempt is cleared
  // away.
  sent.length = 0
  status = 200
  // Two further runs show that a kept report is sent by the first and not repeated by the second.
  for (let run = 0; run < 2; run++) {
    createReporter(() => {}).start(options)
    await settle()
  }
  expect(sent.map(({ lines }) => lines[2].exception.values[0].value)).toEqual(
    Array(times).fill('the last one'),
  )
})

test('a report that fails while the last run’s is being sent is not lost', async () => {
  status = 0
  const reporter = createReporter(() => {})
  reporter.start(options)
  await reporter.report(new Error('the last run'))
  await settle()

  let answer = (_: { status: number }) => {}
  // Holds back the answer to the last run's report, so that this run's report fails and is stored
  // while that one is still under way.
  jest.mocked(fetch).mockImplementationOnce(() => new Promise((resolve) => (answer = resolve as never)))
  const next = createReporter(() => {})
  next.start(options)
  await settle()
  await next.report(new Error('this run'))
  // Success may remove only the report it belongs to; clearing the whole store here would lose
  // "this run".
  answer({ status: 200 })
  await settle()

  status = 200
  createReporter(() => {}).start(options)
  await settle()
  expect(sent.map(({ lines }) => lines[2].exception.values[0].value)).toEqual(['this run'])
})

// Browsers write stacks differently, with the newest call first. The reported frames run the other
// way, so `save` comes last, and a call without a name becomes "?".
test.each([
  ['Chrome', 'Error: no\n    at save (https://app/a.js:1:20)\n    at https://app/b.js:3:4', ['?', 'save']],
  ['Firefox', 'save@https://app/a.js:1:20\n@https://app/b.js:3:4\n', ['?', 'save']],
  ['Safari', 'save@https://app/a.js:1:20\nglobal code@https://app/b.js:3:4', ['global code', 'save']],
])('the stack of %s is reported', async (_browser, stack, names) => {
  const reporter = createReporter(() => {})
  reporter.start(options)
  await reporter.report(Object.assign(new Error('no'), { stack }))
  await settle()
  const { frames } = sent[0].lines[2].exception.values[0].stacktrace
  expect(frames).toEqual([
    { function: names[0], filename: 'https://app/b.js', lineno: 3, colno: 4 },
    { function: names[1], filename: 'https://app/a.js', lineno: 1, colno: 20 },
  ])
})
