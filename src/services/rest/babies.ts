import { addOnce } from '../request/addOnce'
import { callsTo } from '../request/calls'
import { pathSegment as at, queryText } from '../request/path'
import {
  countedId,
  date,
  listOf,
  number,
  or,
  type Read,
  type ReadAs,
  readData,
  record,
  text,
} from '../request/readers'
import { pageOf } from './pumping'

type Id = string | number

const call = callsTo('tavemi/app/baby/')

// --- Babies; `fetchBabyList` of `feeding.ts` lists them

export interface BabyFields {
  name: string
  /** Address of the picture, empty without one. */
  avatar: string
  /** 1 boy, 2 girl. */
  gender: number
  birthday: string
}

/** `birthday` is "YYYY-MM-DD HH:mm:ss". */
export const addBaby = (baby: BabyFields) => call('POST', 'add', baby)
/** `birthday` is "YYYY-MM-DD". */
export const editBaby = (id: Id, baby: BabyFields) => call('PUT', at(id), baby)
export const deleteBaby = (id: Id) => call('DELETE', at(id))

// --- Growth

/** 1 weight in kilograms, 2 height and 3 head size, both in centimetres. */
export type GrowthMetricType = 1 | 2 | 3

export interface GrowthFields {
  babyId: Id
  weight: number
  height: number
  headCircumference: number
  /** "YYYY-MM-DD" */
  measureDate: string
}

export type GrowthRecord = ReadAs<typeof growthRecord>
const growthRecord = record({ id: countedId }, {
  babyId: number,
  measureDate: date,
  weight: number,
  height: number,
  headCircumference: number,
} satisfies Record<keyof GrowthFields, Read<unknown>>)
const growthPage = pageOf(growthRecord)

export type GrowthOverview = ReadAs<typeof growthOverview>
const growthOverview = record(
  {},
  /** The trend is "steady", "fast", "slow" or "unknown". */
  { currentValue: number, monthGrowth: number, lastMonthGrowth: number, growthTrend: text },
)

export type GrowthCurvePoint = ReadAs<typeof curvePoint>
const curvePoint = record({ ageMonth: number, value: number })
const growthCurve = record({ babyData: listOf(curvePoint) })

/** The AI's text about the records; empty when there is none. */
const analysis = (value: unknown) => (typeof value === 'string' && value.trim() ? value : '')

export const addGrowthRecord = (measured: GrowthFields) => {
  const { babyId, measureDate, ...values } = measured
  const names = Object.keys(values) as (keyof typeof values)[]
  return addOnce(
    measured,
    () => call('POST', 'growth/record/add', measured),
    () => fetchGrowthRecordList({ babyId, pageSize: 200 }),
    (one) =>
      one.measureDate?.slice(0, 10) === measureDate && names.every((name) => one[name] === values[name]),
  )
}

export const editGrowthRecord = (measured: GrowthFields & { id: Id }) =>
  call('POST', 'growth/record/edit', measured)
export const deleteGrowthRecord = (id: Id) => call('POST', `growth/record/delete?${queryText({ id })}`)

export const fetchGrowthRecordList = ({
  babyId,
  currentPage = 1,
  pageSize = 10,
}: {
  babyId: Id
  currentPage?: number
  pageSize?: number
}) => call('POST', 'growth/record/list', { babyId, currentPage, pageSize }).then(readData(growthPage))

const ask = (what: string, query: object) => call('GET', `growth/${what}?${queryText({ ...query })}`)

/** `data` is null for a baby that was never measured. */
export const fetchGrowthOverview = (babyId: Id, type: GrowthMetricType) =>
  ask('overview', { babyId, type }).then(readData(or(growthOverview, null)))
export const fetchGrowthCurve = (babyId: Id, type: GrowthMetricType) =>
  ask('curve', { babyId, type }).then(readData(or(growthCurve, { babyData: [] as GrowthCurvePoint[] })))

// Both take seconds, since an AI writes the answer.
export const fetchGrowthAiAnalysis = (babyId: Id, type: GrowthMetricType) =>
  ask('ai-analysis', { babyId, type }).then(readData(analysis))
export const fetchGrowthRecordAiAnalysis = (recordId: Id) =>
  ask('record/ai-analysis', { recordId }).then(readData(analysis))
