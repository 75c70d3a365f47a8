/*
 * Turns a home's counts of rooms and devices into short translated texts, with one key for a
 * single item and another for several. The summary joins both counts and leaves out the rooms
 * where second areas aren't supported.
 */
import { translate } from '@/config/i18n/translate'
import { getSecondAreaName, getSecondAreaSupport } from '@/config/templateAccess'
import { getHomeDevices } from '@/services/homes/contents'
import type { HomeRecord } from '@/services/rest/homes'
import type { DeviceListStore } from '@/stores/deviceList/DeviceListStore'

/** "3 rooms", or "1 room". */
export function roomsText({ rooms = [] }: Partial<HomeRecord>) {
  // A record without `rooms` counts as 0, and 0 takes the singular key, since only numbers above 1
  // are plural.
  const num = rooms.length
  return translate(num > 1 ? 'ROOMS_NUM' : 'ROOM_NUM', { num, name: getSecondAreaName() })
}

/** "3 rooms;5 devices". Counts only devices that are in the loaded device list. */
export function homeSummary(home: HomeRecord, deviceList: DeviceListStore) {
  const num = getHomeDevices(home, deviceList).length
  const devices = translate(num > 1 ? 'DEVICES_NUM' : 'DEVICE_NUM', { num })
  return getSecondAreaSupport() ? `${roomsText(home)};${devices}` : devices
}
