import { keyValue } from '@/platform/keyValue'
import { taskQueue } from '@/platform/taskQueue'
import { fields, number } from '../request/readers'
import type { VaccineRecord } from '../rest/vaccines'

/** Storage keys: the calendar event of each dose, and whether the first offer was answered. */
const EVENTS = 'vaccine_calendar_event_map'
const PROMPT = 'vaccine_calendar_first_prompt_done'

type RecordId = VaccineRecord['id']

/** Ids of the calendar's events by record id. */
export async function readEvents(): Promise<Record<string, string>> {
  const stored = await keyValue.getItem(EVENTS)
  try {
    return fields(JSON.parse(stored ?? '')) ?? {}
  } catch {
    return {}
  }
}

/** Runs changes one after the other, since each writes the whole map. */
const change = taskQueue()

/** Stores the event of a record; without an event id the entry is removed. */
export const setEventIdForRecord = (recordId: RecordId, eventId?: string | null) =>
  change(async () => {
    const { [recordId]: _, ...others } = await readEvents()
    await keyValue.setItem(EVENTS, JSON.stringify(eventId ? { ...others, [recordId]: eventId } : others))
  })

export const getEventIdForRecord = async (recordId: RecordId) => (await readEvents())[recordId] ?? null

export async function getSyncedRecordIds() {
  const ids = Object.keys(await readEvents()).map(number)
  return new Set(ids.filter((id) => id !== undefined))
}

export const isFirstPromptDone = async () => (await keyValue.getItem(PROMPT)) === '1'
export const markFirstPromptDone = () => keyValue.setItem(PROMPT, '1')
