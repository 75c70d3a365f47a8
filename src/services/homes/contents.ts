/*
 * Joins the rooms of a home with the list of device records. Rooms refer to devices by identity
 * and groups by `snos`, so a device that the list lacks drops out. `getRoomDevices` and `getGroup`
 * return deep copies, which callers can change without touching the originals, whereas
 * `getHomeDevices` hands out the list's own records.
 */
import { getSecondAreaDefaultName } from '@/config/templateAccess'
import { isSameDevice } from '../device/identity'
import type { DeviceIdentity, DeviceRecord } from '../device/types'

interface Group {
  id: any
  snos?: string[]
  [field: string]: any
}

interface Room {
  id?: any
  name?: string
  /** True for the room that holds all that hasn't been put into another one. */
  default?: boolean
  devices?: DeviceIdentity[]
  groups?: Group[]
}

interface Home {
  rooms?: Room[]
}

interface DeviceList {
  data: DeviceRecord[]
}

const isIn = (devices: DeviceIdentity[] | undefined, device: DeviceIdentity) =>
  devices?.some((entry) => isSameDevice(entry, device)) ?? false

/**
 * The order is that of the rooms and, within a room, that of the device list. A device entered in
 * two rooms appears twice.
 */
export const getHomeDevices = (home: Home, deviceList: DeviceList): DeviceRecord[] =>
  (home.rooms ?? []).flatMap((room) => deviceList.data.filter((device) => isIn(room.devices, device)))

/** Groups as entries for a list of devices; the home's last group comes first. */
export function getHomeGroups(home: Home, deviceList: DeviceList) {
  const entries: (Group & { groupID: any; productKey: string; roomId: any; roomName?: string })[] = []
  for (const room of home.rooms ?? []) {
    for (const group of room.groups ?? []) {
      // Only the first member counts, as it provides the entry's `productKey`. A group of 'gone'
      // and 'a' is skipped when 'gone' isn't in the list, even if 'a' is.
      const first = group.snos?.length && deviceList.data.find(({ sno }) => sno === group.snos![0])
      if (!first) continue
      entries.unshift({
        ...group,
        snos: [...group.snos!],
        groupID: group.id,
        roomName: room.default ? getSecondAreaDefaultName() : room.name,
        roomId: room.id,
        productKey: first.productKey,
      })
    }
  }
  return entries
}

/** Copies arrays and objects, but keeps functions: device records carry the operations of their transports. */
function deepCopy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepCopy) as T
  if (value === null || typeof value !== 'object') return value
  // Only own enumerable fields are carried over, and the copy is a plain object. Functions stay
  // the same reference.
  return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, deepCopy(entry)])) as T
}

/**
 * One known member is enough here, so a group of 'gone' and 'a' stays, unlike in `getHomeGroups`.
 */
export const getGroup = (room?: Room, devices?: DeviceRecord[]): Group[] =>
  (room?.groups ?? [])
    .filter(({ snos }) => snos?.some((sno) => devices?.some((device) => device.sno === sno)))
    .map(deepCopy)

export const getRoomDevices = (room?: Room, devices?: DeviceRecord[]): DeviceRecord[] =>
  (devices ?? []).filter((device) => isIn(room?.devices, device)).map(deepCopy)

export const filterRooms = <T>(rooms: T): T => rooms
