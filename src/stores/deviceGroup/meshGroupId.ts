import { getHomeList } from '@/services/rest/homes'

/** A gateway has room for so many groups of mesh devices, from this id on. */
const FIRST = 0x8001
const SLOTS = 30

/** The lowest group id that is free on a gateway, by a fresh list of the server; nothing when none can be had. */
export async function getMeshGroupID(gwDid: string) {
  const { success, data } = await getHomeList()
  if (!success || !data) return undefined
  const taken = new Set(
    data
      .flatMap(({ rooms }) => rooms ?? [])
      .flatMap(({ groups }) => groups)
      .filter((group) => group.gwDid === gwDid)
      .map(({ multicastId = '' }) => Number.parseInt(multicastId, 16)),
  )
  for (let meshID = FIRST; meshID < FIRST + SLOTS; meshID++) {
    if (!taken.has(meshID)) return { meshID, meshIDString: meshID.toString(16).toUpperCase() }
  }
  return undefined
}
