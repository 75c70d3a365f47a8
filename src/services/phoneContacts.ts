import { addressBook } from '@/platform/addressBook'
import type { Person } from '@/platform/addressBook/types'
import { PermissionUtil } from './permissions/PermissionUtil'

/** Everybody in the phone's address book, if the user lets the app read it. */
export async function getContacts(): Promise<{ success: boolean; data: Person[] }> {
  const { permission } = await PermissionUtil.hasPermission({ key: 'CONTACTS' })
  if (!permission) return { success: false, data: [] }
  try {
    return { success: true, data: await addressBook.people() }
  } catch {
    return { success: false, data: [] }
  }
}
