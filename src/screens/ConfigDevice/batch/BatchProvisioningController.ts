import { reaction } from 'mobx'
import { appLife } from '@/platform/appLife'
import type { DeviceRecord } from '@/services/device/types'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { getDeviceList } from '@/services/sdk/deviceManager'
import type { RootStores } from '@/stores/registry'

export interface ControllerInputs {
  /** Bluetooth and all that it needs are there. */
  enable: boolean
  /** What isn't, once that is known; the key of a text. */
  missing?: string
  /** Which of the appliances nearby the page is about; without it, all. */
  sdkDevicePredicate?: (device: DeviceRecord) => boolean
}

/** After a return to the app, the SDK needs a while to see everything again. */
const UNTIL_SEEN = 3000

/** Open pages that add appliances. They share one list, so that only the one opened last may act on it. */
const open: BatchProvisioningController[] = []

/** Keeps the list of new appliances nearby for a page, and has added what is picked there. */
export class BatchProvisioningController {
  private inputs: ControllerInputs
  private readonly stores: RootStores
  private isPaused = false
  private stops: (() => void)[] = []

  constructor(stores: RootStores, inputs: ControllerInputs) {
    this.stores = stores
    this.inputs = inputs
  }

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
    if (open.at(-1) === this) this.startOrHold()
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
    this.startOrHold()
  }

  private rest() {
    for (const stop of this.stops.splice(0)) stop()
    this.stores.connectState.isHeld = false
  }

  private startOrHold() {
    const { connectState } = this.stores
    if (this.inputs.enable) connectState.release()
    else connectState.hold(this.inputs.missing)
  }

  private sync = () => {
    if (this.isPaused) return
    const { sdkDevicePredicate = () => true } = this.inputs
    this.stores.connectState.syncSdkDevices(this.stores.deviceList.sdkBleDevices.filter(sdkDevicePredicate))
  }

  cancelDevice = (entry: ConfigQueueItem) => {
    const { connectState } = this.stores
    if (entry.configState === ConfigState.Waiting) connectState.markDeviceIdle(entry)
    if (entry.configState === ConfigState.Processing) connectState.cancelConfigDevice(entry)
  }
}
