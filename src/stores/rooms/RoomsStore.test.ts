/*
 * Tests `RoomsStore` against a small fake server. `home` holds the server's rooms: `mockHomes`
 * returns them and `saveOnServer` changes their devices, so a reload shows what was saved before.
 * Other requests than GET go through `mockRequest`, where a test can inspect, refuse or delay
 * them. The store gets a hand-made registry with just the parts it uses, and `steps` records its
 * reloads.
 */
import type { DeviceIdentity, DeviceRecord } from '@/services/device/types'
import { connect } from '@/services/sdk/deviceManager'
import { RoomsStore } from './RoomsStore'

const mockRequest = jest.fn()
const mockHomes = jest.fn()
// The method alone decides, so `mockRequest` counts changes and no reloads.
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string, { method, body }: any) =>
    method === 'GET' ? mockHomes() : mockRequest(method, path, body),
}))
jest.mock('@/services/sdk/deviceManager', () => ({ connect: jest.fn() }))
jest.mock('@/services/products/productService', () => ({ getProductName: () => '吸奶器' }))

const pump = { mac: 'A4C138001A2B', productKey: 'pump' } as DeviceRecord
const steps: string[] = []
let home: { rooms?: object[] }
let added: object[]
let rooms: RoomsStore

/** Sets the server's rooms, as serial numbers by room id. */
const setRooms = (members: Record<number, string[]>) => {
  // For example, `{ 10: ['A'] }` gives one room with the id 10 and the devices `[{ sno: 'A' }]`.
  // Object keys are strings, hence `Number(id)`.
  home = {
    rooms: Object.entries(members).map(([id, snos]) => ({
      id: Number(id),
      homeId: 1,
      name: `Room ${id}`,
      icon: 'woshi',
      devices: snos.map((sno) => ({ sno })),
      groups: [],
    })),
  }
}

const saveOnServer = (path: string, changes: { devices?: string[] }) => {
  // The slash keeps room 10 from matching a path that ends with 110. Without a match nothing is
  // changed, but the answer is still a success.
  const room = (home.rooms as { id: number; devices?: object[] }[]).find(({ id }) => path.endsWith(`/${id}`))
  if (room && changes?.devices) room.devices = changes.devices.map((sno) => ({ sno }))
  return { success: true, code: 200 }
}

beforeEach(() => {
  // This forgets calls but keeps implementations, so those are set again below.
  jest.clearAllMocks()
  steps.length = 0
  home = { rooms: [{ id: 10, homeId: 1 }] }
  mockRequest.mockImplementation(async (_method, path, changes) => saveOnServer(path, changes))
  mockHomes.mockImplementation(async () => ({ success: true, data: [{ id: 1, ...home }] }))
  added = []
  rooms = new RoomsStore({
    homes: {
      current: 1,
      // A getter, so that the store also sees rooms that a test sets later.
      get data() {
        return [{ id: 1, owner: true, ...home }]
      },
      getRoom: (roomId: number) => (home.rooms as { id: number }[]).find(({ id }) => id === roomId),
      async initUserHomeInfo() {
        steps.push('homes')
        return mockHomes()
      },
    },
    deviceList: {
      data: [{ mac: 'known', productKey: 'pump', sno: 'found', roomId: 11 }],
      givenName: ({ mac }: DeviceIdentity) => (mac === 'KNOWN' ? 'Grandma’s' : undefined),
      // Only a forced reload is recorded, since that is what a change has to ask for.
      getDeviceList: async (force?: boolean) => void (force && steps.push('devices')),
      updateDevicesRoom: () => {},
    },
    configWifi: {
      get deviceList() {
        return added
      },
    },
    language: { key: 'zh' },
  } as any)
})

// New devices go to the first room, and their name ends with the last four characters of the mac:
// `A4C138001A2B` gives `1A2B`. The third device is listed as `known` in room 11, so it keeps room
// and name, and the macs must match regardless of case.
test.each([
  ['a new device', { ...pump, name: 'Pump' }, 10, 'Pump-1A2B'],
  ['a device without a name', pump, 10, '吸奶器-1A2B'],
  ['a device that is set up again', { ...pump, mac: 'KNOWN', name: 'Pump' }, 11, 'Grandma’s'],
])('%s gets its room and its name', async (_, device, roomId, name) => {
  setRooms({ 10: [], 11: ['found'] })
  await rooms.wifiDeviceBind(device)
  expect(mockRequest).toHaveBeenCalledWith(
    'POST',
    'app/smartHome/v2/homes/1/addDevice',
    expect.objectContaining({ roomId, homeId: 1, mac: device.mac, name }),
  )
  // The device has no id of its own, so one is made from mac and product key.
  expect(connect).toHaveBeenCalledWith(expect.objectContaining({ id: `${device.mac}pump` }), 'MQTT')
})

test('without a room nothing is bound, and the call fails', async () => {
  // A home without `rooms` offers no room to fall back on, so `newDevice` returns before any
  // request.
  home = {}
  expect(await rooms.wifiDeviceBind(pump)).toEqual({ success: false })
  expect([mockRequest.mock.calls, jest.mocked(connect).mock.calls]).toEqual([[], []])
})

test('a change, even a refused one, ends when homes and devices are reloaded', async () => {
  // Code 403 is an answer, so the change waits for the reload. With code 0 it would end without
  // waiting.
  mockRequest.mockResolvedValue({ success: false, code: 403 })
  expect((await rooms.deleteRoom(10)).code).toBe(403)
  // Sorted because both reloads start together and their order doesn't matter.
  expect(steps.sort()).toEqual(['devices', 'homes'])
})

test('moving devices changes only the members of a room, or creates a room', async () => {
  const moved = { homeId: 1, name: 'Nursery', devices: ['A'], groupIds: [] }
  // The given name isn't sent for an existing room, which therefore keeps its own.
  await rooms.moveDeviceToRoom({ ...moved, roomId: 10 })
  await rooms.moveDeviceToRoom(moved)
  expect(mockRequest.mock.calls).toEqual([
    ['PUT', 'app/smartHome/homes/rooms/10', { devices: ['A'], groupIds: [] }],
    ['POST', 'app/smartHome/homes/1/rooms', { ...moved, icon: 'OFFICE' }],
  ])
})

/** Holds back the answers to the next changes. Each returned function gives one. */
const holdAnswers = (count: number) =>
  Array.from({ length: count }, () => {
    const answer = Promise.withResolvers<boolean>()
    // Held answers are used up in order, one for each request; after them the default
    // implementation answers at once. `true` saves the change, `false` refuses it.
    mockRequest.mockImplementationOnce(async (_method, path, changes) =>
      (await answer.promise) ? saveOnServer(path, changes) : { success: false },
    )
    return answer.resolve
  })
/**
 * A timer runs after the promise callbacks that are already waiting, so a change whose turn has
 * come has sent its request by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
/**
 * Reduces a request to room and devices, such as `['10', ['A', 'C']]`.
 */
const sent = () => mockRequest.mock.calls.map(([, path, body]) => [path.split('/').at(-1), body.devices])
const save = () => rooms.editRoom({ homeId: 1 })

test('quick changes are saved one after the other and only once, each room with its own latest state', async () => {
  setRooms({ 10: ['A'], 11: ['B'] })
  const [first] = holdAnswers(1)
  rooms.holdRoom(10)
  rooms.addEditDevice('C')
  const all = [save()]
  await settled()
  // The first save is still open with A and C. The second one reads the draft only at its turn,
  // when A is gone and D has been added, so it sends C and D.
  rooms.removeEditDevice('A')
  all.push(save())
  rooms.addEditDevice('D')
  // By its turn the second save has stored C and D, so this one succeeds without a request. Four
  // saves thus make three requests.
  all.push(save())
  // Starts another draft. The waiting saves hold on to that of room 10 and don't send the devices
  // of room 11.
  rooms.holdRoom(11)
  // An empty name isn't saved: the last check expects the room's former name in the request.
  rooms.setEditName('')
  rooms.addEditDevice('E')
  all.push(save())
  await settled()
  expect(sent()).toEqual([['10', ['A', 'C']]])
  first(true)
  expect((await Promise.all(all)).every(({ success }) => success)).toBe(true)
  expect(sent().slice(1)).toEqual([
    ['10', ['C', 'D']],
    ['11', ['B', 'E']],
  ])
  expect(mockRequest.mock.lastCall![2]).toMatchObject({ homeId: 1, name: 'Room 11' })
})

test('a change that fails is undone and reported once', async () => {
  setRooms({ 10: ['A'] })
  const [first] = holdAnswers(1)
  rooms.holdRoom(10)
  rooms.addEditDevice('B')
  const one = save()
  // Lets the first save send its request before C is added, so that C is only part of the second.
  await settled()
  rooms.addEditDevice('C')
  const other = save()
  // The refusal takes back B and also C, which was never sent. The second save then ends as stale
  // without a request, so that the user sees one message.
  first(false)
  expect(await one).not.toHaveProperty('isStale')
  expect(await other).toHaveProperty('isStale', true)
  expect([rooms.edit.devices, sent().length]).toEqual([['A'], 1])
})

test('what others have put into the room stays in it once the homes are loaded again', async () => {
  setRooms({ 10: ['A', 'B'] })
  rooms.holdRoom(10)
  rooms.removeEditDevice('A')
  // The server's room gets a device while A is removed only in the draft. After the reload the
  // removal is applied to the new list, which leaves B and `new`.
  setRooms({ 10: ['A', 'B', 'new'] })
  await rooms.refresh()
  await save()
  expect(sent()).toEqual([['10', ['B', 'new']]])
})

test('moved devices are added to those in the room, each once', async () => {
  setRooms({ 10: ['A', 'B'] })
  const device = (sno?: string, mac = sno) => ({ sno, mac, productKey: 'pump' })
  // B is in the room already and C comes twice, so both are sent once. The entry with a `groupID`
  // counts as a group. `known` has no serial number and takes `found` from the device list; `new`
  // isn't listed and is left out.
  added = [
    device('B'),
    device('C'),
    device('C'),
    { groupID: 7 },
    device(undefined, 'known'),
    device(undefined, 'new'),
  ]
  expect((await rooms.moveAdded(10)).success).toBe(true)
  expect(mockRequest.mock.calls).toEqual([
    ['PUT', 'app/smartHome/homes/rooms/10', { devices: ['A', 'B', 'C', 'found'], groupIds: [7] }],
  ])
  // There is no room 12, so the call fails without changing anything on the server.
  expect((await rooms.moveAdded(12)).success).toBe(false)
  // Without a serial number nothing is left to add, which is a failure too. The count below stays
  // at the one request from the start.
  added = [device(undefined, 'new')]
  expect((await rooms.moveAdded(10)).success).toBe(false)
  expect(mockRequest).toHaveBeenCalledTimes(1)
})
