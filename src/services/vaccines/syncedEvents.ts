import { inOrder } from '@/platform/inOrder'
import { keyValue } from '@/platform/keyValue'
import { fields, number } from '../request/reading'
import type { VaccineRecord } from '../rest/vaccines'

/** What the phone remembers of its calendar: the event of each dose, and whether the first offer was answered. */
const EVENTS = 'vaccine_calendar_event_map'
const PROMPT = 'vaccine_calendar_first_prompt_done'

type RecordId = VaccineRecord['id']

function parse(stored: string | null): Record<string, string> {
  try {
    return fields(JSON.parse(stored ?? '')) ?? {}
  } catch {
    return {}
  }
}

/** Event ids by record id. */
export const readEvents = async () => parse(await keyValue.getItem(EVENTS))

/** Each change writes the whole map: one at a time. */
const change = inOrder()

/** Without an event id the record is forgotten. */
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
