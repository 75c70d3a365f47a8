import { Platform } from 'react-native'

/** Whether the phone only lets an app talk to devices in the local network if the user permits it. */
export const needLocalNetwork = () =>
  Platform.OS !== 'android' && Number.parseInt(String(Platform.Version), 10) >= 14
