import { translate } from '@/config/i18n/translate'
import type { DeviceRecord } from '@/services/device/types'
import { Toast } from '@/services/toast'
import type { RootStores } from '../registry'
import { scanCode } from './scanner'

export interface Scan {
  stores: RootStores
  /** Name of the caller, for the usage statistics. */
  from?: string
  /** Called when the action of the code has succeeded. */
  success?(): void
  /** Called when it was refused or has failed. */
  fail?(): void
  /** Called when the appliance of a scanned label was found nearby. By default its setup begins. */
  onBleFound?(device: DeviceRecord): void
  /** Called when it wasn't found. By default a message says so. */
  onBleFail?(device: Pick<DeviceRecord, 'productKey' | 'mac'>): void
}

/** Opens the scanner and runs the action of the scanned code. */
export async function scan(request: Scan) {
  // Loaded while the user is scanning.
  const coming = import('./kinds').catch(() => undefined)
  const text = await scanCode()
  if (text === undefined) return
  if (!text) return request.fail?.()
  const kinds = await coming
  if (kinds) return kinds.handleCode(text, request)
  Toast.error(translate('FAILED_TO_PARSE_QRCODE'))
  request.fail?.()
}
