/*
 * Binds queued appliances to a home through the rooms store and passes the answers on while the
 * queue runs. One item at a time goes through `consumption`, which picks the mesh or the Wi-Fi
 * binding by product, stores the answer in the shared onboarding model and then tells the
 * listener. Once the queue is over, an answer is no longer reported, but it can make the appliance
 * list reload.
 */
import type { DeviceRecord } from '@/services/device/types'
import { ConsumptionQueue, type QueueOptions } from '@/services/onboarding/ConsumptionQueue'
import type { OnboardingMode } from '@/services/onboarding/types'
import { getItemForPk } from '@/services/products/productService'
import type { RequestResult } from '@/services/request/types'
import { StatisticsUtil } from '@/services/statistics'
import type { RootStores } from '../registry'

/** Called with the answer to each binding. */
export type BindListener = (outcome: { result: RequestResult }) => void

interface Options extends QueueOptions {
  configModel: OnboardingMode
  consumptionItemCallback?: BindListener
}

/** Binds appliances to the home that was open when the queue was created. */
export class BindDeviceQueue extends ConsumptionQueue {
  private readonly stores: RootStores
  private readonly configModel: OnboardingMode
  private readonly onEnd: BindListener | undefined
  private readonly homeId: number

  constructor(stores: RootStores, { configModel, consumptionItemCallback, ...options }: Options) {
    super(options)
    this.stores = stores
    this.configModel = configModel
    this.onEnd = consumptionItemCallback
    // Read once, so appliances still in the queue go to this home even if another one is opened
    // before their turn.
    this.homeId = stores.homes.current
  }

  async consumption(item: DeviceRecord) {
    const { isRequest: _, ...device } = item
    const result = await this.bind(device)
    // `isOver` is read after the answer, since the queue may be stopped while the binding is under
    // way. If the listener itself stops the queue, the reload below runs as well.
    if (!this.isOver) this.report(device, result)
    // The queue was stopped meanwhile, but the appliance may have been bound: then the home has to show it.
    if (this.isOver && !result.isStale) void this.stores.deviceList.getDeviceList(true)
  }

  private report(device: DeviceRecord, result: RequestResult) {
    const { configModel, stores } = this
    configModel.paasRes = result
    configModel.saasRes = result
    if (result.success) {
      const { sno, deviceSourceType } = result.data ?? {}
      if (stores.configWifi.addDevice([{ ...device, sno, deviceSourceType }])) {
        void StatisticsUtil.postCalculateEvent({ id: 'AddDeviceTypeCount', extra: { type: 'WaveCast' } })
      }
    }
    // Called last, so that a listener already finds the answer in `configModel`.
    this.onEnd?.({ result })
  }

  private async bind(device: DeviceRecord): Promise<RequestResult> {
    const { rooms } = this.stores
    const { homeId } = this
    return getItemForPk(device.productKey)?.isMeshSubDevice
      ? rooms.btDeviceBind(device, { homeId })
      : rooms.wifiDeviceBind(device, { homeId })
  }
}
