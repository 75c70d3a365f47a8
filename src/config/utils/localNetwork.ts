import { Platform } from 'react-native'

/** Phones that ask the user before an app may talk to devices in the local network. */
export const needLocalNetwork = () =>
  Platform.OS !== 'android' && Number.parseInt(String(Platform.Version), 10) >= 14
