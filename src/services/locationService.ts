import { position } from '@/platform/position'
import type { Coordinates } from '@/platform/position/types'
import { PermissionUtil } from './permissions/PermissionUtil'
import { getAppPackageStore } from './serviceManager'

interface LocationTheme {
  themeColor: string
  navi_bg: string
  titleColor: string
  backgroundColor: string
  title: string
  right_title: string
  openLocationSettingsText: string
  cancelText: string
}

export interface Region {
  latitude: number
  longitude: number
  radius: number
  status?: unknown
  conditionId?: string
}

type Place = Partial<Pick<Coordinates, 'latitude' | 'longitude'>>

/** Whether there is a map to choose a region on, as scenes about arrivals and departures need. */
export const hasRegionMap: boolean = false

/**
 * Answer of a map service, which the app doesn't have: the functions below return a fixed success or failure without
 * data.
 */
interface MapAnswer<T> {
  success: boolean
  data?: T
  showToast?: boolean
  permission?: boolean
  isAlways?: boolean
}

/** The phone's position, read once. Android packages from the "default" store channel get none. */
export async function getCurrentLocation(once = false): Promise<{ success: boolean; data?: Coordinates }> {
  const { permission } = await PermissionUtil.hasPermission({ key: 'LOCATION', once })
  if (!permission) return { success: false }
  const { platform } = await getAppPackageStore()
  if (platform === 'android') return { success: false }
  const data = await position.read().catch(() => undefined)
  return { success: !!data, data }
}

export const setThemeInfo = (_theme: LocationTheme) => ({ success: true })
export const setServerInfo = async () => {}

const accepted = async (): Promise<MapAnswer<never>> => ({ success: true })
const refused = async (): Promise<MapAnswer<never>> => ({ success: false })

export const getAddressInfo: (place: Place) => Promise<MapAnswer<{ FormattedAddressLines: string[] }>> =
  accepted
export const pickAddress: (current: Place) => Promise<MapAnswer<Place>> = accepted
export const getRegionList: () => Promise<MapAnswer<Region[]>> = accepted
export const pickRegion: (current: Partial<Region>) => Promise<MapAnswer<Region>> = accepted
export const setRegionList: (regions: Region[]) => Promise<MapAnswer<never>> = accepted
export const removeAllRegions: () => Promise<MapAnswer<never>> = accepted
export const addRegion: (region: Region) => Promise<MapAnswer<never>> = accepted
export const removeRegion: (region: Region) => Promise<MapAnswer<never>> = accepted
export const getAuthorizationStatus: () => Promise<MapAnswer<never>> = refused
export const requestAlwaysAuthorization: () => Promise<MapAnswer<never>> = refused
