import { flushSync } from 'react-dom'
import type { PageAddress } from './types'

const listeners = new Set<() => void>()
/** What closes each open layer; the last one lies on top. */
const layers = new Set<() => void>()

/**
 * The browser's history holds an entry for each step back that the app can take, and numbers them: quick steps can't
 * leave the app. Steps that the app takes by itself leave entries over, which bring no former screen back.
 */
const number = () => Number(history.state) || 0
let last = number()
let pageSteps = 0
/** Layers use the entries of the pages below: those come back when a step has closed no page. */
const stepsLeft = () => Math.max(pageSteps, layers.size)

/** The entry to which the history is on its way, if any. */
let heading = 0

/** Of the page that is seen. */
let address: string | undefined
const nameEntry = () => history.replaceState(history.state, '', address)

function addEntries() {
  if (heading >= stepsLeft()) return
  while (number() < stepsLeft()) history.pushState(number() + 1, '', address)
  last = number()
}

window.addEventListener('popstate', () => {
  const from = last
  last = number()
  heading = 0
  // Whatever arrives behind a "#" is a new entry too, but no way back.
  if (location.hash) return
  // A step forward may lead to the entry of a page that has closed.
  if (last >= from) return nameEntry()
  if (!stepsLeft()) return history.go(-1 - last)
  heading = from
  for (let step = last; step < from; step++) {
    const closeLayer = [...layers].at(-1)
    // At once: the next step is for what lies below.
    if (closeLayer) flushSync(closeLayer)
    else for (const listener of [...listeners]) listener()
  }
  // To the entry of a page that has stayed. With a new one, browsers would leave the app at the next step, unless
  // somebody touches the page before.
  heading = Math.min(stepsLeft(), from)
  if (heading > last) history.go(heading - last)
})

export const pageAddress: PageAddress = {
  show(screen, steps) {
    pageSteps = steps
    address = `/${encodeURIComponent(screen)}`
    if (number() >= stepsLeft()) nameEntry()
    else addEntries()
  },
  asked: () => location.pathname.slice(1),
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
