import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'

const BANNER_DELAY = 100
const LOADING_DELAY = 2000

let pendingLoading: ReturnType<typeof setTimeout> | undefined

/** A banner comes a moment after the call, so that a `hide()` just before doesn't take it away again. */
const banner =
  (type: 'success' | 'error' | 'info', titleKey: string) => (message?: string, title?: string) => {
    setTimeout(() => {
      globals.dropdownHandle?.alert(type, title ?? translate(titleKey), message ?? '')
    }, BANNER_DELAY)
  }

const error = banner('error', 'FAILED')

const hide = () => {
  clearTimeout(pendingLoading)
  globals.toastLoading?.hide()
  globals.dropdownHandle?.close()
}

/** Short feedback. The banner and the loading overlay stand at the root; until they do, nothing is shown. */
export const Toast = {
  success: banner('success', 'SUCCEED'),
  error,
  info: banner('info', 'INFO'),
  fail: error,
  loading: (text?: string) => {
    globals.toastLoading?.show(text)
  },
  /** For work that is mostly quick: shows the overlay only when it takes longer. */
  delayLoading(text?: string) {
    clearTimeout(pendingLoading)
    pendingLoading = setTimeout(() => Toast.loading(text), LOADING_DELAY)
  },
  hide,
  hidden: hide,
}
