import { IdleTimeout } from '../request/IdleTimeout'
import { type Fields, fields } from '../request/readers'

export interface StreamHandlers<E> {
  onMessage: (event: E) => void
  /** Called once, after the last event. */
  onComplete: () => void
  /** Called once; no other function is called after it. */
  onError: (error: unknown) => void
}

/** Milliseconds of silence after which the request fails. */
const IDLE_TIMEOUT = 60_000
/** Milliseconds that the server has to close the connection after its last event. */
const CLOSE_TIMEOUT = 2000

const EVENT_END = /\r?\n\r?\n/

/** Parses a server-sent event. Its "data" lines are JSON; its "event" line is used if the JSON has no `event`. */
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
    // Keep-alive comments and the closing "[DONE]" are no JSON.
    return undefined
  }
}

/**
 * Sends a request that is answered by server-sent events, and passes on each as soon as it is complete. After the event
 * "complete" a broken connection is no error.
 */
export async function streamRequest<E extends { event?: string }>(
  url: string,
  request: { method: string; headers: Record<string, string>; body: string },
  { onMessage, onComplete, onError }: StreamHandlers<E>,
): Promise<void> {
  const timeout = new IdleTimeout(IDLE_TIMEOUT)
  let hasEvent = false
  let isComplete = false
  const handleEvent = (lines: string) => {
    const event = readEvent(lines) as E | undefined
    if (!event) return
    hasEvent = true
    if (event.event === 'complete') {
      isComplete = true
      timeout.restart(CLOSE_TIMEOUT)
    }
    onMessage(event)
  }
  try {
    const answer = await fetch(url, { ...request, signal: timeout.controller.signal })
    if (!answer.ok || !answer.body) throw new Error(`HTTP ${answer.status}`)
    const reader = answer.body.getReader()
    // One decoder for the whole answer, since a character may be split between two parts.
    const decoder = new TextDecoder()
    let unfinished = ''
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      timeout.restart()
      const events = (unfinished + decoder.decode(part.value, { stream: true })).split(EVENT_END)
      unfinished = events.pop() ?? ''
      events.forEach(handleEvent)
    }
    handleEvent(unfinished)
    // The server may refuse with status 200 and a `code` in the body instead of events.
    if (!hasEvent) throw new Error('The answer contains no events')
  } catch (error) {
    if (!isComplete) return onError(error)
  } finally {
    timeout.end()
  }
  onComplete()
}
