import { Platform } from 'react-native'
import type { PhoneCalendar } from './types'

/**
 * Jest lifts `jest.mock` above the other code and lets its factory use outer variables only if
 * their names begin with `mock`.
 */
let mockCalendars: { id: string; allowsModifications: boolean; isPrimary?: boolean }[] = []
let mockEvents: { id: string; calendar: string; [field: string]: unknown }[] = []

jest.mock('expo-calendar/legacy', () => ({
  EntityTypes: {},
  CalendarAccessLevel: {},
  getCalendarsAsync: async () => mockCalendars,
  // The third calendar, 'home', is the default, so taking the first writable one, 'colleagues',
  // would fail the iOS case.
  getDefaultCalendarAsync: async () => mockCalendars[2],
  createCalendarAsync: async () => 'own',
  createEventAsync: async (calendar: string, fields: object) => {
    mockEvents.push({ id: 'new', calendar, ...fields })
    return 'new'
  },
  // As on phones, an update without alarms removes them.
  updateEventAsync: async (id: string, fields: object) => {
    // Replaces the fields instead of merging them: whatever the update leaves out is gone, except
    // the id and the calendar.
    mockEvents = mockEvents.map((one) => (one.id === id ? { id, calendar: one.calendar, ...fields } : one))
    return id
  },
  getEventAsync: async (id: string) => {
    const event = mockEvents.find((one) => one.id === id)
    if (!event) throw new Error('gone')
    return event
  },
}))

const times = { start: new Date(2027, 1, 24, 8), end: new Date(2027, 1, 24, 8, 30) }
const CALENDARS = [
  { id: 'holidays', allowsModifications: false },
  { id: 'colleagues', allowsModifications: true },
  { id: 'home', allowsModifications: true },
]

test.each([
  ['ios', CALENDARS, 'home'],
  ['android', CALENDARS.map((one) => ({ ...one, isPrimary: one.id === 'home' })), 'home'],
  ['android', CALENDARS.slice(0, 1), 'own'],
])(
  'on %s an event goes into the phone’s main calendar, and keeps its alarm when it changes',
  async (system, calendars, target) => {
    // In the third case only the read-only 'holidays' is left, so a calendar has to be created,
    // whose id is 'own'.
    mockCalendars = calendars
    mockEvents = []
    Platform.OS = system as 'ios'
    const { calendar } = jest.requireActual('./index.ts') as { calendar: PhoneCalendar }
    const id = await calendar.save({ title: 'Polio', notes: '#1', ...times })
    await calendar.save({ title: 'Polio', notes: '#2', ...times }, id)
    // The array has to match in length too, so a second save that added another event would fail
    // here.
    expect(mockEvents).toMatchObject([{ calendar: target, alarms: [{ relativeOffset: 0 }] }])
    expect(await calendar.find(id)).toEqual({ id, title: 'Polio', notes: '#2', ...times })
    expect(await calendar.find('deleted')).toBeUndefined()
  },
)
