import { keyValue } from '../keyValue'
import { secureStorage } from '../secure'
import type { WidgetKind, WidgetLists, Widgets } from './types'

const INFO = 'widgetAppInfo'
const KINDS: WidgetKind[] = ['control', 'state', 'scene']
const keyOf = (kind: WidgetKind) => `widget.${kind}`

const appLists: WidgetLists = {
  save: (kind, entries) => keyValue.setItem(keyOf(kind), JSON.stringify(entries)),
  async read(kind) {
    try {
      const kept = JSON.parse((await keyValue.getItem(keyOf(kind))) ?? 'null')
      return Array.isArray(kept) ? kept : undefined
    } catch {
      return undefined
    }
  },
  clear: () => Promise.all(KINDS.map((kind) => keyValue.removeItem(keyOf(kind)))),
}

/** The lists aren't secret; the token that widgets ask the servers with is, and lies in the secure store alone. */
export const widgetsWith = ({ save, read, clear }: WidgetLists): Widgets => ({
  save,
  read,
  setUpAppInfo: (info) => secureStorage.setItem(INFO, JSON.stringify(info)),
  clearAllData: async () => void (await Promise.all([secureStorage.removeItem(INFO), clear()])),
})

export const storedWidgets = widgetsWith(appLists)
