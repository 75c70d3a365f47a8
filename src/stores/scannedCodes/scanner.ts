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
 * Called by the scanner's page when it opens. The page calls the returned function with the text of a code, or with
 * undefined when it closes. Only the first call for the newest page counts; the others return false.
 */
export function serveScans() {
  page += 1
  const ownPage = page
  return (text?: string) => {
    if (ownPage !== page) return false
    page += 1
    answer(text)
    return true
  }
}
