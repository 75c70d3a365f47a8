import { globals, isLoggedIn } from '@/config/globals'
import { wait } from '@/config/utils/wait'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { getItemForPk } from '@/services/products/productService'
import { connect } from '@/services/sdk/deviceManager'
import type { DeviceListStore } from './DeviceListStore'

const BETWEEN_SUBSCRIPTIONS = 5000

/** Keeps the user's devices subscribed to the cloud, which then delivers their reports. */
export class DeviceSubscriptions {
  private readonly list: DeviceListStore
  private readonly waiting = new Set<string>()
  private isFirst = true

  constructor(list: DeviceListStore) {
    this.list = list
  }

  /**
   * Subscribes a device immediately, even if it is already subscribed. With `force: false` only if it isn't, and not
   * before a pause since the last attempt.
   */
  setDeviceSubscribe = (device: DeviceRecord, force?: boolean) => {
    const { subscribMap } = this.list
    const deviceId = getDeviceId(device)
    const since = Date.now() - (subscribMap.get(deviceId) ?? 0)
    // Negative when the phone's clock was put back.
    const pause = since < 0 ? 0 : BETWEEN_SUBSCRIPTIONS - since
    if (force === false && device.mqttCapability?.isLogin) return
    if (force === false && pause > 0) return void this.subscribeLater(device, pause)
    if (!getItemForPk(device.productKey)) return
    subscribMap.set(deviceId, Date.now())
    void connect({ id: this.list.getSdkId(device) }, 'MQTT')
  }

  private async subscribeLater(device: DeviceRecord, pause: number) {
    const deviceId = getDeviceId(device)
    if (this.waiting.has(deviceId)) return
    this.waiting.add(deviceId)
    const { session } = globals
    await wait(pause)
    this.waiting.delete(deviceId)
    if (session !== globals.session) return
    const now = this.list.sdkDeviceList.find((record) => isSameDevice(record, device))
    this.setDeviceSubscribe(now ?? device, false)
  }

  /** Called when the SDK reports a device as not subscribed. A lost subscription is renewed immediately. */
  subscribeLost = (device: DeviceRecord, wasSubscribed = false) => {
    if (!isLoggedIn() || !device.isBind) return
    if (wasSubscribed) this.list.subscribMap.delete(getDeviceId(device))
    this.setDeviceSubscribe(device, false)
  }

  /** Subscribes those of the user's devices that aren't subscribed yet; the first call subscribes all. */
  subscribeBound = (devices: DeviceRecord[]) => {
    if (isLoggedIn()) {
      const bound = devices.filter(({ isBind }) => isBind)
      if (!bound.length) return
      for (const device of bound) this.setDeviceSubscribe(device, this.isFirst)
      this.isFirst = false
    }
    this.list.updateDevicesTemplate()
  }
}
