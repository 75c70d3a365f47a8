/*
 * Runs the request calls against a small fake server inside `window.fetch`, to check what is
 * stored and what the caller is told when answers get lost. A test puts the fate of the coming
 * requests into `ways` and the stored records into `entries`, then compares the outcome. Every
 * request uses up one of `ways`, a GET that only looks included, so the order of the two must
 * match. The last test works on a record in memory instead.
 */
import { globals } from '@/config/globals'
import { navigation } from '../navigation'
import { callsTo } from './calls'
import { saveMerged } from './saveMerged'
import type { Look } from './types'

interface Entry {
  id: number
  name: string
}
/**
 * What happens to the next requests, in this order; all later ones are "fine". "late": it is carried out, but its
 * answer gets lost. "lost": it never arrives. "silent": the same, after ten seconds. "refuses": the server answers with
 * code 500.
 */
type Way = 'fine' | 'late' | 'lost' | 'silent' | 'refuses'

/**
 * `carryOut` gives this code for an entry that is missing or named "last". It has to be above 0
 * and outside `AMBIGUOUS_CODES`, or a second DELETE wouldn't count as done.
 */
const GONE = 4
const TAKEN = 7
let ways: Way[]
let entries: Entry[]
let methods: string[]
let now: number
let nextId: number

function carryOut(method: string, id: number, name: string) {
  if (method === 'GET') return { code: 200, data: entries }
  const known = entries.find((entry) => entry.id === id)
  if (method === 'POST') {
    if (name === 'only' && entries.some((entry) => entry.name === name)) return { code: TAKEN }
    // Entries of the same name differ in `id`, which lets a look-up tell a new one from one that
    // was there before.
    entries = [...entries, { id: nextId++, name }]
  } else if (!known || known.name === 'last') return { code: GONE }
  else if (method === 'PUT') known.name = name
  else entries = entries.filter((entry) => entry !== known)
  return { code: 200, data: {} }
}

beforeEach(() => {
  ways = []
  entries = []
  methods = []
  now = 1_000_000
  nextId = 1
  globals.token = 'token'
  // `openChanges` outlives a test, but a change matches just within its own session, so a new
  // number keeps leftovers out.
  globals.session += 1
  jest.spyOn(Date, 'now').mockImplementation(() => now)
  jest.spyOn(navigation, 'routes').mockReturnValue([{ key: 'form', name: 'Form' }])
  window.fetch = jest.fn(async (url: string, { method, body }: { method: string; body?: string }) => {
    const way = ways.shift() ?? 'fine'
    methods.push(method)
    // Ten seconds go past `RESEND_PERIOD`, so nothing is sent again afterwards.
    if (way === 'silent') now += 10_000
    if (way === 'silent' || way === 'lost') throw new Error('No network')
    const answer =
      way === 'refuses'
        ? { code: 500 }
        : carryOut(method, Number.parseInt(url.split('/').pop() ?? '', 10), body && JSON.parse(body).data)
    if (way === 'late') throw new Error('The connection broke')
    // Even a refusal has HTTP status 200, so code 500 counts as an answer and not as a lost
    // request. The copy keeps a later PUT, which changes an entry in place, from altering an
    // answer already given.
    return { ok: true, status: 200, json: async () => structuredClone(answer) }
  }) as never
})
afterEach(() => jest.restoreAllMocks())

const call = callsTo('things/')
const list = () => call('GET') as Promise<{ success: boolean; data?: Entry[] }>
const remove = (id: number) => call('DELETE', String(id))
const lookFor = (name: string, others?: Partial<Look<Entry[], Entry>>): Look<Entry[], Entry> => ({
  look: list,
  find: (all) => all.find((one) => one.name === name),
  ...others,
})
/**
 * With `hasTwins` the list is fetched before the POST, and once more after a lost POST. An
 * addition thus takes up to three of `ways`: GET, POST, GET.
 */
const add = (name: string) =>
  call('POST', '', name, lookFor(name, { hasTwins: true, remove: ({ id }) => remove(id) }))
const names = () => entries.map(({ name }) => name)

// The columns are the ways, the names added one after the other, whether each addition succeeded,
// and the names stored at the end. In the row with "b" and "a", "b" is stored, but its answer and
// the look-up are lost. The next try finds "b", deletes it since the same page now sends another
// name, and adds "a".
test.each<[string, Way[], string[], boolean[], string[]]>([
  ['done, though the answer was lost', ['fine', 'late'], ['a'], [true], ['a']],
  ['done, which only the next try finds out', ['fine', 'late', 'lost'], ['a', 'a'], [false, true], ['a']],
  [
    'done, which only the third try finds out',
    ['fine', 'late', 'lost', 'lost'],
    ['a', 'a', 'a'],
    [false, false, true],
    ['a'],
  ],
  ['lost on its way', ['fine', 'lost'], ['a', 'a'], [false, true], ['a']],
  ['refused', ['fine', 'refuses'], ['a', 'a'], [false, true], ['a']],
  ['never sent, since the check before it failed', ['lost'], ['a', 'a'], [false, true], ['a']],
  ['corrected on its page before the next try', ['fine', 'late', 'lost'], ['b', 'a'], [false, true], ['a']],
  [
    'a second entry of the same name, lost on its way',
    ['fine', 'fine', 'fine', 'lost'],
    ['a', 'a'],
    [true, false],
    ['a'],
  ],
  [
    'a second entry of the same name, whose answer was lost',
    ['fine', 'fine', 'fine', 'late'],
    ['a', 'a'],
    [true, true],
    ['a', 'a'],
  ],
])('an addition that was %s', async (_name, given, presses, results, stored) => {
  ways = given
  const answers = []
  for (const name of presses) answers.push((await add(name)).success)
  expect([answers, names()]).toEqual([results, stored])
})

test('after an unclear failure another page also checks first, but doesn’t replace an entry that it hasn’t added', async () => {
  ways = ['fine', 'late', 'lost']
  expect((await add('a')).success).toBe(false)
  jest.mocked(navigation.routes).mockReturnValue([{ key: 'other', name: 'Form' }])
  await add('b')
  expect(names()).toEqual(['a', 'b'])
  // The same body matches the open change from another page too, so the look-up finds "a" and no
  // second POST goes out.
  expect((await add('a')).success).toBe(true)
  expect(names()).toEqual(['a', 'b'])
})

// Without a `Look`, the second answer decides: after a lost DELETE code 4 means that the first one
// worked, and after a lost POST code 7 does, since the call names `TAKEN`. A first answer that
// arrives is taken as it is, so deleting the unknown entry 9 fails with the same code 4.
test.each<[string, Way[], () => Promise<{ success: boolean; code?: number }>, object, string[]]>([
  ['a change is sent again', ['lost'], () => call('PUT', '1', 'b'), { success: true }, ['b', 'last']],
  [
    'a refused change isn’t sent again',
    ['refuses'],
    () => call('PUT', '1', 'b'),
    { code: 500 },
    ['a', 'last'],
  ],
  [
    'an entry that is missing at the second try counts as deleted',
    ['late'],
    () => remove(1),
    { success: true },
    ['last'],
  ],
  [
    'a refusal with code 500 doesn’t count as deleted',
    ['lost', 'refuses'],
    () => remove(1),
    { code: 500 },
    ['a', 'last'],
  ],
  ['an unknown entry doesn’t count as deleted', [], () => remove(9), { code: GONE }, ['a', 'last']],
  [
    'with a `Look`, a lost refusal doesn’t count as deleted',
    ['late'],
    () => call('DELETE', '2', undefined, { look: list, find: (all) => all.every(({ id }) => id !== 2) }),
    { success: false },
    ['a', 'last'],
  ],
  [
    'a name that is taken at the second try was added by the first',
    ['late'],
    () => call('POST', '', 'only', TAKEN),
    { success: true },
    ['a', 'last', 'only'],
  ],
  [
    'a request with `fail` isn’t sent twice',
    ['late'],
    () => call('POST', '', 'b', 'fail'),
    { code: 0 },
    ['a', 'last', 'b'],
  ],
])('%s', async (_name, given, send, answer, stored) => {
  entries = [
    { id: 1, name: 'a' },
    { id: 2, name: 'last' },
  ]
  nextId = 3
  ways = given
  expect(await send()).toMatchObject(answer)
  expect(names()).toEqual(stored)
})

test('after a long timeout the failure is reported, and the next try finds out what has happened', async () => {
  entries = [{ id: 1, name: 'a' }]
  for (const send of [
    () => call('PUT', '1', 'b'),
    () => remove(1),
    () => call('POST', '', 'b', lookFor('b')),
  ]) {
    methods = []
    ways = ['silent']
    expect((await send()).success).toBe(false)
    expect(methods).toHaveLength(1)
  }
  // The server has carried out the deletion after all.
  entries = []
  // The deletion is still open, so this try sends it again, and code 4 now counts as success.
  expect((await remove(1)).success).toBe(true)
})

test('a repeated older change doesn’t overwrite a newer one', async () => {
  entries = [{ id: 1, name: '' }]
  ways = ['lost']
  // Both paths are the same up to the "?", so they share a queue: "on" is lost and sent again
  // before "off" goes out. Side by side, the repeated "on" could come last.
  await Promise.all([call('PUT', '1?open=true', 'on'), call('PUT', '1?open=false', 'off')])
  expect(names()).toEqual(['off'])
})

test('a request under way when its session ends is completed; waiting ones aren’t sent', async () => {
  entries = [{ id: 1, name: '' }]
  const last = callsTo('things/', { Authorization: 'token' })
  const answers = [last('PUT', '1', 'a'), last('PUT', '1', 'b')]
  globals.session += 1
  expect(await Promise.all(answers)).toMatchObject([{ isStale: true }, { isStale: true }])
  expect(names()).toEqual(['a'])
})

test('an addition that is still checking when its session ends is never sent', async () => {
  const answer = add('a')
  globals.session += 1
  expect(await answer).toMatchObject({ success: false, isStale: true })
  expect(names()).toEqual([])
})

test('open changes of one session don’t affect the next', async () => {
  ways = ['fine', 'late', 'lost']
  await add('a')
  globals.session += 1
  entries = []
  methods = []
  await add('a')
  // An open change taken over from the old session would put another GET in front, to settle it.
  expect(methods).toEqual(['GET', 'POST'])
})

test('saving a whole record keeps changes that others have made since it was opened', async () => {
  let record = { name: 'a', icon: 'x', members: [1, 2, 3] }
  const load = async () => ({ success: true, data: record })
  const save = async (data: typeof record) => {
    record = data
    return { success: true }
  }
  const was = record
  record = { name: 'a', icon: 'y', members: [2, 3, 4] }
  // The second save has to start from what the first one stored, or "b" and 5 would be lost. Of
  // the members, 1 stays out because others removed it and neither save added it, 3 goes with the
  // first save, 4 came from others, and 5 and 6 are new in the two saves.
  await Promise.all([
    saveMerged('thing', { was, is: { ...was, name: 'b', members: [1, 2, 5] }, load, save }),
    saveMerged('thing', { was, is: { ...was, members: [1, 2, 3, 6] }, load, save }),
  ])
  expect(record).toEqual({ name: 'b', icon: 'y', members: [2, 4, 5, 6] })
  const lost = { success: false, code: 0 }
  expect(await saveMerged('thing', { was, is: was, load: async () => lost, save })).toEqual(lost)
})
