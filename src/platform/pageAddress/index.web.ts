import type { PageAddress } from './types'

const listeners = new Set<() => void>()

/**
 * The browser's history holds an entry for each step back that the app can take, and numbers them: quick steps can't
 * leave the app. Steps that the app takes by itself leave entries over, which bring no former screen back.
 */
const number = () => Number(history.state) || 0
let last = number()
let stepsLeft = 0

window.addEventListener('popstate', () => {
  const steps = last - number()
  last = number()
  // Whatever arrives behind a "#" is a new entry too, but no way back.
  if (steps <= 0 || location.hash) return
  if (!stepsLeft) return history.go(-1 - last)
  for (let i = 0; i < steps; i++) for (const listener of [...listeners]) listener()
})

export const pageAddress: PageAddress = {
  show(screen, steps) {
    stepsLeft = steps
    const address = `/${encodeURIComponent(screen)}`
    if (number() >= steps) history.replaceState(history.state, '', address)
    else while (number() < steps) history.pushState(number() + 1, '', address)
    last = number()
  },
  asked: () => location.pathname.slice(1),
  onBack(listener) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
}
