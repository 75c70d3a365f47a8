/*
 * Feeds the stream reader with hand-made answers and compares the handler calls with what was
 * sent. `serve` has to run before `ask`, because it installs the `fetch` that `ask` uses. All
 * calls land in one list, events as objects and endings as strings, so their order can be checked
 * too. Fake timers stand in for the periods of silence.
 */
import { appLife } from '@/platform/appLife'
import { streamRequest } from './streamRequest'

const EVENTS = [
  { event: 'metadata', conversationId: '7' },
  { event: 'content', content: '晚上好 🍼\n\n慢慢来' },
  { event: 'complete', chatRecordId: 3 },
]
const written = EVENTS.map((event) => `id: 1\r\ndata: ${JSON.stringify(event)}\r\n\r\n`)
/**
 * Neither a comment line nor the `[DONE]` mark is a JSON event, so nothing of this may reach the
 * handlers.
 */
const KEEP_ALIVE = ': ping\n\ndata: [DONE]\n\n'

type Part = string | Uint8Array | Error | 'silence'

/** Lets `fetch` answer in these parts. An Error breaks the connection off, 'silence' keeps it open without data. */
function serve(parts: Part[], status = 200) {
  // A copy, because reading removes parts and the table's arrays shouldn't change.
  const left = [...parts]
  window.fetch = jest.fn(async (_url, { signal }: any) => ({
    ok: status < 300,
    status,
    body: {
      getReader: () => ({
        read: async () => {
          const value = left.shift()
          if (value instanceof Error) throw value
          if (value === 'silence') {
            // Stays pending until the request is aborted, as a real read would, and then fails
            // with the abort's reason.
            return new Promise((_, fail) => signal.addEventListener('abort', () => fail(signal.reason)))
          }
          // Once the parts are used up, `shift` gives undefined, which marks the end of the
          // stream.
          return {
            done: value === undefined,
            value: typeof value === 'string' ? new TextEncoder().encode(value) : value,
          }
        },
      }),
    },
  })) as any
}

function ask() {
  const calls: unknown[] = []
  const handlers = {
    onMessage: (event: object) => calls.push(event),
    onComplete: () => calls.push('end'),
    onError: () => calls.push('error'),
  }
  const request = { method: 'POST', headers: {}, body: '{}' }
  // The promise is handed out unawaited, so that a test can move the clock while the stream is
  // still open.
  return { calls, ended: streamRequest('http://service/', request, handlers) }
}

afterEach(() => {
  jest.useRealTimers()
  jest.restoreAllMocks()
})

// Parts of one byte cut through the Chinese characters and the emoji, which take three and four
// bytes, so decoding has to carry over between parts. With 10,000 everything arrives at once.
test.each([1, 7, 47, 10_000])('events are complete and in order, even in parts of %i bytes', async (size) => {
  const bytes = new TextEncoder().encode(written.join(KEEP_ALIVE))
  serve(
    Array.from({ length: Math.ceil(bytes.length / size) }, (_, i) => bytes.slice(i * size, (i + 1) * size)),
  )
  const { calls, ended } = ask()
  await ended
  expect(calls).toEqual([...EVENTS, 'end'])
})

// The second event is closed by nothing but the end of the stream and must still be delivered.
test('reads an event named outside its data, and one without the last empty line', async () => {
  serve(['event: content\ndata: {"content":"a"}\n\n', 'data: {"event":"content","content":"b"}'])
  const { calls, ended } = ask()
  await ended
  expect(calls).toEqual([{ event: 'content', content: 'a' }, { event: 'content', content: 'b' }, 'end'])
})

const lost = new Error('lost')
// The number is the silence in milliseconds before the ending is due: a full minute in mid-answer,
// two seconds once "complete" has arrived.
test.each<[string, Part[], number, string]>([
  ['broken off', [...written.slice(0, 2), lost], 0, 'error'],
  ['broken off after the last event', [...written, lost], 0, 'end'],
  ['a refusal with a code', ['{"code":500,"message":"busy"}'], 0, 'error'],
  ['silent for a minute', [written[0], 'silence'], 60_000, 'error'],
  ['silent after the last event', [...written, 'silence'], 2000, 'end'],
])('an answer that is %s', async (_, parts, silence, end) => {
  jest.useFakeTimers()
  serve(parts)
  const { calls, ended } = ask()
  // Stops one millisecond early to show that the ending hasn't come yet; the next step crosses the
  // limit.
  await jest.advanceTimersByTimeAsync(Math.max(0, silence - 1))
  if (silence) expect(calls.at(-1)).toBeInstanceOf(Object)
  await jest.advanceTimersByTimeAsync(1)
  await ended
  expect(calls.filter((one) => typeof one === 'string')).toEqual([end])
})

test('a refusal is an error; time in the background doesn’t count as silence', async () => {
  serve([], 503)
  const refused = ask()
  await refused.ended
  expect(refused.calls).toEqual(['error'])

  jest.useFakeTimers()
  let changeState = () => {}
  const state = jest.spyOn(appLife, 'state')
  jest.spyOn(appLife, 'onStateChange').mockImplementation((listener) => {
    changeState = () => listener(appLife.state())
    return () => {}
  })
  serve([written[0], 'silence'])
  const { calls } = ask()
  await jest.advanceTimersByTimeAsync(50_000)
  state.mockReturnValue('background')
  changeState()
  // Ten times the limit passes in the background without an error. After the return a whole minute
  // of silence brings it.
  await jest.advanceTimersByTimeAsync(600_000)
  expect(calls).toEqual([EVENTS[0]])
  state.mockReturnValue('active')
  changeState()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(calls.at(-1)).toBe('error')
})
