import type { ComponentType } from 'react'
import { withErrorBoundary } from './ErrorBoundary'
import type { Header, HeaderOptions } from './headers'
import { pages } from './routes'

export type Screen = ComponentType<any> & {
  /** What a screen says about its own header. Its route has the last word. */
  navigationOptions?: HeaderOptions | Header
}

const screens = new Map<string, Screen>()

/** A fault in a screen shows the error page instead. */
function keep(name: string, screen: Screen) {
  const safe = withErrorBoundary(screen) as Screen
  screens.set(name, safe)
  return safe
}

export const isLoaded = (name: string) => screens.has(name) || !Object.hasOwn(pages, name)

/** Reads the file of a page or tab; fails when it doesn't come. */
export async function loadScreen(name: string) {
  if (isLoaded(name)) return
  const file = pages[name][1]
  const { default: screen } = await (typeof file === 'string' ? readOfFamily(file) : file())
  keep(name, screen)
}

async function readOfFamily(file: string) {
  const [family, ...page] = file.split('/')
  const { families } = await import('./families')
  const { default: files } = await families[family as keyof typeof families]()
  return files(`./${page.join('/')}.tsx`)
}

/** Reads and runs the pages that are likely to be wanted next, each when the browser has nothing else to do. */
export async function readAhead() {
  const { fromHome } = await import('./families')
  // Whoever is logged out needs the last one at once.
  for (const page of [...fromHome, 'Login']) {
    await idle()
    await loadScreen(page)
  }
}

const idle = () => new Promise<unknown>((resolve) => (globalThis.requestIdleCallback ?? setTimeout)(resolve))

/** The screen of a page or tab that has been read, or that the app began with. */
export function screenOf(name: string): Screen {
  const known = screens.get(name)
  if (known) return known
  const file = pages[name][1]
  const module = typeof file === 'function' && file()
  if (module && 'default' in module) return keep(name, module.default)
  // Only the very first page can lack its file: the error page offers another start.
  return withErrorBoundary(() => {
    throw new Error(`The file of ${name} didn't come.`)
  }) as Screen
}

export function ownHeader(screen: Screen, context: Parameters<Header>[0]): HeaderOptions {
  const { navigationOptions } = screen
  return typeof navigationOptions === 'function' ? navigationOptions(context) : { ...navigationOptions }
}
