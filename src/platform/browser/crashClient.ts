import { followScreens, REPORT_DELAY, seconds } from '../crashReporter/screens'
import type { CrashReporter, CrashReporterOptions } from '../crashReporter/types'
import { digests } from '../digest'
import { keyValue } from '../keyValue'
import { packageInfo } from '../packageInfo'
import { withoutSecrets } from '../withoutSecrets'

/** Storage key of the last report that could not be sent. The next start of the app sends it. */
const UNSENT = 'unsentCrashReport'
/** Longer reports aren't stored, since browsers limit the storage of a website. */
const MAX_STORED_LENGTH = 100_000
const MAX_SCREENS = 20
const MAX_REPORTS_PER_MINUTE = 20

const randomId = (bytes: number) =>
  Array.from(digests.randomBytes(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('')

/**
 * Parses the lines of a stack: "at name (file:line:column)" in Chrome, "name@file:line:column" in Firefox and Safari.
 * Sentry expects the outermost call first.
 */
const framesOf = (stack = '') =>
  [...stack.matchAll(/^\s*(?:at (?:(.*?) \()?|(.*?)@)(.*?):(\d+):(\d+)\)?$/gm)]
    .map(([, inChrome, elsewhere, filename, line, column]) => ({
      function: inChrome || elsewhere || '?',
      filename,
      lineno: Number(line),
      colno: Number(column),
    }))
    .reverse()

/**
 * Sends reports in the format of Sentry's envelopes, without its SDK. `watch` gets the function to call with each
 * uncaught error.
 */
export function createReporter(watch: (report: CrashReporter['report']) => void): CrashReporter {
  const tags: Record<string, string> = {}
  const screens: { category: string; message: string; timestamp: number }[] = []
  let user: { id: string } | null = null
  let options: CrashReporterOptions | undefined
  let minute = 0
  let reportsInMinute = 0

  /** False if the envelope should be sent again later: the service was out of reach, or failed with a status of 5xx. */
  async function send(envelope: string) {
    if (!options?.address) return false
    const { protocol, username, host, pathname } = new URL(options.address)
    // The service may be in a folder of its host, such as https://KEY@HOST/sentry/7.
    const project = pathname.replace(/\/[^/]*$/, '/api$&')
    const key = username && `?sentry_version=7&sentry_key=${username}`
    try {
      const answer = await fetch(`${protocol}//${host}${project}/envelope/${key}`, {
        method: 'POST',
        headers: { 'content-type': 'application/x-sentry-envelope' },
        body: envelope,
      })
      return answer.status < 500
    } catch {
      return false
    }
  }

  function envelopeOf(type: 'event' | 'transaction', content: object) {
    const event_id = randomId(16)
    const body = {
      event_id,
      timestamp: seconds(),
      platform: 'javascript',
      environment: options?.environment,
      release: `${packageInfo.bundleId}@${packageInfo.version}`,
      tags,
      user,
      ...content,
    }
    return [{ event_id, sent_at: new Date().toISOString() }, { type }, body]
      .map((line) => JSON.stringify(line))
      .join('\n')
  }

  /** Counts a report; true if there have been too many in this minute. */
  const isOverLimit = () => {
    const now = Math.floor(seconds() / 60)
    if (now !== minute) {
      minute = now
      reportsInMinute = 0
    }
    reportsInMinute += 1
    return reportsInMinute > MAX_REPORTS_PER_MINUTE
  }

  const report: CrashReporter['report'] = async (error) => {
    if (!options || isOverLimit()) return
    const { name, message, stack } = error instanceof Error ? error : new Error(String(error))
    const envelope = envelopeOf('event', {
      level: 'error',
      exception: {
        values: [{ type: name, value: withoutSecrets(message), stacktrace: { frames: framesOf(stack) } }],
      },
      breadcrumbs: { values: screens },
    })
    if (envelope.length <= MAX_STORED_LENGTH) await keyValue.setItem(UNSENT, envelope).catch(() => {})
    void sendStored(envelope)
  }

  /** Sends a report, then removes it from the storage, where a newer one may have replaced it. */
  async function sendStored(envelope: string | null) {
    if (!envelope || !(await send(envelope))) return
    if ((await keyValue.getItem(UNSENT)) === envelope) await keyValue.removeItem(UNSENT)
  }

  return {
    start(newOptions) {
      const isStarted = !!options
      options = newOptions
      if (isStarted) return
      watch(report)
      void keyValue.getItem(UNSENT).then(sendStored, () => {})
    },
    setTag(name, value) {
      tags[name] = value
    },
    setUser(newUser) {
      user = newUser
    },
    report,
    traceNavigation: (navigator) =>
      followScreens(navigator, (name, begin) => {
        screens.push({ category: 'navigation', message: name, timestamp: seconds() })
        screens.splice(0, screens.length - MAX_SCREENS)
        if (!options || !begin || Math.random() >= options.tracesSampleRate) return
        const trace = { trace_id: randomId(16), span_id: randomId(8), op: 'navigation' }
        const envelope = envelopeOf('transaction', {
          transaction: name,
          start_timestamp: begin,
          contexts: { trace },
          spans: [],
        })
        setTimeout(() => void send(envelope), REPORT_DELAY)
      }),
  }
}
