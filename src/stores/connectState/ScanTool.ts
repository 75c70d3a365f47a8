import { reaction } from 'mobx'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import type { OnboardingMode } from '@/services/onboarding/types'
import type { RootStores } from '../registry'
import { BindDeviceQueue, type BindListener } from './BindDeviceQueue'

interface FoundDevice extends DeviceRecord {
  /** The SDK has just brought it onto the network. */
  fromSDKCallback?: boolean
}

interface Options {
  configModel: OnboardingMode
  consumptionItemCallback?: BindListener
}

const MOST_BINDS = 3
const MOST_TRIES = 10

/**
 * Runs an onboarding mode that finds appliances by itself, and binds them until `stopScan`. Each search needs a new
 * instance.
 */
export class ScanTool {
  readonly configModel: OnboardingMode
  readonly bindDeviceQueue: BindDeviceQueue
  // Seconds.
  readonly deviceRequestClearTime = 30
  readonly addFastScanListTime: number
  readonly cleanFastScanListTime = 25
  /** How often each MAC was found in need of binding. */
  readonly requestBindDeviceCountList = new Map<string, number>()
  /** MACs that were reported so early that the report may be an old one. They are bound later. */
  readonly fastScanList = new Set<string>()
  readonly startScanTime = Date.now()

  private readonly stores: RootStores
  private readonly fastTimer: ReturnType<typeof setTimeout>
  private countTimer: ReturnType<typeof setInterval> | undefined
  private stopWatching: (() => void) | undefined
  private isOver = false

  constructor(stores: RootStores, { configModel, consumptionItemCallback }: Options) {
    this.stores = stores
    this.configModel = configModel
    this.addFastScanListTime = ['LAN', 'BT_WIFI'].includes(configModel.type) ? 0 : 8
    this.bindDeviceQueue = new BindDeviceQueue(stores, {
      consumptionItemCallback,
      configModel,
      maxConsumptionCount: MOST_BINDS,
      // Reloads the list first, so that appliances that were just bound aren't bound again.
      consumptionFinishCallback: () =>
        void stores.deviceList.getDeviceList(true).then(() => this.bindFound()),
    })
    this.fastTimer = setTimeout(() => {
      this.fastScanList.clear()
      this.bindFound()
    }, this.cleanFastScanListTime * 1000)
  }

  async scan() {
    const { configModel, stores } = this
    const { deviceCacheList, configWifi } = stores
    // Only what the SDK reports from now on counts.
    deviceCacheList.setCache([])
    this.stopWatching = reaction(() => deviceCacheList.cache, this.autoRun, { fireImmediately: true })
    if (configModel.type === 'WAVE_CAST') {
      this.countTimer = setInterval(() => {
        this.requestBindDeviceCountList.clear()
        this.bindFound()
      }, this.deviceRequestClearTime * 1000)
    }
    const { NETWORKED_SSID: wifiName = '', password = '' } = configWifi
    const result = await configModel.startConfig({ wifiName, password })
    if (this.isOver) return
    // A success without an appliance leaves nothing to bind.
    const found: DeviceRecord | undefined = result.success ? result.data : undefined
    if (found?.mac && found.productKey) this.autoRun([{ ...found, fromSDKCallback: !!found.did }])
  }

  /** Ends the search. Bindings that are under way end without a call of the listener. */
  stopScan() {
    if (this.isOver) return
    this.isOver = true
    clearTimeout(this.fastTimer)
    clearInterval(this.countTimer)
    this.stopWatching?.()
    this.bindDeviceQueue.destruction()
    this.configModel.endConfig()
  }

  private bindFound() {
    this.autoRun(this.stores.deviceCacheList.cache)
  }

  private autoRun = (list: FoundDevice[]) => {
    if (this.isOver) return
    for (const device of this.filterNeedBindDevice(list)) {
      const count = this.countOf(device)
      this.requestBindDeviceCountList.set(device.mac, count + 1)
      if (count < MOST_TRIES) this.bindDeviceQueue.push(device)
    }
  }

  private countOf = ({ mac }: FoundDevice) => this.requestBindDeviceCountList.get(mac) ?? 0

  private filterNeedBindDevice(list: FoundDevice[]) {
    const found = list.filter(this.wifiFilterFunc)
    const seconds = (Date.now() - this.startScanTime) / 1000
    if (seconds < this.addFastScanListTime) for (const { mac } of found) this.fastScanList.add(mac)
    return found
      .filter(({ mac }) => seconds >= this.cleanFastScanListTime || !this.fastScanList.has(mac))
      .sort((a, b) => this.countOf(b) - this.countOf(a))
  }

  private wifiFilterFunc = (device: FoundDevice) => {
    const { fromSDKCallback, isLAN, did, isBind, isSubscribed } = device
    const isListed = () =>
      this.stores.deviceList.data.some((entry) => entry.sno && isSameDevice(entry, device))
    return Boolean(fromSDKCallback || (isLAN && did && (!isBind || !isSubscribed || !isListed())))
  }
}
