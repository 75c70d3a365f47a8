/*
 * Runs one attempt at onboarding appliances: `start` sets the timers and the scan going, and `end`
 * stops them. Bindings reported by the scan tool and changes of the SDK's device cache both lead
 * to `check`, which counts an appliance as done once both sides know it. Success, failure and the
 * time limit all call `connectState.endConfig` instead of `end`. Results of single appliances are
 * written to that store, while the milestone and `isOver` are kept here.
 */
import { makeAutoObservable, reaction } from 'mobx'
import type { IProduct } from '@/config/products/types'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { modelFor } from '@/services/onboarding/modes'
import { bindRefusal, isRefusedForGood } from '@/services/onboarding/refusals'
import { BleConnectMilestone, type ConfigQueueItem, type OnboardingMode } from '@/services/onboarding/types'
import type { RootStores } from '../registry'
import type { ItemResult } from './BindDeviceQueue'
import { milestoneOf } from './milestoneOf'
import { ScanTool } from './ScanTool'

const LONGEST_RUN = 100_000
const FIRST_STEP = 2500

/** One try to bring appliances into the home. The store that keeps their list begins and ends it. */
export class ConfigRun {
  /** 1 the appliance answers, 2 it is on the network, 3 the cloud has bound it. */
  milestone: 0 | 1 | 2 | 3 = 0
  isOver = false
  readonly configModel: OnboardingMode

  readonly #stores: RootStores
  readonly #devices: ConfigQueueItem[]
  readonly #halfway: Set<string>
  readonly #scanTool: ScanTool
  readonly #bound: DeviceRecord[] = []
  #cancelled = 0
  #stops: (() => void)[] = []

  constructor(stores: RootStores, product: IProduct, devices: ConfigQueueItem[], halfway: Set<string>) {
    const { bleConnectState } = stores
    this.#stores = stores
    this.#devices = devices
    this.#halfway = halfway
    this.configModel = modelFor(product, {
      onWifiProvisioningProgress: (event) => this.reach(milestoneOf(event)),
      onBleConnected: (device) => {
        if (!this.isOver) bleConnectState.setMilestone(BleConnectMilestone.BleConnected, device)
      },
    })
    this.#scanTool = new ScanTool(stores, {
      configModel: this.configModel,
      filterBindDevice: (found) =>
        !!found.isSdkResult && devices.some((device) => isSameDevice(device, found)),
      consumptionItemCallback: (outcome) => this.take(outcome),
      consumptionItemStartCallback: (device) =>
        bleConnectState.setMilestone(BleConnectMilestone.CloudBinding, device),
    })
    makeAutoObservable(this, { configModel: false }, { autoBind: true })
  }

  start() {
    const { connectState, deviceCacheList } = this.#stores
    let seconds = 0
    // The bar is full after 100 seconds, just when LONGEST_RUN is over; 30 seconds give 0.3.
    const percent = setInterval(() => {
      seconds += 1
      connectState.updateProcessingPercent(Math.min(1, seconds / 100))
    }, 1000)
    const limit = setTimeout(connectState.endConfig, LONGEST_RUN)
    // The first step shows as done after a while, whether the SDK tells of it or not.
    const firstStep = setTimeout(() => this.reach(1), FIRST_STEP)
    // The reaction fires on later changes of the cache, not for what it holds now. Appliances that
    // are listed already are found when a binding or a cancellation calls `check`.
    this.#stops = [
      () => clearInterval(percent),
      () => clearTimeout(limit),
      () => clearTimeout(firstStep),
      reaction(() => deviceCacheList.cache, this.check),
    ]
    void this.#scanTool.scan(this.#devices[0])
  }

  end() {
    this.isOver = true
    for (const stop of this.#stops) stop()
    this.#scanTool.stopScan()
  }

  cancel(device: ConfigQueueItem) {
    if (this.#bound.some((one) => isSameDevice(one, device))) return
    if (!this.#scanTool.cancelBindDevice(device.mac)) return
    // Cancelled appliances count towards the total in `check`, so cancelling the last open one can
    // end the run.
    this.#cancelled += 1
    this.#stores.connectState.markDeviceIdle(device)
    this.check()
  }

  private reach(milestone: ConfigRun['milestone']) {
    // Reports may come late or out of order: after 2, the timer's 1 changes nothing.
    if (!this.isOver && milestone > this.milestone) this.milestone = milestone
  }

  private take({ result, item }: ItemResult) {
    if (!item) return
    const { connectState } = this.#stores
    if (!result.success || ('error' in result && result.error)) {
      // The set belongs to the caller. An appliance stays in it after a failure that may pass, and
      // leaves it when it is refused for good or bound.
      if (isRefusedForGood(result)) this.#halfway.delete(getDeviceId(item))
      // A refusal that the model already holds wins. Otherwise one is derived from the answer, but
      // just for an item from the SDK.
      const { refusal = item.isSdkResult ? bindRefusal(result) : undefined } = this.configModel
      connectState.markDeviceFailure(item, refusal)
      connectState.endConfig()
    } else if (item.isSdkResult) {
      this.reach(3)
      this.#halfway.delete(getDeviceId(item))
      this.#bound.push({ ...item, ...result.data })
      this.check()
    }
  }

  /** An appliance has arrived when the server has bound it and the SDK lists it. */
  private check() {
    const { connectState, deviceCacheList } = this.#stores
    const done = this.#devices.flatMap((item) => {
      const entry = this.#bound.find((device) => isSameDevice(device, item))
      const seen = deviceCacheList.cache.find((device) => isSameDevice(device, item))
      if (!entry || !seen) return []
      const { sno, groupID, deviceSourceType } = entry
      // The `did` comes from the SDK's entry, the other three fields from the item merged with the
      // server's answer in `take`.
      return { ...item, did: seen.did, sno, groupID, deviceSourceType }
    })
    connectState.markDevicesSuccess(done)
    // With three appliances, two done and one cancelled give 2 + 1 = 3, which ends the run.
    if (done.length + this.#cancelled === this.#devices.length) connectState.endConfig()
  }
}
