import { getHomeList } from '@/services/rest/homes'

/** A gateway has `SLOTS` mesh groups, whose ids start here. */
const FIRST_ID = 0x8001
const SLOTS = 30

/** The lowest free mesh group id of a gateway; undefined if there is none, or the homes can't be loaded. */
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
  for (let meshID = FIRST_ID; meshID < FIRST_ID + SLOTS; meshID++) {
    if (!taken.has(meshID)) return { meshID, meshIDString: meshID.toString(16).toUpperCase() }
  }
  return undefined
}
