import { panelRuntime } from '@/services/panels/runtime'
import { type PanelName, PREFIX, panelNames } from './names'

let libraries: Record<PanelName, () => unknown> | undefined
const read = new Map<PanelName, unknown>()

function libraryOf(name: PanelName) {
  if (!read.has(name) && libraries) read.set(name, libraries[name]())
  return read.get(name)
}

/** Gives panels their global names. A library is loaded when its name is first read, all of them after the start. */
export function publishToPanels() {
  for (const name of panelNames) {
    Object.defineProperty(globalThis, PREFIX + name, {
      configurable: true,
      get: () => libraryOf(name),
      set: (value) => read.set(name, value),
    })
  }
  panelRuntime.setLibraries(async () => {
    const loaded = await import('./libraries')
    libraries = loaded.libraries
    panelRuntime.components = loaded.components
  })
}
