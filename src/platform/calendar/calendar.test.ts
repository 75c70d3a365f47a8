import { Platform } from 'react-native'
import type { PhoneCalendar } from './types'

class MockEvent {
  fields: any
  constructor(fields: object) {
    this.fields = { id: `${mockEvents.length + 1}`, ...fields }
  }
  get id() {
    return this.fields.id
  }
  get title() {
    return this.fields.title
  }
  get notes() {
    return this.fields.notes
  }
  get startDate() {
    return this.fields.startDate
  }
  get endDate() {
    return this.fields.endDate
  }
  async update(changes: object) {
    Object.assign(this.fields, changes)
  }
  async delete() {
    mockEvents.splice(mockEvents.indexOf(this), 1)
  }
}
class MockCalendar {
  allowsModifications = true
  id: string
  isPrimary: boolean
  constructor(id: string, isPrimary = false) {
    this.id = id
    this.isPrimary = isPrimary
  }
  async createEvent(fields: object) {
    const event = new MockEvent({ ...fields, calendar: this.id })
    mockEvents.push(event)
    return event
  }
}
const mockEvents: MockEvent[] = []
const mockCalendars: MockCalendar[] = []
let mockSystem = 'android'
const mockPhone = {
  ExpoCalendarEvent: MockEvent,
  ExpoCalendar: MockCalendar,
  ExpoCalendarAttendee: class {},
  ExpoCalendarReminder: class {},
  getCalendars: async () => [...mockCalendars],
  createCalendar: async () => {
    const made = new MockCalendar('own')
    mockCalendars.push(made)
    return made
  },
  listEvents: async () => [...mockEvents],
  // For a deleted event Android's native module gives null, while an iPhone's rejects.
  getEventById: async (id: string) => {
    const event = mockEvents.find((one) => one.id === id)
    if (event || mockSystem === 'android') return event ?? null
    throw Object.assign(new Error('gone'), { code: 'ERR_EVENT_NOT_FOUND' })
  },
}
jest.mock('../../../node_modules/expo-calendar/build/ExpoCalendar', () => ({
  __esModule: true,
  default: mockPhone,
}))

const times = { start: new Date(2027, 1, 24, 8), end: new Date(2027, 1, 24, 8, 30) }

test.each(['android', 'ios'])(
  '%s: an event is added, changed and removed, and then isn’t found',
  async (system) => {
    mockSystem = system
    mockEvents.length = 0
    mockCalendars.length = 0
    Platform.OS = system as 'ios'
    if (system === 'ios') mockCalendars.push(new MockCalendar('work'), new MockCalendar('home', true))
    const { calendar } = jest.requireActual('./index.ts') as { calendar: PhoneCalendar }

    const id = await calendar.save({ title: 'Polio', notes: '#1', ...times })
    expect(mockEvents[0].fields).toMatchObject({
      calendar: system === 'ios' ? 'home' : 'own',
      startDate: times.start.toISOString(),
      alarms: [{ relativeOffset: 0 }],
    })
    expect(await calendar.save({ title: 'Polio', notes: '#2', ...times }, id)).toBe(id)
    expect(await calendar.between(times.start, times.end)).toEqual([
      { id, title: 'Polio', notes: '#2', ...times },
    ])
    await calendar.remove(id)
    expect(await calendar.find(id)).toBeUndefined()
  },
)
