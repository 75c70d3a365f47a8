import { taskQueue } from '@/platform/taskQueue'
import { SecureStore } from './secureStore'

interface WifiCredentials {
  ssid: string
  key: string
}

const KEY = 'wifiData'
const next = taskQueue()

/** Wi-Fi passwords belong to the phone, not to an account: the next person who logs in here is in the same home. */
async function read(): Promise<WifiCredentials[]> {
  const text = await SecureStore.getItem(KEY)
  try {
    const saved = JSON.parse(text ?? '[]')
    return Array.isArray(saved) ? saved : []
  } catch {
    // An unreadable list is replaced when the next password is saved.
    return []
  }
}

/** The password last used for a network; '' for an unknown one. */
export const getSSIDPassword = (name: string) =>
  next(async () => (await read()).find(({ ssid }) => ssid === name)?.key ?? '').catch(() => '')

export const saveSSIDPassword = (name: string, key: string) =>
  next(async () => {
    const list = await read()
    const known = list.find(({ ssid }) => ssid === name)
    if (known) known.key = key
    else list.push({ ssid: name, key })
    await SecureStore.setItem(KEY, JSON.stringify(list))
  })
