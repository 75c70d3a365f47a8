/*
 * Builds string keys that join the device id of an entry or record with its own id.
 */
import { getDeviceId } from '@/services/device/identity'
import type { StateWidgetRecord } from '@/services/widgets/types'
import type { ControlEntry } from './boxes'

export const controlKey = (entry: ControlEntry) => `${getDeviceId(entry)} ${entry.oneConfig.id}`
export const stateKey = (record: StateWidgetRecord) => `${getDeviceId(record)} ${record.id}`
