/*
 * Collects facts as functions, so that nothing is asked before a caller wants that fact. Some
 * functions answer at once and others give a promise, so callers have to await each result and
 * expect a rejection. Everything but Android takes the iPhone's branch, in browsers too.
 */
import * as Application from 'expo-application'
import * as Device from 'expo-device'
import { getProviderStatusAsync } from 'expo-location'
import { Platform } from 'react-native'
import { nativeFacts } from '../../../modules/phone-facts'
import { packageInfo } from '../packageInfo'
import { phoneSwitches } from '../phoneSwitches'
import type { PhoneFacts } from './types'

export type { PhoneQuestions } from './types'

const isAndroid = Platform.OS === 'android'

/**
 * Renames the providers to short keys and drops the other values of the answer.
 */
async function availableLocationProviders() {
  const {
    gpsAvailable: gps,
    networkAvailable: network,
    passiveAvailable: passive,
  } = await getProviderStatusAsync()
  return { gps, network, passive }
}

/** Also used in browsers, which know fewer of these facts. */
export const phoneFacts: PhoneFacts = {
  phone: {
    brand: () => Device.brand,
    buildId: () => Device.osBuildId,
    // Android answers at once, an iPhone with a promise.
    deviceId: () => (isAndroid ? Application.getAndroidId() : Application.getIosIdForVendorAsync()),
    deviceName: () => Device.deviceName,
    systemName: () => Device.osName,
    systemVersion: () => Device.osVersion,
    // Undefined in builds without the native module.
    batteryLevel: () => nativeFacts?.batteryLevel(),
  },
  app: {
    applicationName: () => Application.applicationName,
    buildNumber: () => packageInfo.build,
    bundleId: () => packageInfo.bundleId,
    availableLocationProviders,
    // Milliseconds since 1970 instead of a `Date`.
    firstInstallTime: async () => (await Application.getInstallationTimeAsync()).getTime(),
    // iPhones give a number, which the enum turns back into its name.
    installerPackageName: async () =>
      isAndroid
        ? nativeFacts?.installer()
        : Application.ApplicationReleaseType[await Application.getIosApplicationReleaseTypeAsync()],
    version: () => packageInfo.version,
    isLocationEnabled: phoneSwitches.location,
  },
}
