import Constants from 'expo-constants'
import type { PackageInfo } from './types'

const built = Constants.expoConfig?.version ?? ''
/** The version that a store or the installer of the browser's phone has put in place of the built one. */
const NEWER = 'phone.appVersion'
const newer = () => {
  const [over, version] = (localStorage.getItem(NEWER) ?? '').split(' ')
  return over === built ? version : undefined
}

/** The app starts anew, as after an update. */
export function becomeVersion(version: string) {
  localStorage.setItem(NEWER, `${built} ${version}`)
  location.reload()
}

/** In the browser the app is what its build configuration says, as if installed from a phone store. */
export const packageInfo: PackageInfo = {
  version: newer() ?? built,
  build: '1',
  // A browser isn't given what the configuration says of phones.
  bundleId: 'com.tavemi.app2',
  metaData: async (name) =>
    name === 'STORE_CHANNEL' ? (localStorage.getItem('phone.storeChannel') ?? 'browser') : null,
}
