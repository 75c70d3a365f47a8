/*
 * Saves a small sample store and restores it into a fresh one, checking what reaches
 * `localStorage` under the name the store was given in `initCache`. `saveStores` writes without
 * waiting for a timer, while the last test moves the fake clock to see the delayed writes. Damaged
 * text, left-out properties and a full storage are covered in between.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { keyValue } from '@/platform/keyValue'
import { initCache, saveStores } from './persistence'

class Sample {
  /**
   * Names the kind of each saved field; `own` is missing here and so keeps its initial value in a
   * later run.
   */
  readonly persisted = { data: 'list', active: 'object', ranks: 'map', current: 'value' } as const
  data: { id: number; open?: () => string }[] = []
  active: { id: number } | undefined = undefined
  ranks = new Map<string, { state: number }>()
  current = 0
  own = 'not saved'

  constructor() {
    makeAutoObservable(this, { persisted: false }, { autoBind: true })
  }
  /**
   * JSON drops functions, so they are put back on the records once these are loaded.
   */
  restored() {
    for (const entry of this.data) entry.open = () => `open ${entry.id}`
  }
}

beforeEach(() => {
  localStorage.clear()
  jest.useFakeTimers()
  jest.spyOn(console, 'warn').mockImplementation(() => {})
})
afterEach(() => jest.useRealTimers())

test('a later run restores every field, including functions of its records', async () => {
  const first = new Sample()
  await initCache({ homes: first })
  await saveStores()
  // Nothing has changed since loading, so nothing is written.
  expect(localStorage.getItem('homes')).toBeNull()

  runInAction(() => {
    first.data = [{ id: 7, open: () => '' }]
    first.active = { id: 7 }
    first.ranks.set('A', { state: 2 })
    first.current = 7
    first.own = 'changed'
  })
  await saveStores()

  const second = new Sample()
  await initCache({ homes: second })
  // Going through JSON removes `open` from both sides; it is checked separately below.
  expect(JSON.parse(JSON.stringify(second))).toEqual(
    JSON.parse(JSON.stringify({ ...first, own: 'not saved' })),
  )
  expect(second.ranks.get('A')).toEqual({ state: 2 })
  expect(second.data[0].open?.()).toBe('open 7')
})

test.each([
  ['no JSON', '{"data":['],
  ['another kind of value', '[1,2]'],
  ['fields of the wrong kind', '{"data":{"0":1},"active":3,"ranks":[],"current":"x"}'],
])(
  'damaged storage (%s) leaves the initial values and is replaced by the next change',
  async (_name, text) => {
    localStorage.setItem('deviceList', text)
    const store = new Sample()
    await initCache({ deviceList: store })
    expect([store.data, store.active, store.ranks.size, store.current]).toEqual([[], undefined, 0, 0])
    store.current = 5
    await saveStores()
    // The whole store is written again; `active` is undefined, which JSON leaves out.
    expect(JSON.parse(localStorage.getItem('deviceList')!)).toEqual({ data: [], ranks: {}, current: 5 })
  },
)

test('properties named in `unsaved` are not stored', async () => {
  // The name applies inside the records of a map too: `state` stays, `password` goes.
  const store = Object.assign(new Sample(), { unsaved: ['password'] })
  await initCache({ homes: store })
  runInAction(() => store.ranks.set('A', { state: 2, password: 1234 } as never))
  await saveStores()
  expect(localStorage.getItem('homes')).toContain('"ranks":{"A":{"state":2}}')
})

test('with a full storage nothing of the former account stays', async () => {
  const store = new Sample()
  await initCache({ homes: store })
  runInAction(() => (store.data = [{ id: 7 }]))
  await saveStores()
  const { setItem } = keyValue
  let room = 0
  jest.spyOn(keyValue, 'setItem').mockImplementation(async (name, text) => {
    // Overwriting fails even if the text is short enough, so a new text can only be stored after
    // the old entry is removed. With no room at all, the entry must end up missing rather than
    // outdated.
    if (localStorage.getItem(name) !== null || text.length > room) throw new Error('full')
    return setItem(name, text)
  })
  runInAction(() => (store.data = []))
  await saveStores()
  expect(localStorage.getItem('homes')).toBeNull()

  room = 100
  runInAction(() => (store.current = 1))
  // This save is still running when `current` changes again; the older text must not be what
  // remains.
  const first = saveStores()
  runInAction(() => (store.current = 2))
  await Promise.all([first, saveStores()])
  expect(JSON.parse(localStorage.getItem('homes')!).current).toBe(2)
  jest.restoreAllMocks()
})

test('a burst of changes shares one write, at most a second late', async () => {
  const store = new Sample()
  await initCache({ homes: store })
  const setItem = jest.spyOn(keyValue, 'setItem')
  // Nine changes, 100 ms apart, take 900 ms and may cause two writes at most; a second later the
  // last text written must hold 9.
  for (let i = 1; i <= 9; i++) {
    store.current = i
    jest.advanceTimersByTime(100)
  }
  expect(setItem.mock.calls.length).toBeLessThanOrEqual(2)
  jest.advanceTimersByTime(1000)
  expect(JSON.parse(setItem.mock.lastCall![1]).current).toBe(9)
})
