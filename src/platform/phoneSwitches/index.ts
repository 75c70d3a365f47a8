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

const isSettled = (state: BluetoothState) => state !== 'Unknown' && state !== 'Resetting'

/** What is just being switched, or what an iPhone finds out only now that it is asked, is told a moment later. */
async function bluetoothState(): Promise<BluetoothState> {
  // Builds without this module throw here.
  const { BluetoothStateManager } = require('react-native-bluetooth-state-manager')
  const now = await BluetoothStateManager.getState()
  if (isSettled(now)) return now
  return new Promise((resolve) => {
    const end = (state: BluetoothState) => {
      clearTimeout(timer)
      stop()
      resolve(state)
    }
    const take = (state: BluetoothState) => isSettled(state) && end(state)
    const stop = BluetoothStateManager.addListener(take, false)
    const timer = setTimeout(end, LONGEST_WAIT, now)
    // It may have settled just before somebody listened.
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
