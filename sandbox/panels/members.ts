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
  return devices.map(({ deviceId = '', bleCapacity, wifiCapacity }) => {
    const { data = {}, faults = {} }: { data?: Values; faults?: Values } =
      (groupDevices.length ? groupDeviceData[deviceId] : deviceData) ?? {}
    // Some products use Bluetooth only while they are set up: to be near is no help then.
    const near = bleCapacity?.state && callService('isProductSupportBle') ? bleCapacity.state : 0
    return {
      data,
      reach: Math.max(near, wifiCapacity?.state ?? 0),
      isFaulty: Object.values(faults).some(Boolean) || FAULT_POINTS.some((name) => Boolean(data[name])),
    }
  })
}
