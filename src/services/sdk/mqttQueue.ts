/*
 * Takes devices in through `push`, which goes straight on to `pop` and `consumption` to have them
 * connected over MQTT.
 */
import type { DeviceRecord, SdkResult } from '../device/types'
import { connect } from './deviceManager'

type Callback = (device: DeviceRecord, outcome: SdkResult) => void

interface Entry {
  device: DeviceRecord
  callback?: Callback
}

/** Subscribes devices to the cloud: each is connected over MQTT, and its callback hears how that went. */
export class SubscribeQueue {
  static readonly POP_NUM = 40
  lock = false
  queue: Entry[] = []

  push(device: DeviceRecord, callback?: Callback) {
    if (this.queue.some((entry) => entry.device.id === device.id)) return
    this.queue.push({ device, callback })
    this.pop()
  }

  pop() {
    if (this.lock) return
    this.lock = true
    try {
      // A negative start takes from the end: of 50 entries the last 40 leave, newest first, and 10
      // stay.
      this.consumption(this.queue.splice(-SubscribeQueue.POP_NUM).reverse())
    } finally {
      this.lock = false
    }
  }

  consumption(batch: Entry[]) {
    for (const { device, callback } of batch) {
      // The loop doesn't wait for one connection before it starts the next.
      connect(device, 'MQTT').then((outcome) => callback?.(device, outcome))
    }
  }
}

export const subscribeQueue = new SubscribeQueue()
