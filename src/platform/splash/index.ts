import { reloadAppAsync } from 'expo'
import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen'
import type { Splash } from './types'

// Called while the app loads: later the phone has already hidden the splash screen.
const kept = preventAutoHideAsync().catch(() => {})

export const splash: Splash = {
  // Phones only show their splash screen at a start, `restart` included.
  async show() {
    await kept
  },
  hide: () => hideAsync(),
  restart: () => reloadAppAsync('restart'),
}
