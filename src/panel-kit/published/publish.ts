/*
 * Puts a getter for each panel library on the global object and gives the runtime a loader that
 * imports them all later. Until the loader has run, a getter yields undefined unless a value was
 * assigned.
 */
import { panelRuntime } from '@/services/panels/runtime'
import { type PanelName, PREFIX, panelNames } from './names'

let libraries: Record<PanelName, () => unknown> | undefined
const values = new Map<PanelName, unknown>()

function libraryOf(name: PanelName) {
  // Nothing is remembered before the libraries are there, so a later read can still succeed. An
  // assigned value takes precedence over the library.
  if (!values.has(name) && libraries) values.set(name, libraries[name]())
  return values.get(name)
}

/** Defines the global variables for panels. Each library is loaded when its variable is first read. */
export function publishToPanels() {
  for (const name of panelNames) {
    Object.defineProperty(globalThis, PREFIX + name, {
      configurable: true,
      get: () => libraryOf(name),
      set: (value) => values.set(name, value),
    })
  }
  panelRuntime.setLibraries(async () => {
    const loaded = await import('./libraries')
    libraries = loaded.libraries
    panelRuntime.components = loaded.components
  })
}
