import { reloadAppAsync } from 'expo'
import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen'
import type { Splash } from './types'

// Called while the app loads: later the phone has already hidden the splash screen.
const isKeptOpen = preventAutoHideAsync().catch(() => {})

export const splash: Splash = {
  // There is nothing to show: phones only have a splash screen at a start, which includes `restart`.
  async show() {
    await isKeptOpen
  },
  hide: () => hideAsync(),
  restart: () => reloadAppAsync('restart'),
}
