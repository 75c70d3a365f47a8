import dayjs from 'dayjs'
import { translate } from '@/config/i18n/translate'
import { calendar } from '@/platform/calendar'
import type { CalendarEvent, EventFields } from '@/platform/calendar/types'
import { permissions } from '@/platform/permissions'
import { taskQueue } from '@/platform/taskQueue'
import type { VaccineRecord } from '../rest/vaccines'
import { type BabyParams, dueDay, isPending, plannedRecords } from './plan'
import {
  getEventIdForRecord,
  getSyncedRecordIds,
  readEvents,
  readWritten,
  setEventIdForRecord,
} from './syncedEvents'

/** Begins the notes of all events that the app writes, and so tells them from others: never change it. */
const PREFIX = '来自塔维米疫苗接种提醒'

export interface CalendarSyncResult {
  success: number
  failed: number
}

/** "authorized" when the app may use the phone's calendar; doesn't ask the user. */
export async function checkCalendarPermission() {
  const status = await permissions.check('calendar')
  return status === 'granted' ? 'authorized' : status
}

export const requestCalendarPermission = async () => (await permissions.request('calendar')) === 'granted'

const notesOf = ({ id, injectionMethod, description }: VaccineRecord) =>
  [
    `${PREFIX} · #${id}`,
    injectionMethod && translate('接种方式：{{method}}', { method: injectionMethod }),
    description,
  ]
    .filter(Boolean)
    .join('\n')

/**
 * Id of the record that an event was written for. Empty if somebody has deleted the id from the notes, undefined for
 * events that the app didn't write.
 */
function markOf({ notes }: CalendarEvent) {
  const [, text] = notes.split(PREFIX)
  return text === undefined ? undefined : (text.match(/#(\d+)/)?.[1] ?? '')
}

/** The event for a dose; undefined if the dose needs no reminder. */
function eventOf(record: VaccineRecord, { babyName }: BabyParams): EventFields | undefined {
  const start = dueDay(record)?.hour(8)
  if (!start || !isPending(record)) return undefined
  const { vaccineName, doseLabel } = record
  return {
    title: `${babyName} · ${vaccineName}${doseLabel && ` ${doseLabel}`}`,
    notes: notesOf(record),
    start: start.toDate(),
    end: start.add(30, 'minute').toDate(),
  }
}

const storeEvent = (eventId: string, record: VaccineRecord, { babyId }: BabyParams, event: EventFields) =>
  setEventIdForRecord(record.id, eventId, {
    babyId,
    day: record.recommendedDate,
    title: event.title,
    start: event.start.getTime(),
  })

/**
 * The event that was written for a record, unless it is gone. On a restored phone the stored id may belong to another
 * event.
 */
async function storedEvent(recordId: VaccineRecord['id']) {
  const id = await getEventIdForRecord(recordId)
  if (!id) return undefined
  const event = await calendar.find(id)
  const mark = event && markOf(event)
  if (mark === '' || mark === `${recordId}`) return event
  await setEventIdForRecord(recordId, null)
  return undefined
}

/** The events of a dose on its day, also those that an earlier installation has written. */
async function eventsOn(day: Date, recordId: VaccineRecord['id'], title: string) {
  const { [recordId]: _, ...others } = await readEvents()
  const ofOthers = Object.values(others)
  const [first, last] = [dayjs(day).startOf('day'), dayjs(day).endOf('day')]
  const events = await calendar.between(first.toDate(), last.toDate()).catch(() => [])
  return events
    .filter((event) => {
      const mark = markOf(event)
      if (mark === `${recordId}`) return true
      return mark !== undefined && event.title === title && !ofOthers.includes(event.id)
    })
    .map(({ id }) => id)
}

async function write(record: VaccineRecord, baby: BabyParams) {
  const event = eventOf(record, baby)
  if (!event) return false
  const findIds = () => eventsOn(event.start, record.id, event.title)
  const save = (id?: string) => calendar.save(event, id).catch(() => undefined)

  const known = (await storedEvent(record.id).catch(() => undefined))?.id ?? (await findIds())[0]
  // The event may have been deleted a moment ago.
  const id = (await save(known)) ?? (known && (await save((await findIds())[0])))
  if (!id) return false
  await storeEvent(id, record, baby, event)
  const copies = new Set([known, ...(await findIds())])
  for (const copy of copies) if (copy && copy !== id) await calendar.remove(copy).catch(() => {})
  return true
}

/** Updates an event to the plan; a title or time that somebody has changed in the calendar stays. */
async function updateEvent(record: VaccineRecord, baby: BabyParams) {
  const event = await storedEvent(record.id)
  const wanted = eventOf(record, baby)
  if (!event || !wanted) return true
  // Events of earlier versions stay as they are: nothing tells whether somebody has changed them.
  const written = (await readWritten())[record.id]
  if (written?.title === wanted.title && written.day === record.recommendedDate) return true
  const { title, start, end } = wanted
  const changes = {
    ...(event.title === written?.title && { title }),
    ...(event.start.getTime() === written?.start && { start, end }),
  }
  await calendar.save({ ...event, ...changes }, event.id)
  await storeEvent(event.id, record, baby, wanted)
  return true
}

/** Handles one record at a time, also when several callers ask at once. */
const next = taskQueue()

/**
 * Writes an event for each dose, on its day at eight in the morning, or updates the dose's present event. Asks for the
 * permission.
 */
export async function addRecordsToCalendar(
  records: VaccineRecord[],
  baby: BabyParams,
): Promise<CalendarSyncResult> {
  if (records.length && !(await requestCalendarPermission())) return { success: 0, failed: records.length }
  let success = 0
  for (const record of records) {
    if (await next(() => write(record, baby)).catch(() => false)) success += 1
  }
  return { success, failed: records.length - success }
}

/**
 * Deletes a record's event. If that fails, it returns false and keeps the event's id, so that it can be tried again.
 */
export const removeRecordFromCalendar = (recordId: VaccineRecord['id']) =>
  next(async () => {
    if (!(await getEventIdForRecord(recordId))) return true
    if ((await checkCalendarPermission()) !== 'authorized') return false
    const event = await storedEvent(recordId)
    if (event) await calendar.remove(event.id)
    await setEventIdForRecord(recordId, null)
    return true
  }).catch(() => false)

/**
 * Updates the events of a baby's doses to the plan, and deletes those of doses that were given. False if some couldn't
 * be.
 */
export async function updatePlanEvents(records: VaccineRecord[], baby: BabyParams) {
  const synced = await getSyncedRecordIds()
  const syncedRecords = records.filter(({ id }) => synced.has(id))
  if (!syncedRecords.length) return true
  if ((await checkCalendarPermission()) !== 'authorized') return false
  const done: boolean[] = []
  for (const record of syncedRecords) {
    done.push(
      isPending(record)
        ? await next(() => updateEvent(record, baby)).catch(() => false)
        : await removeRecordFromCalendar(record.id),
    )
  }
  return done.every(Boolean)
}

/**
 * Call after a baby was edited: loads its plan and updates its events. Without any events in the calendar it does
 * nothing.
 */
export async function updateBabyEvents(baby: BabyParams) {
  if (!(await getSyncedRecordIds()).size) return true
  const records = await plannedRecords(baby.babyId)
  return !!records && updatePlanEvents(records, baby)
}

/** Call after a baby was deleted: deletes the events of its doses. False if some are left. */
export async function removeBabyFromCalendar(babyId: number) {
  const own = Object.entries(await readWritten()).filter(([, written]) => written.babyId === babyId)
  const removed = await Promise.all(own.map(([id]) => removeRecordFromCalendar(Number(id))))
  return removed.every(Boolean)
}
