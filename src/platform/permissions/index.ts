import { Platform } from 'react-native'
import {
  checkMultiple,
  checkNotifications,
  PERMISSIONS,
  type Permission,
  requestMultiple,
  requestNotifications,
} from 'react-native-permissions'
import { combine } from './combine'
import type { PermissionStatus, Permissions, PhonePermission } from './types'

/** The system's permissions for a `PhonePermission`, or a fixed status if the system has none for it. */
type SystemPermissions = Permission[] | PermissionStatus
type Table = Record<Exclude<PhonePermission, 'notifications'>, SystemPermissions>

function android(): Table {
  const { ANDROID } = PERMISSIONS
  const level = Number(Platform.Version)
  return {
    // Android 12 shows no dialog when an app only asks for the exact position.
    location: [ANDROID.ACCESS_FINE_LOCATION, ANDROID.ACCESS_COARSE_LOCATION],
    locationAlways: [ANDROID.ACCESS_BACKGROUND_LOCATION],
    camera: [ANDROID.CAMERA],
    // From Android 13 on, saving pictures and choosing them in the phone's own picker needs no permission.
    photoLibrary: level < 33 ? [ANDROID.READ_EXTERNAL_STORAGE, ANDROID.WRITE_EXTERNAL_STORAGE] : 'granted',
    microphone: [ANDROID.RECORD_AUDIO],
    contacts: [ANDROID.READ_CONTACTS],
    calendar: [ANDROID.READ_CALENDAR, ANDROID.WRITE_CALENDAR],
    // Before Android 12, finding Bluetooth devices needs the permission for the location.
    bluetooth:
      level < 31 ? [ANDROID.ACCESS_FINE_LOCATION] : [ANDROID.BLUETOOTH_SCAN, ANDROID.BLUETOOTH_CONNECT],
    assistant: 'unavailable',
  }
}

function ios(): Table {
  const { IOS } = PERMISSIONS
  return {
    location: [IOS.LOCATION_WHEN_IN_USE],
    locationAlways: [IOS.LOCATION_ALWAYS],
    camera: [IOS.CAMERA],
    photoLibrary: [IOS.PHOTO_LIBRARY],
    microphone: [IOS.MICROPHONE],
    contacts: [IOS.CONTACTS],
    calendar: [IOS.CALENDARS],
    bluetooth: [IOS.BLUETOOTH],
    assistant: [IOS.SIRI],
  }
}

const table = Platform.OS === 'ios' ? ios() : android()

const combinedStatus = async (
  ask: typeof checkMultiple,
  needed: SystemPermissions,
): Promise<PermissionStatus> =>
  typeof needed === 'string' ? needed : combine(Object.values(await ask(needed)))

export const permissions: Permissions = {
  check: async (permission) =>
    permission === 'notifications'
      ? (await checkNotifications()).status
      : combinedStatus(checkMultiple, table[permission]),
  request: async (permission) =>
    permission === 'notifications'
      ? (await requestNotifications(['alert', 'sound'])).status
      : combinedStatus(requestMultiple, table[permission]),
}
