import { observable, observableRef, runInAction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import type { PumpPressHandlers } from '@/services/pump/surface'
import { PumpSurfaceStore } from './PumpSurfaceStore'
import type { RootStores } from './registry'

type Listener = (payload: any) => void

/** A phone whose native module records all calls. Calls named in `refused` fail, and all wait for `wait`. */
const mockPhone = {
  system: 'android' as 'android' | 'ios',
  state: 'active',
  calls: [] as [string, ...any[]][],
  refused: new Set<string>(),
  wait: undefined as Promise<void> | undefined,
  answers: {} as Record<string, unknown>,
  listeners: {} as Record<string, Listener>,
  stored: {} as Record<string, string>,
  operations: [] as string[],
}
const mockCall = async (name: string, ...args: unknown[]) => {
  mockPhone.calls.push([name, ...args])
  await mockPhone.wait
  if (mockPhone.refused.has(name)) throw new Error(name)
  return mockPhone.answers[name]
}
jest.mock('@/platform/pumpIsland', () => ({
  pumpIsland: {
    get system() {
      return mockPhone.system
    },
    get module() {
      const { operations } = mockPhone
      if (!operations.length) return null
      return Object.fromEntries(
        operations.map((name) => [name, (...args: unknown[]) => mockCall(name, ...args)]),
      )
    },
    on: (event: string, listener: Listener) => {
      mockPhone.listeners[event] = listener
      return () => delete mockPhone.listeners[event]
    },
    notification: {
      prepare: async () => {},
      show: (notification: unknown) => mockCall('notify', notification),
      dismiss: () => mockCall('dismiss'),
      onPress: (listener: Listener) => {
        mockPhone.listeners.notification = listener
        return () => delete mockPhone.listeners.notification
      },
    },
  },
}))
jest.mock('@/platform/appLife', () => ({ appLife: { state: () => mockPhone.state } }))
jest.mock('@/platform/keyValue', () => ({ keyValue: { multiGet: async () => mockPhone.stored } }))
jest.mock('@/platform/permissions', () => ({ permissions: { request: async () => 'granted' } }))
jest.mock('@/config/templateAccess', () => ({ getAppIDInfo: () => ({ appId: 'app' }) }))
jest.mock('@/services/serviceManager', () => ({
  ServiceManager: { getAepApiUrl: async () => 'https://servers/' },
}))
const { globals } = jest.requireActual<typeof import('@/config/globals')>('@/config/globals')

const ANDROID = 'prepareSession hasOverlayPermission openOverlaySettings showOverlayNow updateState hide'
const IOS = 'startActivity updateActivity endActivity syncControlContext'

const first = { mac: 'aa', productKey: 'PK', id: 'sdk-a', name: '左边' }
const second = { mac: 'bb', productKey: 'PK', id: 'sdk-b', name: '右边' }
const firstPump = { mac: 'aa', productKey: 'PK' }
const powered = { power_status: true, start_status: false, work_mode: 2, level_2: 500 }

const data = observable.map<string, any>({}, { deep: false })
const deviceList = observable({ data: [first, second] as object[] }, { data: observableRef })
let connection: string | undefined
const quenmarSdk = { getCurrentConnectType: () => connection }
const handlers = Object.fromEntries(
  ['onPowerToggle', 'onStartToggle', 'onLevelChange', 'onModeChange'].map((name) => [name, jest.fn()]),
) as unknown as jest.Mocked<PumpPressHandlers>

let surface: PumpSurfaceStore
const session = () => surface.getCurrentPumpIslandSession()
const settled = () => new Promise((resolve) => setTimeout(resolve, 5))
/** Names of the native calls since the last check, except `prepareSession`. */
const nativeCalls = async () => {
  await settled()
  return mockPhone.calls.splice(0).flatMap(([name]) => (name === 'prepareSession' ? [] : name))
}
const report = (points: object, deviceId = 'AAPK') =>
  runInAction(() => data.set(deviceId, { data: { ...data.get(deviceId)?.data, ...points } }))
const go = (state: string) => {
  mockPhone.state = state
  surface.onAppStateChangeForPumpIsland(state)
}

async function begin(system: 'android' | 'ios' = 'android', operations = system === 'ios' ? IOS : ANDROID) {
  surface?.destroyPumpIslandListeners()
  await settled()
  Object.assign(mockPhone, { system, operations: operations.split(' ').filter(Boolean), state: 'active' })
  surface = new PumpSurfaceStore({ deviceList, deviceData: { data }, quenmarSdk } as unknown as RootStores)
  surface.initPumpIslandListeners(handlers)
  await settled()
  mockPhone.calls = []
}

beforeEach(async () => {
  jest.clearAllMocks()
  Object.assign(mockPhone, { refused: new Set(), wait: undefined, stored: {} })
  mockPhone.answers = { hasOverlayPermission: true }
  globals.token = 'secret'
  connection = 'BLE'
  runInAction(() => {
    data.clear()
    deviceList.data = [first, second]
  })
  report(powered)
  await begin()
})

test('the overlay appears once when the app is left, follows the pump, and goes on return or when the pump is off', async () => {
  surface.updatePumpIslandSession(firstPump)
  expect(await nativeCalls()).toEqual([])
  const nativeCallsMayRun = Promise.withResolvers<void>()
  mockPhone.wait = nativeCallsMayRun.promise
  go('inactive')
  go('background')
  report({ level_2: 600 })
  nativeCallsMayRun.resolve()
  expect(await nativeCalls()).toEqual([
    'hasOverlayPermission',
    'showOverlayNow',
    'updateState',
    'updateState',
  ])
  go('active')
  expect(await nativeCalls()).toEqual(['hide', 'dismiss'])
  go('background')
  expect(await nativeCalls()).toEqual(['hasOverlayPermission', 'showOverlayNow'])
  report({ power_status: false })
  expect(await nativeCalls()).toEqual(['hide', 'dismiss'])
})

test('the overlay comes back once the pump is in reach and has reported that it is on', async () => {
  surface.updatePumpIslandSession(firstPump)
  go('background')
  await nativeCalls()
  connection = undefined
  report({ power_status: false })
  expect(await nativeCalls()).toEqual(['hide', 'dismiss'])
  report({ power_status: true })
  expect(await nativeCalls()).toEqual([])
  connection = 'MQTT'
  runInAction(() => data.set('AAPK', { data: {} }))
  expect(await nativeCalls()).toEqual([])
  report(powered)
  expect(await nativeCalls()).toContain('showOverlayNow')
})

test('Android’s native module gets the pump’s values in the order of its parameters', async () => {
  report({ work_sum_time: 70 })
  surface.updatePumpIslandSession({ ...firstPump, connectType: 'MQTT' })
  await settled()
  expect(mockPhone.calls.at(-1)).toEqual(
    ['prepareSession', 'sdk-a', 'AAPK', '轻韵吸奶器R86', true, false, true, 'MQTT', 'aa', 'PK'].concat([
      'https://servers/',
      'app',
      'secret',
      70,
      2,
      500,
    ] as never),
  )
})

test('after a log-out the native module gets nothing of the former user, not even from late calls', async () => {
  surface.updatePumpIslandSession(firstPump)
  await Promise.resolve()
  globals.session += 1
  globals.token = undefined
  surface.clearPumpIslandSession()
  runInAction(() => {
    deviceList.data = []
  })
  surface.updatePumpIslandSession(firstPump)
  await settled()
  expect(session()).toBeNull()
  expect(JSON.stringify(mockPhone.calls)).not.toMatch(/secret|AAPK/)
})

test('an overlay that couldn’t be hidden is hidden at the next chance, also after the pump was cleared', async () => {
  surface.updatePumpIslandSession(firstPump)
  go('background')
  await nativeCalls()
  mockPhone.refused.add('hide')
  surface.clearPumpIslandSession()
  expect(await nativeCalls()).toEqual(['hide'])
  mockPhone.refused.clear()
  go('active')
  go('background')
  expect(await nativeCalls()).toEqual(['hide', 'dismiss'])
})

test('an overlay left by an earlier run is removed at the start', async () => {
  mockPhone.refused.add('hide')
  surface = new PumpSurfaceStore({ deviceList, deviceData: { data }, quenmarSdk } as unknown as RootStores)
  surface.initPumpIslandListeners(handlers)
  expect(await nativeCalls()).toEqual(['hide', 'dismiss'])
})

test.each([
  ['without the permission for it', ANDROID, false, {}, ['openOverlaySettings', 'notify']],
  ['after it was declined', ANDROID, false, { PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED: 'true' }, ['notify']],
  ['in a build without the module', '', true, {}, ['notify']],
  ['in a build whose native module draws by itself', 'prepareSession', true, {}, []],
])('what replaces the overlay %s', async (_, operations, allowed, stored, calls) => {
  await begin('android', operations)
  mockPhone.answers.hasOverlayPermission = allowed
  mockPhone.stored = stored
  surface.updatePumpIslandSession(firstPump)
  await settled()
  go('background')
  expect((await nativeCalls()).filter((name) => name !== 'hasOverlayPermission')).toEqual(calls)
})

test('an iPhone’s live activity counts the time itself; if it fails, a notification replaces it', async () => {
  await begin('ios')
  surface.updatePumpIslandSession(firstPump)
  await nativeCalls()
  go('background')
  expect(await nativeCalls()).toEqual(['syncControlContext', 'startActivity'])
  report({ work_sum_time: 9 })
  expect(await nativeCalls()).toEqual(['syncControlContext'])
  mockPhone.refused.add('updateActivity')
  report({ level_2: 700 })
  await settled()
  expect(mockPhone.calls.at(-1)).toEqual([
    'notify',
    {
      title: '轻韵吸奶器R86',
      body: translate('运行中 · 点击开关机'),
      data: { deviceId: 'AAPK', powerStatus: true, action: 'pump_island' },
    },
  ])
})

test('another pump starts with its known values, and each press goes to the pump that it names', async () => {
  await begin('ios')
  const entry = { power_status: true, start_status: 1, work_mode: 3, level_3: 800, work_sum_time: 40 }
  runInAction(() => data.set('BBPK', { data: entry }))
  surface.updatePumpIslandSession(firstPump)
  mockPhone.listeners.PumpIslandLevelPress({ deviceId: 'BBPK', delta: -1 })
  mockPhone.listeners.PumpIslandStartPress({ deviceId: 'BBPK' })
  mockPhone.listeners.PumpIslandModePress({ deviceId: 'AAPK' })
  expect(handlers.onLevelChange).toHaveBeenCalledWith(expect.objectContaining({ workMode: 3, levelRaw: 700 }))
  expect(handlers.onStartToggle).toHaveBeenCalledWith(expect.objectContaining({ startStatus: false }))
  expect(handlers.onModeChange).toHaveBeenCalledWith(expect.objectContaining({ workMode: 3 }))

  surface.updatePumpIslandSession({ deviceId: 'BBPK', powerStatus: true })
  expect(session()).toMatchObject({
    deviceId: 'BBPK',
    sdkDeviceId: 'sdk-b',
    mac: 'bb',
    deviceName: '右边',
    startStatus: true,
    workMode: 3,
    levelRaw: 800,
    workTimeSeconds: 40,
  })
  runInAction(() => {
    deviceList.data = [first]
  })
  expect(session()).toBeNull()
})

test('a second pump takes over the overlay with its own name and ids', async () => {
  surface.updatePumpIslandSession(firstPump)
  go('background')
  await nativeCalls()
  surface.updatePumpIslandSession({ deviceId: 'BBPK', powerStatus: true })
  report({ level_1: 300 }, 'BBPK')
  await settled()
  expect(mockPhone.calls.map(([name]) => name)).toEqual(['prepareSession', 'updateState', 'updateState'])
  expect(mockPhone.calls[0].slice(1, 4)).toEqual(['sdk-b', 'BBPK', '右边'])

  // The overlay couldn't be hidden, so it is prepared again when the pump is back on.
  mockPhone.refused.add('hide')
  report({ power_status: false }, 'BBPK')
  await nativeCalls()
  report({ power_status: true }, 'BBPK')
  await settled()
  expect(mockPhone.calls[0].slice(0, 3)).toEqual(['prepareSession', 'sdk-b', 'BBPK'])
})

test('the notification’s button toggles the pump’s power by the usual handler', () => {
  surface.updatePumpIslandSession(firstPump)
  mockPhone.listeners.notification({})
  expect(handlers.onPowerToggle).toHaveBeenCalledWith({ deviceId: 'AAPK', powerStatus: false })
})

const resting = [2, 0, 0, 1, 0, 120, 0, 30]
test.each<[string, Record<string, unknown>, object]>([
  ['without a report it can only be stopped', {}, { powerStatus: true, startStatus: true, levelRaw: 0 }],
  [
    'one that was off stays off',
    { power_status: 0, start_status: '0' },
    { powerStatus: false, startStatus: false },
  ],
  [
    'a programme may pause',
    { sxh_status: 2, sxh_mode_status: 3, local_sxh_mode3: resting },
    { levelRaw: 0, sxhKey: 'local_sxh_mode3', sxhModeRaw: resting },
  ],
  ['a level out of range counts as 0', { work_mode: 2, level_2: 65535 }, { levelRaw: 0 }],
  ['the lower side counts', { work_mode: 2, left_level_2: 900, right_level_2: 300 }, { levelRaw: 300 }],
  ['one at work', { start_status: 1, work_sum_time: 31 }, { workTimeSeconds: 31, isWorking: true }],
  ['an odd start status counts as none', { start_status: 'yes' }, { startStatus: true }],
  ['a paused one', { start_status: 1, work_sum_time: 31, work_status: 2 }, { isWorking: false }],
])('a reconnected pump has the values that it reports: %s', (_, points, expected) => {
  surface.updatePumpIslandSession({ ...firstPump, levelRaw: 900, startStatus: true })
  runInAction(() => data.set('AAPK', { data: points }))
  expect(session()).toMatchObject(expected)
})
