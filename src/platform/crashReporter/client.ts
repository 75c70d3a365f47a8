/*
 * Builds reports of errors and screen openings and posts them to the address given to `start`.
 * `report` stores an error's envelope before sending it and removes it once `send` calls it
 * settled, so one that didn't get through goes out at the next start. `traceNavigation` fills
 * `screens`, which accompanies each error, and sends a sample of the openings without storing
 * them. Tags, user and options are shared and are read when an envelope is built.
 */
import { digests } from '../digest'
import { keyValue } from '../keyValue'
import { withoutSecrets } from '../withoutSecrets'
import { AFTER_OPENING, followScreens, seconds } from './screens'
import type { CrashReporter, CrashReporterOptions } from './types'

/** The last report that has not arrived; it goes out at the next start. */
const UNSENT = 'unsentCrashReport'
/** Longer reports are not kept: the phone's storage has its limits. */
const LONGEST_KEPT = 100_000
const MOST_SCREENS = 20
const MOST_A_MINUTE = 20

/**
 * Gives two hexadecimal digits per byte, so `id(16)` has 32 characters.
 */
const id = (bytes: number) =>
  Array.from(digests.randomBytes(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('')

/** "at name (file:line:column)", the outermost call first. */
const framesOf = (stack = '') =>
  [...stack.matchAll(/^\s*at (?:(.*?) \()?(.*?):(\d+):(\d+)\)?$/gm)]
    .map(([, name = '?', filename, line, column]) => ({
      function: name,
      filename,
      lineno: Number(line),
      colno: Number(column),
    }))
    .reverse()

/** Speaks the open envelope format that crash services take; `watch` hands over what nobody caught. */
export function createReporter(watch: (report: CrashReporter['report']) => void): CrashReporter {
  const tags: Record<string, string> = {}
  const screens: { category: string; message: string; timestamp: number }[] = []
  let user: { id: string } | null = null
  let options: CrashReporterOptions | undefined
  let minute = 0
  let reported = 0

  /** Whether that settles it: a report that the service refuses now, it refuses for ever. */
  async function send(envelope: string) {
    // Without an address nothing is settled, so a stored report stays.
    if (!options?.address) return false
    const { protocol, username, host, pathname } = new URL(options.address)
    const key = username && `?sentry_version=7&sentry_key=${username}`
    try {
      const answer = await fetch(`${protocol}//${host}/api${pathname}/envelope/${key}`, {
        method: 'POST',
        headers: { 'content-type': 'application/x-sentry-envelope' },
        body: envelope,
      })
      // A status from 500 on, like a failed request, leaves the report for another attempt;
      // anything lower ends it.
      return answer.status < 500
    } catch {
      return false
    }
  }

  function envelopeOf(type: 'event' | 'transaction', content: object) {
    const event_id = id(16)
    const body = {
      event_id,
      timestamp: seconds(),
      platform: 'javascript',
      environment: options?.environment,
      release: options?.release,
      tags,
      user,
      ...content,
    }
    // Three lines: the envelope's header, the item's header and the body. `JSON.stringify` escapes
    // line breaks within texts, so each part stays on its line.
    return [{ event_id, sent_at: new Date().toISOString() }, { type }, body]
      .map((line) => JSON.stringify(line))
      .join('\n')
  }

  // Counts the call as well as answering. Within one clock minute the 20th report still passes and
  // the 21st is dropped; the next minute starts again from 0.
  const tooMany = () => {
    const now = Math.floor(seconds() / 60)
    if (now !== minute) {
      minute = now
      reported = 0
    }
    reported += 1
    return reported > MOST_A_MINUTE
  }

  const report: CrashReporter['report'] = async (error) => {
    if (!options || tooMany()) return
    // Anything thrown that is no `Error` is turned into text first, and its stack is then that of
    // this line.
    const { name, message, stack } = error instanceof Error ? error : new Error(String(error))
    const envelope = envelopeOf('event', {
      level: 'error',
      exception: {
        values: [{ type: name, value: withoutSecrets(message), stacktrace: { frames: framesOf(stack) } }],
      },
      breadcrumbs: { values: screens },
    })
    // Awaited, so that the report is stored when the promise resolves. If storing fails, sending
    // is still tried.
    if (envelope.length <= LONGEST_KEPT) await keyValue.setItem(UNSENT, envelope).catch(() => {})
    void send(envelope).then(async (settled) => {
      // A newer report may have taken the place of this one during the request; it must not be
      // deleted.
      if (settled && (await keyValue.getItem(UNSENT)) === envelope) await keyValue.removeItem(UNSENT)
    })
  }

  async function sendUnsent() {
    const unsent = await keyValue.getItem(UNSENT)
    if (unsent && (await send(unsent))) await keyValue.removeItem(UNSENT)
  }

  return {
    start(given) {
      const first = !options
      options = given
      // A later call only replaces the options; watching twice would report each error twice.
      if (!first) return
      watch(report)
      void sendUnsent().catch(() => {})
    },
    setTag(name, value) {
      tags[name] = value
    },
    setUser(next) {
      user = next
    },
    report,
    traceNavigation: (navigator) =>
      followScreens(navigator, (name, begin) => {
        screens.push({ category: 'navigation', message: name, timestamp: seconds() })
        // Drops the oldest entries beyond 20. With 5 entries the count is -15, which `splice`
        // treats as 0.
        screens.splice(0, screens.length - MOST_SCREENS)
        // `Math.random()` stays below 1, so a rate of 1 reports every opening that has an action
        // time, and 0 none.
        if (!options || !begin || Math.random() >= options.tracesSampleRate) return
        const trace = { trace_id: id(16), span_id: id(8), op: 'navigation' }
        // Built at once, so its timestamp marks the end of the opening; only the sending waits.
        const envelope = envelopeOf('transaction', {
          transaction: name,
          start_timestamp: begin,
          contexts: { trace },
          spans: [],
        })
        setTimeout(() => void send(envelope), AFTER_OPENING)
      }),
  }
}
