import { keyValue } from '@/platform/keyValue'

const PREFIX = 'templateService.serviceKey:'
/** Prefix of keys that tell which panel has made an entry of the app's own store. */
const MARK = 'templateService.panelOf:'

const nameOf = (templateId: string, key: string) => `${PREFIX}${templateId}:${key}`

const markedKeys = (keys: string[]) =>
  keys.filter((key) => key.startsWith(MARK)).map((key) => key.slice(MARK.length))

/** Removes what all panels have stored. Call when another account logs in. */
export async function clearPanelStorage() {
  const keys = await keyValue.getAllKeys()
  await Promise.all(keys.filter((key) => key.startsWith(PREFIX)).map(keyValue.removeItem))
  await Promise.all(markedKeys(keys).map(panelEntries.remove))
}

/** Settings that panels keep on this phone. All appliances of a product share them. */
export const panelStorage = {
  get: (templateId: string, key: string) => keyValue.getItem(nameOf(templateId, key)),
  set: (templateId: string, key: string, value: string) => keyValue.setItem(nameOf(templateId, key), value),
  remove: (templateId: string, key: string) => keyValue.removeItem(nameOf(templateId, key)),
}

/**
 * Entries of panels in the app's own store, under keys of their choice. Others may read and change them; an entry that
 * was there before a panel wrote to it is not the panel's.
 */
export const panelEntries = {
  async set(templateId: string, key: string, value: string) {
    const isNew = (await keyValue.getItem(key)) === null
    if (isNew) await keyValue.setItem(MARK + key, templateId)
    await keyValue.setItem(key, value)
  },
  async remove(key: string) {
    await Promise.all([keyValue.removeItem(key), keyValue.removeItem(MARK + key)])
  },
  /** The keys of all entries that a panel has made, also through `panelStorage`. */
  async keysOf(templateId: string) {
    const keys = await keyValue.getAllKeys()
    const panels = await keyValue.multiGet(markedKeys(keys).map((key) => MARK + key))
    return [
      ...markedKeys(keys).filter((key) => panels[MARK + key] === templateId),
      ...keys.filter((key) => key.startsWith(nameOf(templateId, ''))),
    ]
  },
}
