import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import type { RequestResult } from './request/types'

const BANNER_DELAY = 100
const LOADING_DELAY = 2000

let pendingLoading: ReturnType<typeof setTimeout> | undefined

interface Shown {
  text?: string
}

/** What the loading overlay stands for; it tells the last one. */
const shown: Shown[] = []
/** Shown by hand, until `hide()`. */
const byHand: Shown = {}

function put(one: Shown) {
  take(one)
  shown.push(one)
  globals.toastLoading?.show(one.text)
}

function take(one: Shown) {
  const at = shown.indexOf(one)
  if (at < 0) return
  shown.splice(at, 1)
  const last = shown.at(-1)
  if (last) globals.toastLoading?.show(last.text)
  else globals.toastLoading?.hide()
}

/** The overlay stands for this work and goes when it has ended, however it does. `after` so long, if it still runs. */
export async function whileLoading<T>(work: Promise<T>, text = '', after = 0): Promise<T> {
  const own = { text }
  const timer = after ? setTimeout(() => put(own), after) : void put(own)
  try {
    return await work
  } finally {
    clearTimeout(timer)
    take(own)
  }
}

/** A banner comes a moment after the call, so that a `hide()` just before doesn't take it away again. */
const banner =
  (type: 'success' | 'error' | 'info', titleKey: string) => (message?: string, title?: string) => {
    setTimeout(() => {
      globals.dropdownHandle?.alert(type, title ?? translate(titleKey), message ?? '')
    }, BANNER_DELAY)
  }

const error = banner('error', 'FAILED')

const hideLoading = () => {
  clearTimeout(pendingLoading)
  take(byHand)
}

const hide = () => {
  hideLoading()
  globals.dropdownHandle?.close()
}

/** Short feedback. The banner and the loading overlay stand at the root; until they do, nothing is shown. */
export const Toast = {
  success: banner('success', 'SUCCEED'),
  error,
  info: banner('info', 'INFO'),
  fail: error,
  loading: (text?: string) => {
    byHand.text = text
    put(byHand)
  },
  /** For work that is mostly quick: shows the overlay only when it takes longer. */
  delayLoading(text?: string) {
    clearTimeout(pendingLoading)
    pendingLoading = setTimeout(() => Toast.loading(text), LOADING_DELAY)
  },
  hide,
  hidden: hide,
  /** Leaves the banner, such as a success that is just being told. */
  hideLoading,
}

/**
 * Says why the server refused: its own text for the answer's code, else `otherwise`; both may be keys. An answer of a
 * session that has ended concerns nobody any more.
 */
export function showRefusal(
  { code, isStale }: RequestResult<unknown>,
  otherwise: string,
  texts: Record<number, string> = {},
) {
  if (!isStale) Toast.error(translate(texts[code ?? 0] ?? otherwise))
}
