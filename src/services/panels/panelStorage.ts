import { isLoggedIn } from '@/config/globals'
import { keyValue } from '@/platform/keyValue'
import { SecureStore } from '../secureStore'

const PREFIX = 'templateService.serviceKey:'
/** Prefix of keys that tell which panel has made an entry of the app's own store. */
const MARK = 'templateService.panelOf:'
/** Key for the id of the account whose panels have stored something. */
const OWNER = 'templateService.owner'

/**
 * What panels store while nobody is logged in, but the last account's data is still kept. It is lost when the app ends.
 */
const guestSettings = new Map<string, string>()

const nameOf = (templateId: string, key: string) => `${PREFIX}${templateId}:${key}`

const markedKeys = (keys: string[]) =>
  keys.filter((key) => key.startsWith(MARK)).map((key) => key.slice(MARK.length))

/** True while nobody is logged in: what the last account's panels have stored must not be read or changed. */
const isGuest = async () => !isLoggedIn() && Boolean(await keyValue.getItem(OWNER))

async function markOwner() {
  if (!isLoggedIn() || (await keyValue.getItem(OWNER))) return
  const uid = await SecureStore.getItem('uid')
  if (uid) await keyValue.setItem(OWNER, uid)
}

/** Call before a log-in: removes what the panels of another account have stored. */
export async function givePanelStorageTo(uid?: string) {
  const owner = await keyValue.getItem(OWNER)
  guestSettings.clear()
  if (owner && owner !== uid) {
    const keys = await keyValue.getAllKeys()
    await Promise.all(keys.filter((key) => key.startsWith(PREFIX)).map(keyValue.removeItem))
    await Promise.all(markedKeys(keys).map(panelEntries.remove))
  }
  if (uid) await keyValue.setItem(OWNER, uid)
}

/** Settings that panels keep on this phone. All appliances of a product share them. */
export const panelStorage = {
  async get(templateId: string, key: string) {
    const name = nameOf(templateId, key)
    return (await isGuest()) ? (guestSettings.get(name) ?? null) : keyValue.getItem(name)
  },
  async set(templateId: string, key: string, value: string) {
    const name = nameOf(templateId, key)
    if (await isGuest()) return void guestSettings.set(name, String(value))
    await markOwner()
    await keyValue.setItem(name, value)
  },
  async remove(templateId: string, key: string) {
    const name = nameOf(templateId, key)
    if (await isGuest()) guestSettings.delete(name)
    else await keyValue.removeItem(name)
  },
}

/**
 * The panel as it is named in marks. After a log-out the name differs, so that new entries aren't taken for the
 * account's.
 */
const authorOf = async (templateId: string) => ((await isGuest()) ? `guest ${templateId}` : templateId)

/**
 * Entries of panels in the app's own store, under keys of their choice. Others may read and change them; an entry that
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
  /** The keys of all entries that a panel has made, also through `panelStorage`. */
  async keysOf(templateId: string) {
    const keys = await keyValue.getAllKeys()
    const author = await authorOf(templateId)
    const authors = await keyValue.multiGet(markedKeys(keys).map((key) => MARK + key))
    const settings = author === templateId ? keys.filter((key) => key.startsWith(nameOf(templateId, ''))) : []
    return [...markedKeys(keys).filter((key) => authors[MARK + key] === author), ...settings]
  },
}
