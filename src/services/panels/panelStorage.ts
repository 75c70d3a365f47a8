import { keyValue } from '@/platform/keyValue'
import { ports } from '../ports'
import { SecureStore } from '../secureStore'

const PREFIX = 'templateService.serviceKey:'
/** The account whose panels have stored something. */
const OWNER = 'templateService.owner'

/** What panels store while nobody is signed in and an account's things are kept. */
const passing = new Map<string, string>()

const nameOf = (templateId: string, key: string) => `${PREFIX}${templateId}:${key}`

/** Signed out, what an account's panels have stored is out of reach. */
const isOthers = async () => !ports.isLoggedIn() && Boolean(await keyValue.getItem(OWNER))

async function markOwner() {
  if (!ports.isLoggedIn() || (await keyValue.getItem(OWNER))) return
  const uid = await SecureStore.getItem('uid')
  if (uid) await keyValue.setItem(OWNER, uid)
}

/** Before an account's session: what another account's panels have stored goes. */
export async function givePanelStorageTo(uid?: string) {
  const owner = await keyValue.getItem(OWNER)
  passing.clear()
  if (owner && owner !== uid) {
    const keys = (await keyValue.getAllKeys()).filter((key) => key.startsWith(PREFIX))
    await Promise.all(keys.map(keyValue.removeItem))
  }
  if (uid) await keyValue.setItem(OWNER, uid)
}

/** The settings of panels. All appliances of a product share them; they outlive the app's run. */
export const panelStorage = {
  async get(templateId: string, key: string) {
    const name = nameOf(templateId, key)
    return (await isOthers()) ? (passing.get(name) ?? null) : keyValue.getItem(name)
  },
  async set(templateId: string, key: string, value: string) {
    const name = nameOf(templateId, key)
    if (await isOthers()) return void passing.set(name, value)
    await markOwner()
    await keyValue.setItem(name, value)
  },
  async remove(templateId: string, key: string) {
    const name = nameOf(templateId, key)
    if (await isOthers()) passing.delete(name)
    else await keyValue.removeItem(name)
  },
}
