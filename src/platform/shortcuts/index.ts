import { NativeModules } from 'react-native'

/** The phone's voice-assistant shortcuts; a build or a browser without them does nothing. */
export const shortcuts = {
  setToken: (token: string) => void NativeModules.RNQuenmarShortcut?.setToken(token, () => {}),
}
