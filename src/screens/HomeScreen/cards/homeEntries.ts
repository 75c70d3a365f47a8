import type { DeviceRecord } from '@/services/device/types'
import { ColumnDirectionEnum, type HomeGroup } from '@/stores/homes/HomesStore'
import type { RootStores } from '@/stores/registry'

/** What has a card on the home: a device, or a group with its `groupId`. */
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

/** Groups come first, then the home's devices, then what others share and stands in no room. */
export function readHome({ homes, deviceList }: RootStores): HomeContent {
  const placed = homes.homeDevices.map(ofDevice)
  const keys = new Set(placed.map(({ key }) => key))
  // The homes may know of a new place before the list of devices does.
  const shared = deviceList.sharedDevice.map(ofDevice).filter(({ key }) => !keys.has(key))
  return {
    homeId: homes.curHome.id,
    layout: homes.columnDirectionData[homes.current] ?? ColumnDirectionEnum.grid,
    entries: [...homes.homeGroups.map(ofGroup), ...placed, ...shared].filter(({ key }) => key),
  }
}

/** Who stands where; names, values and connections are followed by each card alone. */
const members = ({ entries }: HomeContent) =>
  entries
    .map(({ key, roomId, roomName }) => [key, roomId, roomName].join())
    .sort()
    .join(';')

export const isSameHome = (a: HomeContent, b: HomeContent) =>
  a.homeId === b.homeId && a.layout === b.layout && members(a) === members(b)
