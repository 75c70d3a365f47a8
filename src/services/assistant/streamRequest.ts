import { IdleTimeout } from '../request/IdleTimeout'
import { type Fields, fields } from '../request/reading'

export interface StreamHandlers<E> {
  onMessage: (event: E) => void
  /** Once, after the last event. */
  onComplete: () => void
  /** Once; nothing else is called after it. */
  onError: (error: unknown) => void
}

/** A server that says nothing for so long won't go on. */
const SILENCE = 60_000
/** After its last event a server only has to hang up. */
const FAREWELL = 2000

const EVENT_END = /\r?\n\r?\n/

/** What an event says: its "data" lines are JSON, and its "event" line names it unless they do. */
function readEvent(lines: string): Fields | undefined {
  const values = (name: string) =>
    lines
      .split(/\r?\n/)
      .filter((line) => line.startsWith(`${name}:`))
      .map((line) => line.slice(name.length + 1).trimStart())
  try {
    const data = fields(JSON.parse(values('data').join('\n')))
    return data && { event: values('event')[0], ...data }
  } catch {
    // Signs of life and closing marks are no JSON.
    return undefined
  }
}

/**
 * Sends a request and hands on each event of its answer as soon as it has been read whole. After an event "complete"
 * the answer is whole, however the connection ends.
 */
export async function streamRequest<E extends { event?: string }>(
  url: string,
  request: { method: string; headers: Record<string, string>; body: string },
  { onMessage, onComplete, onError }: StreamHandlers<E>,
): Promise<void> {
  const timeout = new IdleTimeout(SILENCE)
  let isHeard = false
  let isWhole = false
  const tell = (lines: string) => {
    const event = readEvent(lines) as E | undefined
    if (!event) return
    isHeard = true
    if (event.event === 'complete') {
      isWhole = true
      timeout.restart(FAREWELL)
    }
    onMessage(event)
  }
  try {
    const answer = await fetch(url, { ...request, signal: timeout.controller.signal })
    if (!answer.ok || !answer.body) throw new Error(`HTTP ${answer.status}`)
    const reader = answer.body.getReader()
    // One for the whole answer: a character may come in two parts.
    const decoder = new TextDecoder()
    let rest = ''
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      timeout.restart()
      const events = (rest + decoder.decode(part.value, { stream: true })).split(EVENT_END)
      rest = events.pop() ?? ''
      events.forEach(tell)
    }
    tell(rest)
    // A refusal may come as a good answer with a code.
    if (!isHeard) throw new Error('The answer holds no event')
  } catch (error) {
    if (!isWhole) return onError(error)
  } finally {
    timeout.end()
  }
  onComplete()
}
