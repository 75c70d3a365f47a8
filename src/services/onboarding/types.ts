import type { IProduct, TNetworkConfigTypeEnu } from '@/config/products/types'
import type { DeviceRecord, SdkResult } from '../device/types'
import type { RequestResult } from '../request/types'

/** How far an appliance near the phone has come on its way into the home. */
export const ConfigState = {
  /** Listed, not picked. */
  Idle: 0,
  /** Picked, until its run begins. */
  Waiting: 1,
  Processing: 2,
  Success: 3,
  Failure: 4,
} as const
export type ConfigState = (typeof ConfigState)[keyof typeof ConfigState]

export interface WifiCredentials {
  wifiSSID: string
  key: string
  /** The name was typed, not read from the phone. */
  useSpecifiedWifi?: boolean
}

/** Why an appliance could not be added, as people are told. */
export interface Refusal {
  text: string
  /** What somebody else has to do about it. */
  advice?: string
  /** It was the network's: another one, or the right password, may help. */
  isWifi?: boolean
}

/**
 * An appliance near the phone, as the SDK reported it when it was found, and how far it is on its way into a home. For
 * its name use `deviceList.nameOf(item)`.
 */
export interface ConfigQueueItem extends DeviceRecord {
  configState: ConfigState
  /** From 0 to 1. */
  configPercent: number
  /** Of its latest try: 1 the appliance answers, 2 it is on the network, 3 the server is asked to bind it. */
  milestone?: 0 | 1 | 2 | 3
  /** The home that was open when it was picked. */
  homeId?: number
  /** The Wi-Fi that it was picked with; an appliance without Wi-Fi needs none. */
  network?: WifiCredentials
  /** Why it failed, where that is known. */
  reason?: Refusal
}

export const isAdded = ({ configState }: ConfigQueueItem) => configState === ConfigState.Success

export interface StartOptions {
  wifiName?: string
  password?: string
  /** Seconds. */
  timeout?: number
  device?: DeviceRecord
  listener?: { timeOutEevnt?: () => void }
}

/** One try to bring one product's appliances into the home, in one of the ways that the SDK knows. */
export interface OnboardingMode {
  readonly type: TNetworkConfigTypeEnu
  readonly productConfig: IProduct
  /** The product's guide for this way. */
  readonly configTips: any
  readonly eventID: string
  sdkRes?: Partial<SdkResult>
  /** The router's own words. */
  refusal?: Refusal
  paasRes?: RequestResult
  saasRes?: RequestResult
  needWifiName(): boolean
  needWifiPassword(): boolean
  startConfig(options?: StartOptions): Promise<Partial<SdkResult>>
  endConfig(): void
}
