import type { PageAddress } from './types'

const listeners = new Set<() => void>()

/**
 * The browser's history holds one entry more than the page's own while the app can go back. Going back takes it,
 * and the next screen puts it there again. A former screen never comes back through the forward button.
 */
const AHEAD = 'can-go-back'
const isAhead = () => history.state === AHEAD

window.addEventListener('popstate', () => {
  // A link to the app arrives behind a "#": that is a new entry too, but no way back.
  if (isAhead() || location.hash.startsWith('#link=')) return
  for (const listener of [...listeners]) listener()
})

export const pageAddress: PageAddress = {
  show(screen, canGoBack) {
    const address = `/${encodeURIComponent(screen)}`
    if (canGoBack && !isAhead()) history.pushState(AHEAD, '', address)
    else history.replaceState(history.state, '', address)
  },
  asked: () => location.pathname.slice(1),
  onBack(listener) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
}
