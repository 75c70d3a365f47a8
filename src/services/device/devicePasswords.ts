import { onAccountReset } from '../account/accountData'
import { SecureStore } from '../secureStore'
import type { DeviceIdentity } from './types'

const KEY = 'PasswordStorageKey'

/** Passwords by `deviceId`, loaded at the first request. */
let cached: Promise<Map<string, string>> | undefined

function read(text: string | null) {
  try {
    return new Map<string, string>(Object.entries(JSON.parse(text ?? '{}')))
  } catch {
    return new Map<string, string>()
  }
}

const load = async () => read(await SecureStore.getItem(KEY))

/** The passwords that somebody has typed for appliances; undefined when they can't be read. */
async function passwords() {
  cached ??= load()
  try {
    return await cached
  } catch {
    cached = undefined
    return undefined
  }
}

onAccountReset(() => {
  cached = undefined
})

export const getDevicePassword = async ({ deviceId = '' }: DeviceIdentity) =>
  (await passwords())?.get(deviceId)

export async function saveDevicePassword({
  device,
  password,
}: {
  device?: DeviceIdentity
  password?: string
}) {
  if (!device?.deviceId || !password) return { success: false }
  const all = await passwords()
  // If the account has logged out meanwhile, its password isn't stored.
  if (!all || all !== (await cached)) return { success: false }
  all.set(device.deviceId, password)
  try {
    await SecureStore.setItem(KEY, JSON.stringify(Object.fromEntries(all)))
    return { success: true }
  } catch {
    return { success: false }
  }
}
