/*
 * Loads a baby's vaccination plan and the paid doses that can be added to it, and sends the
 * changes to the plan. Both lists are grouped into stages of age and pass through readers that
 * fill in most missing fields, so that screens get complete records. The calls that change
 * something return their answer without a reader.
 */
import { callsTo } from '../request/calls'
import { queryText } from '../request/path'
import { flag, listOf, number, or, type Read, type ReadAs, readList, record, text } from '../request/readers'

type Id = string | number

export const VACCINE_TYPE_FREE = 1
export const VACCINE_TYPE_PAID = 2
export const VACCINE_STATUS_PENDING = 0
export const VACCINE_STATUS_DONE = 1

const call = callsTo('tavemi/app/vaccine/')

const textOrEmpty = or(text, '')
/**
 * Spread into the readers of both kinds of stage, so a field that is added or changed here affects
 * both lists.
 */
const stage = { ageMonths: or(number, 0), ageStageLabel: textOrEmpty, currentStage: or(flag, false) }

/** A dose of a baby's plan; days are "YYYY-MM-DD". */
export type VaccineRecord = ReadAs<typeof vaccineRecord>
/**
 * Only `id` has no default: a dose without a readable one is left out, as it couldn't be marked or
 * deleted later. A dose without type and status counts as free and pending.
 */
const vaccineRecord = record({
  id: number,
  vaccineName: textOrEmpty,
  doseLabel: textOrEmpty,
  vaccineType: or(number, VACCINE_TYPE_FREE),
  description: textOrEmpty,
  status: or(number, VACCINE_STATUS_PENDING),
  recommendedDate: textOrEmpty,
  injectionDate: textOrEmpty,
  injectionMethod: textOrEmpty,
  remark: textOrEmpty,
})
export type VaccineStage = ReadAs<typeof vaccineStage>
const vaccineStage = record({ ...stage, records: listOf(vaccineRecord) })

/** An id that is sent back in the type in which it came. */
const rawId: Read<Id> = (value) =>
  typeof value === 'string' || typeof value === 'number' ? value : undefined

/** A dose that can be added to the plan. */
export type PaidVaccineOption = ReadAs<typeof paidVaccine>
/**
 * `vaccineInfoId` goes back to the server in addPaidVaccines. The reader `number` would turn "3"
 * into 3, so `rawId` is used to keep the type.
 */
const paidVaccine = record({
  vaccineInfoId: rawId,
  vaccineName: textOrEmpty,
  doseLabel: textOrEmpty,
  description: textOrEmpty,
  added: or(flag, false),
})
const paidStage = record({ ...stage, vaccines: listOf(paidVaccine) })

export const fetchVaccineRecords = (babyId: Id) =>
  call('GET', `records?${queryText({ babyId })}`).then(readList(vaccineStage))
export const fetchPaidVaccines = (babyId: Id) =>
  call('GET', `listPaidVaccines?${queryText({ babyId })}`).then(readList(paidStage))

export const addPaidVaccines = (wanted: { babyId: Id; vaccineInfoIds: Id[] }) =>
  call('POST', 'addPaidVaccines', wanted)
export const markVaccineCompleted = ({
  recordId,
  injectionDate,
  remark = '',
}: {
  recordId: Id
  injectionDate: string
  remark?: string
}) => call('POST', 'markCompleted', { recordId, injectionDate, remark })
/**
 * Deletes with a POST whose id is in the query, as in "record/delete?recordId=5", and not in a
 * body as for the other two changes.
 */
export const deleteVaccineRecord = (recordId: Id) => call('POST', `record/delete?${queryText({ recordId })}`)
