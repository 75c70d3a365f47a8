import { Platform } from 'react-native'
import { removeAllRegions, setRegionList } from '@/services/locationService'
import { queryGeoFencies } from '@/services/rest/scenes'

/** iOS watches at most this many places. */
export const MOST_REGIONS = 20

/** Makes an iPhone watch the places in the scenes of these homes, and no others. */
export async function watchRegions(homeIds: number[]) {
  if (Platform.OS !== 'ios') return
  const { success, data = [] } = await queryGeoFencies(homeIds)
  if (!success || !(await removeAllRegions()).success) return
  const regions = data.slice(0, MOST_REGIONS).map(({ id, longitude, latitude, radius, status }) => ({
    longitude,
    latitude,
    radius,
    status,
    conditionId: String(id),
  }))
  if (regions.length) await setRegionList(regions)
}
