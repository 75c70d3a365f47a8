import type { TracedNavigator } from './types'

/** Milliseconds between the opening of a screen and the report about it, which would slow the screen down. */
export const REPORT_DELAY = 1000

/** The time in seconds since 1970, as Sentry expects it. */
export const seconds = () => Date.now() / 1000

/**
 * Calls `onScreen` for each screen that opens, with its name and, if an action of the navigator opened it, the time of
 * that action. Returns the function that removes the listeners.
 */
export function followScreens(
  navigator: TracedNavigator,
  onScreen: (name: string, actionTime: number | undefined) => void,
) {
  let former: string | undefined
  let actionTime: number | undefined
  const removals = [
    navigator.addListener('__unsafe_action__', () => {
      actionTime = seconds()
    }),
    navigator.addListener('state', () => {
      const name = navigator.getCurrentRoute()?.name
      const begin = actionTime
      actionTime = undefined
      if (!name || name === former) return
      former = name
      onScreen(name, begin)
    }),
  ]
  return () => {
    for (const remove of removals) remove()
  }
}
