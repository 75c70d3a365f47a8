import { type TextKey, type TranslateOptions, translate, translateIfKey } from '@/config/i18n/translate'
import { nextPlace } from './layers'
import type { RequestResult } from './request/types'
import { asText, type Banner, type ShownText, toastState } from './toastState'

const BANNER_DELAY = 100
const LOADING_DELAY = 2000

/**
 * Shows the loading box until `work` has ended, whether it succeeds or fails. With `after`, the box only shows if the
 * work takes longer than these milliseconds.
 */
export async function whileLoading<T>(work: Promise<T>, text = '', after = 0): Promise<T> {
  let shownText: ShownText | undefined
  const begin = () => {
    shownText = toastState.load(text)
  }
  const timer = after ? setTimeout(begin, after) : void begin()
  try {
    return await work
  } finally {
    clearTimeout(timer)
    toastState.end(shownText)
  }
}

/** A banner comes a moment after the call, so that a `hide()` just after doesn't take it away. */
const banner = (type: Banner['type'], titleKey: TextKey) => (message?: string, title?: string) => {
  setTimeout(() => {
    const texts = { title: asText(title ?? translate(titleKey)), text: asText(message) }
    toastState.setBanner({ type, ...texts, place: nextPlace() })
  }, BANNER_DELAY)
}

const error = banner('error', 'FAILED')

let pendingLoading: ReturnType<typeof setTimeout> | undefined
/** The loading box of `Toast.loading`, which stays until `hide()`. */
let manualLoading: ShownText | undefined

const hideLoading = () => {
  clearTimeout(pendingLoading)
  toastState.end(manualLoading)
}

const hide = () => {
  hideLoading()
  toastState.setBanner()
}

/** Shows and hides banners and the loading box. For a promise use `whileLoading`. */
export const Toast = {
  success: banner('success', 'SUCCEED'),
  error,
  info: banner('info', 'INFO'),
  fail: error,
  loading: (text?: string) => {
    manualLoading = toastState.load(text, manualLoading)
  },
  /** For work that is mostly quick: shows the box only when it takes longer. */
  delayLoading(text?: string) {
    clearTimeout(pendingLoading)
    pendingLoading = setTimeout(() => Toast.loading(text), LOADING_DELAY)
  },
  hide,
  hidden: hide,
  /** Hides the loading box, but not a banner, such as one that has just reported a success. */
  hideLoading,
}

/** Texts for the codes of a server's refusals. */
export type Refusals = Record<number, TextKey>

/**
 * Shows why the server refused: the text in `texts` for the answer's code, else `otherwise`. `given` has the values for
 * their placeholders. Nothing is shown if the session that asked has ended.
 */
export function showRefusal(
  { code, isStale }: RequestResult<unknown>,
  otherwise: TextKey,
  texts: Refusals = {},
  given?: TranslateOptions,
) {
  if (!isStale) Toast.error(translate(texts[code ?? 0] ?? otherwise, given))
}

/** The same where servers explain a refusal themselves: their message comes before `otherwise`. */
export function showServerMessage(answer: RequestResult<unknown>, otherwise?: TextKey, texts: Refusals = {}) {
  const { code, isStale, success, message } = answer
  const text = texts[code ?? 0] ?? ((!success && message) || otherwise || '')
  if (!isStale) Toast.error(translateIfKey(text))
}
