/*
 * Checks how reports, pending commands and earlier values combine into the entry that a
 * `DeviceDataStore` shows. Tests feed it through `report` and `command`, then read either
 * `store.data`, which holds what is shown, or `getEntry`, which also sees an entry that waits for
 * the next frame. Fake timers control both that frame and the 2 seconds after which an accepted
 * command is dropped. The last tests cover the alarm queue and the log.
 */
import { autorun } from 'mobx'
import { logPage } from '@/services/rest/device'
import { DeviceDataStore, lastKnown } from './DeviceDataStore'

jest.mock('@/services/rest/device')

/**
 * The lower-case MAC is deliberate for the keys below: its entry is found under `AA01pk`.
 */
const device = { mac: 'aa01', productKey: 'pk', deviceId: '' }
const other = { mac: 'AA02', productKey: 'pk' }
let store: DeviceDataStore

const values = () => store.getEntry(device)?.data
const report = (data: Record<string, unknown>) => store.deviceReportData({ device, data: { data } })
const command = (data: Record<string, unknown>) => store.setDeviceDataInAdvance({ device, data })

beforeEach(() => {
  jest.useFakeTimers()
  store = new DeviceDataStore()
})
afterEach(() => jest.useRealTimers())

test('reports are merged, and only observers of their device are notified, once a frame', () => {
  // The counters rise only when an entry exists, so the first run of each `autorun` doesn't count.
  const drawn = { one: 0, other: 0 }
  const stops = [
    autorun(() => store.data.get('AA01pk') && drawn.one++),
    autorun(() => store.data.get('AA02pk') && drawn.other++),
  ]
  store.deviceReportData({ device: other, data: {} })
  jest.advanceTimersByTime(20)
  // These three reports fall within one frame of 16 ms and cause one notification. The alerts and
  // faults must survive the two later reports, which have none.
  store.deviceReportData({ device, data: { data: { a: 1 }, alerts: { hot: true }, faults: { worn: true } } })
  report({ b: 2 })
  report({ a: 3 })
  jest.advanceTimersByTime(20)
  expect(store.data.get('AA01pk')).toMatchObject({
    data: { a: 3, b: 2 },
    alerts: { hot: true },
    faults: { worn: true },
  })
  expect(drawn).toEqual({ one: 1, other: 1 })
  for (const stop of stops) stop()
})

test('after a connection, earlier values are only for display until the appliance has reported its state', () => {
  report({ power: true, level: 9, time: 5, light: true })
  command({ level: 8 })
  // `begin` empties the reported values but keeps the pending command, so `level: 8` stays in
  // `data`, while all four values move to `seen`.
  store.begin('AA01pk')
  const { data, seen, loading } = store.data.get('AA01pk')!
  expect([data, seen, loading]).toEqual([{ level: 8 }, { power: true, level: 8, time: 5, light: true }, true])

  report({ time: 6 })
  store.takeAnswer('AA01pk')
  // The working time alone isn't the full state.
  expect(store.getEntry(device)).toMatchObject({ data: { time: 6 }, loading: true })
  // Four values are now reported and one request is acknowledged: 4 × (1 + 1) exceeds the 4 values
  // in `seen`, so loading ends. With `time` alone it was 1 × 2. The level stays 8, because the
  // reported 2 doesn't answer the pending command.
  report({ power: false, level: 2, light: true })
  expect(store.getEntry(device)).toMatchObject({ data: { power: false, level: 8, time: 6 }, loading: false })
})

// Ten values were known and three are reported. The acknowledgements raise the product to 6, 9 and
// then 12, which is the first to exceed 10.
test('an appliance that reports fewer values than before counts as loaded after a few requests', () => {
  report(Object.fromEntries([...'abcdefghij'].map((name) => [name, 1])))
  store.begin('AA01pk')
  report({ a: 2, b: 2, c: 2 })
  const answers = [1, 2, 3].map(() => {
    store.takeAnswer('AA01pk')
    return store.getEntry(device)?.loading
  })
  expect(answers).toEqual([true, true, false])
})

test('values of an earlier run are only for display', () => {
  // Puts an entry straight into the map, as if it had been loaded from storage: no reports or
  // commands belong to it.
  store.data.set('AA01pk', { data: { level: 9 }, seen: { light: true }, loading: false } as never)
  store.restored()
  const entry = store.data.get('AA01pk')!
  expect([entry.data, entry.loading, lastKnown(entry)]).toEqual([{}, true, { level: 9, light: true }])
})

test('a stopped appliance shows as running until it has reported the stop', () => {
  report({ start: true })
  const lost = command({ start: false })
  expect(store.data.get('AA01pk')).toMatchObject({ data: { start: true }, sourceData: { start: false } })
  // Accepting the command isn't enough: when it is dropped after 2 seconds, the last report,
  // `start: true`, still counts.
  store.cancelDeviceCmdTimeout({ device, command: lost })
  jest.advanceTimersByTime(2000)
  expect(values()).toEqual({ start: true })
  command({ start: false })
  report({ start: false })
  expect(values()).toEqual({ start: false })
})

test('a light shows as off immediately, and stays off once the device has accepted the command', () => {
  report({ Night_light_status: true })
  const sent = command({ Night_light_status: false })
  expect(values()).toEqual({ Night_light_status: false })
  // Unlike a stop, the accepted value outlives the dropped command, although the appliance has
  // never reported it.
  store.cancelDeviceCmdTimeout({ device, command: sent })
  jest.advanceTimersByTime(2000)
  expect(values()).toEqual({ Night_light_status: false })
})

test('a command shows immediately; if the device accepts it but reports other values, those show soon after', () => {
  report({ power: false, level: 1 })
  const sent = command({ power: true, level: 2 })
  expect(store.data.get('AA01pk')).toMatchObject({
    data: { power: true, level: 2 },
    fromCmd: true,
    sourceData: { power: true, level: 2 },
  })
  // Contradicts only `power`. Once the command is dropped, `power` returns to this report, whereas
  // `level` keeps the accepted 2, as nothing was reported against it.
  report({ power: false })
  store.cancelDeviceCmdTimeout({ device, command: sent })
  expect(values()).toEqual({ power: true, level: 2 })
  jest.advanceTimersByTime(2000)
  expect(values()).toEqual({ power: false, level: 2 })
})

test('quick presses add up, whatever the device still reports for the first ones', () => {
  report({ level: 1 })
  const sent = [2, 3, 4].map((level) => command({ level }))
  const seen = []
  for (const [i, one] of sent.entries()) {
    // Each report arrives before its command is accepted. The newest pending command still covers
    // it, so the display stays at 4 instead of jumping back to 2 or 3.
    report({ level: i + 2 })
    seen.push(values()?.level)
    store.cancelDeviceCmdTimeout({ device, command: one })
  }
  // Somebody turns it down by hand.
  report({ level: 2 })
  // The report of 4 has answered the last command, so a change by hand shows at once. Letting the
  // 2 seconds pass proves that no delayed step brings the 4 back.
  seen.push(values()?.level)
  jest.advanceTimersByTime(2000)
  expect([seen, values()]).toEqual([[4, 4, 4, 2], { level: 2 }])
})

// The last column is what `recoverDeviceData` returns: true if the command was still pending and
// had to be dropped, false if a report, a later accepted command or a reset had already removed
// it.
test.each<[string, () => void, object, boolean]>([
  ['the reported values return', () => {}, { power: false, level: 1 }, true],
  [
    'values that were reported meanwhile stay',
    () => report({ level: 9, battery: 5 }),
    { power: false, level: 9, battery: 5 },
    true,
  ],
  ['what a later command has changed stays', () => command({ level: 7 }), { power: false, level: 7 }, true],
  [
    'the values of a later command that succeeded stay',
    () => store.cancelDeviceCmdTimeout({ device, command: command({ power: true, level: 7, new: 1 }) }),
    { power: true, level: 7, new: 1 },
    false,
  ],
  [
    'a later command that failed too leaves nothing behind',
    () => store.recoverDeviceData(device, command({ level: 7 })),
    { power: false, level: 1 },
    true,
  ],
  [
    'it counts as done if the device has reported its values',
    () => report({ power: true, level: 5, new: 1 }),
    { power: true },
    false,
  ],
  [
    'it counts as failed if the device has reported the old values',
    () => report({ power: false, level: 1, new: 0 }),
    { power: false, level: 1, new: 0 },
    true,
  ],
  ['nothing returns for another account', () => store.resetAccount(), {}, false],
])('when a command fails, %s', (_, meanwhile, expected, isLeft) => {
  report({ power: false, level: 1 })
  const failed = command({ power: true, level: 5, new: 1 })
  meanwhile()
  expect(store.recoverDeviceData(device, failed)).toBe(isLeft)
  // After `resetAccount` there is no entry at all, hence the fallback.
  expect(values() ?? {}).toMatchObject(expected)
})

test('more urgent alarms come first, and one that was seen is removed', () => {
  const alarm = (type: string, level: number, time: number) => ({ type, level, time, name: `${type}${time}` })
  store.pushAlarmInfoToQueue([alarm('faults', 9, 1), alarm('alerts', 1, 3)])
  // A single alarm is accepted as well as an array, and the whole queue is sorted again: of two
  // alerts with the same level, the earlier one comes first.
  store.pushAlarmInfoToQueue(alarm('alerts', 1, 2))
  expect(store.alarmQueue.map(({ name }) => name)).toEqual(['alerts2', 'alerts3', 'faults1'])
  // The level differs from the queued alert's and a device is added, yet it counts as the same
  // alarm. The second call finds nothing left to remove.
  const seen = { ...alarm('alerts', 5, 3), device: other }
  expect([store.delteAlarmInfo(seen), store.delteAlarmInfo(seen)]).toEqual([true, false])
  expect(store.alarmQueue).toHaveLength(2)
})

test('a page of the log has the requested records, even if one of them can’t be parsed', async () => {
  // The broken record and the `null` both become an empty object, so they keep their places in the
  // page.
  const records = ['{"work_status":1}', '{"work_status":"1"}', '{', 'null'].map((content) => ({ content }))
  jest.mocked(logPage).mockResolvedValue({ success: true, data: { total: 4, records } })
  const all = await store.logRecord({ device })
  expect(all.data?.records?.map(({ content }: any) => content)).toEqual([
    { work_status: 1 },
    { work_status: '1' },
    {},
    {},
  ])
  expect(jest.mocked(logPage).mock.lastCall).toMatchObject([
    { size: 500, current: 0, query: { logType: 1, mac: 'aa01', productKey: 'pk' } },
  ])
  // Values are compared strictly, so the record with the string `"1"` is left out. `total` remains
  // the cloud's count of 4, not the number of records that are kept.
  const some = await store.logRecord({ device, dataPoints: [{ key: 'work_status', value: 1 }] })
  expect(some.data).toEqual({ total: 4, records: [{ content: { work_status: 1 } }] })
})
