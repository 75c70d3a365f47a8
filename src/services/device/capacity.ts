import type { DeviceRecord } from './types'

/** Fields of a device record that hold the state of each transport. */
export const CAPABILITIES = {
  BLE: 'bleCapability',
  LAN: 'lanCapability',
  MQTT: 'mqttCapability',
} as const

/** State of the connection to a device over one transport; the transport with the higher state is used. */
export const CapacityState = {
  offline: 0,
  online: 1,
  inPreparation: 2,
  connecting: 3,
  controllable: 4,
} as const
export type CapacityState = (typeof CapacityState)[keyof typeof CapacityState]

export const DeviceCapacityName = { ble: 'BLE', wifi: 'WIFI' } as const
export type DeviceCapacityName = (typeof DeviceCapacityName)[keyof typeof DeviceCapacityName]

/** Mark of a device whose Bluetooth connection is changing. */
export const ConnectState = { connecting: -1, disconnecting: -2 } as const
export type ConnectState = (typeof ConnectState)[keyof typeof ConnectState]

interface CapacityFields {
  name: DeviceCapacityName
  state: CapacityState
  netStatus: number
  /** Rank of the transport for the device's product. */
  level: number
}

export class DeviceCapacity implements CapacityFields {
  name: DeviceCapacityName
  state: CapacityState
  netStatus: number
  level: number

  constructor({ name, state, netStatus, level }: CapacityFields) {
    this.name = name
    this.state = state
    this.netStatus = netStatus
    this.level = level
  }
}

/** A device record with the connections that cards and panels show. */
export interface DeviceView extends Partial<DeviceRecord> {
  /** Connected over Bluetooth. */
  isBlueLocal?: boolean
  isSupportBlue?: boolean
  bleCapacity?: CapacityFields
  wifiCapacity?: CapacityFields
}

export function bleNetStatusToCapacityState(netStatus?: number): CapacityState {
  if (netStatus === 2) return CapacityState.controllable
  return netStatus === 1 ? CapacityState.online : CapacityState.offline
}

export function wifiNetStatusToCapacityState(netStatus?: number): CapacityState {
  if (netStatus === 2) return CapacityState.controllable
  return netStatus === 1 ? CapacityState.inPreparation : CapacityState.offline
}

const DEFAULT_ORDER: string[] = [DeviceCapacityName.ble, DeviceCapacityName.wifi]

/** The first transport in the product's order has the highest level; one that isn't listed has 0. */
export function getCapacityLevelByM2mProtocSort({
  capacity,
  m2mProtocSort = DEFAULT_ORDER,
}: {
  capacity: { name: string }
  m2mProtocSort?: string[]
}): number {
  const place = m2mProtocSort.indexOf(capacity.name)
  return place < 0 ? 0 : m2mProtocSort.length - 1 - place
}

export const getCapacityNetstatus = (capacity?: { netStatus: number }) => capacity?.netStatus ?? -1

/** Comparator that puts the transport to use first. */
export const sortCapacityUse = (a: CapacityFields, b: CapacityFields) =>
  b.state - a.state || b.level - a.level

const differ = (a?: CapacityFields, b?: CapacityFields) =>
  a?.netStatus !== b?.netStatus || a?.state !== b?.state || !a !== !b

/** Whether a connection on show has changed, so that the device must be drawn again. */
export const isDeviceCapacityChange = (a: DeviceView, b: DeviceView) =>
  a.netStatus !== b.netStatus ||
  a.isBlueLocal !== b.isBlueLocal ||
  a.isSupportBlue !== b.isSupportBlue ||
  differ(a.wifiCapacity, b.wifiCapacity) ||
  differ(a.bleCapacity, b.bleCapacity)

export interface ConnectMarks {
  get(deviceId: string): ConnectState | undefined
  delete(deviceId: string): unknown
}

/** Shows "connecting" while the Bluetooth connection is made or ended, and removes the device's mark afterwards. */
export function updateDeviceBybleConnectStateMap({
  device,
  bleConnectStateMap,
}: {
  device: DeviceView
  bleConnectStateMap: ConnectMarks
}) {
  const { deviceId = '', bleCapacity, wifiCapacity } = device
  const mark = bleConnectStateMap.get(deviceId)
  // While Bluetooth disconnects, the cloud connection is the one to show.
  const [shown, underWay] =
    mark === ConnectState.connecting
      ? [bleCapacity, bleCapacity?.state === CapacityState.online]
      : [wifiCapacity, bleCapacity?.state === CapacityState.controllable]
  if (!mark || !shown) return
  if (underWay) shown.state = CapacityState.connecting
  else bleConnectStateMap.delete(deviceId)
}
