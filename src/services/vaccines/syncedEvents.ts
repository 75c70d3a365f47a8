import { keyValue } from '@/platform/keyValue'
import { taskQueue } from '@/platform/taskQueue'
import { fields, number } from '../request/readers'
import type { VaccineRecord } from '../rest/vaccines'

/** What the phone remembers of its calendar: the event of each dose, how it was written, and the first offer's answer. */
const EVENTS = 'vaccine_calendar_event_map'
const WRITTEN = 'vaccine_calendar_written'
const PROMPT = 'vaccine_calendar_first_prompt_done'

type RecordId = VaccineRecord['id']

/** How the app wrote an event: by this it tells a plan that has changed from an event that somebody changed. */
export interface Written {
  babyId: number
  /** On which the dose was due. */
  day: string
  title: string
  /** In milliseconds. */
  start: number
}

/** Entries by record id. */
async function read<T>(key: string): Promise<Record<string, T>> {
  const stored = await keyValue.getItem(key)
  try {
    return fields(JSON.parse(stored ?? '')) ?? {}
  } catch {
    return {}
  }
}
export const readEvents = () => read<string>(EVENTS)
/** Events of earlier versions are missing here. */
export const readWritten = () => read<Written>(WRITTEN)

async function put(key: string, recordId: RecordId, value: unknown) {
  const { [recordId]: _, ...others } = await read(key)
  await keyValue.setItem(key, JSON.stringify(value ? { ...others, [recordId]: value } : others))
}

/** Each change writes the whole map: one at a time. */
const change = taskQueue()

/** Without an event id the record is forgotten. */
export const setEventIdForRecord = (recordId: RecordId, eventId?: string | null, written?: Written) =>
  change(async () => {
    await put(EVENTS, recordId, eventId)
    await put(WRITTEN, recordId, written)
  })

export const getEventIdForRecord = async (recordId: RecordId) => (await readEvents())[recordId] ?? null

export async function getSyncedRecordIds() {
  const ids = Object.keys(await readEvents()).map(number)
  return new Set(ids.filter((id) => id !== undefined))
}

export const isFirstPromptDone = async () => (await keyValue.getItem(PROMPT)) === '1'
export const markFirstPromptDone = () => keyValue.setItem(PROMPT, '1')
