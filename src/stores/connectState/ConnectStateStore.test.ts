/*
 * Drives the connect-state store through the adding of appliances, with the cloud, the SDK and
 * toasts mocked. A test selects appliances with `pick`, moves the fake clock with `pass`, answers
 * the SDK's pending requests through `answers`, and then compares the list's states with the
 * bindings sent. The stores are shared by all tests, so they are reset before and after each one.
 * The list starts as pump, maker, other, and the arrays of states follow that order.
 */
import { runInAction } from 'mobx'
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import type { DeviceRecord, SdkResult } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { ConfigState } from '@/services/onboarding/types'
import * as cloud from '@/services/rest/device'
import * as sdk from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import './register'
import { stores } from '../registry'

jest.mock('@/services/rest/device')
jest.mock('@/services/rest/homes')
jest.mock('@/services/sdk/deviceManager')
jest.mock('@/services/onboarding/telemetry')
jest.mock('@/services/toast')

const { pumpR86, makerN75 } = settings.products
const { connectState, deviceList, deviceCacheList, configWifi, homes } = stores
const { Idle, Waiting, Processing, Success, Failure } = ConfigState

/**
 * Neither bound nor configured, so that the store accepts it as addable whether its product uses
 * Bluetooth or Wi-Fi.
 */
const near = (mac: string, { productKey }: { productKey: string }): DeviceRecord => ({
  id: `sdk-${mac}`,
  mac,
  productKey,
  isBind: false,
  bleCapability: { netStatus: 1, isLogin: false, profile: { configured: false } },
})
/**
 * The pump is added over Bluetooth alone. The two makers need Wi-Fi, so their addition waits until
 * a test calls an entry of `answers`.
 */
const pump = near('AA01', pumpR86)
const maker = near('AA02', makerN75)
const other = near('AA03', makerN75)
const network = { wifiSSID: 'Nursery', key: 'sleep well' }
const bound = { success: true, code: 200, data: { sno: 'SN', deviceSourceType: 1 } }

/** Each answers one request to the SDK to connect an appliance to the Wi-Fi. */
let answers: ((answer: SdkResult) => void)[]
const states = () => connectState.deviceList.map(({ configState }) => configState)
const milestones = () => connectState.deviceList.map(({ milestone }) => milestone)
const binds = () => jest.mocked(cloud.bindDevice).mock.calls.map(([{ mac, homeId }]) => `${mac} ${homeId}`)
/**
 * The async variant also lets promise callbacks run between the timers, which the chain of awaits
 * in the store needs.
 */
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000)
const scan = (...devices: DeviceRecord[]) => {
  deviceList.takeSdkList(devices)
  connectState.syncSdkDevices(deviceList.sdkBleDevices)
}
/**
 * The first one starts at once, inside its own call, and the others wait. `pick(maker, pump)`
 * therefore begins with the maker, although the pump comes first in the list.
 */
const pick = (...devices: DeviceRecord[]) => {
  for (const device of devices) connectState.markDeviceWaiting(device, network)
}
/**
 * The room's id tells the home: home 1 has room 10, home 2 has room 20.
 */
const home = (id: number) => ({
  id,
  owner: true,
  rooms: [{ id: id * 10, homeId: id, devices: [], groups: [] }],
})

beforeEach(async () => {
  jest.useFakeTimers()
  // This forgets recorded calls but keeps implementations, so those that tests replace are set
  // again below.
  jest.clearAllMocks()
  globals.token = 'token'
  stores.resetAccount()
  // With a list page open, added appliances stay in the list and their final state can be checked.
  // Without one, the store would drop them after a toast.
  jest.spyOn(navigation, 'routes').mockReturnValue([{ key: 'list', name: 'DiscoverDevices' }])
  answers = []
  jest.mocked(sdk.connect).mockResolvedValue({ success: true })
  // The promise stays pending until the test resolves it, which makes it possible to act in the
  // middle of an addition.
  jest
    .mocked(sdk.setDeviceOnboardingDeploy)
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  // The SDK also sends the list as an event.
  jest.mocked(sdk.getDeviceList).mockImplementation(async () => {
    deviceCacheList.setCache([pump, maker, other])
    return { success: true, data: [pump, maker, other] }
  })
  jest.mocked(cloud.getUserDeviceList).mockResolvedValue({ success: true, code: 200, data: [] })
  jest.mocked(cloud.bindDevice).mockResolvedValue(bound)
  runInAction(() => {
    homes.data = [home(1), home(2)] as never
    homes.current = 1
  })
  // Has to follow the reset, which empties the list.
  scan(pump, maker, other)
})
afterEach(() => {
  // Aborts an addition that a test left under way, before the real clock is back.
  stores.resetAccount()
  jest.useRealTimers()
})

test('selected appliances are added one after the other, each named after its product', async () => {
  pick(pump, maker)
  await pass(3)
  // The third appliance was never selected, so it has no milestone at all, while the waiting one
  // has 0.
  expect([states(), milestones()]).toEqual([
    [Processing, Waiting, Idle],
    [1, 0, undefined],
  ])
  await pass(5)
  expect([states(), milestones()]).toEqual([
    [Success, Processing, Idle],
    [3, 0, undefined],
  ])
  expect(sdk.setDeviceOnboardingDeploy).toHaveBeenCalledWith(
    expect.objectContaining({ id: maker.id, ssid: network.wifiSSID, password: network.key }),
  )

  // The handler that the store gave to the SDK is taken from the recorded call, so the test can
  // send progress events itself. The first event leaves the milestone at 0, and the next two bring
  // it to 2.
  const [{ processHandler: tell }] = jest.mocked(sdk.setDeviceOnboardingDeploy).mock.lastCall as any
  tell({ data: 'QEN_ROUTER_CONNECT_RESULT', code: 0 })
  expect(milestones()[1]).toBe(0)
  tell({ data: { event: 'qen_config_success' } })
  tell({ data: 'QEN_CONNECT_SUCCESS' })
  expect(milestones()[1]).toBe(2)
  await pass(30)
  // One decimal place allows a difference of less than 0.05, so the few seconds before these 30
  // don't matter.
  expect(connectState.deviceList[1].configPercent).toBeCloseTo(0.3, 1)
  answers[0]({ success: true, data: { ...maker, did: 'D' } })
  await pass(1)
  // The `did` was in the SDK's answer, not in the server's, so this shows that the two are merged.
  expect([binds(), states(), connectState.deviceList[1].did]).toEqual([
    ['AA01 1', 'AA02 1'],
    [Success, Success, Idle],
    'D',
  ])
  const [{ name }] = jest.mocked(cloud.bindDevice).mock.lastCall!
  expect(name).toBe(`${connectState.deviceList[1].name}-AA02`)
})

/**
 * Gives back a function because the table below is built before any test runs, when `answers` is
 * still unset. The refusal holds for one binding; later ones succeed again.
 */
const bindAnswers = (answer: object) => () => {
  jest.mocked(cloud.bindDevice).mockResolvedValueOnce({ success: false, ...answer })
  answers[0]({ success: true, data: maker })
}
// The number is the seconds to wait after the event; 101 is enough for the store to give up when
// nothing answers. In the last column `{}` means that the item must carry a reason with the same
// text as the toast, and undefined that it has none.
test.each<[string, () => void, number, string, object | undefined]>([
  [
    'the appliance refuses',
    () => answers[0]({ success: false }),
    2,
    'Couldn’t connect by Bluetooth',
    undefined,
  ],
  ['nothing answers', () => {}, 101, 'Couldn’t connect by Bluetooth', undefined],
  ['it belongs to somebody else', bindAnswers({ code: '2000045' }), 2, 'This device belongs to another', {}],
  ['the server sends a message', bindAnswers({ code: 7, message: 'Too busy' }), 2, 'Too busy', {}],
  [
    'the server’s message is in another language',
    bindAnswers({ code: 7, message: '服务器忙' }),
    2,
    'Couldn’t link',
    {},
  ],
])(
  'when %s, a message names the appliance, and the next one follows',
  async (_, happen, seconds, text, reason) => {
    pick(maker, other)
    await pass(1)
    happen()
    await pass(seconds)
    // The next appliance starts half a second after a failure, so it is already under way when the
    // shortest wait of two seconds ends.
    expect(states()).toEqual([Idle, Failure, Processing])
    expect(Toast.error).toHaveBeenCalledTimes(1)
    const [told, title] = jest.mocked(Toast.error).mock.lastCall!
    expect([told, title]).toEqual([expect.stringContaining(text), deviceList.nameOf(maker)])
    expect(connectState.deviceList[1].reason).toEqual(reason && expect.objectContaining({ text: told }))
  },
)

test('without Bluetooth all selected appliances fail, except one that the server is already binding', async () => {
  pick(maker, other)
  await pass(1)
  // One is being connected and one waits: the first is aborted, and both get the same reason.
  connectState.failAll('OPEN_BLUETOOTH_TIPS')
  expect(states()).toEqual([Idle, Failure, Failure])
  const reason = { text: 'Please turn on Bluetooth' }
  expect(connectState.deviceList.slice(1).map((item) => item.reason)).toEqual([reason, reason])
  // A late answer of the appliance is ignored.
  answers[0]({ success: true, data: maker })
  await pass(1)
  expect([states(), binds()]).toEqual([[Idle, Failure, Failure], []])

  // The binding is held open here. The item is then at milestone 3, which `stop` passes over, so
  // neither `failAll` nor `cancelDevice` changes it and the server's answer decides.
  const answer = Promise.withResolvers<any>()
  jest.mocked(cloud.bindDevice).mockReturnValueOnce(answer.promise)
  pick(maker)
  await pass(1)
  // Index 1, because the aborted attempt above already used the first request.
  answers[1]({ success: true, data: maker })
  await pass(1)
  connectState.failAll('OPEN_BLUETOOTH_TIPS')
  connectState.cancelDevice(maker)
  answer.resolve(bound)
  await pass(1)
  expect(states()).toEqual([Idle, Success, Failure])
})

test('an appliance that waits or is being connected can be deselected', async () => {
  pick(maker, other)
  await pass(1)
  // The waiting one goes first, so nothing is left to start once the running one is aborted. The
  // SDK's late answer must not lead to a binding either.
  connectState.cancelDevice(other)
  connectState.cancelDevice(maker)
  answers[0]({ success: true, data: maker })
  await pass(10)
  expect([states(), binds()]).toEqual([[Idle, Idle, Idle], []])
})

test('adding over Bluetooth doesn’t change the Wi-Fi chosen for other appliances', async () => {
  configWifi.update({ NETWORKED_SSID: 'Guests', password: 'come in' })
  pick(maker)
  await pass(1)
  // The credentials given to `pick` travel with the item, so the shared Wi-Fi settings keep the
  // network set above.
  expect([states(), configWifi.NETWORKED_SSID]).toEqual([[Idle, Processing, Idle], 'Guests'])
})

/**
 * Counts just the Bluetooth attempts, since `connect` is also given other ways. The count runs on
 * within a test.
 */
const tries = () => jest.mocked(sdk.connect).mock.calls.filter(([, way]) => way === 'BLE').length

test('a pump that can’t be connected fails after three tries; one from `BleAdd` is bound after the first', async () => {
  jest.mocked(sdk.connect).mockResolvedValue({ success: false })
  pick(pump)
  await pass(15)
  expect([states(), binds(), tries()]).toEqual([[Failure, Idle, Idle], [], 3])

  // Has to come before `pick`, since the store notes at selection whether `BleAdd` is open. That
  // page also counts as a list, so the added pump stays visible.
  jest.mocked(navigation.routes).mockReturnValue([{ key: 'list', name: 'BleAdd' }])
  pick(pump)
  await pass(1.5)
  expect(connectState.deviceList[0]).toMatchObject({ milestone: 0, configPercent: 5 / 30 })
  await pass(2)
  // Four tries in all: three from the failed addition and one from this one.
  expect([states(), binds(), tries()]).toEqual([[Success, Idle, Idle], ['AA01 1'], 4])
})

test('a pump that belongs to somebody else is disconnected', async () => {
  // The code is a number here and a string in the table above; both have to be recognised.
  jest.mocked(cloud.bindDevice).mockResolvedValueOnce({ success: false, code: 2000045 })
  pick(pump)
  await pass(15)
  expect(connectState.find(pump)?.reason?.advice).toContain('owner')
  expect(jest.mocked(sdk.disconnect).mock.lastCall).toEqual([expect.objectContaining({ id: pump.id }), 'BLE'])
})

test('a member of the home can bring its appliance into another Wi-Fi, without binding it again', async () => {
  runInAction(() => {
    homes.data = [{ ...home(1), owner: false }] as never
    // The maker is in the home already but reports no Wi-Fi configuration, so it can still be
    // selected.
    deviceList.data = [{ ...maker, sno: 'S' }]
  })
  pick(maker)
  await pass(1)
  answers[0]({ success: true, data: maker })
  await pass(1)
  // The serial number is the home's own 'S', not the 'SN' of a server answer, as no binding is
  // sent.
  expect([states(), connectState.find(maker)?.sno, binds()]).toEqual([[Idle, Success, Idle], 'S', []])
})

test('a log-out while appliances are added leaves nothing for the next account', async () => {
  pick(maker, other)
  await pass(1)
  // Aborts the running addition and empties the list, so the answer that follows finds nothing to
  // continue.
  stores.resetAccount()
  expect([connectState.deviceList, configWifi.password]).toEqual([[], undefined])
  answers[0]({ success: true, data: maker })
  await pass(10)
  expect(binds()).toEqual([])
})

test('each is added to the home that was open when it was selected, with its former name and remark', async () => {
  runInAction(() => {
    deviceList.data = [{ ...maker, name: 'Night maker', remark: '{"a":1}' }]
  })
  pick(maker, pump)
  // Both items took home 1 with them when they were selected, so opening home 2 doesn't redirect
  // them, not even the one still waiting.
  homes.selectHome(2)
  await pass(1)
  answers[0]({ success: true, data: maker })
  await pass(10)
  expect(binds()).toEqual(['AA02 1', 'AA01 1'])
  // Room 10 is the room of home 1. Name and remark come from the entry that the home already has.
  expect(jest.mocked(cloud.bindDevice).mock.calls[0][0]).toMatchObject({
    roomId: 10,
    name: 'Night maker',
    remark: '{"a":1}',
  })
  // The open page is about the other home, so a toast reports the result instead.
  expect([states(), jest.mocked(Toast.success).mock.calls.length]).toEqual([[Idle], 2])
})

test('an appliance whose binding got no answer leaves the list once the home has it', async () => {
  jest.mocked(cloud.bindDevice).mockResolvedValue({ success: false, code: 0 })
  pick(pump, maker)
  await pass(8)
  answers[0]({ success: true, data: maker })
  await pass(1)
  expect(states()).toEqual([Failure, Failure, Idle])
  // The maker was in the home before, and still needs its Wi-Fi: it stays listed.
  runInAction(() => {
    deviceList.data = [pump, maker]
  })
  // The pump is bound and in the home, so it can't be added any more and its failed entry goes.
  scan({ ...pump, isBind: true }, maker, other)
  expect(connectState.deviceList.map(({ mac }) => mac)).toEqual(['AA02', 'AA03'])
})

test('an appliance whose home was deleted meanwhile isn’t added to another one', async () => {
  pick(maker)
  // The item still carries home 1, which no longer exists. It has to fail rather than fall back to
  // the open home 2.
  runInAction(() => {
    homes.data = [home(2)] as never
    homes.current = 2
  })
  await pass(1)
  answers[0]({ success: true, data: maker })
  await pass(1)
  expect([states(), binds()]).toEqual([[Idle, Failure, Idle], []])
})

test('without an open page for it, a message reports the added appliance, which then leaves the list', async () => {
  jest.mocked(navigation.routes).mockReturnValue([{ key: 'Main', name: 'Main' }])
  pick(pump)
  await pass(10)
  expect(Toast.success).toHaveBeenCalledWith(expect.anything(), deviceList.nameOf(pump))
  expect(connectState.find(pump)).toBeUndefined()
})

test('the list has addable and selected appliances, and is only replaced if something has changed', () => {
  const configured = { ...maker.bleCapability!, profile: { configured: true } }
  // Configured, on the network and unbound: it was left before its binding, so it can be added.
  // The neighbour's differs just in `bleWorkStatus` 0 and is left out, as is a product that isn't
  // known.
  const halfway = { ...maker, bleWorkStatus: 1, bleCapability: configured }
  const neighbours = { ...other, bleWorkStatus: 0, bleCapability: configured }
  const unknown = near('AA04', { productKey: 'nobody knows' })
  scan(pump, halfway, neighbours, unknown)
  expect(connectState.deviceList.map(({ mac }) => mac)).toEqual(['AA01', 'AA02'])
  const { deviceList: before } = connectState
  scan({ ...pump, bleCapability: { ...pump.bleCapability!, rssi: -40 } }, halfway)
  // Checks for the same array, not an equal one: a changed signal strength alone must not make
  // observers of the list update.
  expect(connectState.deviceList).toBe(before)
  pick(maker)
  // The scan misses the maker, which stays because it is selected, while the pump goes because it
  // is now bound.
  scan({ ...pump, isBind: true })
  expect(states()).toEqual([Processing])
})
