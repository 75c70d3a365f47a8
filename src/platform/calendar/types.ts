export interface EventFields {
  title: string
  notes: string
  start: Date
  end: Date
}

export interface CalendarEvent extends EventFields {
  id: string
}

/** The phone's calendar, with the events of the user and of all apps. All calls need the permission "calendar". */
export interface PhoneCalendar {
  /** Undefined when there is no such event, or the calendar can't be read. */
  find(id: string): Promise<CalendarEvent | undefined>
  between(start: Date, end: Date): Promise<CalendarEvent[]>
  /** Changes the event with this id, or adds one with an alarm at its start. Resolves with the event's id. */
  save(event: EventFields, id?: string): Promise<string>
  remove(id: string): Promise<void>
}
