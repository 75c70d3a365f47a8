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

/** Milliseconds. */
const LONGEST_TRY = 100_000
const UNTIL_ANSWERED = 2500
/** How long the person waits for the home's lists to reload. */
const LONGEST_REFRESH = 3000

interface Try {
  /** Writes into the appliance's record how far it is. */
  update: (fields: Partial<ConfigQueueItem>) => void
  /** Ends the try. From milestone 3 on nothing does: the server may have bound the appliance by then. */
  signal: AbortSignal
}

/**
 * One try to bring an appliance into the home that its record names: it gets the network, or a connection when it has
 * no Wi-Fi, and is bound. The answer is what its record says in the end; there is none when the signal has ended the try.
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
    () => update({ configPercent: Math.min(1, (Date.now() - begun) / LONGEST_TRY) }),
    1000,
  )
  // The SDK doesn't always report the first step: after a while it shows as done.
  const firstStep = setTimeout(reach, UNTIL_ANSWERED, 1)
  let limit: ReturnType<typeof setTimeout> | number | undefined

  try {
    const { wifiSSID: wifiName, key: password } = item.network ?? {}
    const outcome = await Promise.race([
      mode.startConfig({ wifiName, password, device: item }),
      new Promise<undefined>((resolve) => {
        signal.addEventListener('abort', () => resolve(undefined))
      }),
      new Promise<SdkResult>((resolve) => {
        limit = setTimeout(resolve, LONGEST_TRY, { success: false })
      }),
    ])
    if (!outcome) return
    // An appliance without Wi-Fi is bound even when it couldn't be connected just now.
    if (!outcome.success && !isBLE(product)) return { configState: ConfigState.Failure, reason: mode.refusal }

    reach(3)
    const { did = item.did }: Partial<DeviceRecord> = outcome.data ?? {}
    const bind = product.isMeshSubDevice ? rooms.btDeviceBind : rooms.wifiDeviceBind
    const answer = await bind({ ...item, did }, { homeId: item.homeId, name: deviceList.nameOf(item) })
    mode.paasRes = answer
    mode.saasRes = answer
    if (!answer.success) {
      // It may be somebody else's, who can't reach it while this phone is connected.
      if (isBLE(product)) void deviceList.disconnectBleDevice(item)
      return { configState: ConfigState.Failure, reason: bindRefusal(answer) }
    }
    void StatisticsUtil.postCalculateEvent({
      id: 'AddDeviceTypeCount',
      extra: { type: isBLE(product) ? 'BleAdd' : 'WaveCast' },
    })
    const refresh = Promise.allSettled([homes.initUserHomeInfo(), deviceList.getDeviceList(true)])
    await Promise.race([refresh, wait(LONGEST_REFRESH)])
    const { sno, deviceSourceType } = answer.data ?? {}
    return { configState: ConfigState.Success, did, sno, deviceSourceType }
  } finally {
    clearInterval(ticker)
    clearTimeout(firstStep)
    clearTimeout(limit)
    mode.endConfig()
  }
}
