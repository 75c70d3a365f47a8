import { aepRequest } from '../request/aepRequest'
import { pathSegment as at, queryText } from '../request/path'

type Id = string | number

interface Aggregate {
  sno: string
  /** Milliseconds. */
  startTime: unknown
  endTime: unknown
  /** Data points, joined by commas or as a list. */
  attr?: string | string[]
  aggregatorType?: string
  unitType?: string
}

const PATH = 'tavemi/appdataSata'

/** What an appliance has reported, added up by hour, day or month. */
export const queryAggregate = ({
  attr,
  fillMissingDays = false,
  ...query
}: Aggregate & { fillMissingDays?: boolean }) =>
  aepRequest(`${PATH}/aggData?${queryText({ ...query, attrs: attr, fillMissingDays })}`, { method: 'GET' })

/** What a formula maker has poured for one baby or into one bottle. */
export const queryBottleAggregate = ({
  attr,
  type,
  babyId,
  bottleId,
  ...query
}: Aggregate & { type?: Id; babyId?: Id; bottleId?: Id }) =>
  aepRequest(`${PATH}/foam/aggData/${at(type ?? '')}?${queryText({ ...query })}`, {
    method: 'POST',
    body: JSON.stringify({ ...(attr && { attr }), ...(babyId && { babyId }), ...(bottleId && { bottleId }) }),
    disabledWapper: true,
  })

/** One entry a month: `date` is "YYYY-MM", and `data` (an object or its JSON text) holds the month's `sum`. */
export const queryYearReportAggData = (query: Pick<Aggregate, 'sno' | 'startTime' | 'endTime'>) =>
  aepRequest(`${PATH}/aggData?${queryText({ ...query, aggregatorType: 'YEAR_REPORT' })}`, { method: 'GET' })
