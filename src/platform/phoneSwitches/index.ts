import { hasServicesEnabledAsync } from 'expo-location'
import { Linking, Platform } from 'react-native'
import type { PhoneSwitches } from './types'

const ANDROID_PAGES = {
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
  bluetooth: 'android.settings.BLUETOOTH_SETTINGS',
}
const IOS_SETTINGS = 'App-Prefs:'

export const phoneSwitches: PhoneSwitches = {
  location: hasServicesEnabledAsync,
  async bluetooth() {
    // Builds without this module throw here.
    const { BluetoothStateManager } = require('react-native-bluetooth-state-manager')
    const state = await BluetoothStateManager.getState()
    if (state === 'PoweredOn') return 'on'
    return state === 'Unauthorized' ? 'unauthorized' : 'off'
  },
  async openSettings(at) {
    if (Platform.OS === 'android') return Linking.sendIntent(ANDROID_PAGES[at])
    const known = await Linking.canOpenURL(IOS_SETTINGS).catch(() => false)
    await (known ? Linking.openURL(IOS_SETTINGS) : Promise.reject()).catch(() => Linking.openSettings())
  },
}
