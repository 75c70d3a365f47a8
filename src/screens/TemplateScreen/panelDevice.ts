/*
 * Turns a panel's route parameters into the device record that the panel works with. `deviceOf` is
 * the entry and takes one of three ways: a virtual device is made from the parameters alone, a
 * group goes through `groupRecord`, which picks one of the members found by `membersOf`, and a
 * single device is looked up in the SDK list. Nothing is kept between calls, so the result is as
 * fresh as the stores are at that moment. Connection states and the room's name are laid over the
 * copy last and win over fields of the same name.
 */
import { isLoggedIn } from '@/config/globals'
import { getSecondAreaDefaultName } from '@/config/templateAccess'
import { DeviceCapacity, DeviceCapacityName } from '@/services/device/capacity'
import type { DeviceRecord } from '@/services/device/types'
import { plainCopy } from '@/services/panels/plainCopy'
import { getPriorityProduct } from '@/services/products/productLists'
import type { RootStores } from '@/stores/registry'

export interface PanelParams {
  deviceId?: string
  groupID?: number | string
  /** A demo device of the experience centre. */
  isVirtual?: boolean
  routerParams?: any
  productKey?: string
  deviceName?: string
  [field: string]: any
}

/**
 * Both IDs are compared as text because the parameter may be a number or a string: 12 finds the
 * group "12".
 */
export const groupOf = ({ homes }: RootStores, { groupID }: PanelParams) =>
  homes.homeGroups.find((group) => String(group.groupID) === String(groupID))

export function membersOf(stores: RootStores, params: PanelParams) {
  const { snos = [] } = groupOf(stores, params) ?? {}
  return stores.homes.homeDevices.filter(({ sno }) => sno && snos.includes(sno))
}

/** A group as one device: the record of one member, if possible an online one, with the group's name. */
function groupRecord(stores: RootStores, params: PanelParams) {
  const members = membersOf(stores, params)
  if (!members.length) return undefined
  // The product is chosen from the keys of all members, so it may differ from that of the member
  // whose record is used.
  const productKey = getPriorityProduct(members.map((member) => member.productKey))
  const base = members.find(({ netStatus }) => netStatus === 2) ?? members[0]
  // Later spreads win: the group's fields cover the member's, and the chosen product covers both.
  return { ...base, ...groupOf(stores, params), ...(productKey && { productKey }) } as DeviceRecord
}

/** State of a device's Wi-Fi and Bluetooth connections. */
export function capacitiesOf({ deviceList }: RootStores, device: DeviceRecord, deviceId = '') {
  return {
    wifiCapacity: new DeviceCapacity({
      name: DeviceCapacityName.wifi,
      level: 0,
      netStatus: device.mqttCapability?.netStatus as number,
      state: deviceList.wifiCapacityMap.get(deviceId) as never,
    }),
    bleCapacity: new DeviceCapacity({
      name: DeviceCapacityName.ble,
      level: 1,
      netStatus: device.bleCapability?.netStatus as number,
      state: deviceList.bleCapacityMap.get(deviceId) as never,
    }),
  }
}

/** A copy of the panel's device with the stores' latest state; undefined when it is gone. */
export function deviceOf(stores: RootStores, params: PanelParams): DeviceRecord | undefined {
  const { deviceId, groupID, isVirtual } = params
  if (isVirtual) return { ...params, isLAN: true, isOnline: true, id: 1 } as unknown as DeviceRecord
  // A group ID takes precedence over `deviceId`. For a single device, a logged-in user finds only
  // a bound one; without login the ID alone decides.
  const found = groupID
    ? groupRecord(stores, params)
    : stores.deviceList.sdkDeviceList.find(
        (device) => device.deviceId === deviceId && (!isLoggedIn() || device.isBind),
      )
  if (!found) return undefined
  // The default room is shown under the app's own name for it. Without a room, the record keeps
  // whatever `roomName` it has.
  const room = found.roomId ? stores.homes.getRoom(found.roomId) : undefined
  return {
    ...plainCopy(found),
    ...capacitiesOf(stores, found, deviceId),
    ...(room && { roomName: room.default ? getSecondAreaDefaultName() : room.name }),
  }
}
