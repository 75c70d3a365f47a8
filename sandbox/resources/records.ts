import { applianceFor, appliances } from '../appliances/appliances.ts'
import { FORBIDDEN, Refusal } from '../http.ts'
import { local } from '../times.ts'
import type { World } from '../world.ts'
import { timeOf } from './deviceLogs.ts'

/** The appliance with this serial number; the call ends if the caller may not use it. */
export function bySno(world: World, uid: string, sno: string, need: 'view' | 'control') {
  const appliance = appliances(world).bySno(sno)
  if (!appliance) throw new Refusal(FORBIDDEN, '不是你的设备')
  return applianceFor(world, uid, appliance.productKey, appliance.mac, need)
}

export interface Range {
  startTime?: unknown
  endTime?: unknown
}

export const within =
  ({ startTime, endTime }: Range) =>
  ({ time }: { time: number }) =>
    time >= timeOf(startTime, 0) && time <= timeOf(endTime, Number.POSITIVE_INFINITY)

/**
 * Whether a record is from one of these appliances; with an empty list, or if it was entered by hand, it always counts.
 */
export const isFrom =
  (snos: string[]) =>
  ({ sno }: { sno: string }) =>
    !sno || !snos.length || snos.includes(sno)

/** A record of something that an appliance has done; `sno` is empty if it was entered by hand. */
interface Entry {
  id: number
  sno: string
  time: number
  /** Whether the appliance, its panel or both have reported it. */
  from: ('appliance' | 'panel')[]
}

/**
 * Milliseconds by which the times in an appliance's and its panel's reports of the same record may differ: the panel
 * may have lost the connection earlier.
 */
const SAME = 30 * 60 * 1000
/** Milliseconds within which two reports of panels are the same record: two phones may have the panel open. */
const AT_ONCE = 5000

/** Records of appliances. When an appliance and its panel both report something, it becomes one record. */
export class Records<T extends Entry> {
  list: T[] = []
  private nextId = 1

  add({ from, ...fields }: Omit<T, 'id' | 'from'> & { from?: 'appliance' | 'panel' }) {
    const values = Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined))
    const { sno, time } = fields as unknown as Entry
    const distance = (entry: T) => Math.abs(entry.time - time)
    const isKnown = (entry: T) =>
      entry.from.includes(from!) ? from === 'panel' && distance(entry) < AT_ONCE : distance(entry) < SAME
    const alike = from
      ? this.list.filter((entry) => entry.sno === sno && entry.from.length && isKnown(entry))
      : []
    const [known] = alike.sort((a, b) => a.from.length - b.from.length || distance(a) - distance(b))
    if (!known || !from) {
      const entry = { ...values, id: this.nextId++, from: from ? [from] : [] } as unknown as T
      this.list.push(entry)
      return entry
    }
    known.from.push(from)
    // The panel's values count: people may have corrected what the appliance measured.
    return Object.assign(
      known,
      from === 'panel' ? { ...values, time: known.time } : { ...values, ...known, time },
    )
  }

  remove(gone: (entry: T) => boolean) {
    const before = this.list.length
    this.list = this.list.filter((entry) => !gone(entry))
    return this.list.length < before
  }
}

const STEPS = { HOURS: 'YYYY-MM-DD HH', YEAR_REPORT: 'YYYY-MM' }
const AGGREGATORS: Record<string, (values: number[]) => number> = {
  SUM: (values) => values.reduce((sum, value) => sum + value, 0),
  AVG: (values) => AGGREGATORS.SUM(values) / (values.length || 1),
  MAX: (values) => Math.max(...values),
  MIN: (values) => Math.min(...values),
}

interface SumQuery extends Range {
  unitType?: string
  aggregatorType?: string
  fillMissingDays?: string
}

/** Adds records up by hour, by day or, for YEAR_REPORT, by month. */
export function addedUp<T extends { time: number }, K extends string>(
  list: T[],
  names: K[],
  { startTime, endTime, unitType = '', aggregatorType = 'SUM', fillMissingDays }: SumQuery,
) {
  const format = STEPS[(aggregatorType in STEPS ? aggregatorType : unitType) as keyof typeof STEPS]
  const add = AGGREGATORS[aggregatorType] ?? AGGREGATORS.SUM
  const groups = new Map<string, T[]>()
  if (fillMissingDays === 'true' && !format && startTime) {
    const end = Math.min(timeOf(endTime, 0), timeOf(startTime, 0) + 366 * 24 * 3600 * 1000)
    for (let day = local(timeOf(startTime, 0)); day.valueOf() <= end; day = day.add(1, 'day')) {
      groups.set(day.format('YYYY-MM-DD'), [])
    }
  }
  for (const entry of list.filter(within({ startTime, endTime })).sort((a, b) => a.time - b.time)) {
    const date = local(entry.time).format(format ?? 'YYYY-MM-DD')
    groups.set(date, [...(groups.get(date) ?? []), entry])
  }
  return [...groups].map(([date, entries]) => ({
    date,
    values: Object.fromEntries(
      names.map((name) => [
        name,
        entries.length ? add(entries.map((entry) => Number(entry[name as unknown as keyof T] ?? 0))) : 0,
      ]),
    ) as Record<K, number>,
  }))
}

/** The known names among those that a call asks for, as a list or as texts joined by commas; all if it names none. */
export const knownNames = <K extends string>(attrs: unknown, known: readonly K[]) => {
  const wanted = [attrs ?? known].flat().join(',').split(',')
  return known.filter((name) => wanted.includes(name))
}

/** Sums in the form that panels read. */
export const sums = <T extends { time: number }, K extends string>(
  list: T[],
  names: K[],
  query: SumQuery,
  { uid, productKey }: { uid: string; productKey: string },
) =>
  addedUp(list, names, query).map(({ date, values }) => ({
    attrs: values,
    uid,
    product_key: productKey,
    datetime: date.replace(/\D/g, ''),
  }))
