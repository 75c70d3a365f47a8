import type { TracedNavigator } from './types'

/** Milliseconds for which a report about an opening screen waits, so that it doesn't slow the screen down. */
export const AFTER_OPENING = 1000

/** The time as crash services write it. */
export const seconds = () => Date.now() / 1000

/**
 * Calls `onScreen` for each screen that opens, with its name and, if an action of the navigator opened it, the time of
 * that action. Returns the function that ends it.
 */
export function followScreens(
  navigator: TracedNavigator,
  onScreen: (name: string, begin: number | undefined) => void,
) {
  let former: string | undefined
  let begin: number | undefined
  const ends = [
    navigator.addListener('__unsafe_action__', () => {
      begin = seconds()
    }),
    navigator.addListener('state', () => {
      const name = navigator.getCurrentRoute()?.name
      const begun = begin
      begin = undefined
      if (!name || name === former) return
      former = name
      onScreen(name, begun)
    }),
  ]
  return () => {
    for (const end of ends) end()
  }
}
