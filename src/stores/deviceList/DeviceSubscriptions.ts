import { globals } from '@/config/globals'
import { wait } from '@/config/utils/wait'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { connect } from '@/services/sdk/deviceManager'
import type { DeviceListStore } from './DeviceListStore'

const BETWEEN_SUBSCRIPTIONS = 5000

/** Keeps the user's devices subscribed to the cloud, which then tells what they report. */
export class DeviceSubscriptions {
  private readonly list: DeviceListStore
  private readonly waiting = new Set<string>()
  private isFirst = true

  constructor(list: DeviceListStore) {
    this.list = list
  }

  /**
   * Subscribes a device at once, though it may be already. With `force` false only one that isn't, and one that was
   * tried just now a little later.
   */
  setDeviceSubscribe = (device: DeviceRecord, force?: boolean) => {
    const { subscribMap } = this.list
    const deviceId = getDeviceId(device)
    const since = Date.now() - (subscribMap.get(deviceId) ?? 0)
    // Negative when the phone's clock was put back.
    const rest = since < 0 ? 0 : BETWEEN_SUBSCRIPTIONS - since
    if (force === false && device.mqttCapability?.isLogin) return
    if (force === false && rest > 0) return void this.subscribeLater(device, rest)
    if (!getItemForPk(device.productKey)) return
    subscribMap.set(deviceId, Date.now())
    void connect({ id: this.list.getSdkId(device) }, 'MQTT')
  }

  private async subscribeLater(device: DeviceRecord, rest: number) {
    const deviceId = getDeviceId(device)
    if (this.waiting.has(deviceId)) return
    this.waiting.add(deviceId)
    const { session } = globals
    await wait(rest)
    this.waiting.delete(deviceId)
    if (session !== globals.session) return
    const now = this.list.sdkDeviceList.find((record) => isSameDevice(record, device))
    this.setDeviceSubscribe(now ?? device, false)
  }

  /** The SDK tells that a device isn't subscribed: one that was, is again at once, however new that was. */
  subscribeLost = (device: DeviceRecord, wasSubscribed = false) => {
    if (!globals.token || !device.isBind) return
    if (wasSubscribed) this.list.subscribMap.delete(getDeviceId(device))
    this.setDeviceSubscribe(device, false)
  }

  /** Subscribes what is new among the user's devices, and at the first time all of them. */
  subscribeBound = (devices: DeviceRecord[]) => {
    if (globals.token) {
      const bound = devices.filter(({ isBind }) => isBind)
      if (!bound.length) return
      for (const device of bound) this.setDeviceSubscribe(device, this.isFirst)
      this.isFirst = false
    }
    this.list.updateDevicesTemplate()
  }
}
