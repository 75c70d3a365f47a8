import { keyValue } from '@/platform/keyValue'
import { ports } from '../ports'
import { SecureStore } from '../secureStore'

const PREFIX = 'templateService.serviceKey:'
/** Beside an entry that a panel has made in the app's own store: which panel it was. */
const MARK = 'templateService.panelOf:'
/** The account whose panels have stored something. */
const OWNER = 'templateService.owner'

/** What panels store while nobody is signed in and an account's things are kept. */
const passing = new Map<string, string>()

const nameOf = (templateId: string, key: string) => `${PREFIX}${templateId}:${key}`

const marked = (keys: string[]) =>
  keys.filter((key) => key.startsWith(MARK)).map((key) => key.slice(MARK.length))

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
    const keys = await keyValue.getAllKeys()
    await Promise.all(keys.filter((key) => key.startsWith(PREFIX)).map(keyValue.removeItem))
    await Promise.all(marked(keys).map(panelEntries.remove))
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
    if (await isOthers()) return void passing.set(name, String(value))
    await markOwner()
    await keyValue.setItem(name, value)
  },
  async remove(templateId: string, key: string) {
    const name = nameOf(templateId, key)
    if (await isOthers()) passing.delete(name)
    else await keyValue.removeItem(name)
  },
}

/** Signed out, a panel is another one than an account's. */
const authorOf = async (templateId: string) => ((await isOthers()) ? `guest ${templateId}` : templateId)

/**
 * What panels keep in the app's own store, under names of their choice. Others may read and change it; an entry that
 * was there before a panel wrote to it is not the panel's.
 */
export const panelEntries = {
  async set(templateId: string, key: string, value: string) {
    await markOwner()
    const isNew = (await keyValue.getItem(key)) === null
    if (isNew) await keyValue.setItem(MARK + key, await authorOf(templateId))
    await keyValue.setItem(key, value)
  },
  async remove(key: string) {
    await Promise.all([keyValue.removeItem(key), keyValue.removeItem(MARK + key)])
  },
  /** The names of all that a panel keeps, also by way of `panelStorage`. */
  async keysOf(templateId: string) {
    const keys = await keyValue.getAllKeys()
    const author = await authorOf(templateId)
    const authors = await keyValue.multiGet(marked(keys).map((key) => MARK + key))
    const settings = author === templateId ? keys.filter((key) => key.startsWith(nameOf(templateId, ''))) : []
    return [...marked(keys).filter((key) => authors[MARK + key] === author), ...settings]
  },
}
