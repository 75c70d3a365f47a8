import { makeAutoObservable, observableRef } from 'mobx'
import type { DeviceRecord } from '@/services/device/types'
import type { RootStores } from '../registry'

/** The device SDK's latest list: all that it reaches or knows, the user's own or not. */
export class DeviceCacheListStore {
  /** Records without their operations; only replaced as a whole. */
  cache: DeviceRecord[] = []

  readonly #stores: RootStores
  #text = '[]'

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, { cache: observableRef }, { autoBind: true })
  }

  /** The SDK repeats its list often; only a list that says something new counts. */
  setCache(list: DeviceRecord[]) {
    const text = JSON.stringify(list)
    if (text === this.#text) return
    this.#text = text
    this.cache = JSON.parse(text)
    this.#stores.deviceList.subscribeBound(this.cache)
  }

  resetAccount() {
    this.#text = '[]'
    this.cache = []
  }
}
