import type { DeviceRecord } from '../device/types'
import type { NamingEntry } from './types'

/** What was just added, for the pages that name it and find its room. `known` is what the SDK says of it by now. */
export const namingEntryOf = (item: NamingEntry, known?: DeviceRecord): NamingEntry => ({
  mac: item.mac,
  name: item.name,
  sno: item.sno,
  deviceSourceType: item.deviceSourceType,
  productKey: item.productKey,
  isBind: known?.isBind,
  isSubscribed: false,
  isOnline: true,
  did: known?.did,
  netStatus: 1,
})
