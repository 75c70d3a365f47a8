import { appLife } from '../appLife'
import { isSwitchedOn } from '../permissions/browserPhone'
import type { PhoneSwitches } from './types'

export const phoneSwitches: PhoneSwitches = {
  location: async () => isSwitchedOn('location'),
  bluetooth: async () => (isSwitchedOn('bluetooth') ? 'on' : 'off'),
  openSettings: appLife.openSettings,
}
