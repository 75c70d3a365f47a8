import type { DeviceRecord } from '@/services/device/types'
import { ColumnDirectionEnum, type HomeGroup } from '@/stores/homes/HomesStore'
import type { RootStores } from '@/stores/registry'

/** A card on the home: a device, or a group, which has a `groupId`. */
export interface HomeEntry {
  key: string
  deviceId?: string
  groupId?: number
  productKey: string
  roomId?: number
  roomName?: string
}

export interface HomeContent {
  homeId: number | undefined
  layout: ColumnDirectionEnum
  entries: HomeEntry[]
}

const ofGroup = ({ groupID, productKey, roomId, roomName }: HomeGroup): HomeEntry => ({
  key: `group ${groupID}`,
  groupId: groupID,
  productKey,
  roomId,
  roomName,
})

const ofDevice = ({ deviceId = '', productKey, roomId, roomName }: DeviceRecord): HomeEntry => ({
  key: deviceId,
  deviceId,
  productKey,
  roomId,
  roomName,
})

/** Groups come first, then the home's devices, then shared devices that are in no room. */
export function readHome({ homes, deviceList }: RootStores): HomeContent {
  const placed = homes.homeDevices.map(ofDevice)
  const keys = new Set(placed.map(({ key }) => key))
  // A device that was just put into a room may still be among the shared ones: the two lists load separately.
  const shared = deviceList.sharedDevice.map(ofDevice).filter(({ key }) => !keys.has(key))
  return {
    homeId: homes.curHome.id,
    layout: homes.columnDirectionData[homes.current] ?? ColumnDirectionEnum.grid,
    entries: [...homes.homeGroups.map(ofGroup), ...placed, ...shared].filter(({ key }) => key),
  }
}

/** All entries with their rooms, to compare. Names and states are left out: each card follows its own. */
const members = ({ entries }: HomeContent) =>
  entries
    .map(({ key, roomId, roomName }) => [key, roomId, roomName].join())
    .sort()
    .join(';')

export const isSameHome = (a: HomeContent, b: HomeContent) =>
  a.homeId === b.homeId && a.layout === b.layout && members(a) === members(b)
