import { reaction } from 'mobx'
import { wait } from '@/config/utils/wait'
import { appLife } from '@/platform/appLife'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import type { RouteName } from '@/services/navigation'
import { modelFor } from '@/services/onboarding/modes'
import { type ConfigQueueItem, ConfigState, type NamingEntry } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk, getProductName } from '@/services/products/productService'
import { getDeviceList } from '@/services/sdk/deviceManager'
import type { RootStores } from '@/stores/registry'
import { LONGEST_WAIT, namingEntryOf, refreshSdkList } from './namingEntry'
import { type DriverInputs, ProvisioningDriver } from './ProvisioningDriver'

/** What of a screen's navigator is used; the root's own will do as well. */
interface Navigator {
  navigate(name: RouteName, params?: object): void
  replace?(name: RouteName, params?: object): void
  popToTop(): void
}

export interface ControllerInputs extends DriverInputs {
  navigation: Navigator
  /** Which of the appliances nearby the page is about; without it, all. */
  sdkDevicePredicate?: (device: DeviceRecord) => boolean
  /** More for the page that tells of a failure. */
  getConfigFailNavigateParam?: () => object
}

/** After a return to the app, the SDK needs a while to see everything again. */
const UNTIL_SEEN = 3000

/** Open pages that add appliances. They share one list, so that only the one opened last may act on it. */
const open: BatchProvisioningController[] = []

/** What a page does with the new appliances nearby: keeps their list, has them added, and leads on at the end. */
export class BatchProvisioningController {
  inputs: ControllerInputs
  private readonly stores: RootStores
  private readonly driver: ProvisioningDriver
  private isPaused = false
  private isFinishing = false
  private stops: (() => void)[] = []

  constructor(stores: RootStores, inputs: ControllerInputs) {
    this.stores = stores
    this.inputs = inputs
    this.driver = new ProvisioningDriver(stores)
  }

  // While the page is open

  /** Returns the function that ends it. */
  begin = () => {
    open.at(-1)?.rest()
    open.push(this)
    this.act()
    return () => {
      const wasActing = open.at(-1) === this
      open.splice(open.indexOf(this), 1)
      if (!wasActing) return
      this.rest()
      const { connectState } = this.stores
      if (open.length) open.at(-1)?.act()
      else if (!connectState.isBusy) connectState.markWaitingDevicesIdle()
    }
  }

  update(inputs: ControllerInputs) {
    this.inputs = inputs
    this.driver.update(inputs)
  }

  private act() {
    let timer: ReturnType<typeof setTimeout>
    const { deviceList } = this.stores
    this.isPaused = false
    this.stops = [
      reaction(() => [deviceList.sdkBleDevices, deviceList.data], this.sync, { fireImmediately: true }),
      appLife.onStateChange((state) => {
        clearTimeout(timer)
        this.isPaused = true
        if (state !== 'active') return
        void getDeviceList()
        timer = setTimeout(() => {
          this.isPaused = false
          this.sync()
        }, UNTIL_SEEN)
      }),
      () => clearTimeout(timer),
    ]
    this.driver.start()
  }

  private rest() {
    for (const stop of this.stops.splice(0)) stop()
    this.driver.stop()
  }

  private sync = () => {
    if (this.isPaused) return
    const { sdkDevicePredicate = () => true } = this.inputs
    this.stores.connectState.syncSdkDevices(this.stores.deviceList.sdkBleDevices.filter(sdkDevicePredicate))
  }

  // The list

  get list() {
    return this.stores.connectState.deviceList
  }

  get hasFinish() {
    return this.stores.connectState.hasFinish
  }

  get hasStartConfig() {
    return this.driver.hasStartConfig
  }

  configDevice = (entry: ConfigQueueItem) => this.stores.connectState.markDeviceWaiting(entry)

  cancelDevice = (entry: ConfigQueueItem) => {
    if (entry.configState === ConfigState.Waiting) this.stores.connectState.markDeviceIdle(entry)
    if (entry.configState === ConfigState.Processing) this.driver.cancelConfigDevice(entry)
  }

  cancelWaitDevices = () => this.stores.connectState.markWaitingDevicesIdle()

  goToFailPage = (entry?: ConfigQueueItem) => this.driver.goToFailPage(entry)

  // The end

  /** What was added, as the pages after this one need it. */
  async collect(): Promise<NamingEntry[]> {
    const { connectState, deviceCacheList } = this.stores
    const answer = await refreshSdkList(this.stores)
    return connectState.deviceList
      .filter(({ configState }) => configState === ConfigState.Success)
      .flatMap((item) => {
        const seen = deviceCacheList.cache.find((device) => isSameDevice(device, item))
        // Only an answer tells that it has gone.
        return seen || !answer?.success ? [namingEntryOf(item, seen)] : []
      })
  }

  finish = () => this.finishWithNavigator()

  /** Leads on to names and rooms, back to the home, or to the reason why nothing was added. */
  finishWithNavigator = async (navigator?: Navigator) => {
    if (this.isFinishing || !this.list.length) return
    this.isFinishing = true
    try {
      const added = await this.collect()
      const target = navigator ?? this.inputs.navigation
      const go = (name: RouteName, params: object) =>
        navigator?.replace ? navigator.replace(name, params) : target.navigate(name, params)
      if (!added.length) {
        this.tellFailure(go)
        return
      }
      const { configWifi, connectState } = this.stores
      configWifi.update({ deviceList: added })
      const isPlain = added.every(({ productKey }) => isBLE(getItemForPk(productKey)))
      if (isPlain) await Promise.race([this.nameAll(added), wait(LONGEST_WAIT)])
      connectState.removeFinishedDevices()
      if (isPlain) target.popToTop()
      else go('DeviceNaming', { devices: added })
    } finally {
      this.isFinishing = false
    }
  }

  /** Appliances without Wi-Fi go by their product's name; nobody is asked. */
  private async nameAll(added: NamingEntry[]) {
    const { deviceList, homes, language } = this.stores
    const names = added
      .filter(({ sno }) => sno)
      .map((device) => {
        const name = device.name || getProductName(device.productKey, language.key) || ''
        return deviceList.renameDevice({ device, name, showTip: false })
      })
    await Promise.allSettled(names)
    await Promise.allSettled([homes.initUserHomeInfo(), deviceList.getDeviceList(true)])
  }

  private tellFailure(go: (name: RouteName, params: object) => void) {
    const { connectState } = this.stores
    const { lastFailure } = connectState
    const failed = this.list.find((entry) => lastFailure && isSameDevice(entry, lastFailure)) ?? this.list[0]
    connectState.removeFinishedDevices()
    this.openReason(failed, go)
  }

  /** Why this one was not added; whoever comes back can pick it again. */
  explain = (entry: ConfigQueueItem) => {
    const { navigation } = this.inputs
    this.stores.connectState.markDeviceIdle(entry)
    this.openReason(entry, (name, params) => navigation.navigate(name, params))
  }

  private openReason(failed: ConfigQueueItem | undefined, go: (name: RouteName, params: object) => void) {
    const product = failed && getItemForPk(failed.productKey)
    if (!product) return
    go('ConfigDeviceFail', {
      configModel: modelFor(product),
      key: 'BT_WIFI',
      reason: failed.reason,
      ...this.inputs.getConfigFailNavigateParam?.(),
    })
  }
}
