import { runInThisContext } from 'node:vm'
import { settings } from '@/config/settings'
import { updateTimesOfDay } from './clockChanges'

/** What the server has: each home's timed scene and each appliance's timer, by the id of the home or appliance. */
const mockKept: Record<string, object> = {}
const mockSent: any[] = []
const mockFailures = { calls: 0 }
const mockCall = async (path: string, { method, body }: any) => {
  if (mockFailures.calls-- > 0) return { success: false, code: 0 }
  const kept = mockKept[path.match(/(?:homes|devices)\/(\w+)/)![1]]
  if (method === 'PUT') {
    mockSent.push(JSON.parse(typeof body === 'string' ? body : JSON.stringify(body)))
    Object.assign(kept, mockSent.at(-1))
  }
  return { success: true, code: 200, data: /auto_scenes\/5/.test(path) ? kept : [kept] }
}
jest.mock('@/services/request/aepRequest', () => ({ aepRequest: (...call: [any, any]) => mockCall(...call) }))
jest.mock('@/services/request/openApi', () => ({
  openApiRequest: (...call: [any, any]) => mockCall(...call),
}))

// Jest's `process` is a copy: setting its time zone has no effect.
const { env } = runInThisContext('process') as typeof process
const { TZ } = env

const scene = (zone: number) => ({
  id: 5,
  name: '早',
  remark: '{}',
  open: true,
  also: false,
  conditionTiming: [{ id: 1, time: '07:00', repeat: ['mon'], zone }],
})
const timer = (time: string, zone?: number) => ({
  id: 3,
  time,
  date: '',
  repeat: 'mon',
  enabled: true,
  attrs: {},
  attrs_config: zone === undefined ? undefined : { mark: 1, zone },
})
const messages = { isSettingLoaded: true, setting: { zone: 0 }, updateSettingToService: jest.fn() }
const stores = {
  messages,
  homes: { data: [{ id: 1, owner: true }, { id: 2 }] },
  deviceList: {
    data: [1, 2].map((deviceSourceType) => ({
      did: `d${deviceSourceType}`,
      deviceSourceType,
      productKey: settings.products.makerN75.productKey,
    })),
  },
}

/** Brings the app to the front in a time zone and at a time. Returns what was saved again. */
async function open(place: string, now: string) {
  env.TZ = place
  jest.useFakeTimers({ now: new Date(now).valueOf(), doNotFake: ['setTimeout', 'setImmediate', 'nextTick'] })
  mockSent.length = 0
  await updateTimesOfDay(stores as never)
  return mockSent.map(({ conditionTiming, time, repeat, attrs_config }) =>
    conditionTiming ? conditionTiming[0].zone : [time, repeat, attrs_config.zone],
  )
}

beforeEach(() => {
  localStorage.clear()
  messages.updateSettingToService.mockClear()
  Object.assign(mockKept, { 1: scene(0), 2: scene(0), d1: timer('00:30', 0), d2: timer('00:30', 0) })
})
afterEach(() => {
  if (TZ === undefined) delete env.TZ
  else env.TZ = TZ
  jest.useRealTimers()
})

test('scenes and timers of the user’s own home keep their hour when the clocks change, also after a journey', async () => {
  expect(await open('Europe/London', '2027-03-20T12:00Z')).toEqual([])
  // 00:30 in London's winter is 00:30 UTC; in summer it is 23:30 UTC on the day before.
  expect(await open('Europe/London', '2027-03-28T12:00Z')).toEqual([1, ['23:30', 'sun', 1]])
  expect(await open('Europe/London', '2027-03-29T12:00Z')).toEqual([])

  messages.updateSettingToService.mockClear()
  // Madrid in winter has the same UTC offset as London in summer.
  expect(await open('Europe/Madrid', '2027-10-20T12:00Z')).toEqual([])
  expect(messages.updateSettingToService).toHaveBeenCalled()
  expect(await open('Europe/Madrid', '2027-10-31T12:00Z')).toEqual([])
  expect(await open('Europe/London', '2027-11-02T12:00Z')).toEqual([0, ['00:30', 'mon', 0]])
})

test('a failed save is repeated at the next start, and a timer without a time zone is moved only once', async () => {
  mockKept.d1 = timer('06:00')
  expect(await open('Europe/London', '2027-03-20T12:00Z')).toEqual([])
  mockFailures.calls = 1
  expect(await open('Europe/London', '2027-03-28T12:00Z')).toEqual([['05:00', 'mon', 1]])
  expect(await open('Europe/London', '2027-03-28T13:00Z')).toEqual([1])
  // Another phone of the family, which hasn't noticed the change yet.
  localStorage.setItem('clock_zones', '{"Europe/London":0}')
  expect(await open('Europe/London', '2027-03-29T12:00Z')).toEqual([])
})
