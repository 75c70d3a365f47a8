import { act, renderHook } from '@testing-library/react'
import { appEvents } from '@/config/events'
import { clearAccountData } from '@/services/account/accountData'
import { PagedList } from '@/stores/PagedList'
import { usePages } from './usePages'

jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({ isFocused: () => true }),
  useFocusEffect: (effect: () => void) => jest.requireActual('react').useEffect(effect, [effect]),
}))

beforeEach(clearAccountData)

interface Entry {
  id: number
  isRead?: boolean
}

/** Answers requests only at `flush()`. */
class Server {
  rows: Entry[]
  requestedPages: number[] = []
  isBroken = false
  countsPages = true
  maxPageSize = 100
  private waiting: (() => void)[] = []

  constructor(count: number) {
    this.rows = Array.from({ length: count }, (_, index) => ({ id: index + 1 }))
  }

  ask = (page: number, wanted: number) => {
    this.requestedPages.push(page)
    const size = Math.min(wanted, this.maxPageSize)
    const records = this.rows.slice((page - 1) * size, page * size)
    const pages = this.countsPages ? Math.ceil(this.rows.length / size) : undefined
    const total = this.countsPages ? this.rows.length : undefined
    const answer = this.isBroken ? { success: false } : { success: true, data: { records, pages, total } }
    return new Promise<any>((done) => this.waiting.push(() => done(answer)))
  }

  async flush() {
    for (const answer of this.waiting.splice(0)) answer()
    await new Promise((done) => setTimeout(done))
  }

  remove(list: PagedList<Entry>, id: number) {
    this.rows = this.rows.filter((row) => row.id !== id)
    void list.remove(id)
  }

  async readAll(list: PagedList<Entry>) {
    while (list.hasMore) {
      void list.more()
      await this.flush()
    }
  }
}

async function loadedList(count: number, countsPages = true) {
  const server = new Server(count)
  server.countsPages = countsPages
  const list = new PagedList<Entry>(server.ask)
  void list.load()
  await server.flush()
  return { server, list }
}

const ids = (list: PagedList<Entry>) => list.rows.map(({ id }) => id)
const idsUpTo = (last: number, ...without: number[]) =>
  Array.from({ length: last }, (_, index) => index + 1).filter((id) => !without.includes(id))

test.each([true, false])(
  'no row is skipped after deletions on this or another phone; the server counts its pages: %s',
  async (counts) => {
    const { server, list } = await loadedList(35, counts)
    server.remove(list, 3)
    void list.more()
    server.remove(list, 5)
    await server.flush()
    await server.flush()
    void list.load()
    server.remove(list, 7)
    await server.flush()
    // A list only notices another phone's deletions by the total number of rows.
    if (counts) server.rows = server.rows.filter(({ id }) => id !== 1 && id !== 2)
    await server.readAll(list)
    expect(ids(list)).toEqual(idsUpTo(35, 3, 5, 7, ...(counts ? [1, 2] : [])))
  },
)

test('a reload keeps the length of the list, and the next pages follow from there', async () => {
  const { server, list } = await loadedList(45)
  for (const request of [list.more, list.more, list.load]) {
    void request()
    await server.flush()
  }
  expect([ids(list), server.requestedPages]).toEqual([idsUpTo(30), [1, 2, 3, 1]])
  server.maxPageSize = 20
  void list.load()
  await server.flush()
  expect(ids(list)).toEqual(idsUpTo(20))
  await server.readAll(list)
  expect([ids(list), server.requestedPages]).toEqual([idsUpTo(45), [1, 2, 3, 1, 1, 3, 4, 5]])
})

test('an answer that is older than a change doesn’t undo it', async () => {
  const { server, list } = await loadedList(2)
  void list.load()
  server.rows = [{ id: 1, isRead: true }, { id: 2 }]
  void list.change(1, { isRead: true })
  await server.flush()
  expect(list.rows).toEqual(server.rows)
})

test('a list that was empty shows no spinner while it reloads, and a further page comes only after that', async () => {
  const { server, list } = await loadedList(0)
  void list.load()
  expect(list.state).toBe('ready')
  server.rows = new Server(25).rows
  await server.flush()
  void list.load()
  void list.more()
  await server.flush()
  expect([ids(list), list.state, server.requestedPages]).toEqual([idsUpTo(10), 'ready', [1, 1, 1]])
  void list.load(true)
  expect(list.state).toBe('loading')
})

test('a page that is asked for during a reload comes right after it', async () => {
  const { server, list } = await loadedList(25)
  void list.load()
  void list.more()
  await server.flush()
  await server.flush()
  expect([ids(list), server.requestedPages]).toEqual([idsUpTo(20), [1, 1, 2]])
})

test('a row that comes twice in one answer is listed once', async () => {
  const answer = { success: true, data: { records: [{ id: 1 }, { id: 1 }], pages: 1 } }
  const list = new PagedList<Entry>(async () => answer)
  await list.load()
  expect(list.rows).toEqual([{ id: 1 }])
})

test('a page of only known rows is followed by the next one, and a server needn’t count its pages', async () => {
  const { server, list } = await loadedList(25)
  server.rows = [...Array.from({ length: 10 }, (_, index) => ({ id: 101 + index })), ...server.rows]
  void list.more()
  await server.flush()
  await server.flush()
  expect([ids(list), server.requestedPages]).toEqual([idsUpTo(20), [1, 2, 3]])

  const plain = await loadedList(25, false)
  await plain.server.readAll(plain.list)
  expect([ids(plain.list), plain.server.requestedPages]).toEqual([idsUpTo(25), [1, 2, 3, 4]])
})

interface Visit {
  who: 'anna' | 'ben'
  period?: number
  isShown?: boolean
}

function open(initialProps: Visit) {
  const servers = { anna: new Server(25), ben: new Server(3) }
  const babies = { anna: 1, ben: 2 }
  const page = renderHook(
    ({ who, period, isShown }: Visit) => {
      const { ask } = servers[who]
      return usePages<Entry>({ kind: 'feeding', ask, whose: babies[who], which: period, isShown })
    },
    { initialProps },
  )
  const flush = () => act(() => Promise.all(Object.values(servers).map((server) => server.flush())))
  return { ...page, list: page.result.current, servers, flush }
}

test("another baby's rows never show for a moment; another period keeps the rows until its answer", async () => {
  const { list, rerender, servers, flush } = open({ who: 'anna', period: 1 })
  await flush()
  rerender({ who: 'anna', period: 2 })
  expect([list.rows.length, list.state]).toEqual([10, 'loading'])
  rerender({ who: 'ben', period: 2 })
  expect(ids(list)).toEqual([])
  await flush()
  expect(ids(list)).toEqual([1, 2, 3])
  servers.ben.isBroken = true
  rerender({ who: 'ben', period: 3 })
  // Pulling down meanwhile sends the same request again.
  void act(() => void list.load())
  await flush()
  expect([ids(list), list.state]).toEqual([[], 'failed'])
})

test('a hidden list requests nothing; shown again, it loads once', async () => {
  const { rerender, servers, flush } = open({ who: 'anna', period: 1 })
  for (const [period, isShown, requests] of [
    [1, false, 1],
    [2, false, 1],
    [2, true, 2],
  ] as const) {
    rerender({ who: 'anna', period, isShown })
    await flush()
    expect(servers.anna.requestedPages).toHaveLength(requests)
  }
})

test('the next visit begins with the rows of the last one, but not with those of another baby, period or account', async () => {
  const visit = async (shown: Visit) => {
    const { list, flush, unmount } = open(shown)
    const rowsAtOpening = ids(list).length
    await flush()
    unmount()
    return rowsAtOpening
  }
  const counts: number[] = []
  for (const shown of [
    { who: 'ben' },
    { who: 'ben' },
    { who: 'ben', period: 2 },
    { who: 'anna', period: 2 },
  ] as const)
    counts.push(await visit(shown))
  clearAccountData()
  expect([...counts, await visit({ who: 'anna', period: 2 })]).toEqual([0, 3, 0, 0, 0])
})

test('old rows disappear when a form has saved a record, and also when the list can’t be loaded again', async () => {
  const { list, flush, servers } = open({ who: 'ben' })
  await flush()
  act(() => appEvents.emit('recorded', 'feeding'))
  expect([list.rows, list.state]).toEqual([[], 'loading'])
  const comeBack = async () => {
    act(() => appEvents.emit('lateAnswer'))
    await flush()
  }
  await comeBack()
  expect(ids(list)).toEqual([1, 2, 3])
  servers.ben.isBroken = true
  await comeBack()
  expect([list.rows, list.state]).toEqual([[], 'failed'])
})
