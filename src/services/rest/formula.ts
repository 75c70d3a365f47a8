import { callsTo } from '../request/calls'
import { pathSegment as at, queryText } from '../request/path'
import {
  countedId,
  date,
  number,
  or,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'

type Id = string | number

/** With a baby's id the path lists the baby's formulas; with a formula's id it changes or deletes that one. */
const call = callsTo('tavemi/app/babyFormulaArchive')

/** A formula, with the time in which the baby gets it. Dates in labels are written "YYYY.MM.DD". */
export type FormulaArchiveRecord = ReadAs<typeof stage>
const stage = record(
  { id: countedId },
  {
    /** The product line, as it was typed. */
    formulaType: text,
    /** Brand and product line in one text, put together by the server. */
    formulaName: text,
    formulaStage: number,
    progressPercent: number,
    startDateLabel: text,
    currentDateLabel: text,
    endDateLabel: text,
    babyAgeLabel: text,
    stageStartTime: date,
    stageEndTime: date,
  },
)

export type FormulaArchiveDetail = ReadAs<typeof detail>
const detail = record(
  {},
  { summary: record({}, { canCount: number, costAmount: number }), totalCostAmount: number },
)

interface NewFormula {
  babyId: Id
  formulaOrigin: string
  formulaBrand: string
  formulaType: string
  formulaStage: number
  /** Always empty, since the app has no pictures of formulas. */
  image: string
  /** "YYYY-MM-DD HH:mm:ss" */
  stageStartTime: string
  singleCanPrice: number
  currentFeedType: number
  nextFeedType: number
}

export const createFormulaArchive = (formula: NewFormula) => call('POST', '', formula)

/** Lists the oldest formula first. */
export const fetchFormulaArchiveList = (babyId: Id) => call('GET', `/${at(babyId)}`).then(readList(stage))

export const fetchFormulaArchiveDetail = (babyId: Id, archiveId: Id) =>
  call('GET', `/${at(babyId)}/detail?${queryText({ archiveId })}`).then(
    readData(or(detail, {} as FormulaArchiveDetail)),
  )

export interface StageTimes {
  /** Both as "YYYY-MM-DD HH:mm:ss". */
  stageStartTime: string
  stageEndTime: string
}
export const updateFormulaArchiveStage = (id: Id, times: StageTimes) => call('PUT', `/${at(id)}`, times)

export const deleteFormulaArchiveStage = (id: Id) => call('DELETE', `/${at(id)}`)

export const updateFormulaArchiveCanCount = (id: Id, manualCanCount: number) =>
  call('PUT', `/${at(id)}/canCount`, { manualCanCount })
