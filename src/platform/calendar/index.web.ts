import { statusOf } from '../permissions/browserPhone'
import type { EventFields, PhoneCalendar } from './types'

/** The sandbox's own page shows what stands here, and changes it. */
const KEY = 'phone.calendar'

interface Kept extends Omit<EventFields, 'start' | 'end'> {
  id: string
  /** Moments as texts. */
  start: string
  end: string
}

function events(): Kept[] {
  if (statusOf('calendar') !== 'granted') throw new Error('The calendar may not be used.')
  return JSON.parse(localStorage.getItem(KEY) ?? '[]')
}
/** Never that of an event that was removed. */
const newId = () => `${Date.now()}-${Math.random().toString(36).slice(2)}`
const keep = (all: Kept[]) => localStorage.setItem(KEY, JSON.stringify(all))

export const calendar: PhoneCalendar = {
  find: async (id) => events().find((event) => event.id === id),
  between: async (start, end) =>
    events().filter((event) => new Date(event.start) <= end && new Date(event.end) >= start),
  async save({ title, notes, start, end }, id) {
    const all = events()
    const event = { title, notes, start: start.toISOString(), end: end.toISOString() }
    const known = all.find((one) => one.id === id)
    if (id && !known) throw new Error('There is no such event.')
    const saved = { id: known?.id ?? newId(), ...event }
    keep([...all.filter((one) => one !== known), saved])
    return saved.id
  },
  remove: async (id) => keep(events().filter((event) => event.id !== id)),
}
