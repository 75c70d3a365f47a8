import { translate } from '@/config/i18n/translate'
import type { DeviceRecord } from '@/services/device/types'
import { Toast } from '@/services/toast'
import type { RootStores } from '../registry'
import { scanCode } from './scanner'

export interface Scan {
  stores: RootStores
  /** The place that asked, for the usage events. */
  from?: string
  /** What the code is for is done. */
  success?(): void
  /** It was refused, or it failed. */
  fail?(): void
  /** The appliance whose label was scanned is near. Without this its setting up begins. */
  onBleFound?(device: DeviceRecord): void
  /** It isn't. Without this the person is told. */
  onBleFail?(device: Pick<DeviceRecord, 'productKey' | 'mac'>): void
}

/** Lets the person scan a code and does what it is for. */
export async function scan(request: Scan) {
  // Comes while the phone is held to the code.
  const coming = import('./kinds').catch(() => undefined)
  const text = await scanCode()
  if (text === undefined) return
  if (!text) return request.fail?.()
  const kinds = await coming
  if (kinds) return kinds.actOn(text, request)
  Toast.error(translate('FAILED_TO_PARSE_QRCODE'))
  request.fail?.()
}
