/*
 * Plays reports of one pump to the store under a fake clock and checks which records reach the
 * mocked `addSuckRecord`. The store takes a report as soon as it is set in `data`; `deviceList` is
 * a plain object that it reads when needed. The last two tests cover retries and a change of
 * session during sending.
 */
import { type ObservableMap, observable, runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { addSuckRecord } from '@/services/rest/pumping'
import { PumpingsStore } from './PumpingsStore'
import type { RootStores } from './registry'

jest.mock('@/services/rest/pumping')

const SHARED = 2
const pump = { mac: 'AA', productKey: 'PK', deviceId: 'AAPK', sno: 'S1', deviceSourceType: 1 }
const quenmarSdk = { targets: (device: object) => [device], checkCanWrite: () => true }
let data: ObservableMap<string, object>
let deviceList: { data: object[]; activeDevice?: object }
let store: PumpingsStore
const begin = () =>
  new PumpingsStore({ deviceData: { data }, deviceList, quenmarSdk } as unknown as RootStores)

const pumping = (work_sum_time: number) => ({ work_status: 1, work_sum_time })
const idle = { work_status: 0, work_sum_time: 0 }
const sent = () => jest.mocked(addSuckRecord).mock.calls.map(([{ duration, logDate }]) => [duration, logDate])

beforeEach(() => {
  // Without a zone this is local time, and `logDate` is written in local time too, so the expected
  // strings hold in any time zone.
  jest.useFakeTimers({ now: new Date('2027-03-05T01:00:00') })
  // This also removes the mocks' results, so the default answer has to be set afterwards.
  jest.resetAllMocks()
  jest.mocked(addSuckRecord).mockResolvedValue({ success: true })
  globals.token = 'token'
  data = observable.map({}, { deep: false })
  deviceList = { data: [pump] }
  store = begin()
})
afterEach(() => jest.useRealTimers())

/** Runs the steps in turn: an object is a report of the pump, a number lets seconds pass, a function is called. */
async function play(...steps: (object | number | (() => void))[]) {
  for (const step of steps) {
    if (typeof step === 'number') await jest.advanceTimersByTimeAsync(step * 1000)
    else if (typeof step === 'function') step()
    else runInAction(() => data.set('AAPK', { data: step }))
  }
}
const share = () => {
  deviceList.data = [{ ...pump, deviceSourceType: SHARED }]
}
const remove = () => {
  deviceList.data = []
}
const restore = () => {
  deviceList.data = [pump]
}
const openPanel = (device?: object) => () => {
  deviceList.activeDevice = device
}

const AT_ONE = '2027-03-05 01:00:00'
const AT_TWO = '2027-03-05 02:00:00'
// A record has the time of the last report, not of the end: 600 seconds reported at 01:00 and 30
// at 02:00 give a first record dated 01:00. While the list is empty, `end` finds no device and
// leaves the pumping in `running`, so the idle report after `restore` can still end it.
test.each<[string, Parameters<typeof play>, [number, string][]]>([
  ['stops', [pumping(600), idle], [[600, AT_ONE]]],
  ['pauses', [pumping(600), { work_status: 2, work_sum_time: 600 }], []],
  ['was reconnected', [pumping(600), {}, { work_sum_time: 5 }], []],
  ['stops while it is disconnected', [pumping(600), 3600, {}, idle], [[600, AT_ONE]]],
  [
    'stops and starts again while it is disconnected',
    [pumping(600), 3600, pumping(30), idle],
    [
      [600, AT_ONE],
      [30, AT_TWO],
    ],
  ],
  ['is idle and still reports the former time', [{ work_status: 0, work_sum_time: 600 }], []],
  ['is shared and only nearby', [share, pumping(9), idle], []],
  [
    'stops while the list of appliances is empty',
    [pumping(9), remove, idle, 60, restore, idle],
    [[9, AT_ONE]],
  ],
  [
    'is shared and was used here',
    [share, openPanel(pump), pumping(9), openPanel(), pumping(10), idle],
    [[10, AT_ONE]],
  ],
  ['has an older panel, which saves it', [pumping(600), idle, () => store.leaveToPanel('S1')], []],
])('which records are saved when a pump %s', async (_, steps, records) => {
  // Three seconds outlast the 2 seconds left to older panels, but not the 15 seconds before a
  // retry.
  await play(...steps, 3)
  expect(sent()).toEqual(records)
})

test('a record is kept until the server has saved it, also after a restart', async () => {
  jest.mocked(addSuckRecord).mockResolvedValue({ success: false })
  // The pumping ends at 2 s and the first try fails; the second comes at 17 s and the third would
  // come at 47 s.
  await play(pumping(600), idle, 20)
  expect(sent()).toHaveLength(2)
  const { running, ended } = store
  // The former store's retry timer is still set. With its list emptied, it has nothing to send and
  // can't add to the count.
  store.resetAccount()
  store = begin()
  runInAction(() => Object.assign(store, { running, ended }))
  store.restored()
  jest.mocked(addSuckRecord).mockClear().mockResolvedValue({ success: true })
  await play(3600)
  expect(sent()).toEqual([[600, AT_ONE]])
  expect(store.ended).toEqual([])
})

test('a log-in while records are being sent stops the rest', async () => {
  const answer = Promise.withResolvers<{ success: boolean }>()
  jest.mocked(addSuckRecord).mockReturnValue(answer.promise)
  runInAction(() => {
    store.ended = [{ duration: 1 }, { duration: 2 }]
  })
  store.restored()
  await play(20)
  globals.session += 1
  // Emptying `ended` doesn't stop the loop in `save`, which still walks the former array: the
  // changed session does.
  store.resetAccount()
  answer.resolve({ success: false })
  await play(20)
  expect(sent()).toHaveLength(1)
})
