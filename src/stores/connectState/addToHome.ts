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
/** Milliseconds between connecting an appliance that was selected on the page `BleAdd`, and binding it. */
const SETTLING_TIME = 2000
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
  const hasWifi = !isBLE(product)
  const isFromBleAdd = !hasWifi && item.isFromBleAdd
  const reach = (milestone: ConfigQueueItem['milestone']) => update({ milestone })
  const mode = modelFor(product, {
    onWifiProvisioningProgress: (event) => reach(milestoneOf(event)),
    onBleConnected: () => reach(1),
  })
  const begun = Date.now()
  const ticker = setInterval(() => {
    const seconds = (Date.now() - begun) / 1000
    update({ configPercent: Math.min(1, isFromBleAdd ? (4 + seconds) / 30 : seconds / 100) })
  }, 1000)
  // Appliances with Wi-Fi don't always report the first step: after a while it shows as done.
  const firstStep = hasWifi ? setTimeout(reach, FIRST_STEP_DELAY, 1) : undefined
  /** Connects once, and goes on even if that has failed: the binding needs no connection. */
  const connectOnce = async (): Promise<SdkResult> => {
    if ((await deviceList.connectBleDevice(item)).success) reach(1)
    await wait(SETTLING_TIME)
    return { success: true, data: item }
  }
  let limit: ReturnType<typeof setTimeout> | number | undefined

  try {
    const { wifiSSID: wifiName, key: password } = item.network ?? {}
    const outcome = await Promise.race([
      isFromBleAdd ? connectOnce() : mode.startConfig({ wifiName, password, device: item }),
      new Promise<undefined>((resolve) => {
        signal.addEventListener('abort', () => resolve(undefined))
      }),
      new Promise<SdkResult>((resolve) => {
        limit = setTimeout(resolve, ADD_TIMEOUT, { success: false })
      }),
    ])
    if (!outcome) return
    if (!outcome.success) return { configState: ConfigState.Failure, reason: mode.refusal }

    reach(3)
    const { did = item.did }: Partial<DeviceRecord> = outcome.data ?? {}
    const bind = product.isMeshSubDevice ? rooms.btDeviceBind : rooms.wifiDeviceBind
    const answer = await bind({ ...item, did }, { homeId: item.homeId })
    mode.paasRes = answer
    mode.saasRes = answer
    if (!answer.success) {
      // It may belong to somebody else, who can't connect to it while this phone is connected.
      if (!hasWifi) void deviceList.disconnectBleDevice(item)
      return { configState: ConfigState.Failure, reason: bindRefusal(answer) }
    }
    void StatisticsUtil.postCalculateEvent({
      id: 'AddDeviceTypeCount',
      extra: { type: isFromBleAdd ? 'BleAdd' : 'WaveCast' },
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
