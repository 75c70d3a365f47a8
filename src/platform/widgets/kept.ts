/*
 * Stores the widgets' lists as JSON under one key per kind, and the app information in the secure
 * storage. The keys equal those in `storedWidgets`, so both work on the same data.
 */
import { keyValue } from '../keyValue'
import { secureStorage } from '../secure'
import type { WidgetKind, Widgets } from './types'

const INFO = 'widgetAppInfo'
const KINDS: WidgetKind[] = ['control', 'state', 'scene']
const keyOf = (kind: WidgetKind) => `widget.${kind}`

/** The app's own store for its widgets. The token is a secret, the lists aren't. */
export const keptWidgets: Widgets = {
  save: (kind, entries) => keyValue.setItem(keyOf(kind), JSON.stringify(entries)),
  async read(kind) {
    try {
      // A list that was never saved is parsed as `null`, which isn't an array and gives undefined,
      // just like broken JSON.
      const kept = JSON.parse((await keyValue.getItem(keyOf(kind))) ?? 'null')
      return Array.isArray(kept) ? kept : undefined
    } catch {
      return undefined
    }
  },
  setUpAppInfo: (info) => secureStorage.setItem(INFO, JSON.stringify(info)),
  async clearAllData() {
    const removals = [
      secureStorage.removeItem(INFO),
      ...KINDS.map((kind) => keyValue.removeItem(keyOf(kind))),
    ]
    await Promise.all(removals)
  },
}
