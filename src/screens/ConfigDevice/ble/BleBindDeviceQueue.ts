import { wait } from '@/config/utils/wait'
import { inOrder } from '@/platform/inOrder'
import { ConsumptionQueue } from '@/services/onboarding/ConsumptionQueue'
import { BleConnectMilestone, type ConfigQueueItem } from '@/services/onboarding/types'
import type { RequestResult } from '@/services/request/types'
import { StatisticsUtil } from '@/services/statistics'
import type { RootStores } from '@/stores/registry'

interface Listeners {
  onStart: (item: ConfigQueueItem) => void
  onEnd: (item: ConfigQueueItem, result: RequestResult) => void
}

/** After a try, the connection settles. */
const SETTLING = 2000

/** A new queue waits for what an earlier one has begun. */
const oneAtATime = inOrder()

/** Connects appliances without Wi-Fi and brings them into the home, one after the other. */
export class BleBindDeviceQueue extends ConsumptionQueue<ConfigQueueItem> {
  private readonly stores: RootStores
  private readonly listeners: Listeners

  constructor(stores: RootStores, listeners: Listeners) {
    super()
    this.stores = stores
    this.listeners = listeners
  }

  consumption(item: ConfigQueueItem) {
    return oneAtATime(async () => {
      if (this.isOver) return
      const { deviceList, homes } = this.stores
      // Its connection must stand, though the home doesn't have it yet.
      deviceList.lockDisConnectLossDevice = true
      try {
        const isAdded = await this.add(item)
        if (isAdded) await Promise.allSettled([deviceList.getDeviceList(true), homes.initUserHomeInfo()])
      } finally {
        deviceList.lockDisConnectLossDevice = false
      }
    })
  }

  private async add(item: ConfigQueueItem) {
    const { bleConnectState, configWifi, deviceList, rooms } = this.stores
    this.listeners.onStart(item)
    const { success } = await deviceList.connectBleDevice(item)
    if (success) bleConnectState.setMilestone(BleConnectMilestone.BleConnected, item)
    await wait(SETTLING)
    // The cloud takes it also without a connection, but not when the person has left meanwhile.
    if (this.isOver) return false
    bleConnectState.setMilestone(BleConnectMilestone.CloudBinding, item)
    const result = await rooms.wifiDeviceBind(item)
    if (result.success && !this.isOver) {
      const { sno, deviceSourceType } = result.data ?? {}
      if (configWifi.addDevice([{ ...item, sno, deviceSourceType }])) {
        void StatisticsUtil.postCalculateEvent({ id: 'AddDeviceTypeCount', extra: { type: 'BleAdd' } })
      }
    }
    this.listeners.onEnd(item, result)
    return result.success
  }
}
