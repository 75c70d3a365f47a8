/*
 * Runs the simulated SDK against a sandbox server and checks what a phone's app would get back:
 * the results of its calls and the events that follow. Each test starts with a new server, a new
 * SDK and an empty `received`, logged in as user 1001 and scanning for Bluetooth. Events pile up
 * in `received`, where `event` and `state` look for them, so a test clears the list when an older
 * entry could pass for a new one. Appliances run on the sandbox world's clock, which tests push
 * forward instead of waiting.
 */
import assert from 'node:assert/strict'
import { afterEach, beforeEach, type TestContext, test } from 'node:test'
import { setTimeout as wait } from 'node:timers/promises'
import settings from '../../settings/sandbox.json' with { type: 'json' }
import { SimulatedSdk } from '../../src/platform/deviceSdk/simulated.ts'
import { accounts } from '../accounts.ts'
import { extras } from '../families/extras.ts'
import { families } from '../families/index.ts'
import { type Fault, ordersOf } from '../orders.ts'
import { type Sandbox, startSandbox } from '../server.ts'
import { appliances, control } from './appliances.ts'
import { CANCELLED, NOT_LOGGED_IN, REFUSED, SESSION_ENDED, STILL_WAITING, UNREACHABLE } from './failures.ts'
import { laterProducts } from './laterProducts.ts'
import { models } from './models.ts'
import { meshGroups } from './phoneCalls.ts'

let sandbox: Sandbox
let sdk: SimulatedSdk
let received: { event: string; payload: any }[]

/**
 * Events outside this list aren't recorded, so waiting for one with `event` would end in its
 * error.
 */
const EVENTS = [
  'DeviceDataListener',
  'DeviceListListener',
  'DeviceStateListener',
  'DeviceBindStateListener',
  'QenOTAProgressEvent',
  'QenProvideWiFiCredentialsEvent',
  'HotspotsListener',
]

/**
 * Resolves with the error as well as with the result, so a test reads `.error` or `.success` from
 * the same value and needs no `catch`.
 */
const call = (method: string, args: object = {}) =>
  new Promise<any>((resolve) => sdk.call({ method, args, done: (error, result) => resolve(error ?? result) }))

/** Waits for an event that fits, unless one has already arrived. */
async function event(name: string, fits: (payload: any) => boolean = () => true) {
  // Looks 400 times, 10 ms apart: about 4 seconds of real time, whatever the world's clock does.
  for (let i = 0; i < 400; i++) {
    // Takes the oldest entry that fits and leaves it in the list, so the same event can satisfy a
    // second wait.
    const found = received.find((entry) => entry.event === name && fits(entry.payload))
    if (found) return found.payload
    await wait(10)
  }
  throw new Error(`No ${name} came: ${JSON.stringify(received.map((entry) => entry.event))}`)
}

/**
 * Values are the phone's `netStatus`: 0 is out of reach, 1 is in reach, 2 is connected.
 */
const state = (id: string, type: string, value: number) =>
  event('DeviceStateListener', (e) => e.device.id === id && e.type === type && e.state === value)

const clearReceived = () => {
  received.length = 0
}

/**
 * Names the later products along with the table's own, because the phone lists no appliance whose
 * product key it wasn't started with.
 */
const start = () =>
  call('initSDK', {
    appID: settings.quenmar.androidAppID,
    appSecret: settings.quenmar.androidAppSecret,
    productInfos: [...Object.values(models), ...laterProducts.map(({ model }) => model)].map(
      ({ productKey }) => ({ productKey, productSecret: 's' }),
    ),
    serverInfo: { openAPIInfo: new URL(sandbox.address).host },
  })

const logIn = (uid: string) => {
  const { token } = accounts(sandbox.world).open(uid)
  return call('updateAuthorizeData', { uid, token })
}

/**
 * Takes the first appliance of the product, and fails the test at once if there is none.
 */
const find = (model: { productKey: string }) => {
  const appliance = [...appliances(sandbox.world).all.values()].find((a) => a.productKey === model.productKey)
  assert(appliance)
  return appliance
}

beforeEach(async () => {
  sandbox = await startSandbox()
  sdk = new SimulatedSdk()
  received = []
  // Listeners come before the login and the start, so that the events these cause are recorded as
  // well.
  for (const name of EVENTS) {
    sdk.module('RNQenSDKManagerModule').on(name, (payload) => received.push({ event: name, payload }))
  }
  await logIn('1001')
  assert.equal((await start()).success, true)
  // Not awaited, so a test that needs an appliance over Bluetooth first waits for its state or for
  // the list.
  void call('startBleScan')
})

afterEach(() => {
  sdk.close()
  return sandbox.close()
})

test('a pump over Bluetooth: commands, its own button and its clock come back as reports', async () => {
  const pump = find(models.pumpR86)
  const press = () => appliances(sandbox.world).press(pump, 'power')
  await state(pump.id, 'BLE', 1)
  // The battery value is there to be ignored, as the report shows further down.
  const order = {
    id: pump.id,
    type: 'BLE',
    data: JSON.stringify({ power_status: true, battery_percentage: 1 }),
  }
  // In reach isn't enough: a command needs state 2, and the pump is at 1 until `connect`.
  assert.equal((await call('sendDp', order)).error, UNREACHABLE)

  assert.equal((await call('connect', { id: pump.id, type: 'BLE' })).success, true)
  await state(pump.id, 'BLE', 2)
  assert.equal((await call('sendDp', order)).success, true)
  const report = await event('DeviceDataListener')
  assert.equal(report.data.data.power_status, true)
  // `battery_percentage` is read-only: the report has the measured value.
  assert.equal(report.data.data.battery_percentage, 86)

  // The order above has switched the pump on, so its button now switches it off.
  press()
  await event('DeviceDataListener', (e) => e.data.data.power_status === false)
  await call('sendDp', { ...order, data: JSON.stringify({ power_status: true, start_status: true }) })
  // Moves the clock by 300 seconds and lets the pump live through them at once, which takes
  // `work_sum_time` to 300.
  sandbox.world.setClock(sandbox.world.now() + 300_000)
  appliances(sandbox.world).clock.catchUp()
  const later = await event('DeviceDataListener', (e) => e.data.data.work_sum_time >= 300)
  assert.equal(later.data.data.work_mode, 2, 'stimulation has led over to expression')

  clearReceived()
  appliances(sandbox.world).setReachable(pump, false)
  await state(pump.id, 'BLE', 0)
  // Drops a report that was still on its way.
  clearReceived()
  // Changes the pump while it is out of reach. The phone passes a report on if some transport is
  // at 2, so this one is dropped.
  press()
  appliances(sandbox.world).setReachable(pump, true)
  // Comes back as 1, not 2, because losing the pump also removed the link. The wait gives a stray
  // report time to show up.
  await state(pump.id, 'BLE', 1)
  assert(
    !received.some((entry) => entry.event === 'DeviceDataListener'),
    'nothing is received without a connection',
  )
})

test('through the cloud, each user does with an appliance what their right allows', async () => {
  const maker = find(models.makerN75)
  const { productKey, mac, id } = maker
  const all = appliances(sandbox.world)
  assert.equal((await call('connect', { id, type: 'MQTT' })).success, true)
  await state(id, 'MQTT', 2)
  // The MAC goes in as lower case to show that its case doesn't matter.
  control(sandbox.world, '1001', productKey, mac.toLowerCase(), { switch: true, temp_set: 60 })
  await event('DeviceDataListener', (e) => e.data.data.temp_set === 60)
  assert.throws(() => control(sandbox.world, '1002', productKey, mac, { switch: false }), { code: 403 })

  all.grant(maker, '1002', 'view')
  // A right to view is still no right to control, so the code stays 403.
  assert.throws(() => control(sandbox.world, '1002', productKey, mac, { switch: false }), { code: 403 })
  await logIn('1002')
  const order = { id, type: 'MQTT', data: '{"switch":false}' }
  // Each of these changes the appliance, which a user with the right `view` may not do.
  for (const method of ['sendDp', 'updateDeviceInfo', 'startUpgrade', 'provideWiFiCredentials']) {
    assert.equal((await call(method, order)).error, REFUSED)
  }
  // The events so far belong to the time before the right was taken away.
  clearReceived()
  all.revoke(maker, '1002')
  await event('DeviceBindStateListener', (e) => e.did === maker.did && !e.isBind)
  // User 1001 still has the appliance, so it doesn't count as unbound and is closed to 1002.
  assert.equal((await call('sendDp', order)).error, REFUSED)
  // The appliance is still listed, since it is near, but without the family's name for it.
  maker.alias = '小满的冲奶机'
  const seen = (await call('getDevices')).data.find((device: any) => device.id === id)
  assert.deepEqual([seen?.isBind, seen?.alias], [false, ''])

  await logIn('1001')
  all.setNetwork(maker, false)
  // The owner has the right but the appliance is offline, so the failure is about reach and not
  // about rights.
  assert.equal((await call('sendDp', order)).error, UNREACHABLE)
  await call('logout')
  // With nobody logged in, an appliance that has users is refused before its reach matters.
  assert.equal((await call('sendDp', order)).error, REFUSED)
  assert.equal((await call('connect', { id: find(models.makerN64).id, type: 'MQTT' })).error, NOT_LOGGED_IN)
  assert.equal((await call('updateAuthorizeData', { uid: '1001', token: 'made up' })).error, SESSION_ENDED)
})

/** Lets the world's clock run twenty times as fast until the test ends. */
function hurry(t: TestContext) {
  // Reads `sandbox` anew at each tick, so a timer left running would push the clock of the next
  // test's world.
  const timer = setInterval(() => {
    sandbox.world.setClock(sandbox.world.now() + 200)
    appliances(sandbox.world).clock.catchUp()
  }, 10)
  t.after(() => clearInterval(timer))
}

test('a new appliance gets onto the Wi-Fi, over Bluetooth', async (t) => {
  hurry(t)
  const maker = find(models.makerN64)
  const wifi = { ssid: 'home', timeout: 5 }
  // The scan runs in the background; the appliance has to be found before it can be given
  // credentials.
  await event('DeviceListListener', (list) => list.some((device: any) => device.id === maker.id))
  await call('setWifiNetworks', { networks: [{ ssid: 'home', password: 'long enough' }] })
  await call('setWifiNetworks', { networks: [{ ssid: 'home', password: 'long enough' }] })
  const wrong = await call('provideWiFiCredentials', {
    ...wifi,
    id: maker.id,
    type: 'BLE',
    password: 'long and wrong',
  })
  assert.equal(wrong.success, false)
  // Reads `received` at each call, so after `clearReceived` it shows the stages of the second try
  // alone.
  const stages = () =>
    received.filter(({ event }) => event.startsWith('QenProvide')).map((e) => e.payload.data)
  assert.equal(stages().at(-1).code, 1)

  clearReceived()
  const right = { ...wifi, id: maker.id, type: 'BLE', password: 'long enough' }
  const { success, data } = await call('provideWiFiCredentials', right)
  assert.deepEqual([success, data.device.mac], [true, maker.mac])
  // The whole sequence is compared, so a stage that is missing, doubled or out of order fails the
  // test.
  assert.deepEqual(
    stages().map((stage) => stage.event),
    [
      'QEN_CONNECT_SUCCESS',
      'QEN_CONFIG_SEND_SUCCESS',
      'QEN_CONFIG_RECV_SUCCESS',
      'QEN_ROUTER_CONNECT_RESULT',
      'QEN_CONFIG_SUCCESS',
    ],
  )

  // Kept as a promise, because the search has to be still running when the next call stops it.
  const search = call('provideWiFiCredentials', { ...wifi, mode: 2, qagentTypes: [] })
  await call('stopProvideWiFiCredentials')
  assert.equal((await search).success, false)
})

/**
 * Goes by a model's first way. For "hotspot" that is the W20, although the H50 has a hotspot as
 * its second way; a way that no model puts first throws.
 */
const later = (way: string) => find(laterProducts.find(({ model }) => model.ways?.[0] === way)!.model)
/**
 * Here the password is called `key`, while the calls over Bluetooth name it `password`.
 */
const HOME = { ssid: 'home', key: 'long enough', timeout: 20 }

test('an appliance with a hotspot is set up by a phone in it, and closes it while it tries to join', async (t) => {
  hurry(t)
  const warmer = later('hotspot')
  // Copied now, because the appliance's own `hotspot` is empty once it is set up.
  const { hotspot } = warmer
  await call('setWifiNetworks', { networks: [{ ssid: 'home', password: 'long enough' }] })
  const order = { ...HOME, mode: 0, softAPSSIDPrefix: warmer.model.hotspotPrefix, isBind: true }
  // The phone isn't in the hotspot yet, so there is nobody to hand the credentials to and the time
  // runs out.
  assert.equal((await call('provideWiFiCredentials', order)).error, STILL_WAITING)

  const join = () => call('setPhoneNetwork', { up: true, wifi: hotspot })
  await join()
  // In the hotspot the phone has lost the cloud, which shows in another appliance going to 0 over
  // MQTT.
  await state(find(models.makerN75).id, 'MQTT', 0)
  clearReceived()
  assert.equal((await call('provideWiFiCredentials', { ...order, key: 'long and wrong' })).success, false)
  // Turns each list of hotspots into whether this one is in it. The phone sends a list when the
  // names change, so one closing and one reopening give two entries.
  const isOpen = received
    .filter((e) => e.event === 'HotspotsListener')
    .map((e) => e.payload.includes(hotspot))
  assert.deepEqual(isOpen, [false, true], 'closed for the try, and open again')

  // The hotspot was closed in between, so the phone joins it again before the next try.
  await join()
  const { data } = await call('provideWiFiCredentials', order)
  assert.deepEqual([data.device.mac, data.device.isBind, warmer.hotspot], [warmer.mac, true, ''])
})

test('a broadcast reaches appliances made for it, and new ones behind the user’s own gateway', async (t) => {
  hurry(t)
  const called = (qagentTypes: number[]) =>
    call('provideWiFiCredentials', { ...HOME, mode: 2, qagentTypes, isBind: false })
  const steriliser = later('broadcast')
  // The sterilizer has module type 4 because `like` gives it the one of `warmerW60`.
  assert.equal((await called([4])).data.mac, steriliser.mac)
  // The first call has set up the one appliance that listened, so the same search now ends without
  // a find.
  assert.equal((await called([4])).error, STILL_WAITING, 'no other')

  extras.gateway.add(sandbox.world, families[0])
  // Asks for the gateway's module type, 13, and gets a warmer behind it. It isn't bound, since
  // `called` passes `isBind: false`.
  const { data } = await called([models.gateway.moduleType])
  assert.deepEqual([data.productKey, data.isLAN, data.isBind], [models.warmerW60.productKey, true, false])
})

test('an appliance on a cable is in the network from the start, one with a SIM card only in the cloud', async () => {
  const { data } = await call('getDevices')
  const near = (way: string) => data.find(({ mac }: any) => mac === later(way).mac)
  // The cellular one is missing from the list: it can't be reached over Bluetooth or the local
  // network, and the user hasn't bound it.
  assert.deepEqual([near('cable').isLAN, near('cable').isBind, near('cellular')], [true, false, undefined])
  const all = appliances(sandbox.world)
  all.grant(later('cable'), '1001', 'owner')
  // Taking away its last user leaves it online, as the cable is still plugged in.
  all.revoke(later('cable'), '1001')
  assert(later('cable').online)
})

/**
 * `steps` counts the provisioning events that arrive before the call ends, out of five for a full
 * run. A row without `error` expects success: the delay of 10,000 ms fits into the timeout.
 * Trouble at "router" still gives 4, because the router's result is reported even when it is a
 * failure.
 */
const stageTroubles: [stage: string, trouble: Partial<Fault>, steps: number, error?: number][] = [
  ['connect', { code: 500 }, 0, UNREACHABLE],
  ['receive', { delay: 10_000 }, 5],
  ['receive', { silent: true }, 2, STILL_WAITING],
  ['router', { code: 500 }, 4, UNREACHABLE],
  ['cloud', { silent: true }, 4, STILL_WAITING],
]
for (const [stage, trouble, steps, error] of stageTroubles) {
  test(`setting up, with trouble at "${stage}": ${JSON.stringify(trouble)}`, async (t) => {
    hurry(t)
    const { id } = find(models.makerN64)
    await event('DeviceListListener', (list) => list.some((device: any) => device.id === id))
    // `times: 1` uses the fault up on the first try, which is why the second one can succeed.
    ordersOf(sandbox.world).faults.push({ path: `settingUp/${id}/${stage}`, times: 1, ...trouble })
    const order = { id, type: 'BLE', ssid: 'home', password: 'long enough', timeout: 30 }
    assert.equal((await call('provideWiFiCredentials', order)).error, error)
    // Counted before the next try, which adds events of its own.
    assert.equal(received.filter((entry) => entry.event.startsWith('QenProvide')).length, steps)
    assert.equal((await call('provideWiFiCredentials', order)).success, true, 'the next try works')
  })
}

test('the neighbour’s pump lets the phone connect, but takes no commands from it', async () => {
  const { id } = find(models.pumpK8)
  // Listed because it is near, with `isBind` false because somebody else owns it.
  const isSeen = (list: any[]) => list.some((device) => device.id === id && !device.isBind)
  await event('DeviceListListener', isSeen)
  clearReceived()
  await call('getDevices')
  // `getDevices` returns the list and sends it as an event, too.
  await event('DeviceListListener', isSeen)
  assert.equal((await call('connect', { id, type: 'BLE' })).success, true)
  // The order is empty, so it is the missing right that gets refused and not a value in it.
  assert.equal((await call('sendDp', { id, type: 'BLE', data: '{}' })).error, REFUSED)
})

test('new firmware goes in over Bluetooth, unless it is cancelled or the appliance is lost', async () => {
  const pump = find(models.pumpR86)
  const firmware = { id: pump.id, firmwareType: 'MCU', type: 'BLE' }
  // Jumps 20 seconds, far enough for a running update to finish.
  const leap = () => {
    sandbox.world.setClock(sandbox.world.now() + 20_000)
    appliances(sandbox.world).clock.catchUp()
  }
  appliances(sandbox.world).offer(pump, 'MCU', '1.1.0')
  await state(pump.id, 'BLE', 1)
  await call('connect', { id: pump.id, type: 'BLE' })
  assert.equal((await call('checkUpdate', firmware)).data.softVersion, '1.1.0')

  // Not awaited, since the call ends with the update itself and has to be cancelled before that.
  const cancelled = call('startUpgrade', firmware)
  await event('QenOTAProgressEvent', (e) => e.data.event === 'QenOTAEventCheckingDeviceVersion')
  await call('cancelUpgrade', firmware)
  assert.equal((await cancelled).error, CANCELLED)

  // Without this, the wait below would find an event of the cancelled update and go on before the
  // new one has begun.
  clearReceived()
  const lost = call('startUpgrade', firmware)
  await event('QenOTAProgressEvent')
  appliances(sandbox.world).setReachable(pump, false)
  assert.equal((await lost).error, UNREACHABLE)

  appliances(sandbox.world).setReachable(pump, true)
  // Losing the pump has removed the link, so it needs a new connection before the next update.
  await call('connect', { id: pump.id, type: 'BLE' })
  clearReceived()
  const done = call('startUpgrade', firmware)
  await event('QenOTAProgressEvent')
  // Leaps after the first progress event, when the update is sure to be running.
  leap()
  assert.equal((await done).success, true)
  await event('QenOTAProgressEvent', (e) => e.data.event === 'QenOTAEventFinish' && e.data.percentage === 100)
  assert.equal((await call('getDeviceInfo', firmware)).data.mcuSoftVersion, '1.1.0')
  // With 1.1.0 installed there is nothing left to offer.
  assert.deepEqual((await call('checkUpdate', firmware)).data, {})
})

test('a gateway’s group has the members that it was last given', async () => {
  const [first, second] = [find(models.makerN75), find(models.pumpR86)].map(({ id }) => ({
    id,
    rootDeviceId: 'gateway',
  }))
  const add = (groupID: number | string, ...meshDevices: object[]) =>
    call('addMeshGroup', { groupID, meshDevices })
  // The number 0x8002 and the text "8002" mean the same group, since the text is read as
  // hexadecimal. The second call replaces the members, so the first appliance is gone from it.
  assert.equal((await add(0x8002, first, second)).success, true)
  assert.equal((await add('8002', second)).success, true)
  assert.deepEqual([...meshGroups(sandbox.world)], [['gateway/1', [second.id]]])
  // The member is a known one, so it is the group's ID that is refused here; below it is the
  // member.
  assert.equal((await add(0x801f, first)).error, REFUSED)
  assert.equal((await add(0x8001, { ...first, id: 'unknown' })).error, REFUSED)
})

test('a call fails when a test orders that, and a lost connection comes back by itself', async () => {
  const pump = find(models.pumpR86)
  const connect = { id: pump.id, type: 'BLE' }
  await state(pump.id, 'BLE', 1)
  // Names no appliance, so it fits the next `connect` to any of them. The app gets the ordered
  // code 8299 unchanged, and the call after it goes through.
  ordersOf(sandbox.world).faults.push({ path: 'sdk/connect', times: 1, code: 8299 })
  assert.equal((await call('connect', connect)).error, 8299)
  assert.equal((await call('connect', connect)).success, true)
  await state(pump.id, 'BLE', 2)

  // Leaves `getDp` without an answer, so that it is still open when the connection breaks.
  ordersOf(sandbox.world).faults.push({ path: `sdk/getDp/${pump.id}`, silent: true })
  const unanswered = call('getDp', { ...connect, attrs: [] })
  // A later call that has been answered shows that the connection was still working with `getDp`
  // pending.
  await call('getDevices')
  clearReceived()
  sandbox.hangUp()
  // The open call ends as a failure instead of hanging for ever.
  assert.equal((await unanswered).success, false)
  await event('DeviceListListener')
  // The app gets an event for its lost Bluetooth connection, and is still logged in.
  await state(pump.id, 'BLE', 1)
  // `isBind` depends on the user who is logged in, so it shows that the login has survived.
  assert((await call('getDevices')).data.find((device: any) => device.id === pump.id).isBind)
})
