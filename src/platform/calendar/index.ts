import {
  CalendarAccessLevel,
  createCalendar,
  EntityTypes,
  ExpoCalendarEvent,
  getCalendars,
  listEvents,
} from 'expo-calendar'
import { Platform } from 'react-native'
import type { CalendarEvent, PhoneCalendar } from './types'

const CALENDAR_NAME = 'TAVEMI'

const read = ({ id, title, notes, startDate, endDate }: ExpoCalendarEvent): CalendarEvent => ({
  id,
  title: title ?? '',
  notes: notes ?? '',
  start: new Date(startDate),
  end: new Date(endDate),
})

/** Creates a calendar on Android phones without any account, which have none. */
const createOwnCalendar = () =>
  createCalendar({
    title: CALENDAR_NAME,
    name: CALENDAR_NAME,
    color: '#F08A57',
    entityType: EntityTypes.EVENT,
    source: { isLocalAccount: true, name: CALENDAR_NAME, type: 'LOCAL' },
    ownerAccount: CALENDAR_NAME,
    accessLevel: CalendarAccessLevel.OWNER,
  })

async function writableCalendar() {
  const open = (await getCalendars(EntityTypes.EVENT)).filter((one) => one.allowsModifications)
  const first = open.find((one) => one.isPrimary) ?? open[0]
  if (first || Platform.OS !== 'android') return first
  return createOwnCalendar()
}

/** For a missing event an iPhone rejects with this code, while on Android expo-calendar throws a TypeError. */
const isMissing = (error: unknown) =>
  error instanceof TypeError || (error as { code?: string })?.code === 'ERR_EVENT_NOT_FOUND'

export const calendar: PhoneCalendar = {
  async find(id) {
    try {
      return read(await ExpoCalendarEvent.get(id))
    } catch (error) {
      if (isMissing(error)) return undefined
      throw error
    }
  },
  async between(start, end) {
    const all = await getCalendars(EntityTypes.EVENT)
    return (await listEvents(all, start, end)).map(read)
  },
  async save({ title, notes, start, end }, id) {
    const fields = { title, notes, startDate: start, endDate: end }
    if (id) {
      await (await ExpoCalendarEvent.get(id)).update(fields)
      return id
    }
    const target = await writableCalendar()
    if (!target) throw new Error('The phone has no calendar to write to.')
    return (await target.createEvent({ ...fields, alarms: [{ relativeOffset: 0 }] })).id
  },
  remove: async (id) => (await ExpoCalendarEvent.get(id)).delete(),
}
