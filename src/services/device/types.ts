export type TransportName = 'BLE' | 'LAN' | 'MQTT'

/** Answer of a native SDK call; a failure carries the SDK's numeric code in `error`. */
export interface SdkResult<T = any> {
  success?: boolean
  data?: T
  error?: number
}

/** One transport of an SDK device record, with the operations that the bridge adds. */
export interface TransportCapability {
  /** 0 offline, 1 online, 2 connected and controllable. */
  netStatus: number
  isLogin: boolean
  connect?(): Promise<SdkResult>
  disConnect?(): Promise<SdkResult>
  sendDp?(data: Record<string, unknown>): Promise<SdkResult>
  getDp?(attrs: string[]): Promise<SdkResult>
  getDeviceInfo?(): Promise<SdkResult>
  [operation: string]: any
}

/** What identifies a device: MAC (in any letter case) and product key. */
export interface DeviceIdentity {
  mac: string
  productKey: string
  /** MAC in upper case followed by the product key. */
  deviceId?: string
}

/** A device as the SDK, the cloud or a room's list delivers it; each source gives its own fields. */
export interface DeviceRecord extends DeviceIdentity {
  // From the SDK
  /** The SDK's handle, used in native calls only. */
  id?: string
  did?: string
  isBind?: boolean
  isSubscribed?: boolean
  isOnline?: boolean
  netStatus?: number
  isLAN?: boolean
  ip?: string
  alias?: string
  bleWorkStatus?: number
  bleCapability?: TransportCapability
  lanCapability?: TransportCapability
  mqttCapability?: TransportCapability
  // From the cloud
  sno?: string
  name?: string
  /** JSON text of an object with the user's remarks. */
  remark?: string
  roomId?: number
  /** 1 the user's own, 2 shared to the user. */
  deviceSourceType?: number
  manufacturer?: string
  gid?: string
  onlineStatus?: number
  [field: string]: any
}

export interface DeviceReport {
  device: DeviceIdentity & Partial<DeviceRecord>
  data: {
    data?: Record<string, any>
    alerts?: Record<string, any>
    faults?: Record<string, any>
  }
}

/** An alarm that waits until the user has seen it. */
export interface AlarmInfo {
  /** "alerts", "faults", "warn" or "notice" */
  type: string
  /** Higher is more urgent. */
  level: number
  time: number
  /** Key of its title in the product's own texts. */
  name: string
  device?: DeviceRecord
  /** Lines of explanation, each by a key of the product's texts. */
  action?: { type?: string; content?: { title?: string; rowText?: string }[] }
  [field: string]: any
}
