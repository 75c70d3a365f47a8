import { makeAutoObservable, observableRef } from 'mobx'
import { isSameDevice } from '@/services/device/identity'
import type { DeviceRecord } from '@/services/device/types'
import { BleConnectMilestone, ConfigState } from '@/services/onboarding/types'

interface Outcome {
  navigation: any
  device: DeviceRecord | null
  /** Opens a page in place of the present one where the navigator can. */
  go: (route: string, params?: object) => void
}

interface BleConnectHandlers {
  onSuccess?: (outcome: Outcome) => void
  onFailure?: (outcome: Outcome) => void
}

/** The one appliance whose way into the home is being watched. Whoever adds several may report on all of them. */
export class BleConnectStateStore {
  active = false
  device: DeviceRecord | null = null
  milestone: BleConnectMilestone = BleConnectMilestone.Discovering
  configState: ConfigState = ConfigState.Idle
  handlers: BleConnectHandlers = {}

  constructor() {
    makeAutoObservable(
      this,
      { isTarget: false, device: observableRef, handlers: observableRef },
      { autoBind: true },
    )
  }

  resetAccount() {
    this.reset()
  }

  /** Without a device, the watched one is meant. */
  isTarget = (device?: Partial<DeviceRecord>) =>
    this.active && !!this.device && (!device?.mac || isSameDevice(this.device, device as DeviceRecord))

  private isUnderWay(device?: Partial<DeviceRecord>) {
    return this.isTarget(device) && this.configState === ConfigState.Processing
  }

  start(device: DeviceRecord, handlers: BleConnectHandlers = {}) {
    this.reset()
    this.active = true
    this.device = device
    this.configState = ConfigState.Processing
    this.handlers = handlers
  }

  setMilestone(milestone: BleConnectMilestone, device?: Partial<DeviceRecord>) {
    if (this.isUnderWay(device) && milestone > this.milestone) this.milestone = milestone
  }

  markSuccess(device?: Partial<DeviceRecord>) {
    if (!this.isUnderWay(device)) return
    this.milestone = BleConnectMilestone.CloudBinding
    this.configState = ConfigState.Success
  }

  /** The milestone tells which step failed. */
  markFailure(device?: Partial<DeviceRecord>) {
    if (this.isUnderWay(device)) this.configState = ConfigState.Failure
  }

  reset() {
    this.active = false
    this.device = null
    this.milestone = BleConnectMilestone.Discovering
    this.configState = ConfigState.Idle
    this.handlers = {}
  }
}
