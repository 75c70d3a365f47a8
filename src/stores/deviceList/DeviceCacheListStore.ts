import { makeAutoObservable, observableRef } from 'mobx'
import type { DeviceRecord } from '@/services/device/types'

/** The device SDK's latest list: all that it reaches or knows, the user's own or not. */
export class DeviceCacheListStore {
  /** Records without their operations; only replaced as a whole. */
  cache: DeviceRecord[] = []

  #text = '[]'

  constructor() {
    makeAutoObservable(this, { cache: observableRef }, { autoBind: true })
  }

  /** The SDK repeats its list often; only a list that says something new counts. Answers whether this one did. */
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
