import { translate } from '@/config/i18n/translate'
import { navigation } from '../navigation'
import type { DeviceRecord } from './types'

/** Parameter `type` of the help page: opened from an appliance, it also offers to write to the support. */
export const FromDeviceKey = 'FromDevice'

/** Opens the frequent questions about an appliance. */
export function goToDeviceHelp(device: DeviceRecord) {
  const [name] = (device.name || device.alias || '').split('-')
  navigation.navigate('DeviceFAQ', { device, title: name || translate('USE_HELP'), type: FromDeviceKey })
}
