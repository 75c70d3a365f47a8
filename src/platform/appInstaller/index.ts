import { Directory, File, Paths } from 'expo-file-system'
import { Platform } from 'react-native'
import { nativeInstaller } from '../../../modules/app-installer'
import { downloadTo } from '../files/download'
import type { AppInstaller } from './types'

/** API level from which an app needs a permission to install packages. Before, one system setting held for all. */
const ANDROID_8 = 26

/** In the cache folder, which the phone empties when storage runs low. */
const packageAt = (name: string) => new File(Paths.cache, 'newer-version', name)

/** Deletes former packages and returns the file for the new one. */
function replaceFormer(name: string) {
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
  download: (address, name, options) => downloadTo(address, () => replaceFormer(name), options),
  install: async (name) => (await nativeInstaller?.install(packageAt(name).uri)) ?? false,
}
