import { hasServicesEnabledAsync } from 'expo-location'
import { Linking, Platform } from 'react-native'
import type { BluetoothState } from 'react-native-bluetooth-state-manager'
import type { PhoneSwitches } from './types'

const ANDROID_PAGES = {
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
  bluetooth: 'android.settings.BLUETOOTH_SETTINGS',
}
const IOS_SETTINGS = 'App-Prefs:'
/** Long enough to answer the question that an iPhone asks at the first time. */
const LONGEST_WAIT = 10_000

/** An iPhone finds out about Bluetooth only when it is asked, and tells it a moment later. */
async function bluetoothState(): Promise<BluetoothState> {
  // Builds without this module throw here.
  const { BluetoothStateManager } = require('react-native-bluetooth-state-manager')
  const now = await BluetoothStateManager.getState()
  if (now !== 'Unknown') return now
  return new Promise((resolve) => {
    const end = (state: BluetoothState) => {
      clearTimeout(timer)
      stop()
      resolve(state)
    }
    const take = (state: BluetoothState) => state !== 'Unknown' && end(state)
    const timer = setTimeout(end, LONGEST_WAIT, now)
    const stop = BluetoothStateManager.addListener(take, false)
    // It may have found out just before somebody listened.
    take(BluetoothStateManager.getStateSync())
  })
}

export const phoneSwitches: PhoneSwitches = {
  location: hasServicesEnabledAsync,
  async bluetooth() {
    const state = await bluetoothState()
    if (state === 'PoweredOn') return 'on'
    return state === 'Unauthorized' ? 'unauthorized' : 'off'
  },
  async openSettings(at) {
    if (Platform.OS === 'android') return Linking.sendIntent(ANDROID_PAGES[at])
    const known = await Linking.canOpenURL(IOS_SETTINGS).catch(() => false)
    await (known ? Linking.openURL(IOS_SETTINGS) : Promise.reject()).catch(() => Linking.openSettings())
  },
}
