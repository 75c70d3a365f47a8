export interface EventFields {
  title: string
  notes: string
  start: Date
  end: Date
}

export interface CalendarEvent extends EventFields {
  id: string
}

/** The phone's own calendar, with the person's events among those of apps. All calls need the permission "calendar". */
export interface PhoneCalendar {
  /** Nothing when there is no such event; fails when that can't be told. */
  find(id: string): Promise<CalendarEvent | undefined>
  between(start: Date, end: Date): Promise<CalendarEvent[]>
  /** Changes the event of that id, else adds one that rings when it starts; gives the event's id. */
  save(event: EventFields, id?: string): Promise<string>
  remove(id: string): Promise<void>
}
