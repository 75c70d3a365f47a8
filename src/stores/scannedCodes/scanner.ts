import { navigation } from '@/services/navigation'

type Answer = (text?: string) => void

let waiting: Answer | undefined
let page = 0

function answer(text?: string) {
  const last = waiting
  waiting = undefined
  last?.(text)
}

/**
 * Opens the scanner. Resolves to the text of the first code, or to undefined if the user closes it. A second call takes
 * over the open page, and the first one gets undefined.
 */
export const scanCode = () =>
  new Promise<string | undefined>((resolve) => {
    answer()
    waiting = resolve
    navigation.navigate('CodeScanner')
  })

/**
 * Called by the scanner's page when it opens. The returned function takes the text of a code, or undefined when the
 * page closes. It returns whether that was used: only the first call for the newest page is.
 */
export function serveScans() {
  page += 1
  const own = page
  return (text?: string) => {
    if (own !== page) return false
    page += 1
    answer(text)
    return true
  }
}
