import { splash } from '@/platform/splash'
import { ports } from './ports'

/** Restarts the app behind its splash screen: the caller's code doesn't go on. */
export async function restartApp() {
  await Promise.allSettled([splash.show(), ports.saveStores()])
  await splash.restart()
}
