/*
 * Checks that doses and calendar events stay matched through changes, deletions, failures and
 * simultaneous calls. Two stores in `localStorage` matter: the phone's calendar and the map from
 * record ids to event ids. The tests let them disagree on purpose, since the code must then rely
 * on the mark in an event's notes. `beforeEach` empties both and grants the permission, without
 * which nothing is written.
 */
import { setLocale } from '@/config/i18n/translate'
import { calendar } from '@/platform/calendar'
import type { VaccineRecord } from '../rest/vaccines'
import { getPendingRecordsWithinMonths } from './plan'
import { getSyncedRecordIds } from './syncedEvents'
import { addRecordsToCalendar, removeRecordFromCalendar } from './vaccineCalendar'

/**
 * Repeated here because the key and the prefix aren't exported. Phones already hold both, so a
 * changed value in the code should fail these tests.
 */
const EVENTS = 'vaccine_calendar_event_map'
const PREFIX = '来自塔维米疫苗接种提醒'

const dose = (id: number, changes: Partial<VaccineRecord> = {}): VaccineRecord => ({
  id,
  vaccineName: '乙肝疫苗',
  doseLabel: '',
  vaccineType: 1,
  description: '',
  status: 0,
  recommendedDate: '2025-03-10',
  injectionDate: '',
  injectionMethod: '',
  remark: '',
  ...changes,
})

const read = (key: string) => JSON.parse(localStorage.getItem(key) ?? 'null')
const events = (): { id: string; title: string; notes: string; start: string }[] =>
  read('phone.calendar') ?? []
/** Fills the calendar with events on the day of the doses. */
const fillCalendar = (...entries: { id: string; title?: string; notes?: string }[]) =>
  localStorage.setItem(
    'phone.calendar',
    JSON.stringify(
      entries.map((entry) => ({
        title: '',
        notes: '',
        start: new Date(2025, 2, 10, 8).toISOString(),
        end: new Date(2025, 2, 10, 9).toISOString(),
        ...entry,
      })),
    ),
  )
const allow = (calendar: string) => localStorage.setItem('phone.permissions', JSON.stringify({ calendar }))

beforeEach(() => {
  setLocale('zh')
  localStorage.clear()
  allow('granted')
})
afterEach(() => {
  setLocale('en')
  jest.restoreAllMocks()
})

test('a dose gets an event at eight on its day, which moves with it and is created again after a deletion', async () => {
  const full = dose(12, { doseLabel: '第2剂', injectionMethod: '口服', description: '预防乙肝' })
  // The ids 12 and 123 share their first digits: a mark has to be compared as a whole number, or
  // one dose would take the other's event.
  expect(await addRecordsToCalendar([full, dose(123)], '小满')).toEqual({ success: 2, failed: 0 })
  const [first, second] = events()
  expect(first).toMatchObject({
    title: '小满 · 乙肝疫苗 第2剂',
    notes: `${PREFIX} · #12\n接种方式：口服\n预防乙肝`,
    start: new Date(2025, 2, 10, 8).toISOString(),
  })
  expect(second).toMatchObject({ title: '小满 · 乙肝疫苗', notes: `${PREFIX} · #123` })
  expect(await getSyncedRecordIds()).toEqual(new Set([12, 123]))

  // The stored id leads to the event although it lies on another day, so it is moved instead of
  // written twice.
  await addRecordsToCalendar([{ ...full, recommendedDate: '2025-04-01' }, dose(123)], '小满')
  expect(events().find(({ id }) => id === first.id)?.start).toBe(new Date(2025, 3, 1, 8).toISOString())
  expect(events()).toHaveLength(2)

  // The map still names the deleted event. `storedEvent` doesn't find it, drops the entry, and a
  // new event is saved.
  localStorage.setItem('phone.calendar', '[]')
  await addRecordsToCalendar([full], '小满')
  expect(events().map(({ notes }) => notes.split('\n')[0])).toEqual([`${PREFIX} · #12`])
})

test('events of others are neither changed nor removed, whatever id is stored', async () => {
  const own = [
    { id: 'a', title: '小满 · 乙肝疫苗', notes: 'Bring the booklet, #7' },
    { id: 'b', title: 'Dentist' },
    { id: 'c', title: '小满 · 乙肝疫苗', notes: `${PREFIX} · #8` },
  ]
  fillCalendar(...own)
  // Each id is a trap. Record 7 points to the dentist, which has no prefix, so the entry is
  // dropped. Event "a" has the right title but no prefix, and "c" belongs to record 8, so a fourth
  // event is created.
  localStorage.setItem(EVENTS, JSON.stringify({ 7: 'b', 8: 'c', 9: 'a' }))
  await addRecordsToCalendar([dose(7)], '小满')
  expect(events().slice(0, 3)).toMatchObject(own)
  expect(events()).toHaveLength(4)
  // Event "a" isn't the app's, so only the entry for record 9 goes, and that counts as success.
  expect(await removeRecordFromCalendar(9)).toBe(true)
  expect(events()).toHaveLength(4)
  expect(await getSyncedRecordIds()).toEqual(new Set([7, 8]))
})

test('an event of an earlier installation is reused, and its duplicates are removed', async () => {
  fillCalendar(
    { id: 'a', notes: `${PREFIX} · #7` },
    { id: 'b', notes: `${PREFIX} · #7` },
    { id: 'c', notes: `${PREFIX} · #70` },
  )
  // Nothing is stored, so the events are found by their mark on the dose's day. The first, "a", is
  // updated and "b" is removed as a copy; "c" is marked 70, not 7.
  await addRecordsToCalendar([dose(7)], '小满')
  expect(
    events()
      .map(({ id }) => id)
      .sort(),
  ).toEqual(['a', 'c'])
})

test('a failed save is tried once more; only written doses count as successes', async () => {
  await addRecordsToCalendar([dose(7)], '小满')
  // Only the first attempt fails. The event is then looked up by its mark and saved under the same
  // id, which leaves a single one.
  const save = jest.spyOn(calendar, 'save').mockRejectedValueOnce(new Error('gone'))
  expect(await addRecordsToCalendar([dose(7)], '小满')).toEqual({ success: 1, failed: 0 })
  expect(events()).toHaveLength(1)
  save.mockRejectedValue(new Error('full'))
  const all = [dose(7), dose(8), dose(9, { recommendedDate: '' }), dose(10, { status: 1 })]
  expect(await addRecordsToCalendar(all, '小满')).toEqual({ success: 0, failed: 4 })
  // Two calls for the retry above, two for dose 7, whose known event allows a second attempt, and
  // one for dose 8, which has none. Doses 9 and 10 get no event, for want of a date and for not
  // being pending, so they never reach `save`.
  expect(save).toHaveBeenCalledTimes(5)
})

test('the id of an event that couldn’t be removed is kept', async () => {
  await addRecordsToCalendar([dose(7)], '小满')
  jest.spyOn(calendar, 'remove').mockRejectedValueOnce(new Error('busy'))
  expect(await removeRecordFromCalendar(7)).toBe(false)
  // Without the permission the removal stops before it looks at the calendar, so the entry
  // survives for a later attempt.
  allow('blocked')
  expect(await removeRecordFromCalendar(7)).toBe(false)
  expect(await getSyncedRecordIds()).toEqual(new Set([7]))
  allow('granted')
  expect(await removeRecordFromCalendar(7)).toBe(true)
  expect([events(), await getSyncedRecordIds()]).toEqual([[], new Set()])
})

test('simultaneous calls are all carried out', async () => {
  // The names differ so that the titles do: a call may take over an event of the app with the same
  // title whose id isn't stored yet.
  const records = [1, 2, 3, 4].map((id) => dose(id, { vaccineName: `${id}` }))
  // Each change rewrites the whole map, so without the queue one call could overwrite another's
  // entry.
  await Promise.all(records.map((record) => addRecordsToCalendar([record], '小满')))
  expect(await getSyncedRecordIds()).toEqual(new Set([1, 2, 3, 4]))
  await Promise.all(records.map(({ id }) => removeRecordFromCalendar(id)))
  expect(events()).toEqual([])
})

test('doses are offered if they are due within half a year from today', () => {
  // Late in the evening, a dose due today must still count, as days are compared from their start.
  jest.useFakeTimers({ now: new Date(2025, 2, 10, 21) })
  // The ids are the positions in this list. The last day is 10 September, six months on, and is
  // included; 31 April doesn't exist and is left out like the empty date.
  const days = ['2025-03-09', '2025-03-10', '2025-09-10', '2025-09-11', '2025-04-31', '']
  const records = days.map((recommendedDate, id) => dose(id, { recommendedDate }))
  const stage = { ageMonths: 0, ageStageLabel: '', currentStage: false }
  const plan = [{ ...stage, records: [...records, dose(9, { status: 1 })] }]
  expect(getPendingRecordsWithinMonths(plan).map(({ id }) => id)).toEqual([1, 2])
  jest.useRealTimers()
})
