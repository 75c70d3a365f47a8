import Constants from 'expo-constants'
import type { PackageInfo } from './types'

const built = Constants.expoConfig?.version ?? ''
/** localStorage key of the version that the simulated store or installer has installed over the built one. */
const NEWER = 'phone.appVersion'
const newer = () => {
  const [over, version] = (localStorage.getItem(NEWER) ?? '').split(' ')
  return over === built ? version : undefined
}

/** Restarts the app with another version, as after an update. */
export function becomeVersion(version: string) {
  localStorage.setItem(NEWER, `${built} ${version}`)
  location.reload()
}

/** Taken from the build configuration, as if the app was installed from a store. */
export const packageInfo: PackageInfo = {
  version: newer() ?? built,
  build: '1',
  // Browsers don't get the part of the configuration that is for phones.
  bundleId: 'com.tavemi.app2',
  metaData: async (name) =>
    name === 'STORE_CHANNEL' ? (localStorage.getItem('phone.storeChannel') ?? 'browser') : null,
}
