/*
 * Reads the simulated switches anew at each call, so a later change counts.
 */
import { appLife } from '../appLife'
import { isSwitchedOn, onSwitch } from '../browser/systemSettings'
import type { PhoneSwitches } from './types'

export const phoneSwitches: PhoneSwitches = {
  location: async () => isSwitchedOn('location'),
  // Never "unauthorized", unlike on phones.
  bluetooth: async () => (isSwitchedOn('bluetooth') ? 'on' : 'off'),
  onBluetooth: onSwitch,
  isEmulator: () => false,
  openSettings: appLife.openSettings,
}
