import type { DeviceIdentity, DeviceRecord } from '../device/types'
import { bareCallsTo, callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import type { RequestResult } from '../request/types'

type Id = string | number
type Values = Record<string, unknown>
type Identity = Pick<DeviceIdentity, 'mac' | 'productKey'>

const call = callsTo('tavemi/')
const bare = bareCallsTo('tavemi/')

const pathOf = ({ productKey, mac }: Identity) => `${at(productKey)}/${at(mac)}`

// --- Babies

export const queryBabyList = (device: Identity) => call('GET', `app/baby/${pathOf(device)}`)
export const createBaby = (device: Identity, baby: Values) => call('POST', `app/baby/${pathOf(device)}`, baby)
export const editBaby = (id: Id, baby: Values) => call('PUT', `app/baby/${at(id)}`, baby)
export const deleteBaby = (id: Id) => call('DELETE', `app/baby/${at(id)}`)
/** Selects the baby for whom bottles are made from now on. */
export const selectBaby = (id: Id) => call('PUT', `app/baby/select/${at(id)}`)

// --- Bottles

export interface BottleFields {
  name?: string
  icon?: unknown
  num?: unknown
  babyId?: Id
  bottleWeight?: number
}

export const queryBottle = (device: Identity) => call('GET', `app/bottle/${pathOf(device)}`)
export const createBottle = (_device: Identity, { name, icon, num, babyId, bottleWeight }: BottleFields) =>
  call('POST', 'app/bottle', { name, icon, num, babyId, bottleWeight })
export const editBottle = ({ id, name, icon, babyId }: BottleFields & { id: Id }) =>
  call('PUT', `app/bottle/${at(id)}`, { name, icon, babyId })
export const deleteBottle = (id: Id) => call('DELETE', `app/bottle/${at(id)}`)

// --- Brewings

/** The server may merge the record into the one that the formula maker itself has reported. */
export const addBrewing = (record: Values) => call('POST', 'appdataSata/foam/add', record)
export const updateBrewing = (record: Values) => call('POST', 'appdataSata/foam/update', record)

interface Page {
  current?: number
  size?: number
}

export const getFoamDetail = ({ sno, type, ...wanted }: Page & { sno: string; type: Id; query?: unknown }) =>
  call('POST', `appdataSata/foam/detail/${at(sno)}/${at(type)}`, wanted)

interface BrewingQuery {
  device: Pick<DeviceRecord, 'sno'>
  startTime: unknown
  endTime: unknown
  babyId?: Id
  bottleId?: Id
  /** Kind of record: 1 for single brewings. */
  type?: Id
}

export const queryMilkBrewingMachineDetail = ({
  device,
  type = 1,
  current,
  size,
  startTime,
  endTime,
  babyId,
  bottleId,
}: BrewingQuery & Page) =>
  bare('POST', `appdataSata/foam/detail/${at(device.sno ?? '')}/${at(type)}`, {
    current,
    size,
    query: { startTime, endTime, ...(babyId && { babyId }), ...(bottleId && { bottleId }) },
  })

export const removeMilkBrewingMachineRecords = ({
  sno,
  startTime,
  endTime,
  ids,
}: {
  sno: string
  startTime: unknown
  endTime: unknown
  ids: Id[]
}) => bare('DELETE', `appdataSata/foam/detail/batch/${at(sno)}`, { startTime, endTime, ids })

/**
 * Whether a record belongs to the wanted baby or bottle. One that names neither does: the server has already selected
 * it.
 */
const belongsTo = (record: Values, wanted: Record<string, Id | undefined>) =>
  Object.entries(wanted).every(([name, id]) => !id || String(record[name] ?? id) === String(id))

/**
 * Removes the records of a time range. The server's own call would remove those of all babies and bottles, so the
 * records of a single one are looked up first and removed by their ids.
 */
export async function removeMilkBrewingMachineDetail(query: BrewingQuery): Promise<RequestResult> {
  const { device, startTime, endTime, babyId, bottleId } = query
  if (!babyId && !bottleId) {
    return bare('DELETE', `appdataSata/foam/detail/${at(device.sno ?? '')}`, { startTime, endTime })
  }
  const ids = new Set<Id>()
  for (let current = 1, known = -1; ids.size > known; current++) {
    known = ids.size
    const page = await queryMilkBrewingMachineDetail({ ...query, current, size: 200 })
    if (!page.success) return page
    const { records } = (page.data ?? {}) as { records?: (Values & { id: Id })[] }
    if (
      !Array.isArray(records) ||
      !records.every((entry) => entry?.id && belongsTo(entry, { babyId, bottleId }))
    ) {
      return { code: 1, message: '', success: false }
    }
    for (const { id } of records) ids.add(id)
  }
  if (!ids.size) return { code: 200, success: true, message: '' }
  return removeMilkBrewingMachineRecords({ sno: device.sno ?? '', startTime, endTime, ids: [...ids] })
}

// --- Weekly reports

type Report = 'trendChanges' | 'regularityAnalysis' | 'dayNightDistribution'

export const weeklyReport = (report: Report, { sno, data }: { sno: string; data: unknown }) =>
  call('POST', `app/weeklyReport/${report}/${at(sno)}`, data)
