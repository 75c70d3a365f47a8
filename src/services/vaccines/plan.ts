import dayjs, { type Dayjs } from 'dayjs'
import {
  fetchVaccineRecords,
  VACCINE_STATUS_PENDING,
  type VaccineRecord,
  type VaccineStage,
} from '../rest/vaccines'

/** The baby that a plan is for. */
export interface BabyParams {
  babyId: number
  babyName: string
}

/** The local day on which a dose is due; undefined for a date that doesn't exist. */
export function dueDay({ recommendedDate }: VaccineRecord): Dayjs | undefined {
  const text = recommendedDate.slice(0, 10)
  const day = dayjs(text || '')
  return day.isValid() && day.format('YYYY-MM-DD') === text ? day.startOf('day') : undefined
}

/** "YYYY-MM-DD", without the time that a moment has; empty for what is no date. */
export function formatVaccineDate(value?: string) {
  const day = dayjs(value || '')
  return day.isValid() ? day.format('YYYY-MM-DD') : ''
}

export const isPending = ({ status }: VaccineRecord) => status === VACCINE_STATUS_PENDING

const allRecords = (stages: VaccineStage[]) => stages.flatMap(({ records }) => records)

/** The doses of a baby's plan; undefined when it couldn't be loaded. */
export async function plannedRecords(babyId: string | number) {
  const { success, data = [] } = await fetchVaccineRecords(babyId)
  return success ? allRecords(data) : undefined
}

export const getPendingRecords = (stages: VaccineStage[]) => allRecords(stages).filter(isPending)

/** Doses that are due between today and the same day `months` months later. */
export function filterRecordsWithinMonths(records: VaccineRecord[], months = 6) {
  const today = dayjs().startOf('day')
  const last = today.add(months, 'month')
  return records.filter((record) => {
    const day = dueDay(record)
    return isPending(record) && !!day && !day.isBefore(today) && !day.isAfter(last, 'day')
  })
}

export const getPendingRecordsWithinMonths = (stages: VaccineStage[], months?: number) =>
  filterRecordsWithinMonths(getPendingRecords(stages), months)
