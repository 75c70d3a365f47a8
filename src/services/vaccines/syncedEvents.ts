import { keyValue } from '@/platform/keyValue'
import { taskQueue } from '@/platform/taskQueue'
import { fields, number } from '../request/readers'
import type { VaccineRecord } from '../rest/vaccines'

/** Storage keys: the calendar event of each dose, how the app wrote it, and whether the first offer was answered. */
const EVENTS = 'vaccine_calendar_event_map'
const WRITTEN = 'vaccine_calendar_written'
const PROMPT = 'vaccine_calendar_first_prompt_done'

type RecordId = VaccineRecord['id']

/** An event as the app wrote it: this tells whether the plan has changed since, or somebody has edited the event. */
export interface Written {
  babyId: number
  /** Day on which the dose was due. */
  day: string
  title: string
  /** In milliseconds. */
  start: number
}

/** Reads a stored map, whose keys are record ids. */
async function read<T>(key: string): Promise<Record<string, T>> {
  const stored = await keyValue.getItem(key)
  try {
    return fields(JSON.parse(stored ?? '')) ?? {}
  } catch {
    return {}
  }
}
export const readEvents = () => read<string>(EVENTS)
/** Events that earlier versions of the app wrote are missing here. */
export const readWritten = () => read<Written>(WRITTEN)

async function put(key: string, recordId: RecordId, value: unknown) {
  const { [recordId]: _, ...others } = await read(key)
  await keyValue.setItem(key, JSON.stringify(value ? { ...others, [recordId]: value } : others))
}

/** Runs changes one after the other, since each writes a whole map. */
const change = taskQueue()

/** Stores the event of a record; without an event id the entry is removed. */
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
