import { act, renderHook } from '@testing-library/react'
import { forgetAccount } from '@/services/account/leaving'
import { PagedList } from '@/stores/PagedList'
import { keptPages, usePages } from './usePages'

interface Entry {
  id: number
  isRead?: boolean
}

/** Gives each answer only at `flush()`. */
class Server {
  rows: Entry[]
  asked: number[] = []
  isBroken = false
  countsPages = true
  /** What it gives at most for one page. */
  most = 100
  private waiting: (() => void)[] = []

  constructor(count: number) {
    this.rows = Array.from({ length: count }, (_, index) => ({ id: index + 1 }))
  }

  ask = (page: number, wanted: number) => {
    this.asked.push(page)
    const size = Math.min(wanted, this.most)
    const records = this.rows.slice((page - 1) * size, page * size)
    const pages = this.countsPages ? Math.ceil(this.rows.length / size) : undefined
    const answer = this.isBroken ? { success: false } : { success: true, data: { records, pages } }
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

async function loaded(count: number, countsPages = true) {
  const server = new Server(count)
  server.countsPages = countsPages
  const list = new PagedList<Entry>(server.ask)
  void list.load()
  await server.flush()
  return { server, list }
}

const ids = (list: PagedList<Entry>) => list.rows.map(({ id }) => id)
const upTo = (last: number, ...without: number[]) =>
  Array.from({ length: last }, (_, index) => index + 1).filter((id) => !without.includes(id))

test('nothing is skipped after deletions, whatever is under way', async () => {
  const { server, list } = await loaded(35)
  server.remove(list, 3)
  await server.flush()
  expect(ids(list)).toEqual(upTo(11, 3))
  void list.more()
  server.remove(list, 5)
  await server.flush()
  void list.load()
  server.remove(list, 7)
  await server.flush()
  await server.readAll(list)
  expect(ids(list)).toEqual(upTo(35, 3, 5, 7))
})

test('a list that is read again is as long as it was, and goes on from there', async () => {
  const { server, list } = await loaded(45)
  for (const deed of [list.more, list.more, list.load]) {
    void deed()
    await server.flush()
  }
  expect([ids(list), server.asked]).toEqual([upTo(30), [1, 2, 3, 1]])
  server.most = 20
  void list.load()
  await server.flush()
  expect(ids(list)).toEqual(upTo(20))
  await server.readAll(list)
  expect([ids(list), server.asked]).toEqual([upTo(45), [1, 2, 3, 1, 1, 3, 4, 5]])
})

test('when the reading after a deletion fails, the next end of the list makes up for it', async () => {
  const { server, list } = await loaded(25)
  server.isBroken = true
  server.remove(list, 1)
  await server.flush()
  server.isBroken = false
  expect(list.state).toBe('ready')
  await server.readAll(list)
  expect(ids(list)).toEqual(upTo(25, 1))
})

test('an answer from before a change does not take it back', async () => {
  const { server, list } = await loaded(2)
  void list.load()
  server.rows = [{ id: 1, isRead: true }, { id: 2 }]
  void list.change(1, { isRead: true })
  await server.flush()
  expect(list.rows).toEqual(server.rows)
})

test('what is known to be empty shows no spinner while it is read again, and more comes only after that', async () => {
  const { server, list } = await loaded(0)
  void list.load()
  expect(list.state).toBe('ready')
  server.rows = new Server(25).rows
  await server.flush()
  void list.load()
  void list.more()
  await server.flush()
  expect([ids(list), list.state, server.asked]).toEqual([upTo(10), 'ready', [1, 1, 1]])
  void list.load(true)
  expect(list.state).toBe('loading')
})

test('who reaches the end while the rows are read again gets more right after that', async () => {
  const { server, list } = await loaded(25)
  void list.load()
  void list.more()
  await server.flush()
  await server.flush()
  expect([ids(list), server.asked]).toEqual([upTo(20), [1, 1, 2]])
})

test('when all that is shown is deleted, the rest comes up', async () => {
  const { server, list } = await loaded(11)
  for (const id of upTo(10)) server.remove(list, id)
  await server.flush()
  expect(ids(list)).toEqual([11])
  server.remove(list, 11)
  expect(list.isLoadingMore).toBe(true)
  await server.flush()
  expect([ids(list), list.hasMore, list.state]).toEqual([[], false, 'ready'])
})

test('a page of nothing but known rows reads on; a server that counts no pages is read to its end', async () => {
  const { server, list } = await loaded(25)
  server.rows = [...Array.from({ length: 10 }, (_, index) => ({ id: 101 + index })), ...server.rows]
  void list.more()
  await server.flush()
  await server.flush()
  expect([ids(list), server.asked]).toEqual([upTo(20), [1, 2, 3]])

  const plain = await loaded(25, false)
  await plain.server.readAll(plain.list)
  expect([ids(plain.list), plain.server.asked]).toEqual([upTo(25), [1, 2, 3, 4]])
})

test("another baby's rows never show for a moment; another period keeps the rows until its answer", async () => {
  const servers = { anna: new Server(25), ben: new Server(3) }
  const initialProps: { who: keyof typeof servers; period: number } = { who: 'anna', period: 1 }
  const { result, rerender } = renderHook(
    ({ who, period }) => usePages<Entry>((...page) => servers[who].ask(...page), who, period),
    { initialProps },
  )
  const list = result.current
  await act(() => servers.anna.flush())
  rerender({ who: 'anna', period: 2 })
  expect([list.rows.length, list.state]).toEqual([10, 'loading'])
  rerender({ who: 'ben', period: 2 })
  await act(() => servers.anna.flush())
  expect(ids(list)).toEqual([])
  await act(() => servers.ben.flush())
  expect(ids(list)).toEqual([1, 2, 3])
  servers.ben.isBroken = true
  rerender({ who: 'ben', period: 3 })
  // Pulling down meanwhile asks the same once more.
  void act(() => void list.load())
  await act(() => servers.ben.flush())
  expect([ids(list), list.state]).toEqual([[], 'failed'])
})

test('out of sight nothing is asked; back in sight the rows come once', async () => {
  const server = new Server(25)
  const initialProps = { period: 1, isShown: true }
  const { rerender } = renderHook(
    ({ period, isShown }) => usePages<Entry>(server.ask, 'anna', period, isShown),
    { initialProps },
  )
  for (const [period, isShown, asked] of [
    [1, false, 1],
    [2, false, 1],
    [2, true, 2],
  ] as const) {
    rerender({ period, isShown })
    await act(() => server.flush())
    expect(server.asked).toHaveLength(asked)
  }
})

test('rows that outlast their page leave with the account, also those that are still on their way', async () => {
  const server = new Server(3)
  const list = keptPages<Entry>(server.ask)
  void list.load()
  await server.flush()
  expect(ids(list)).toEqual([1, 2, 3])
  void list.load()
  forgetAccount()
  await server.flush()
  expect([ids(list), list.state]).toEqual([[], 'loading'])
})
