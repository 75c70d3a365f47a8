/*
 * Tests the share store down to the request paths and bodies: `aepRequest` is replaced, while the
 * store and the REST functions under it are the real ones. `lists` holds the answers for the two
 * list paths, and a test changes an entry to make a refresh fail or come back empty. Other paths
 * get a plain success, so the recorded calls show which requests an action causes and in which
 * order.
 */
import type { RequestResult } from '@/services/request/types'
import { normalizeShareExpiresTime } from '@/services/rest/deviceShare'
import { Toast } from '@/services/toast'
import { DeviceShareStore } from './DeviceShareStore'

const mockRequest = jest.fn<Promise<RequestResult>, [string, any]>()
// Jest hoists this call above the constants, so the factory may not read `mockRequest` itself; the
// inner function looks it up at each request.
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string, options: unknown) => mockRequest(path, options),
}))
jest.mock('@/services/toast')
// `init` waits before it loads; here that wait is over after a microtask.
jest.mock('@/config/utils/wait', () => ({ wait: async () => {} }))
jest.mock('@/config/i18n/translate', () => ({
  translate: (key: string) => key,
  translateIfKey: (key: string) => key,
}))

/**
 * `checkDeviceShare` returns no promise to await. A timer runs after the pending microtasks, so by
 * then the mocked requests have been answered.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
const received = { mac: 'AA', productKey: 'key', sno: 'A', roleType: 1 }
const MINE = 'app/smartHome/homes/deviceListSingle'
const RECEIVED = 'app/smartHome/homes/shareDeviceListV2'

let store: DeviceShareStore
let lists: Record<string, RequestResult>

beforeEach(() => {
  jest.clearAllMocks()
  store = new DeviceShareStore()
  lists = { [MINE]: { success: true, data: [] }, [RECEIVED]: { success: true, data: [received] } }
  mockRequest.mockImplementation(async (path) => lists[path] ?? { success: true, code: 200 })
})

test('a failed refresh keeps the list, an empty answer empties it', async () => {
  store.list = [received]
  // `success` decides here: the `data` of a failed answer must not replace the entry that is
  // already in the list.
  lists[MINE] = { success: false, data: {} }
  await store.init()
  expect([store.list, store.receiveList]).toEqual([[received], [received]])
  lists[MINE] = { success: true, data: [] }
  await store.fetchList()
  expect(store.list).toEqual([])
})

test('simultaneous calls share one refresh, a later call starts another', async () => {
  await Promise.all([store.init(), store.init()])
  expect(mockRequest.mock.calls.map(([path]) => path)).toEqual([MINE, RECEIVED])
  const running = store.init()
  // One microtask is enough for the mocked wait to end, so the refresh has begun its requests and
  // the next `init` can't join it.
  await Promise.resolve()
  await Promise.all([running, store.init()])
  // Three refreshes of two requests each: the shared one, `running`, and the one that started
  // after it.
  expect(mockRequest).toHaveBeenCalledTimes(6)
})

test('a read-only share is found by serial number or, without one, by MAC and product', async () => {
  await store.fetchReceiveList()
  const device = { mac: 'aa', productKey: 'key' }
  expect(store.isReadOnly({ ...device, sno: 'A' })).toBe(true)
  expect(store.isReadOnly(device)).toBe(true)
  // MAC and product still match here, but two different serial numbers outweigh them.
  expect(store.isReadOnly({ ...device, sno: 'B' })).toBe(false)
  store.receiveList = [{ ...received, roleType: 2 }]
  expect(store.isReadOnly(device)).toBe(false)
  // The same device may be received twice; one read-only entry among them is enough.
  store.receiveList.push(received)
  expect(store.isReadOnly(device)).toBe(true)
})

test.each([
  [{ code: 2000057, message: 'no' }, 'SHARE_FAILURE'],
  [{ code: 2000066, message: 'no' }, 'YOU_ALREADY_SHARE_THIS_DEVICE_TIP'],
  [{ code: 1, message: 'Too late' }, 'Too late'],
  [{ code: 0, message: '' }, 'ACCEPT_SHARE_FAIL'],
])('a share that fails with %o says "%s"', async (answer, message) => {
  mockRequest.mockResolvedValue({ success: false, ...answer })
  await store.acceptShare('code')
  expect(Toast.error).toHaveBeenCalledWith(message)
  // The single request is the acceptance itself: after a refusal the received list isn't loaded
  // again.
  expect(mockRequest).toHaveBeenCalledTimes(1)
})

test('a pending share is accepted once, and its device appears', async () => {
  store.updateShareId('code 1')
  store.checkDeviceShare()
  store.checkDeviceShare()
  await settled()
  expect(mockRequest.mock.calls.map(([path]) => path)).toEqual([
    'app/smartHome/homes/singleDeviceShareV2/code%201',
    RECEIVED,
  ])
  expect(store.receiveList).toEqual([received])
})

test('a new share is for the chosen devices, one person and one day unless told otherwise', async () => {
  // The day after 28 February 2026 is 1 March, so the default end also has to cross the month.
  jest.useFakeTimers({ now: new Date(2026, 1, 28, 9, 5) })
  store.setSelectedDevices([{ ...received, name: 'Maker' } as never])
  await store.createDeviceShareRecord({ deviceRoleType: 2, deviceExpiredTime: '2099-01-01 23:59:59' })
  expect(mockRequest.mock.calls[0][1].body).toEqual({
    shareDevices: [{ mac: 'AA', productKey: 'key' }],
    deviceExpiredTime: '2099-01-01 23:59:59',
    numberLimit: 1,
    deviceRoleType: 2,
    endTime: '2026-03-01 09:05:00',
  })
  jest.useRealTimers()
})

test('editing a share reloads the list', async () => {
  await store.updateSingleDeviceInfo({
    singleDeviceShareId: '12',
    roleType: 1,
    expiresTime: '2026-05-01',
    remark: 'Aunt',
  })
  // A request without a body is listed by its path, which shows the reload after the edit. The id
  // goes out as a number, and a date without a time lasts until the end of that day.
  expect(mockRequest.mock.calls.map(([path, { body }]) => body ?? path)).toEqual([
    { singleDeviceShareId: 12, roleType: 1, expiresTime: '2026-05-01 23:59:59', remark: 'Aunt' },
    MINE,
  ])
  expect(Toast.success).toHaveBeenCalledWith('EDIT_SUCCESS')
})

test.each([
  ['', '2099-01-01 23:59:59'],
  ['2099-12-31', '2099-01-01 23:59:59'],
  ['2024-05-01', '2024-05-01 23:59:59'],
  ['2024-05-01 10:00:00', '2024-05-01 10:00:00'],
])('a share until "%s" ends at %s', (given, end) => {
  expect(normalizeShareExpiresTime(given)).toBe(end)
})
