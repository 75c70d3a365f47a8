import type { DeviceRecord } from '@/services/device/types'
import { connect } from '@/services/sdk/deviceManager'
import { RoomsStore } from './RoomsStore'

const mockRequest = jest.fn()
jest.mock('@/services/request/aepRequest', () => ({
  aepRequest: (path: string, { method, body }: any) => mockRequest(method, path, body),
}))
jest.mock('@/services/sdk/deviceManager', () => ({ connect: jest.fn() }))
jest.mock('@/services/products/productService', () => ({ getProductName: () => '吸奶器' }))

const pump = { mac: 'A4C138001A2B', productKey: 'pump' } as DeviceRecord
const steps: string[] = []
let home: object
let rooms: RoomsStore

beforeEach(() => {
  jest.clearAllMocks()
  steps.length = 0
  home = { rooms: [{ id: 10, homeId: 1 }] }
  mockRequest.mockResolvedValue({ success: true, code: 200 })
  const step = (name: string) => async () => void steps.push(name)
  rooms = new RoomsStore({
    homes: {
      get curHome() {
        return home
      },
      initUserHomeInfo: step('homes'),
    },
    deviceList: { getDeviceList: async (force?: boolean) => void (force && steps.push('devices')) },
    language: { key: 'zh' },
  } as any)
})

test.each([
  [{ ...pump, name: 'Pump' }, 'Pump-1A2B'],
  [pump, '吸奶器-1A2B'],
])('a new device goes into the first room under a name with its number', async (device, name) => {
  await rooms.wifiDeviceBind(device)
  expect(mockRequest).toHaveBeenCalledWith(
    'POST',
    'app/smartHome/v2/homes/1/addDevice',
    expect.objectContaining({ roomId: 10, homeId: 1, mac: pump.mac, name }),
  )
  expect(connect).toHaveBeenCalledWith(expect.objectContaining({ id: 'A4C138001A2Bpump' }), 'MQTT')
})

test('without any room nothing is bound, and the caller hears of it', async () => {
  home = {}
  expect(await rooms.wifiDeviceBind(pump)).toEqual({ success: false })
  expect([mockRequest.mock.calls, jest.mocked(connect).mock.calls]).toEqual([[], []])
})

test('a change ends when homes and devices are there again, also a refused one', async () => {
  mockRequest.mockResolvedValue({ success: false, code: 403 })
  expect((await rooms.deleteRoom(10)).code).toBe(403)
  expect(steps).toEqual(['homes', 'devices'])
})

test('a move writes the members alone, or makes a room for them', async () => {
  const moved = { homeId: 1, name: 'Nursery', devices: ['A'], groupIds: [] }
  await rooms.moveDeviceToRoom({ ...moved, roomId: 10 })
  await rooms.moveDeviceToRoom(moved)
  expect(mockRequest.mock.calls).toEqual([
    ['PUT', 'app/smartHome/homes/rooms/10', { devices: ['A'], groupIds: [] }],
    ['POST', 'app/smartHome/homes/1/rooms', { ...moved, icon: 'OFFICE' }],
  ])
})

test('the edited room is sent as it stands in the buffer', async () => {
  rooms.setEditName('Kitchen')
  rooms.setEditDevices(['A', 'B', 'A'])
  rooms.removeEditDevice('A')
  rooms.removeEditDevice('unknown')
  rooms.addEditGroup(7)
  await rooms.addRoom({ homeId: 1, name: 'Other' } as never)
  expect(mockRequest.mock.calls[0][2]).toEqual({
    homeId: 1,
    icon: 'woshi',
    name: 'Kitchen',
    devices: ['B', 'A'],
    groupIds: [7],
  })
})
