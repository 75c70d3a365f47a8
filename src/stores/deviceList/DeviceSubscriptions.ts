import { globals } from '@/config/globals'
import { getDeviceId } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { subscribeQueue } from '@/services/sdk/mqttQueue'
import type { DeviceListStore } from './DeviceListStore'

const BETWEEN_SUBSCRIPTIONS = 5000

/** Keeps the user's devices subscribed to the cloud, which then tells what they report. */
export class DeviceSubscriptions {
  private readonly list: DeviceListStore
  private isFirst = true

  constructor(list: DeviceListStore) {
    this.list = list
  }

  /** Without `force` false a device is subscribed though it may be already. */
  setDeviceSubscribe = (device: DeviceRecord, force?: boolean) => {
    const { subscribMap } = this.list
    const deviceId = getDeviceId(device)
    const isRecent = Date.now() - (subscribMap.get(deviceId) ?? 0) < BETWEEN_SUBSCRIPTIONS
    if (force === false && (isRecent || device.mqttCapability?.isLogin)) return
    if (!getItemForPk(device.productKey)) return
    subscribMap.set(deviceId, Date.now())
    subscribeQueue.push({ ...device, id: this.list.getSdkId(device) }, (_, outcome) => {
      if (outcome?.success) void this.list.stores.quenmarSdk.getDeviceStatus({ device, type: 'MQTT' })
      else subscribMap.delete(deviceId)
    })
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
