import type { Network, NetworkState } from './types'

/** A browser tells whether it has a network, hardly ever which; the app takes it for Wi-Fi. */
const state = (): NetworkState =>
  navigator.onLine ? { connected: true, type: 'wifi' } : { connected: false, type: 'none' }

export const network: Network = {
  fetch: async () => state(),
  onChange(listener) {
    const tell = () => listener(state())
    window.addEventListener('online', tell)
    window.addEventListener('offline', tell)
    queueMicrotask(tell)
    return () => {
      window.removeEventListener('online', tell)
      window.removeEventListener('offline', tell)
    }
  },
}
