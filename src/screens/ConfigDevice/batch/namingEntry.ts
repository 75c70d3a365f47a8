import { wait } from '@/config/utils/wait'
import type { DeviceRecord } from '@/services/device/types'
import type { ConfigQueueItem, NamingEntry } from '@/services/onboarding/types'
import type { RootStores } from '@/stores/registry'

export const LONGEST_WAIT = 3000

/** The next appliance's start empties what is known of the SDK's list. An SDK that stays silent holds up nobody. */
export const refreshSdkList = ({ deviceList }: RootStores) =>
  Promise.race([deviceList.getSDKDevices(), wait(LONGEST_WAIT).then(() => undefined)])

/** What was just added, for the pages that name it and find its room. `seen` is what the SDK says of it by now. */
export function namingEntryOf(item: ConfigQueueItem, seen: DeviceRecord = item): NamingEntry {
  const { mac, name, sno, deviceSourceType, productKey } = item
  const { isBind, did } = seen
  const state = { isBind, isSubscribed: false, isOnline: true, did, netStatus: 1 }
  return { mac, name, sno, deviceSourceType, productKey, ...state }
}
