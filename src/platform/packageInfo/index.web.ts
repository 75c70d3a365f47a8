import Constants from 'expo-constants'
import type { PackageInfo } from './types'

/** In the browser the app is what its build configuration says, as if installed from a phone store. */
export const packageInfo: PackageInfo = {
  version: Constants.expoConfig?.version ?? '',
  build: '1',
  bundleId: Constants.expoConfig?.android?.package ?? '',
  metaData: async (name) => (name === 'STORE_CHANNEL' ? 'browser' : null),
}
