/*
 * Puts a complete `Widgets` together from three list functions and the secure storage. `appLists`
 * supplies them from the app's own storage, while a caller of `widgetsWith` can bring others, such
 * as a native store.
 */
import { keyValue } from '../keyValue'
import { secureStorage } from '../secure'
import type { WidgetKind, WidgetLists, Widgets } from './types'

const INFO = 'widgetAppInfo'
/**
 * Lists on users' phones are stored under these names; with a changed name they would no longer be
 * found or cleared.
 */
const KEYS: Record<WidgetKind, string> = {
  control: 'widget.control',
  state: 'widget.state',
  scene: 'widget.scene',
}

const appLists: WidgetLists = {
  save: (kind, entries) => keyValue.setItem(KEYS[kind], JSON.stringify(entries)),
  async read(kind) {
    try {
      const entries = JSON.parse((await keyValue.getItem(KEYS[kind])) ?? 'null')
      return Array.isArray(entries) ? entries : undefined
    } catch {
      return undefined
    }
  },
  clear: () => Promise.all(Object.values(KEYS).map((key) => keyValue.removeItem(key))),
}

/** The app information is kept in the secure storage, since it contains the widgets' token. The lists aren't secret. */
export const widgetsWith = ({ save, read, clear }: WidgetLists): Widgets => ({
  save,
  read,
  setUpAppInfo: (info) => secureStorage.setItem(INFO, JSON.stringify(info)),
  // Both removals start at once, so a failure of one doesn't keep the other from running, but it
  // does reject the call.
  clearAllData: async () => void (await Promise.all([secureStorage.removeItem(INFO), clear()])),
})

export const storedWidgets = widgetsWith(appLists)
