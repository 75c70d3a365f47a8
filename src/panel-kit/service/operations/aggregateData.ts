import dayjs from 'dayjs'
import type { DeviceRecord } from '@/services/device/types'
import { queryAggregate, queryBottleAggregate } from '@/services/rest/aggregates'

/** What a panel wants added up: data points joined by commas, between two times in milliseconds. */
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

const MOST_SHOWN = 32

/** Appliances that are only shown have no past: theirs is made up, an entry an hour or a day. */
function madeUp({ productKey }: DeviceRecord, { start_ts, end_ts, attrs = '', unit }: Query) {
  const [step, format] = unit === 'HOURS' ? (['hour', 'YYYYMMDDHH'] as const) : (['day', 'YYYYMMDD'] as const)
  const end = Number.parseInt(`${end_ts}`, 10)
  const list = []
  for (
    let time = dayjs(Number.parseInt(`${start_ts}`, 10));
    time.valueOf() < end && list.length < MOST_SHOWN;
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
  if (device.isVirtual) return madeUp(device, query)
  const { type, babyId, bottleId, fillMissingDays } = query
  const asked = {
    sno: device.sno ?? '',
    startTime: query.start_ts,
    endTime: query.end_ts,
    attr: query.attrs,
    aggregatorType: query.aggregator,
    unitType: query.unit,
  }
  // To name a baby or a bottle is enough, even if it is none.
  return 'babyId' in query || 'bottleId' in query
    ? queryBottleAggregate({ ...asked, type, babyId, bottleId })
    : queryAggregate({ ...asked, fillMissingDays })
}
