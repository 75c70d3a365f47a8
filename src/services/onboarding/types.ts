import type { IProduct, TNetworkConfigTypeEnu } from '@/config/products/types'
import type { DeviceRecord, SdkResult } from '../device/types'
import type { RequestResult } from '../request/types'

/** How far a nearby appliance is on its way into the home. */
export const ConfigState = {
  /** Listed, but not selected. */
  Idle: 0,
  /** Selected; adding it hasn't begun. */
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

/** Why an appliance could not be added, in words for the user. */
export interface Refusal {
  text: string
  /** What to ask of the appliance's owner. */
  advice?: string
  /** The Wi-Fi was the cause: another one, or the right password, may help. */
  isWifi?: boolean
}

/** An appliance near the phone, as the SDK reported it when it was found, and how far it is on its way into a home. */
export interface ConfigQueueItem extends DeviceRecord {
  /** The product's name. An appliance that is in the home already, and only gets another Wi-Fi, has its own. */
  name: string
  configState: ConfigState
  /** From 0 to 1. */
  configPercent: number
  /** How far its latest try came: 1 the appliance answers, 2 it is on the network, 3 the server is asked to bind it. */
  milestone?: 0 | 1 | 2 | 3
  /** The home that was open when it was selected. */
  homeId?: number
  /** It was selected on the page `BleAdd`. */
  isFromBleAdd?: boolean
  /** The Wi-Fi that was chosen for it; an appliance without Wi-Fi needs none. */
  network?: WifiCredentials
  /** Why its latest try failed, where that is known. */
  reason?: Refusal
}

export const isAdded = ({ configState }: ConfigQueueItem) => configState === ConfigState.Success
export const hasEnded = (item: ConfigQueueItem) => isAdded(item) || item.configState === ConfigState.Failure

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
  /** Why the router refused the appliance. */
  refusal?: Refusal
  paasRes?: RequestResult
  saasRes?: RequestResult
  needWifiName(): boolean
  needWifiPassword(): boolean
  startConfig(options?: StartOptions): Promise<Partial<SdkResult>>
  endConfig(): void
}
