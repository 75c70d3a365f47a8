import { inOrder } from '@/platform/inOrder'
import { SecureStore } from './secureStore'

interface WifiCredentials {
  ssid: string
  key: string
}

const KEY = 'wifiData'
const next = inOrder()

/** They belong to the phone: whoever logs in here next is in the same home. */
async function read(): Promise<WifiCredentials[]> {
  const text = await SecureStore.getItem(KEY)
  try {
    const saved = JSON.parse(text ?? '[]')
    return Array.isArray(saved) ? saved : []
  } catch {
    // A list that can't be read is written anew with the next password.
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
