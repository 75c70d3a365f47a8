import { translate } from '@/config/i18n/translate'
import { navigation } from '../navigation'
import type { DeviceRecord } from './types'

/** Whoever comes from an appliance can also write to us. */
export const FROM_DEVICE = 'FromDevice'

/** The questions about an appliance. */
export function goToDeviceHelp(device: DeviceRecord) {
  const [name] = (device.name || device.alias || '').split('-')
  navigation.navigate('DeviceFAQ', { device, title: name || translate('USE_HELP'), type: FROM_DEVICE })
}
