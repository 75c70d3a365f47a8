import type { Dayjs } from 'dayjs'
import { translate } from '@/config/i18n/translate'
import { calendar } from '@/platform/calendar'
import type { CalendarEvent } from '@/platform/calendar/types'
import { inOrder } from '@/platform/inOrder'
import { permissions } from '@/platform/permissions'
import { VACCINE_STATUS_DONE, type VaccineRecord, type VaccineStage } from '../rest/vaccines'
import { allRecords, dueDay, isPending } from './plan'
import { getEventIdForRecord, getSyncedRecordIds, readEvents, setEventIdForRecord } from './syncedEvents'

/** By this, at the beginning of their notes, the app knows its events again: never change it. */
const PREFIX = '来自塔维米疫苗接种提醒'

export interface CalendarSyncResult {
  success: number
  failed: number
}

/** "authorized" when the app may use the phone's calendar; asks nobody. */
export async function checkCalendarPermission() {
  const status = await permissions.check('calendar')
  return status === 'granted' ? 'authorized' : status
}

export const requestCalendarPermission = async () => (await permissions.request('calendar')) === 'granted'

const titleOf = ({ vaccineName, doseLabel }: VaccineRecord, babyName: string) =>
  `${babyName} · ${vaccineName}${doseLabel && ` ${doseLabel}`}`

const notesOf = ({ id, injectionMethod, description }: VaccineRecord) =>
  [
    `${PREFIX} · #${id}`,
    injectionMethod && translate('接种方式：{{method}}', { method: injectionMethod }),
    description,
  ]
    .filter(Boolean)
    .join('\n')

/** The number of the record that an event is for, empty when somebody took it out; nothing for events of others. */
function markOf({ notes }: CalendarEvent) {
  const [, text] = notes.split(PREFIX)
  return text === undefined ? undefined : (text.match(/#(\d+)/)?.[1] ?? '')
}

/** The event that was written for a record, unless it is gone. On a restored phone its id may name any other event. */
async function storedEvent(recordId: VaccineRecord['id']) {
  const id = await getEventIdForRecord(recordId)
  if (!id) return undefined
  const event = await calendar.find(id)
  const mark = event && markOf(event)
  if (mark === '' || mark === `${recordId}`) return id
  await setEventIdForRecord(recordId, null)
  return undefined
}

/** The events of a dose on its day, also those that an earlier installation has written. */
async function eventsOn(day: Dayjs, recordId: VaccineRecord['id'], title: string) {
  const { [recordId]: _, ...others } = await readEvents()
  const ofOthers = Object.values(others)
  const events = await calendar.between(day.toDate(), day.endOf('day').toDate()).catch(() => [])
  return events
    .filter((event) => {
      const mark = markOf(event)
      if (mark === `${recordId}`) return true
      return mark !== undefined && event.title === title && !ofOthers.includes(event.id)
    })
    .map(({ id }) => id)
}

async function write(record: VaccineRecord, babyName: string) {
  const day = dueDay(record)
  if (!day || !isPending(record)) return false
  const title = titleOf(record, babyName)
  const start = day.hour(8)
  const event = {
    title,
    notes: notesOf(record),
    start: start.toDate(),
    end: start.add(30, 'minute').toDate(),
  }
  const found = () => eventsOn(day, record.id, title)
  const save = (id?: string) => calendar.save(event, id).catch(() => undefined)

  const known = (await storedEvent(record.id).catch(() => undefined)) ?? (await found())[0]
  // It may have gone a moment ago.
  const id = (await save(known)) ?? (known && (await save((await found())[0])))
  if (!id) return false
  await setEventIdForRecord(record.id, id)
  const doubles = new Set([known, ...(await found())])
  for (const double of doubles) if (double && double !== id) await calendar.remove(double).catch(() => {})
  return true
}

/** Whoever asks, one record is dealt with at a time. */
const next = inOrder()

/** Without asking for the permission. */
export async function writeRecords(records: VaccineRecord[], babyName: string): Promise<CalendarSyncResult> {
  let success = 0
  for (const record of records) {
    if (await next(() => write(record, babyName)).catch(() => false)) success += 1
  }
  return { success, failed: records.length - success }
}

/** An event for each dose, on its day at eight in the morning; a dose that has one keeps it. */
export async function addRecordsToCalendar(records: VaccineRecord[], babyName: string) {
  if (records.length && !(await requestCalendarPermission())) return { success: 0, failed: records.length }
  return writeRecords(records, babyName)
}

/** Tells whether no event of the record is left; until then it stays remembered. */
export const removeRecordFromCalendar = (recordId: VaccineRecord['id']) =>
  next(async () => {
    if (!(await getEventIdForRecord(recordId))) return true
    if ((await checkCalendarPermission()) !== 'authorized') return false
    const id = await storedEvent(recordId)
    if (id) await calendar.remove(id)
    await setEventIdForRecord(recordId, null)
    return true
  }).catch(() => false)

/** A dose that was given needs no reminder, also when it was told from another phone. */
export async function removeGivenFromCalendar(stages: VaccineStage[]) {
  const synced = await getSyncedRecordIds()
  const given = allRecords(stages).filter(
    ({ id, status }) => status === VACCINE_STATUS_DONE && synced.has(id),
  )
  for (const { id } of given) await removeRecordFromCalendar(id)
}
