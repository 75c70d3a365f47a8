/*
 * Combines the browser's online state with a simulated Wi-Fi. Each listener hears of changes to
 * either, and the state is computed anew for each call.
 */
import { isSwitchedOn, statusOf } from '../browser/systemSettings'
import { currentWifi, onWifi } from '../browser/wifi'
import type { Network, NetworkState } from './types'

/** Browsers tell whether there is a network, but hardly ever its type, which is therefore simulated. */
const state = (): NetworkState =>
  navigator.onLine
    ? { connected: true, type: currentWifi() ? 'wifi' : 'cellular' }
    : { connected: false, type: 'none' }

export const network: Network = {
  fetch: async () => state(),
  onChange(listener) {
    const tell = () => listener(state())
    window.addEventListener('online', tell)
    window.addEventListener('offline', tell)
    const stop = onWifi(tell)
    // Tells the current state only after `onChange` has returned, so that the caller already has
    // its stop function.
    queueMicrotask(tell)
    return () => {
      window.removeEventListener('online', tell)
      window.removeEventListener('offline', tell)
      stop()
    }
  },
  async wifiName() {
    // As on a phone, the name needs both the location switch and the permission.
    const mayKnow = isSwitchedOn('location') && ['granted', 'limited'].includes(statusOf('location'))
    return (mayKnow && state().type === 'wifi' && currentWifi()) || undefined
  },
  onWifi,
}
