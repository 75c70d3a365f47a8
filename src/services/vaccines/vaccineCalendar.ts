import dayjs from 'dayjs'
import { translate } from '@/config/i18n/translate'
import { calendar } from '@/platform/calendar'
import type { CalendarEvent, EventFields } from '@/platform/calendar/types'
import { permissions } from '@/platform/permissions'
import type { VaccineRecord } from '../rest/vaccines'
import { dueDay, isPending, plannedRecords } from './plan'
import { getEventIdForRecord, getSyncedRecordIds, readEvents, setEventIdForRecord } from './syncedEvents'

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
function eventOf(record: VaccineRecord, babyName: string): EventFields | undefined {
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

async function write(record: VaccineRecord, babyName: string) {
  const event = eventOf(record, babyName)
  if (!event) return false
  const findIds = () => eventsOn(event.start, record.id, event.title)
  const save = (id?: string) => calendar.save(event, id).catch(() => undefined)

  const known = (await storedEvent(record.id))?.id ?? (await findIds())[0]
  // The event may have been deleted a moment ago.
  const id = (await save(known)) ?? (known && (await save((await findIds())[0])))
  if (!id) return false
  await setEventIdForRecord(record.id, id)
  for (const copy of await findIds()) if (copy !== id) await calendar.remove(copy).catch(() => {})
  return true
}

/**
 * Writes an event for each dose, on its day at eight in the morning, or updates the dose's present event. Asks for the
 * permission.
 */
export async function addRecordsToCalendar(
  records: VaccineRecord[],
  babyName: string,
): Promise<CalendarSyncResult> {
  if (records.length && !(await requestCalendarPermission())) return { success: 0, failed: records.length }
  let success = 0
  for (const record of records) if (await write(record, babyName).catch(() => false)) success += 1
  return { success, failed: records.length - success }
}

/**
 * Deletes a record's event. If that fails, it returns false and keeps the event's id, so that it can be tried again.
 */
export async function removeRecordFromCalendar(recordId: VaccineRecord['id']) {
  try {
    if (!(await getEventIdForRecord(recordId))) return true
    if ((await checkCalendarPermission()) !== 'authorized') return false
    const event = await storedEvent(recordId)
    if (event) await calendar.remove(event.id)
    await setEventIdForRecord(recordId, null)
    return true
  } catch {
    return false
  }
}

/** The doses of a baby's plan that have an event in the phone's calendar. */
export async function recordsInCalendar(babyId: number) {
  const synced = await getSyncedRecordIds()
  const planned = synced.size ? await plannedRecords(babyId) : []
  return planned?.filter(({ id }) => synced.has(id)) ?? []
}
