import type { PumpIds, PumpIslandSession, PumpSurface } from '@/services/pump/surface'
import { stores } from '@/stores/registry'
import { openPumpLink, pumpPressHandlers } from './pumpSurfaceCommands'

jest.mock('@/stores/registry', () => ({
  stores: { loginState: {}, deviceList: {}, quenmarSdk: {} },
}))

const pump = { mac: 'aabb', productKey: 'PK', id: 'sdk-1' }
const other = { mac: 'ccdd', productKey: 'PK', id: 'sdk-2' }
const shown = { deviceId: 'AABBPK', sdkDeviceId: 'sdk-1', mac: 'AABB', productKey: 'PK' }
/** What the second pump last told. */
const otherState = { deviceId: 'CCDDPK', sdkDeviceId: 'sdk-2', mac: 'ccdd', productKey: 'PK', levelRaw: 300 }

let session: Partial<PumpIslandSession> | null
const surface = {
  getCurrentPumpIslandSession: () => session,
  getPumpState: ({ deviceId }: PumpIds) => (deviceId === otherState.deviceId ? otherState : session),
  updatePumpIslandSession: jest.fn(),
} as unknown as PumpSurface
const update = surface.updatePumpIslandSession as jest.Mock
const handlers = pumpPressHandlers(surface)

/** The transports that take a command. */
let ways: string[]
const sendCmdToDevice = jest.fn(async ({ type }: any) => ({ success: ways.includes(type) }))
const sendCmd = jest.fn(async () => ({ success: true }))
let writable: boolean

beforeEach(() => {
  jest.clearAllMocks()
  session = shown
  ways = ['BLE', 'MQTT']
  writable = true
  Object.assign(stores.loginState, { token: 'token' })
  Object.assign(stores.deviceList, { data: [{ ...pump }, { ...other }] })
  Object.assign(stores.quenmarSdk, { sendCmdToDevice, sendCmd, checkCanWrite: () => writable })
})

const open = async (link: string) => {
  openPumpLink(`tavemi://pump-island/${link}`, handlers, surface)
  await new Promise((resolve) => setTimeout(resolve))
  return sendCmdToDevice.mock.calls.map(([{ data, type }]) => [type, data])
}

test.each<[string, Partial<PumpIslandSession>, object]>([
  ['power?deviceId=AABBPK&power=true', shown, { power_status: true }],
  ['power?deviceId=sdk%2D1&power=no', shown, { power_status: false }],
  ['start?deviceId=AABBPK&start=true', shown, { start_status: true }],
  ['level?deviceId=AABBPK&delta=1', shown, { level_1: 100 }],
  ['level?deviceId=AABBPK&delta=1200', { ...shown, levelRaw: 300 }, { level_1: 400 }],
  ['level?deviceId=AABBPK&delta=-1', { ...shown, workMode: 2, levelRaw: 1299 }, { level_2: 1100 }],
  ['mode?deviceId=AABBPK', shown, { work_mode: 2 }],
  ['mode?deviceId=AABBPK', { ...shown, workMode: 3 }, { work_mode: 1 }],
])('the link %s', async (link, current, command) => {
  session = current
  expect(await open(link)).toEqual([['BLE', command]])
  expect(update).toHaveBeenCalledTimes(1)
})

test.each([
  ['power?power=true', 'names no pump'],
  ['power?deviceId=CCDDPK&power=true', 'is for a pump that is not at hand'],
  ['level?deviceId=AABBPK&delta=much', 'has no number'],
  ['level?deviceId=AABBPK&delta=%E0%A4%A', 'is broken'],
])('nothing is sent when a link %s', async (link) => {
  expect(await open(link)).toEqual([])
})

test('links of other apps count only while somebody is logged in', async () => {
  Object.assign(stores.loginState, { token: '' })
  expect(await open('power?deviceId=AABBPK&power=true')).toEqual([])
})

test('what Bluetooth doesn’t take goes over the cloud; a pump that took nothing isn’t put at hand', async () => {
  ways = ['MQTT']
  expect((await open('start?deviceId=AABBPK&start=true')).map(([type]) => type)).toEqual(['BLE', 'MQTT'])
  expect(update).toHaveBeenCalledWith({
    deviceId: 'AABBPK',
    sdkDeviceId: 'sdk-1',
    mac: 'aabb',
    productKey: 'PK',
  })
  ways = []
  await open('start?deviceId=AABBPK&start=true')
  expect(update).toHaveBeenCalledTimes(1)
})

test('a shared pump that may only be looked at is left alone, also by the notification’s button', async () => {
  writable = false
  await handlers.onPowerToggle({ deviceId: 'AABBPK', powerStatus: true })
  expect([sendCmd.mock.calls, update.mock.calls]).toEqual([[], []])
  writable = true
  await handlers.onPowerToggle({ deviceId: 'AABBPK', powerStatus: true })
  expect([sendCmd.mock.calls.length, update.mock.calls.length]).toEqual([1, 1])
})

test('while a programme runs, its level changes within its own bytes and its mode stays', async () => {
  const programme = { sxhStatus: 2, sxhModeStatus: 3, sxhKey: 'local_sxh_mode3', workMode: 2, levelRaw: 600 }
  session = { ...shown, ...programme }
  expect(await open('mode?deviceId=AABBPK')).toEqual([])
  // Its bytes have not arrived: a command would write a programme without a rhythm.
  expect(await open('level?deviceId=AABBPK&delta=1')).toEqual([])

  session.sxhModeRaw = [2, 2, 88, 1, 0, 120, 0, 30]
  const raised = [2, 2, 188, 1, 0, 120, 0, 30]
  expect(await open('level?deviceId=AABBPK&delta=1')).toEqual([['BLE', { local_sxh_mode3: raised }]])
})

test('a press for another pump reaches that one, and changes its own level', async () => {
  session = { ...shown, levelRaw: 900, sxhStatus: 2 }
  await handlers.onLevelChange({ deviceId: 'CCDDPK', levelRaw: 400, fromOverlay: true })
  const [[{ device, data }]] = sendCmdToDevice.mock.calls
  expect([device.mac, data]).toEqual(['ccdd', { level_1: 400 }])
})

test('a pump that has been put away while a press was sent doesn’t come back', async () => {
  const press = handlers.onStartToggle({ deviceId: 'AABBPK', startStatus: true, fromOverlay: true })
  session = otherState
  await press
  expect(update).not.toHaveBeenCalled()
})
