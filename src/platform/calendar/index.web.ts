/*
 * Keeps the simulated phone's events as one JSON list in localStorage. Each change reads the whole
 * list through `events`, which demands the permission, and writes it back through `keep`.
 */
import { statusOf } from '../browser/systemSettings'
import type { CalendarEvent, PhoneCalendar } from './types'

/** localStorage key of the events, which the sandbox's page can show and change. */
const KEY = 'phone.calendar'

function events(): CalendarEvent[] {
  if (statusOf('calendar') !== 'granted') throw new Error('There is no permission to use the calendar.')
  // JSON holds dates as strings, so the reviver makes `Date` objects of `start` and `end` again.
  return JSON.parse(localStorage.getItem(KEY) ?? '[]', (name, value) =>
    name === 'start' || name === 'end' ? new Date(value) : value,
  )
}
/** Never repeats the id of a deleted event. */
const newId = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`
const keep = (all: CalendarEvent[]) => localStorage.setItem(KEY, JSON.stringify(all))

export const calendar: PhoneCalendar = {
  // Checks the permission first, since `events` would throw and `find` has to give undefined
  // instead.
  find: async (id) =>
    statusOf('calendar') === 'granted' ? events().find((event) => event.id === id) : undefined,
  // Both limits count: an event that ends exactly at `start` is included.
  between: async (start, end) => events().filter((event) => event.start <= end && event.end >= start),
  async save({ title, notes, start, end }, id) {
    const all = events()
    if (id && !all.some((event) => event.id === id)) throw new Error('There is no such event.')
    const saved = { id: id ?? newId(), title, notes, start, end }
    keep([...all.filter((event) => event.id !== id), saved])
    return saved.id
  },
  remove: async (id) => keep(events().filter((event) => event.id !== id)),
}
