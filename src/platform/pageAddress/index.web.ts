import { flushSync } from 'react-dom'
import type { PageAddress } from './types'

const listeners = new Set<() => void>()
/** The functions that close the open layers, such as dialogs and sheets. The last layer is on top. */
const layers = new Set<() => void>()

/**
 * The browser's history has a numbered entry for each step back that the app can take, so that quick steps can't leave
 * the app. Entries that remain when the app goes back by itself don't bring former screens back.
 */
const entryNumber = () => Number(history.state) || 0
let last = entryNumber()
let pageSteps = 0
/** Layers use the entries of the pages below them, which are restored after a step that has only closed a layer. */
const stepsLeft = () => Math.max(pageSteps, layers.size)

/** The entry to which `history.go` is on its way; 0 when it has arrived. */
let heading = 0

/** Address of the current page. */
let address: string | undefined
const nameEntry = () => history.replaceState(history.state, '', address)

function addEntries() {
  if (heading >= stepsLeft()) return
  while (entryNumber() < stepsLeft()) history.pushState(entryNumber() + 1, '', address)
  last = entryNumber()
}

window.addEventListener('popstate', () => {
  const from = last
  last = entryNumber()
  heading = 0
  // A change of the hash is also a new entry, but no step back.
  if (location.hash) return
  // A step forward may lead to the entry of a closed page, which then gets the current page's address.
  if (last >= from) return nameEntry()
  if (!stepsLeft()) return history.go(-1 - last)
  heading = from
  for (let step = last; step < from; step++) {
    const closeLayer = [...layers].at(-1)
    // Synchronously, since the next step is for the layer or page below.
    if (closeLayer) flushSync(closeLayer)
    else for (const listener of [...listeners]) listener()
  }
  // Goes forward to the entries of pages that are still open. If they were added again, browsers would leave the app at
  // the next step back, unless the user touches the page before.
  heading = Math.min(stepsLeft(), from)
  if (heading > last) history.go(heading - last)
})

export const pageAddress: PageAddress = {
  show(screen, steps) {
    pageSteps = steps
    address = `/${encodeURIComponent(screen)}`
    if (entryNumber() >= stepsLeft()) nameEntry()
    else addEntries()
  },
  initialScreen: () => location.pathname.slice(1),
  onBack(listener) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
  layer(close) {
    layers.add(close)
    addEntries()
    return () => void layers.delete(close)
  },
}
