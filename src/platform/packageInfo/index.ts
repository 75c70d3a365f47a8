import * as Application from 'expo-application'
import { NativeModules, Platform } from 'react-native'
import type { PackageInfo } from './types'

export const packageInfo: PackageInfo = {
  version: Application.nativeApplicationVersion ?? '',
  build: Application.nativeBuildVersion ?? '',
  bundleId: Application.applicationId ?? '',
  metaData: async (name) =>
    Platform.OS === 'android' ? await NativeModules.GetChannelModule.getAppMetaData(name) : null,
}
