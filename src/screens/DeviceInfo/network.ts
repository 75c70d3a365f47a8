import type { TextKey } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import { getDeviceHardInfo } from '@/services/rest/platform'

interface Network {
  label: TextKey
  name: string
}

/** The Wi-Fi that a device has joined, else the operator whose mobile network it uses; nothing when neither is known. */
export async function networkOf(did = '', language: string): Promise<RequestResult<Network>> {
  const { success, data } = await getDeviceHardInfo({ did })
  if (!success) return { success }
  if (data?.sta_name) return { success, data: { label: 'WIFI_NAME', name: data.sta_name } }
  if (data?.mcc == null || data.mnc == null || data.mcc === '') return { success }
  // Loaded when needed, since the list of all mobile networks is long.
  const { getDeviceMobileNetworkName } = await import('@/config/reference/mobileOperators')
  const name = getDeviceMobileNetworkName(data, language)
  return name ? { success, data: { label: 'OPERATOR', name } } : { success }
}
