import type { DeviceDataEntry } from '../../src/stores/deviceData/DeviceDataStore.ts'
import type { PanelProps } from './published.ts'

/** States of an appliance's connections, as the app numbers them. */
export const IN_REACH = 1
export const CONNECTED = 4

export type Values = Record<string, any>

const FAULT_POINTS = ['fault', 'error', 'error_code']

/** The appliances that a panel is open for: one, or all of a group. */
export function membersOf({
  callService,
  device,
  deviceData,
  groupDevices,
  groupDeviceData,
}: Pick<
  PanelProps['screenProps'],
  'callService' | 'device' | 'deviceData' | 'groupDevices' | 'groupDeviceData'
>) {
  const devices = groupDevices.length ? groupDevices : device ? [device] : []
  return devices.map((device) => {
    const { deviceId = '', bleCapacity, wifiCapacity } = device
    const {
      data,
      seen,
      faults = {},
      loading,
    }: Partial<DeviceDataEntry> = (groupDevices.length ? groupDeviceData[deviceId] : deviceData) ?? {}
    const reported: Values = (!loading && data) || {}
    // Some products use Bluetooth only while they are set up: to be near is no help then.
    const near = bleCapacity?.state && callService('isProductSupportBle') ? bleCapacity.state : 0
    return {
      device,
      /** Empty until the appliance has reported its state. */
      data: reported,
      /** Also what it reported earlier: only for display. */
      shown: { ...seen, ...data } as Values,
      reach: Math.max(near, wifiCapacity?.state ?? 0),
      isFaulty: Object.values(faults).some(Boolean) || FAULT_POINTS.some((name) => Boolean(reported[name])),
    }
  })
}
