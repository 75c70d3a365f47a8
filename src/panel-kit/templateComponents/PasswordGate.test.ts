/*
 * Exercises PasswordGate with the real device stores, a fake clock and secure storage kept in a
 * map. Helpers feed appliance reports and connection states into the stores, and the tests read
 * the result from the gate's visibility, its count of questions, the `close` mock and the command
 * check registered in `gates`. `open` starts a gate and leaves its stop function in `end`, which
 * runs after each test.
 */
import { runInAction } from 'mobx'
import { settings } from '@/config/settings'
import { clearAccountData } from '@/services/account/accountData'
import { CapacityState } from '@/services/device/capacity'
import { getDevicePassword, saveDevicePassword } from '@/services/device/devicePasswords'
import { SecureStore } from '@/services/secureStore'
import { Toast } from '@/services/toast'
import { stores } from '@/stores/registry'
import { PasswordGate } from './PasswordGate'

/**
 * Jest moves `jest.mock` above the imports and lets its factory refer to outer variables only if
 * their names begin with "mock". The map is read when a method is called, by which time it exists.
 */
const mockSecrets = new Map<string, string>()
jest.mock('@/platform/secure', () => ({
  secureStorage: {
    getItem: async (key: string) => mockSecrets.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockSecrets.set(key, value),
    removeItem: async (key: string) => void mockSecrets.delete(key),
  },
}))

const { productKey } = settings.products.steriliserMakerC98
const mac = 'A4C138009518'
const device = { mac, productKey, deviceId: mac + productKey }
/**
 * The password is reported as a number and so has lost its leading zeros: 1234 here is matched by
 * typing "001234".
 */
const LOCKED = { password_control: true, password_power: true, password: 1234 }

const close = jest.fn()
const gates = new Map<string, () => Promise<boolean>>()
/**
 * Gives undefined if no gate is registered for the device.
 */
const mayCommand = () => gates.get(device.deviceId)?.()
let end = () => {}

/**
 * Delivers data without counting as the answer to a request for the state; `tell` does both.
 */
const report = (data: object) => stores.deviceData.deviceReportData({ device, data: { data } })
/** The appliance answers the request for its state. */
const tell = (data: object) => {
  report(data)
  stores.deviceData.takeAnswer(device.deviceId)
}
const reach = (state: CapacityState) =>
  runInAction(() => stores.deviceList.wifiCapacityMap.set(device.deviceId, state))
/**
 * The async variant also lets promises settle between timers, which the gate's storage reads need.
 */
const pass = (milliseconds = 1000) => jest.advanceTimersByTimeAsync(milliseconds)

/**
 * `of` overrides fields of the device. The connection state is set before the gate starts, and a
 * second passes so that its first decision is made on return. The cast is needed because just
 * three members of the registry are supplied.
 */
async function open(of: object = {}, state: CapacityState = CapacityState.controllable) {
  reach(state)
  const { deviceData, deviceList } = stores
  const reached = { deviceData, deviceList, quenmarSdk: { gates } }
  const gate = new PasswordGate(reached as never, { ...device, ...of }, close)
  end = gate.start()
  await pass()
  return gate
}

// The stores are shared by the tests, so the account is reset each time. Toasts are replaced by
// empty functions whose calls can be counted.
beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  mockSecrets.clear()
  stores.resetAccount()
  for (const kind of ['fail', 'info'] as const) jest.spyOn(Toast, kind).mockImplementation()
})
afterEach(() => {
  // Runs before the real clock returns, so that timers are cleared on the clock that made them. A
  // test that opens no gate runs the previous stop function again, so stopping must tolerate
  // repetition.
  end()
  jest.useRealTimers()
})

// The columns are the name, the reported data, the overridden device fields and whether the prompt
// is expected.
test.each<[string, object, object, boolean]>([
  ['a locked one', LOCKED, {}, true],
  ['one whose lock is off', { ...LOCKED, password_power: false }, {}, false],
  ['one without a lock', { ...LOCKED, password_control: false }, {}, false],
  ['another product', LOCKED, { productKey: settings.products.makerN75.productKey }, false],
])('only a locked appliance asks for the password: %s', async (_case, data, of, isAsked) => {
  tell(data)
  expect((await open(of)).isVisible).toBe(isAsked)
})

test('a password has leading zeros and is remembered; five wrong ones close the panel', async () => {
  tell(LOCKED)
  const gate = await open()
  gate.confirm('')
  await pass()
  gate.confirm('1234')
  // The first question plus two rejected answers, the empty one and the one without zeros, make 3.
  expect([gate.isVisible, gate.questions]).toEqual([true, 3])
  gate.confirm('001234')
  // Longer than the minute allowed for an answer, to prove that a right password ends the
  // countdown.
  await pass(70_000)
  expect([gate.isVisible, close.mock.calls.length]).toEqual([false, 0])
  end()
  // No question at all: the remembered password was enough.
  expect((await open()).questions).toBe(0)

  end()
  // The appliance's password changes while no gate runs, so the remembered one no longer fits and
  // the prompt returns.
  tell({ password: 4321 })
  await pass()
  const changed = await open()
  // Four wrong answers keep the prompt open; the fifth hides it and closes the panel.
  for (const wrong of ['1', '2', '3', '4']) changed.confirm(wrong)
  expect([changed.isVisible, close.mock.calls.length]).toEqual([true, 0])
  changed.confirm('5')
  expect([changed.isVisible, close.mock.calls.length]).toEqual([false, 1])
})

test('the right password is accepted while the appliance has yet to report its state again', async () => {
  tell(LOCKED)
  const gate = await open()
  stores.deviceData.begin(device.deviceId)
  gate.confirm('001234')
  // No time passes after `confirm`, so the prompt has to disappear synchronously.
  expect(gate.isVisible).toBe(false)
})

test('a minute without an answer closes the panel, and a message then says why', async () => {
  tell(LOCKED)
  await open()
  // `open` has already used one second; the extra 600 ms leave room for the message that follows
  // the closing.
  await pass(60_600)
  expect([close.mock.calls.length, jest.mocked(Toast.fail).mock.calls.length]).toEqual([1, 1])
})

test('an appliance gets no command before it has reported its state', async () => {
  tell(LOCKED)
  stores.deviceData.begin(device.deviceId)
  const gate = await open()
  // Not awaited here, since the clock must move before the promise settles. The partial report
  // isn't an answer, so the command is refused without a prompt.
  const first = mayCommand()
  report({ level: 1 })
  await pass(5000)
  expect([await first, gate.isVisible]).toEqual([false, false])

  // This time the full state arrives while the command waits; the lock makes it fail and brings up
  // the prompt.
  const second = mayCommand()
  tell(LOCKED)
  await pass()
  expect([await second, gate.isVisible]).toEqual([false, true])
  gate.confirm('001234')
  expect(await mayCommand()).toBe(true)
})

test('while an appliance is working, only a command asks for the password', async () => {
  tell({ ...LOCKED, water_output: true })
  const gate = await open()
  expect(gate.isVisible).toBe(false)
  // The refused command is what raises the question.
  expect([await mayCommand(), gate.isVisible]).toEqual([false, true])
})

test('an appliance that reports no lock gets commands', async () => {
  tell({ level: 3 })
  await open()
  expect(await mayCommand()).toBe(true)
})

test('an offline appliance asks for the password once it is online', async () => {
  tell(LOCKED)
  const gate = await open({}, CapacityState.offline)
  expect(gate.isVisible).toBe(false)
  reach(CapacityState.controllable)
  await pass()
  // Still the first question: waiting offline didn't count as one.
  expect([gate.isVisible, gate.questions]).toEqual([true, 1])
  reach(CapacityState.offline)
  expect(gate.isVisible).toBe(false)
})

test('another account doesn’t get the stored passwords; unreadable ones count as missing', async () => {
  await saveDevicePassword({ device, password: '001234' })
  expect(await getDevicePassword(device)).toBe('001234')
  clearAccountData()
  // The size proves that the entry is deleted from storage, not merely ignored.
  expect([await getDevicePassword(device), mockSecrets.size]).toEqual([undefined, 0])

  clearAccountData()
  // JSON that is cut off in the middle. Reading it must not throw, and saving afterwards must
  // still succeed.
  await SecureStore.setItem('PasswordStorageKey', '{"A4')
  expect(await getDevicePassword(device)).toBeUndefined()
  expect(await saveDevicePassword({ device, password: '001234' })).toEqual({ success: true })
})
