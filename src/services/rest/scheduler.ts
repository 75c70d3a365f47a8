import { inTurn } from '../request/inSession'
import { openApiRequest } from '../request/openApi'
import { pathSegment as at } from '../request/path'
import { fields, filled, flag, id, or, type ReadAs, readList, record, text } from '../request/readers'
import type { RequestOptions } from '../request/types'

type Id = string | number

/** A timer that the platform keeps for a device. Its time, date and days are in UTC. */
export type ServerTimer = ReadAs<typeof timer>
const timer = record(
  {
    id,
    /** "HH:mm" */
    time: filled,
    /** "YYYY-MM-DD" for a timer that runs once. */
    date: or(text, ''),
    /** Days such as "mon,thu"; "none" for a timer that runs once. */
    repeat: or(text, 'none'),
    enabled: or(flag, false),
    /** The data points that the timer sets. */
    attrs: or(fields, {}),
  },
  {
    remark: text,
    /** Data that panels keep with the timer. */
    attrs_config: (value: unknown) => value,
  },
)

interface NewTimer {
  did: string
  attrs: Record<string, unknown>
  time: string
  date: string
  repeat: string
  enabled: boolean
  remark?: string
  [field: string]: unknown
}

const call = (did: string, rest: string, options: RequestOptions) =>
  openApiRequest(`app/devices/${at(did)}/scheduler${rest}`, options)

export const query = ({ did, limit = 200, skip = 0 }: { did: string; limit?: number; skip?: number }) =>
  call(did, `?limit=${limit}&skip=${skip}`, { method: 'GET' }).then(readList(timer))

export const create = ({ did, ...timer }: NewTimer) =>
  call(did, '', { method: 'POST', body: JSON.stringify(timer) })

export const edit = ({ did, id, ...timer }: NewTimer & { id: Id }) =>
  inTurn(`timer ${did} ${id}`, () => call(did, `/${at(id)}`, { method: 'PUT', body: JSON.stringify(timer) }))

export const deleteItem = ({ did, id }: { did: string; id: Id }) =>
  call(did, `/${at(id)}`, { method: 'DELETE' })
