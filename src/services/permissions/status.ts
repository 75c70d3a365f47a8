import { Platform } from 'react-native'
import { getTemplateConfig } from '@/config/templateConfig'
import { keyValue } from '@/platform/keyValue'
import { permissions } from '@/platform/permissions'
import type { PermissionStatus, PhonePermission } from '@/platform/permissions/types'
import { taskQueue } from '@/platform/taskQueue'

const PHONE_PERMISSIONS = {
  CAMERA: 'camera',
  MICROPHONE: 'microphone',
  LOCATION: 'location',
  LOCATION_ALWAYS: 'locationAlways',
  CAMERA_ROLL: 'photoLibrary',
  BLUETOOTH_SCAN: 'bluetooth',
  CONTACTS: 'contacts',
  SIRI: 'assistant',
  PUSH: 'notifications',
} as const satisfies Record<string, PhonePermission>

export type PermissionKey = keyof typeof PHONE_PERMISSIONS

/** Panels may pass any string. */
export const isPermissionKey = (key: string): key is PermissionKey => Object.hasOwn(PHONE_PERMISSIONS, key)

const withoutAssistant = (key: PermissionKey) =>
  key === 'SIRI' && !getTemplateConfig().supportShortcut?.enable

/** Reads the status without asking the user. */
export const getPermissionStatus = async (key: PermissionKey): Promise<PermissionStatus> =>
  withoutAssistant(key) ? 'denied' : permissions.check(PHONE_PERMISSIONS[key])

/** Shows the phone's own question, without an explanation before it. */
export const askPermission = async (key: PermissionKey): Promise<PermissionStatus> =>
  withoutAssistant(key) ? 'denied' : permissions.request(PHONE_PERMISSIONS[key])

export async function requestAuthorization(key: PermissionKey) {
  const status = await askPermission(key)
  return { permission: status === 'granted', status }
}

/** Before Android 12, Bluetooth scans need the location permission. */
export const blePermissionKey = (): PermissionKey =>
  Platform.OS === 'android' && Number(Platform.Version) < 31 ? 'LOCATION' : 'BLUETOOTH_SCAN'

const RECORD = 'requestPermissionRecord'

async function requestRecord(): Promise<Partial<Record<string, true>>> {
  try {
    return JSON.parse((await keyValue.getItem(RECORD)) || '{}') ?? {}
  } catch {
    return {}
  }
}

/** True if the permission was ever asked for, else undefined. */
export const permissionHasRequest = async (key: PermissionKey) => (await requestRecord())[key]

/** Runs changes one after the other: each adds to what the one before it has written. */
const next = taskQueue()

export const recordRequest = (key: PermissionKey) =>
  next(async () => {
    const record = await requestRecord()
    if (!record[key])
      await keyValue.setItem(RECORD, JSON.stringify({ ...record, [key]: true })).catch(() => {})
  })
