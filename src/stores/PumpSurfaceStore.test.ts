import { observable, observableRef, runInAction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import type { PumpPressHandlers } from '@/services/pump/surface'
import { PumpSurfaceStore } from './PumpSurfaceStore'
import type { RootStores } from './registry'

type Listener = (payload: any) => void

/** A phone whose native side writes down what it is told, and does it when it is let. */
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
const atHand = { mac: 'aa', productKey: 'PK' }
const powered = { power_status: true, start_status: false, work_mode: 2, level_2: 500 }

const data = observable.map<string, any>({}, { deep: false })
const deviceList = observable({ data: [first, second] as object[] }, { data: observableRef })
let way: string | undefined
const quenmarSdk = { getCurrentConnectType: () => way }
const handlers = Object.fromEntries(
  ['onPowerToggle', 'onStartToggle', 'onLevelChange', 'onModeChange'].map((name) => [name, jest.fn()]),
) as unknown as jest.Mocked<PumpPressHandlers>

let surface: PumpSurfaceStore
const session = () => surface.getCurrentPumpIslandSession()
const settled = () => new Promise((resolve) => setTimeout(resolve, 5))
/** What the phone was told since the last look, without the preparations. */
const told = async () => {
  await settled()
  return mockPhone.calls.splice(0).flatMap(([name]) => (name === 'prepareSession' ? [] : name))
}
/** The pump tells something. */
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
  way = 'BLE'
  runInAction(() => {
    data.clear()
    deviceList.data = [first, second]
  })
  report(powered)
  await begin()
})

test('the pump shows once when the app is left, then follows, and goes with the return or the power', async () => {
  surface.updatePumpIslandSession(atHand)
  expect(await told()).toEqual([])
  const seen = Promise.withResolvers<void>()
  mockPhone.wait = seen.promise
  go('inactive')
  go('background')
  report({ level_2: 600 })
  seen.resolve()
  expect(await told()).toEqual(['hasOverlayPermission', 'showOverlayNow', 'updateState', 'updateState'])
  go('active')
  expect(await told()).toEqual(['hide', 'dismiss'])
  go('background')
  expect(await told()).toEqual(['hasOverlayPermission', 'showOverlayNow'])
  report({ power_status: false })
  expect(await told()).toEqual(['hide', 'dismiss'])
})

test('a pump out of reach doesn’t show again, also when it couldn’t be turned off', async () => {
  surface.updatePumpIslandSession(atHand)
  go('background')
  await told()
  way = undefined
  report({ power_status: false })
  expect(await told()).toEqual(['hide', 'dismiss'])
  report({ power_status: true })
  expect(await told()).toEqual([])
  way = 'MQTT'
  report({ level_2: 600 })
  expect(await told()).toContain('showOverlayNow')
})

test('Android’s own side is told of the pump in its order', async () => {
  report({ work_sum_time: 70 })
  surface.updatePumpIslandSession({ ...atHand, connectType: 'MQTT' })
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

test('after a logout nothing of the former user is told, however late it comes', async () => {
  surface.updatePumpIslandSession(atHand)
  await Promise.resolve()
  globals.session += 1
  globals.token = undefined
  surface.clearPumpIslandSession()
  runInAction(() => {
    deviceList.data = []
  })
  surface.updatePumpIslandSession(atHand)
  await settled()
  expect(session()).toBeNull()
  expect(JSON.stringify(mockPhone.calls)).not.toMatch(/secret|AAPK/)
})

test('what could not be taken away is taken away at the next chance, also when it was cleared', async () => {
  surface.updatePumpIslandSession(atHand)
  go('background')
  await told()
  mockPhone.refused.add('hide')
  surface.clearPumpIslandSession()
  expect(await told()).toEqual(['hide'])
  mockPhone.refused.clear()
  go('active')
  go('background')
  expect(await told()).toEqual(['hide', 'dismiss'])
})

test('what an earlier run has left behind goes at the start', async () => {
  mockPhone.refused.add('hide')
  surface = new PumpSurfaceStore({ deviceList, deviceData: { data }, quenmarSdk } as unknown as RootStores)
  surface.initPumpIslandListeners(handlers)
  expect(await told()).toEqual(['hide', 'dismiss'])
})

test.each([
  ['without a right to draw there', ANDROID, false, {}, ['openOverlaySettings', 'notify']],
  ['to whoever has declined', ANDROID, false, { PUMP_ISLAND_OVERLAY_PROMPT_DISMISSED: 'true' }, ['notify']],
  ['in a build without the module', '', true, {}, ['notify']],
  ['in a build that draws by itself', 'prepareSession', true, {}, []],
])('%s the pump shows by other means', async (_, operations, allowed, stored, calls) => {
  await begin('android', operations)
  mockPhone.answers.hasOverlayPermission = allowed
  mockPhone.stored = stored
  surface.updatePumpIslandSession(atHand)
  await settled()
  go('background')
  expect((await told()).filter((name) => name !== 'hasOverlayPermission')).toEqual(calls)
})

test('an iPhone counts the time by itself; a notification stands in for a live activity that fails', async () => {
  await begin('ios')
  surface.updatePumpIslandSession(atHand)
  await told()
  go('background')
  expect(await told()).toEqual(['syncControlContext', 'startActivity'])
  report({ work_sum_time: 9 })
  expect(await told()).toEqual(['syncControlContext'])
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

test('another pump begins with what is known of it, and a press for either counts for that one', async () => {
  await begin('ios')
  const entry = { power_status: true, start_status: 1, work_mode: 3, level_3: 800, work_sum_time: 40 }
  runInAction(() => data.set('BBPK', { data: entry }))
  surface.updatePumpIslandSession(atHand)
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

test('a second pump that takes over the window brings its name along, and presses are for it', async () => {
  surface.updatePumpIslandSession(atHand)
  go('background')
  await told()
  surface.updatePumpIslandSession({ deviceId: 'BBPK', powerStatus: true })
  report({ level_1: 300 }, 'BBPK')
  await settled()
  expect(mockPhone.calls.map(([name]) => name)).toEqual(['prepareSession', 'updateState', 'updateState'])
  expect(mockPhone.calls[0].slice(1, 4)).toEqual(['sdk-b', 'BBPK', '右边'])

  // The phone was told to forget it, and yet its window stayed.
  mockPhone.refused.add('hide')
  report({ power_status: false }, 'BBPK')
  await told()
  report({ power_status: true }, 'BBPK')
  await settled()
  expect(mockPhone.calls[0].slice(0, 3)).toEqual(['prepareSession', 'sdk-b', 'BBPK'])
})

test('the notification’s button turns the pump the other way, by the usual road', () => {
  surface.updatePumpIslandSession(atHand)
  mockPhone.listeners.notification({})
  expect(handlers.onPowerToggle).toHaveBeenCalledWith({ deviceId: 'AAPK', powerStatus: false })
})

const resting = [2, 0, 0, 1, 0, 120, 0, 30]
test.each<[string, Record<string, unknown>, object]>([
  [
    'one that has told nothing can only be stopped',
    {},
    { powerStatus: true, startStatus: true, levelRaw: 0 },
  ],
  [
    'one that was off stays off',
    { power_status: 0, start_status: '0' },
    { powerStatus: false, startStatus: false },
  ],
  [
    'a programme may rest',
    { sxh_status: 2, sxh_mode_status: 3, local_sxh_mode3: resting },
    { levelRaw: 0, sxhKey: 'local_sxh_mode3', sxhModeRaw: resting },
  ],
  ['a level out of range is none', { work_mode: 2, level_2: 65535 }, { levelRaw: 0 }],
  ['the gentler side counts', { work_mode: 2, left_level_2: 900, right_level_2: 300 }, { levelRaw: 300 }],
  ['one at work', { start_status: 1, work_sum_time: 31 }, { workTimeSeconds: 31, isWorking: true }],
  ['a paused one', { start_status: 1, work_sum_time: 31, work_status: 2 }, { isWorking: false }],
])('after it was connected anew, a pump is what it tells: %s', (_, points, expected) => {
  surface.updatePumpIslandSession({ ...atHand, levelRaw: 900, startStatus: true })
  runInAction(() => data.set('AAPK', { data: points }))
  expect(session()).toMatchObject(expected)
})
