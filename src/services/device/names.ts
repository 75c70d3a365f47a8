/*
 * Makes default names from the end of a MAC and checks whether a name is acceptable, with a
 * translated message if not.
 */
import { translate } from '@/config/i18n/translate'
import type { DeviceIdentity } from './types'

interface NamedDevice {
  productConfig?: unknown
  device: Pick<DeviceIdentity, 'mac'>
}

export const getDeviceDefaultName = ({ device }: NamedDevice) => `Dev-${device.mac.slice(-4)}`
/**
 * One character shorter: `a1b2c3d4e5f6` gives `Dev-5f6` here, `Dev-e5f6` above.
 */
export const getPureBleDeviceDefaultName = ({ device }: NamedDevice) => `Dev-${device.mac.slice(-3)}`

export function checkName(name: string) {
  if (!name) return { success: false, msg: translate('THE_NAME_CANNOT_BE_EMPTY') }
  if (/[&<>"']/.test(name)) return { success: false, msg: translate('CANNOT_USE_SPECIAL_CHARACTERS') }
  return { success: true, msg: '' }
}
