import { NativeModules } from 'react-native'

/** The phone's voice-assistant shortcuts; a build or a browser without them does nothing and has none. */
export const shortcuts = {
  setToken: (token: string) => void NativeModules.RNQuenmarShortcut?.setToken(token, () => {}),
  all: () =>
    new Promise<{ sceneId: unknown }[]>((resolve) => {
      const module = NativeModules.RNQuenmarShortcut
      if (!module) return resolve([])
      module.getAllSiriShortcut((error: unknown, list?: { sceneId: unknown }[] | null) =>
        resolve((!error && list) || []),
      )
    }),
}
