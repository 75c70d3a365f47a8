import { isDevice } from 'expo-device'
import { hasServicesEnabledAsync } from 'expo-location'
import { Linking, Platform } from 'react-native'
import { type BluetoothState, phoneRadio } from '../../../modules/phone-radio'
import type { PhoneSwitches } from './types'

const ANDROID_PAGES = {
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
  bluetooth: 'android.settings.BLUETOOTH_SETTINGS',
  wifi: 'android.settings.WIFI_SETTINGS',
}
const IOS_SETTINGS = 'App-Prefs:'
/** Long enough to answer the permission dialog that an iPhone shows the first time. */
const MAX_WAIT = 10_000

/** Waits for the result while Bluetooth is being switched, or while an iPhone is still finding out its state. */
async function bluetoothState(): Promise<BluetoothState> {
  if (!phoneRadio) throw new Error('This build has no native module for Bluetooth.')
  const radio = phoneRadio
  const now = await radio.bluetooth()
  if (now !== 'changing') return now
  return new Promise((resolve) => {
    const end = (state: BluetoothState) => {
      clearTimeout(timer)
      listener.remove()
      resolve(state)
    }
    const take = (state: BluetoothState) => state !== 'changing' && end(state)
    const listener = radio.addListener('bluetooth', ({ state }) => take(state))
    const timer = setTimeout(end, MAX_WAIT, now)
    // The state may have changed just before the listener was added.
    radio.bluetooth().then(take, () => end(now))
  })
}

export const phoneSwitches: PhoneSwitches = {
  location: hasServicesEnabledAsync,
  async bluetooth() {
    const state = await bluetoothState()
    if (state === 'on') return 'on'
    return state === 'unauthorized' ? 'unauthorized' : 'off'
  },
  onBluetooth(listener) {
    const subscription = phoneRadio?.addListener('bluetooth', listener)
    return () => subscription?.remove()
  },
  isEmulator: () => isDevice === false,
  async openSettings(at) {
    if (Platform.OS === 'android') return Linking.sendIntent(ANDROID_PAGES[at])
    await Linking.openURL(IOS_SETTINGS).catch(() => Linking.openSettings())
  },
}
