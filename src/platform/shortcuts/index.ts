import { NativeModules } from 'react-native'

type Answer<T> = { success: true; data: T } | { success: false; error: unknown }

/** A Siri shortcut that runs a scene. It contains the user's token: never log it. */
interface Shortcut {
  url: string
  version: string
  icon: string
  token: string
  sceneName: string
  sceneId: string
  suggestedInvocationPhrase: string
}

/** Calls the native module. Always resolves, on phones without it with a failure. */
const call = <T>(operation: string, ...given: unknown[]) =>
  new Promise<Answer<T>>((resolve) => {
    const module = NativeModules.RNQuenmarShortcut
    if (!module?.[operation]) return resolve({ success: false, error: 'Not on this phone' })
    module[operation](...given, (error: unknown, data: T) =>
      resolve(error ? { success: false, error } : { success: true, data }),
    )
  })

/** The error when the user closes the phone's own page for shortcuts. */
export const CANCELLED = 'Cancelled!'

/** An iPhone's Siri shortcuts. Browsers and builds without the native module have none. */
export const shortcuts = {
  setToken: (token: string) => void NativeModules.RNQuenmarShortcut?.setToken(token, () => {}),
  async all() {
    const answer = await call<{ sceneId: unknown }[] | null>('getAllSiriShortcut')
    return (answer.success && answer.data) || []
  },
  isEnabled: () => call<boolean>('isSiriShortcutEnabled'),
  find: (sceneId: string) => call<{ UUID?: string }>('getSiriShortcut', sceneId),
  add: (shortcut: Shortcut) => call('addSiriShortcut', shortcut),
  edit: (shortcut: { sceneId: string; UUID: string }) => call('editSiriShortcut', shortcut),
}
