import dayjs from 'dayjs'
import type { DeviceRecord } from '@/services/device/types'
import { queryAggregate, queryBottleAggregate } from '@/services/rest/aggregates'

/** A panel's query for sums and averages. `attrs` are data points joined by commas; times are in milliseconds. */
interface Query {
  start_ts: number | string
  end_ts: number | string
  attrs?: string
  aggregator?: string
  unit?: string
  type?: string | number
  babyId?: string | number
  bottleId?: string | number
  fillMissingDays?: boolean
}

const MAX_ENTRIES = 32

/** Random values for demo appliances, which have no history: one entry per hour or day. */
function demoData({ productKey }: DeviceRecord, { start_ts, end_ts, attrs = '', unit }: Query) {
  const [step, format] = unit === 'HOURS' ? (['hour', 'YYYYMMDDHH'] as const) : (['day', 'YYYYMMDD'] as const)
  const end = Number.parseInt(`${end_ts}`, 10)
  const list = []
  for (
    let time = dayjs(Number.parseInt(`${start_ts}`, 10));
    time.valueOf() < end && list.length < MAX_ENTRIES;
    time = time.add(1, step)
  ) {
    const values = attrs.split(',').map((name) => [name, Math.floor(Math.random() * 10)])
    list.push({
      attrs: Object.fromEntries(values),
      uid: 'virtual',
      product_key: productKey,
      datetime: time.format(format),
    })
  }
  return list
}

export function aggregateData(device: DeviceRecord, query: Query) {
  if (device.isVirtual) return demoData(device, query)
  const { type, babyId, bottleId, fillMissingDays } = query
  const common = {
    sno: device.sno ?? '',
    startTime: query.start_ts,
    endTime: query.end_ts,
    attr: query.attrs,
    aggregatorType: query.aggregator,
    unitType: query.unit,
  }
  // The property's presence decides, even if its value is undefined.
  return 'babyId' in query || 'bottleId' in query
    ? queryBottleAggregate({ ...common, type, babyId, bottleId })
    : queryAggregate({ ...common, fillMissingDays })
}
