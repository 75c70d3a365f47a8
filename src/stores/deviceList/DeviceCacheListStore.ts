import { makeAutoObservable, observableRef } from 'mobx'
import type { DeviceRecord } from '@/services/device/types'

/** The latest list of the device SDK: all devices that it knows or reaches, also those of other people. */
export class DeviceCacheListStore {
  /** Records without the SDK's operations; only replaced as a whole. */
  cache: DeviceRecord[] = []

  #text = '[]'

  constructor() {
    makeAutoObservable(this, { cache: observableRef }, { autoBind: true })
  }

  /** Takes over a list if it differs from the last one, which the SDK often repeats. Returns whether it did. */
  setCache(list: DeviceRecord[]) {
    const text = JSON.stringify(list)
    if (text === this.#text) return false
    this.#text = text
    this.cache = JSON.parse(text)
    return true
  }

  resetAccount() {
    this.#text = '[]'
    this.cache = []
  }
}
