import { type ObservableMap, observable, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { addSuckRecord } from '@/services/rest/pumping'
import { PumpingsStore } from './PumpingsStore'
import type { RootStores } from './registry'

jest.mock('@/services/rest/pumping')

const BORROWED = 2
const pump = { mac: 'AA', productKey: 'PK', deviceId: 'AAPK', sno: 'S1', deviceSourceType: 1 }
const quenmarSdk = { targets: (device: object) => [device], checkCanWrite: () => true }
let data: ObservableMap<string, object>
let deviceList: { data: object[]; activeDevice?: object }
let store: PumpingsStore
const begin = () =>
  new PumpingsStore({ deviceData: { data }, deviceList, quenmarSdk } as unknown as RootStores)

const works = (work_sum_time: number) => ({ work_status: 1, work_sum_time })
const rests = { work_status: 0, work_sum_time: 0 }
const sent = () => jest.mocked(addSuckRecord).mock.calls.map(([{ duration, logDate }]) => [duration, logDate])

beforeEach(() => {
  jest.useFakeTimers({ now: new Date('2027-03-05T01:00:00') })
  jest.resetAllMocks()
  jest.mocked(addSuckRecord).mockResolvedValue({ success: true })
  globals.token = 'token'
  data = observable.map({}, { deep: false })
  deviceList = { data: [pump] }
  store = begin()
})
afterEach(() => jest.useRealTimers())

/** What the pump tells, seconds that pass, and whatever else happens. */
async function live(...steps: (object | number | (() => void))[]) {
  for (const step of steps) {
    if (typeof step === 'number') await jest.advanceTimersByTimeAsync(step * 1000)
    else if (typeof step === 'function') step()
    else runInAction(() => data.set('AAPK', { data: step }))
  }
}
const borrow = () => {
  deviceList.data = [{ ...pump, deviceSourceType: BORROWED }]
}
const lose = () => {
  deviceList.data = []
}
const find = () => {
  deviceList.data = [pump]
}
const open = (device?: object) => () => {
  deviceList.activeDevice = device
}

const ONE = '2027-03-05 01:00:00'
const TWO = '2027-03-05 02:00:00'
test.each<[string, Parameters<typeof live>, [number, string][]]>([
  ['ends', [works(600), rests], [[600, ONE]]],
  ['has paused', [works(600), { work_status: 2, work_sum_time: 600 }], []],
  ['was connected anew', [works(600), {}, { work_sum_time: 5 }], []],
  ['ends while it is away', [works(600), 3600, {}, rests], [[600, ONE]]],
  [
    'also begins again while it is away',
    [works(600), 3600, works(30), rests],
    [
      [600, ONE],
      [30, TWO],
    ],
  ],
  ['only rests, with the time of before', [{ work_status: 0, work_sum_time: 600 }], []],
  ['is somebody else’s and only near', [borrow, works(9), rests], []],
  ['ends while the list of appliances is empty', [works(9), lose, rests, 60, find, rests], [[9, ONE]]],
  ['is borrowed, and was used here', [borrow, open(pump), works(9), open(), works(10), rests], [[10, ONE]]],
  ['has an earlier panel, which does it itself', [works(600), rests, () => store.leaveToPanel('S1')], []],
])('what is written down when a pump %s', async (_, steps, records) => {
  await live(...steps, 3)
  expect(sent()).toEqual(records)
})

test('a record is kept until the servers have it, also over a restart', async () => {
  jest.mocked(addSuckRecord).mockResolvedValue({ success: false })
  await live(works(600), rests, 20)
  expect(sent()).toHaveLength(2)
  const { running, ended } = store
  store.resetAccount()
  store = begin()
  runInAction(() => Object.assign(store, { running, ended }))
  store.restored()
  jest.mocked(addSuckRecord).mockClear().mockResolvedValue({ success: true })
  await live(3600)
  expect(sent()).toEqual([[600, ONE]])
  expect(store.ended).toEqual([])
})

test('whoever logs in while a record is on its way gets none of the others', async () => {
  const answer = Promise.withResolvers<{ success: boolean }>()
  jest.mocked(addSuckRecord).mockReturnValue(answer.promise)
  runInAction(() => {
    store.ended = [{ duration: 1 }, { duration: 2 }]
  })
  store.restored()
  await live(20)
  globals.session += 1
  store.resetAccount()
  answer.resolve({ success: false })
  await live(20)
  expect(sent()).toHaveLength(1)
})
