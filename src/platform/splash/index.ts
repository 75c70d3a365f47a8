import { reloadAppAsync } from 'expo'
import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen'
import type { Splash } from './types'

// Asked for when the app loads: later the phone has taken the picture away by itself.
const kept = preventAutoHideAsync().catch(() => {})

export const splash: Splash = {
  // A phone shows its start picture only at a start, which `restart` is.
  async show() {
    await kept
  },
  hide: () => hideAsync(),
  restart: () => reloadAppAsync('restart'),
}
