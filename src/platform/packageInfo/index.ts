/*
 * Reads version, build and id once, when the module is loaded; a value that the system doesn't
 * give becomes ''.
 */
import * as Application from 'expo-application'
import { Platform } from 'react-native'
import { nativeFacts } from '../../../modules/phone-facts'
import type { PackageInfo } from './types'

export const packageInfo: PackageInfo = {
  version: Application.nativeApplicationVersion ?? '',
  build: Application.nativeBuildVersion ?? '',
  bundleId: Application.applicationId ?? '',
  // Null on other systems, but an error on Android without the native module.
  async metaData(name) {
    if (Platform.OS !== 'android') return null
    if (!nativeFacts) throw new Error('The manifest can’t be read')
    return nativeFacts.metaData(name)
  },
}
