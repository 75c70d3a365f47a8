import { SecureStore } from './secureStore'

interface WifiCredentials {
  ssid: string
  key: string
}

/** The password last used for a network; '' for an unknown one. */
export async function getSSIDPassword(name: string) {
  try {
    const saved: WifiCredentials[] | null = JSON.parse((await SecureStore.getItem('wifiData')) ?? 'null')
    return saved?.find(({ ssid }) => ssid === name)?.key ?? ''
  } catch {
    // A list that can't be read is written anew with the next password.
    return ''
  }
}
