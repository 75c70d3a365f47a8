import { globals } from '@/config/globals'
import type { KeyValueStore } from '@/platform/keyValue/types'
import { withoutSecrets } from '@/platform/withoutSecrets'

export interface LogRow {
  id: number
  /** Milliseconds since 1970. */
  timeStamp: number
  level: 'log' | 'success' | 'debug'
  message: string
  /** JSON of the `details` that were logged with the message. */
  details?: string
}

type Listener = (rows: LogRow[]) => void

const KEY = 'debugLogRows'
const MOST_ROWS = 2000
/** Length of the stored JSON at most: Android can't read entries of more than two megabytes back from its store. */
const MOST_STORED = 900_000
const SAVE_DELAY = 2000

let rows: LogRow[] = []
let isDev = false
let nextId = 1
let store: KeyValueStore | undefined
let saving: ReturnType<typeof setTimeout> | undefined
const listeners = new Set<Listener>()

/** JSON of the newest rows, as many as fit into `MOST_STORED`. */
function storedText() {
  const texts: string[] = []
  for (let i = rows.length - 1, size = 0; i >= 0; i--) {
    const text = JSON.stringify(rows[i])
    size += text.length
    if (size > MOST_STORED) break
    texts.unshift(text)
  }
  return `[${texts.join()}]`
}

function notifyAndSave() {
  for (const listener of [...listeners]) listener(rows)
  if (saving) return
  saving = setTimeout(() => {
    saving = undefined
    store?.setItem(KEY, storedText()).catch(() => {})
  }, SAVE_DELAY)
}

const redact = (value: unknown) => {
  const text = withoutSecrets(value)
  return globals.token ? text.replaceAll(globals.token, '***') : text
}

const add = (level: LogRow['level']) => (message: unknown, details?: unknown) => {
  if (!isDev) return
  rows = [
    ...rows.slice(1 - MOST_ROWS),
    {
      id: nextId++,
      timeStamp: Date.now(),
      level,
      message: redact(message),
      ...(details !== undefined && { details: redact(details) }),
    },
  ]
  notifyAndSave()
}

/** The log for developers and support. Rows are kept over restarts; secrets never get into them. */
export const debugLog = {
  /** Rows are recorded only while this is true. */
  get isDev() {
    return isDev
  },
  setDev(on: boolean) {
    isDev = on
  },

  /** Loads the rows of earlier runs, at the first call only. */
  async init(where: KeyValueStore) {
    if (store) return
    store = where
    try {
      const former: LogRow[] = JSON.parse((await store.getItem(KEY)) ?? '[]')
      if (!former.length) return
      rows = [...former.map((row) => ({ ...row, id: nextId++ })), ...rows].slice(-MOST_ROWS)
      notifyAndSave()
    } catch {
      // Stored rows that can't be parsed are ignored.
    }
  },

  log: add('log'),
  success: add('success'),
  debug: add('debug'),

  clear() {
    rows = []
    notifyAndSave()
  },

  /**
   * Calls `listener` now and after every change with all rows, the oldest first. Returns the function that ends this.
   */
  connect(listener: Listener) {
    listeners.add(listener)
    listener(rows)
    return () => void listeners.delete(listener)
  },
}
