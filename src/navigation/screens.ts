import type { ComponentType } from 'react'
import { withErrorBoundary } from './ErrorBoundary'
import type { Header, HeaderOptions } from './headers'
import { NotBuiltPage } from './NotBuiltPage'
import { pages } from './routes'

export type Screen = ComponentType<any> & {
  /** What a screen says about its own header. Its route has the last word. */
  navigationOptions?: HeaderOptions | Header
}

const screens = new Map<string, Screen>()

function load(name: string): Screen {
  const [, file] = pages[name]
  if (!file) return NotBuiltPage
  try {
    return file().default
  } catch (error) {
    // Thrown again where the error page can take its place.
    return () => {
      throw error
    }
  }
}

/** The screen of a page or tab; a fault in it shows the error page instead. */
export function screenOf(name: string) {
  let screen = screens.get(name)
  if (!screen) {
    screen = withErrorBoundary(load(name)) as Screen
    screens.set(name, screen)
  }
  return screen
}

export function ownHeader(screen: Screen, context: Parameters<Header>[0]): HeaderOptions {
  const { navigationOptions } = screen
  return typeof navigationOptions === 'function' ? navigationOptions(context) : { ...navigationOptions }
}
