import { splash } from '@/platform/splash'
import { ports } from './ports'

/** Starts the app from the beginning, under its start picture; nothing comes back to the caller. */
export async function restartApp() {
  await Promise.allSettled([splash.show(), ports.saveStores()])
  await splash.restart()
}
