import type { ComponentType } from 'react'
import { withErrorBoundary } from './ErrorBoundary'
import type { Header, HeaderOptions } from './headers'
import { pages } from './routes'

export type Screen = ComponentType<any> & {
  /** Header options that depend on the page's parameters or data. They override the table of pages. */
  navigationOptions?: HeaderOptions | Header
}

const screens = new Map<string, Screen>()

function register(name: string, screen: Screen) {
  const safe = withErrorBoundary(screen) as Screen
  screens.set(name, safe)
  return safe
}

export const isLoaded = (name: string) => screens.has(name) || !Object.hasOwn(pages, name)

/** Loads the file of a page or tab; rejects when that fails. */
export async function loadScreen(name: string) {
  if (isLoaded(name)) return
  const file = pages[name].file
  const { default: screen } = await (typeof file === 'string' ? loadFromFamily(file) : file())
  register(name, screen)
}

async function loadFromFamily(file: string) {
  const [family, ...page] = file.split('/')
  const { families } = await import('./families')
  const { default: files } = await families[family as keyof typeof families]()
  return files(`./${page.join('/')}.tsx`)
}

/** Loads the pages that are likely to be opened next, each when the browser is idle. */
export async function readAhead() {
  const { fromHome } = await import('./families')
  // `Login` too: after a log-out it has to appear without delay.
  for (const page of [...fromHome, 'Login']) {
    await idle()
    await loadScreen(page)
  }
}

const idle = () => new Promise<unknown>((resolve) => (globalThis.requestIdleCallback ?? setTimeout)(resolve))

/** The screen of a page or tab that is loaded or belongs to the first bundle. */
export function screenOf(name: string): Screen {
  const loaded = screens.get(name)
  if (loaded) return loaded
  const file = pages[name].file
  const module = typeof file === 'function' && file()
  if (module && 'default' in module) return register(name, module.default)
  // Later pages open only once loaded, so this is the app's first page: its error page offers a restart.
  return withErrorBoundary(() => {
    throw new Error(`The file of the page ${name} could not be loaded.`)
  }) as Screen
}
