import { Directory, File, Paths } from 'expo-file-system'
import { Platform } from 'react-native'
import { nativeInstaller } from '../../../modules/app-installer'
import { downloadTo } from '../files/download'
import type { AppInstaller } from './types'

/** Before it, phones say for all apps at once whether anything may be installed. */
const ANDROID_8 = 26

/** The phone empties its cache when it needs the room. */
const packageAt = (name: string) => new File(Paths.cache, 'newer-version', name)

/** A place for the new package; those of former versions go. */
function makeRoom(name: string) {
  const folder = new Directory(Paths.cache, 'newer-version')
  if (folder.exists) folder.delete()
  folder.create()
  return packageAt(name)
}

export const appInstaller: AppInstaller = {
  async hasInstallPermission() {
    if (Platform.OS !== 'android') return false
    if (Number(Platform.Version) < ANDROID_8) return true
    return (await nativeInstaller?.hasInstallPermission().catch(() => false)) ?? false
  },
  openInstallPermissionPage: async () => nativeInstaller?.openInstallPermissionPage(),
  download: (address, name, options) => downloadTo(address, () => makeRoom(name), options),
  install: async (name) => (await nativeInstaller?.install(packageAt(name).uri)) ?? false,
}
