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
 * Opens the scanner. Gives the text of the first code, nothing when the person leaves without one. Whoever still waits
 * for an earlier code gets nothing either: the open page serves the last one who asked.
 */
export const scanCode = () =>
  new Promise<string | undefined>((resolve) => {
    answer()
    waiting = resolve
    navigation.navigate('CodeScanner')
  })

/**
 * For the scanner's page, when it opens. The function takes what it has read, or nothing when it closes, and tells
 * whether that counts: only the first time does, and only for the page that was opened last.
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
