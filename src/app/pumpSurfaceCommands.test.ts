import { globals } from '@/config/globals'
import { sessionOf } from '@/services/pump/session'
import type { PumpIds, PumpSurface, ShownPump } from '@/services/pump/surface'
import { stores } from '@/stores/registry'
import { handlePumpIslandDeepLink, pumpPressHandlers } from './pumpSurfaceCommands'

jest.mock('@/stores/registry', () => ({
  stores: { deviceList: {}, deviceData: {}, quenmarSdk: {} },
}))

type Values = Record<string, unknown>

/**
 * Each pump has two identifiers, such as `AAPK` and `sdk-AA`, and a link may use either.
 */
const pumps = ['AA', 'BB'].map((mac) => ({
  mac,
  productKey: 'PK',
  deviceId: `${mac}PK`,
  sdkDeviceId: `sdk-${mac}`,
}))
const [first, second] = pumps as ShownPump[]
/**
 * A running pump in mode 2, whose level is in `level_2`. The tests start from these values and
 * override some.
 */
const on = { power_status: true, start_status: true, work_mode: 2, level_2: 300 }

/** The data points that each pump has reported. */
let reported: Record<string, Values>
let pumpOnSurface: ShownPump | null
const surface = {
  isShown: true,
  // Worked out anew at each call, so it follows a pump that is swapped in the middle of a press.
  getCurrentPumpIslandSession: () =>
    pumpOnSurface && sessionOf(pumpOnSurface, reported[pumpOnSurface.deviceId]),
  getPumpState({ deviceId = '' }: PumpIds) {
    const pump = pumps.find((one) => [one.deviceId, one.sdkDeviceId].includes(deviceId)) as ShownPump
    return pump ? sessionOf(pump, reported[pump.deviceId]) : null
  },
  updatePumpIslandSession: jest.fn(),
  clearPumpIslandSession: jest.fn(),
}
const handlers = pumpPressHandlers(surface as unknown as PumpSurface)

/** Answers undefined for a shared pump that the user may not control. */
const sendCmdToDevice = jest.fn<Promise<{ success: boolean } | undefined>, any[]>()
/**
 * Undefined stands for a pump that is out of reach.
 */
let connectType: string | undefined
/**
 * Just the data points of each command, in the order in which they were sent.
 */
const sent = () => sendCmdToDevice.mock.calls.map(([{ data }]) => data)

beforeEach(() => {
  jest.clearAllMocks()
  // The second pump differs in its level, so that a mix-up of the two would show.
  reported = { AAPK: on, BBPK: { ...on, level_2: 900 } }
  pumpOnSurface = first
  surface.isShown = true
  connectType = 'BLE'
  sendCmdToDevice.mockResolvedValue({ success: true })
  globals.token = 'token'
  Object.assign(stores.deviceList, { data: pumps })
  Object.assign(stores.deviceData, {
    getEntry: ({ deviceId }: ShownPump) => ({ data: reported[deviceId] }),
  })
  Object.assign(stores.quenmarSdk, {
    sendCmdToDevice,
    getCurrentConnectType: () => connectType,
  })
})

/**
 * The link handler's result isn't awaited here. The timeout lets the promises of the press settle
 * before the commands are read.
 */
const open = async (link: string) => {
  handlePumpIslandDeepLink(`tavemi://pump-island/${link}`, handlers, surface as unknown as PumpSurface)
  await new Promise((resolve) => setTimeout(resolve))
  return sent()
}

// The last value is the expected command, undefined if none may be sent. Of a delta only the sign
// counts: 1200 raises 300 by one step to 400. The top is 1299: one step up from 1200 ends there,
// and one step down from it gives 1100. Modes go round, 2 to 3 and 3 to 1. Nothing is sent below
// level 100, for a delta that isn't a number or can't be decoded, without an identifier, or for a
// pump that isn't on the surface.
test.each<[string, Values, object | undefined]>([
  ['power?deviceId=AAPK&power=true', on, { power_status: true }],
  ['power?deviceId=sdk%2DAA&power=no', on, { power_status: false }],
  ['start?deviceId=AAPK&start=true', on, { start_status: true }],
  ['level?deviceId=AAPK&delta=1200', on, { level_2: 400 }],
  ['level?deviceId=AAPK&delta=-1', { ...on, level_2: 1299 }, { level_2: 1100 }],
  ['level?deviceId=AAPK&delta=1', { ...on, level_2: 1200 }, { level_2: 1299 }],
  ['mode?deviceId=AAPK', on, { work_mode: 3 }],
  ['mode?deviceId=AAPK', { ...on, work_mode: 3 }, { work_mode: 1 }],
  ['level?deviceId=AAPK&delta=-1', { ...on, level_2: 100 }, undefined],
  ['level?deviceId=AAPK&delta=much', on, undefined],
  ['level?deviceId=AAPK&delta=%E0%A4%A', on, undefined],
  ['power?power=true', on, undefined],
  ['power?deviceId=BBPK&power=true', on, undefined],
])('the link %s of a pump with %j', async (link, points, command) => {
  reported.AAPK = points
  expect(await open(link)).toEqual(command ? [command] : [])
  // A link that sends nothing must leave the surface untouched as well.
  expect(surface.updatePumpIslandSession).toHaveBeenCalledTimes(command ? 1 : 0)
})

test('a pause stops both sides of a pump that has a switch for each', async () => {
  // One running side is enough for the pump to count as running, although `start_status` is false.
  // The pause must therefore name all three switches.
  reported.AAPK = { ...on, start_status: false, left_start_status: false, fight_start_status: true }
  expect(surface.getCurrentPumpIslandSession()).toMatchObject({ startStatus: true })
  expect(await open('start?deviceId=AAPK&start=false')).toEqual([
    { start_status: false, left_start_status: false, fight_start_status: false },
  ])
})

test('a link starts nothing while the surface isn’t shown: any web page may have opened it', async () => {
  surface.isShown = false
  expect(await open('start?deviceId=AAPK&start=true')).toEqual([])
})

test('a pump that hasn’t reported its state since it was connected can only be stopped', async () => {
  // With nothing reported, the strength at which the pump would run is unknown. Stopping needs no
  // such knowledge, so both stops below go through.
  reported = {}
  const by = { deviceId: 'AAPK' }
  await handlers.onLevelChange({ ...by, levelRaw: 800 })
  await handlers.onModeChange({ ...by, workMode: 2 })
  await handlers.onStartToggle({ ...by, startStatus: true })
  await handlers.onPowerToggle({ ...by, powerStatus: true })
  expect(sent()).toEqual([])
  await handlers.onStartToggle({ ...by, startStatus: false })
  await handlers.onPowerToggle({ ...by, powerStatus: false })
  expect(sent()).toEqual([{ start_status: false }, { power_status: false }])
})

test.each([
  ['level', { levelRaw: 800 }],
  ['mode', { levelRaw: 200, workMode: 1 }],
])('"softer" never makes a pump stronger, even if the surface showed an outdated %s', async (_, press) => {
  // The pump reports mode 2 at level 300. In the first row 800 would be stronger than that; in the
  // second the level belongs to mode 1, which isn't the pump's present mode.
  await handlers.onLevelChange({ deviceId: 'AAPK', ...press })
  expect(sent()).toEqual([])
})

test('a pump that refuses a command isn’t put on the surface; one that is out of reach is removed', async () => {
  await open('start?deviceId=AAPK&start=true')
  expect(surface.updatePumpIslandSession).toHaveBeenCalledWith(first)
  // Stays in force for the rest of the test. The refused command neither updates nor clears the
  // surface while the pump is still connected.
  sendCmdToDevice.mockResolvedValue({ success: false })
  await open('power?deviceId=AAPK&power=false')
  expect(surface.updatePumpIslandSession).toHaveBeenCalledTimes(1)
  expect(surface.clearPumpIslandSession).not.toHaveBeenCalled()
  // The same failed command now finds no connection, and this is what clears the surface.
  connectType = undefined
  await open('power?deviceId=AAPK&power=false')
  expect(surface.clearPumpIslandSession).toHaveBeenCalledTimes(1)
})

test('a shared pump that the user may not control isn’t put on the surface', async () => {
  // No answer must not be taken for success.
  sendCmdToDevice.mockResolvedValue(undefined)
  await handlers.onPowerToggle({ deviceId: 'AAPK', powerStatus: true })
  expect(surface.updatePumpIslandSession).not.toHaveBeenCalled()
})

test('while a programme runs, only its own level changes, and the mode stays', async () => {
  reported.AAPK = { ...on, sxh_status: 2, sxh_mode_status: 3 }
  expect(await open('mode?deviceId=AAPK')).toEqual([])
  // The pump hasn't reported the programme yet: a command would replace it by one without a spacing.
  expect(await open('level?deviceId=AAPK&delta=1')).toEqual([])

  // The level is the third number of the programme: 88 rises by 100 to 188. The other seven must
  // be sent back unchanged, as the command carries the whole programme.
  reported.AAPK = { ...reported.AAPK, local_sxh_mode3: [2, 2, 88, 1, 0, 120, 0, 30] }
  const raised = [2, 2, 188, 1, 0, 120, 0, 30]
  expect(await open('level?deviceId=AAPK&delta=1')).toEqual([{ local_sxh_mode3: raised }])
})

test('a press for another pump reaches that one, and changes its own level', async () => {
  // For this pump 800 is softer than its own 900. Measured against the 300 of the pump on the
  // surface it would be stronger and be held back.
  await handlers.onLevelChange({ deviceId: second.deviceId, levelRaw: 800 })
  const [[{ device, data }]] = sendCmdToDevice.mock.calls
  expect([device.mac, data]).toEqual(['BB', { level_2: 800 }])
})

test('a pump that was replaced on the surface while a press was sent doesn’t come back', async () => {
  // Not awaited yet, so that the pump is swapped while the command is still under way.
  const press = handlers.onStartToggle({ deviceId: 'AAPK', startStatus: true })
  pumpOnSurface = second
  await press
  expect(surface.updatePumpIslandSession).not.toHaveBeenCalled()
})
