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
/** Long enough to answer the question that an iPhone asks at the first time. */
const LONGEST_WAIT = 10_000

/** What is just being switched, or what an iPhone finds out only now that it is asked, is told a moment later. */
async function bluetoothState(): Promise<BluetoothState> {
  if (!phoneRadio) throw new Error('This build has no native part that knows Bluetooth.')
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
    const timer = setTimeout(end, LONGEST_WAIT, now)
    // It may have settled just before somebody listened.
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
