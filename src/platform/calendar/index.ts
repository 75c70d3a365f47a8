/*
 * Reads and writes events in the phone's calendars through expo-calendar. Results pass through
 * `read`, which turns the library's events into `CalendarEvent`. Only a new event needs
 * `targetCalendar`; a change goes by the event's id alone.
 */
import {
  CalendarAccessLevel,
  createCalendarAsync,
  createEventAsync,
  deleteEventAsync,
  EntityTypes,
  type Event,
  getCalendarsAsync,
  getDefaultCalendarAsync,
  getEventAsync,
  getEventsAsync,
  updateEventAsync,
} from 'expo-calendar/legacy'
import { Platform } from 'react-native'
import type { CalendarEvent, PhoneCalendar } from './types'

const CALENDAR_NAME = 'TAVEMI'

/**
 * A missing title or note becomes '', and both times become `Date` objects.
 */
const read = ({ id, title, notes, startDate, endDate }: Event): CalendarEvent => ({
  id,
  title: title ?? '',
  notes: notes ?? '',
  start: new Date(startDate),
  end: new Date(endDate),
})

/** Creates a calendar on Android phones without any account, which have none. */
const createOwnCalendar = () =>
  createCalendarAsync({
    title: CALENDAR_NAME,
    name: CALENDAR_NAME,
    color: '#F08A57',
    entityType: EntityTypes.EVENT,
    source: { isLocalAccount: true, name: CALENDAR_NAME, type: 'LOCAL' },
    ownerAccount: CALENDAR_NAME,
    accessLevel: CalendarAccessLevel.OWNER,
  })

/** Id of the calendar that gets new events. */
async function targetCalendar() {
  if (Platform.OS === 'ios') return (await getDefaultCalendarAsync()).id
  const open = (await getCalendarsAsync(EntityTypes.EVENT)).filter((one) => one.allowsModifications)
  // Prefers the primary calendar, then the first that allows changes. If none does, `open[0]?.id`
  // is undefined and a calendar is created, whose id is returned.
  return (open.find((one) => one.isPrimary) ?? open[0])?.id ?? createOwnCalendar()
}

export const calendar: PhoneCalendar = {
  // A rejection counts as "not found", so callers can't tell a deleted event from a calendar that
  // can't be read.
  find: (id) => getEventAsync(id).then(read, () => undefined),
  async between(start, end) {
    // Searches read-only calendars too, unlike `targetCalendar`.
    const all = await getCalendarsAsync(EntityTypes.EVENT)
    const ids = all.map((one) => one.id)
    return (await getEventsAsync(ids, start, end)).map(read)
  },
  async save({ title, notes, start, end }, id) {
    // An update without `alarms` would remove the alarm.
    const fields = { title, notes, startDate: start, endDate: end, alarms: [{ relativeOffset: 0 }] }
    return id ? updateEventAsync(id, fields) : createEventAsync(await targetCalendar(), fields)
  },
  remove: (id) => deleteEventAsync(id),
}
