import { wait } from '@/config/utils/wait'
import type { DeviceRecord, SdkResult } from '@/services/device/types'
import { modelFor } from '@/services/onboarding/modes'
import { bindRefusal } from '@/services/onboarding/refusals'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { StatisticsUtil } from '@/services/statistics'
import type { RootStores } from '../registry'
import { milestoneOf } from './milestoneOf'

/** Milliseconds for adding one appliance. */
const ADD_TIMEOUT = 100_000
const FIRST_STEP_DELAY = 2500
/** Milliseconds that the user waits for the home's lists to reload. */
const REFRESH_TIMEOUT = 3000

interface Try {
  /** Updates the appliance's record with its progress. */
  update: (fields: Partial<ConfigQueueItem>) => void
  /** Cancels, but only before milestone 3: from then on the server may have bound the appliance. */
  signal: AbortSignal
}

/**
 * Adds an appliance to the home in its record: connects it to the Wi-Fi, or over Bluetooth if it has none, and binds
 * it. Returns the final changes of its record; undefined if `signal` has cancelled.
 */
export async function addToHome(
  stores: RootStores,
  item: ConfigQueueItem,
  { update, signal }: Try,
): Promise<Partial<ConfigQueueItem> | undefined> {
  const { deviceList, homes, rooms } = stores
  const product = getItemForPk(item.productKey)!
  const reach = (milestone: ConfigQueueItem['milestone']) => update({ milestone })
  const mode = modelFor(product, {
    onWifiProvisioningProgress: (event) => reach(milestoneOf(event)),
    onBleConnected: () => reach(1),
  })
  const begun = Date.now()
  const ticker = setInterval(
    () => update({ configPercent: Math.min(1, (Date.now() - begun) / ADD_TIMEOUT) }),
    1000,
  )
  // The SDK doesn't always report the first step: after a while it shows as done.
  const firstStep = setTimeout(reach, FIRST_STEP_DELAY, 1)
  let limit: ReturnType<typeof setTimeout> | number | undefined

  try {
    const { wifiSSID: wifiName, key: password } = item.network ?? {}
    const outcome = await Promise.race([
      mode.startConfig({ wifiName, password, device: item }),
      new Promise<undefined>((resolve) => {
        signal.addEventListener('abort', () => resolve(undefined))
      }),
      new Promise<SdkResult>((resolve) => {
        limit = setTimeout(resolve, ADD_TIMEOUT, { success: false })
      }),
    ])
    if (!outcome) return
    // An appliance without Wi-Fi is bound even if it can't be connected now.
    if (!outcome.success && !isBLE(product)) return { configState: ConfigState.Failure, reason: mode.refusal }

    reach(3)
    const { did = item.did }: Partial<DeviceRecord> = outcome.data ?? {}
    const bind = product.isMeshSubDevice ? rooms.btDeviceBind : rooms.wifiDeviceBind
    const answer = await bind({ ...item, did }, { homeId: item.homeId, name: deviceList.nameOf(item) })
    mode.paasRes = answer
    mode.saasRes = answer
    if (!answer.success) {
      // It may belong to somebody else, who can't connect to it while this phone is connected.
      if (isBLE(product)) void deviceList.disconnectBleDevice(item)
      return { configState: ConfigState.Failure, reason: bindRefusal(answer) }
    }
    void StatisticsUtil.postCalculateEvent({
      id: 'AddDeviceTypeCount',
      extra: { type: isBLE(product) ? 'BleAdd' : 'WaveCast' },
    })
    const refresh = Promise.allSettled([homes.initUserHomeInfo(), deviceList.getDeviceList(true)])
    await Promise.race([refresh, wait(REFRESH_TIMEOUT)])
    const { sno, deviceSourceType } = answer.data ?? {}
    return { configState: ConfigState.Success, did, sno, deviceSourceType }
  } finally {
    clearInterval(ticker)
    clearTimeout(firstStep)
    clearTimeout(limit)
    mode.endConfig()
  }
}
