/*
 * Tests labels from the scanned text to the end of the Bluetooth search, and the binding of an
 * appliance without a password. The device list is the real store, because the search waits for
 * its observable list to change; tests fill it through `takeSdkList` and `setData`. Requests,
 * permission, the Bluetooth switch and toasts are mocked. Fake timers let the ten seconds of a
 * search pass at once.
 */
import { globals } from '@/config/globals'
import { settings } from '@/config/settings'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { goToConfig } from '@/services/onboarding/routing'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { bindDeviceByShare, getDeviceLastestStatus, getUserDeviceList } from '@/services/rest/device'
import { getDeviceList } from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import { stores as all } from '../registry'
import { handleCode } from './kinds'
import { checkDevicePassword, clearInputDevice, getInputDevice, setInputDevice } from './labelledDevice'

jest.mock('@/services/onboarding/routing', () => ({ goToConfig: jest.fn() }))
jest.mock('@/services/rest/device')
jest.mock('@/services/sdk/deviceManager')

const { pumpK8, makerN75 } = settings.products
const { deviceList } = all
const homes = {
  ensureHomeLoaded: async () => true,
  ownsHome: jest.fn(async () => true),
  curHome: { owner: true },
  initUserHomeInfo: jest.fn(),
}
const stores = { homes, deviceList } as any
const MAC = 'A4C13800D0AB'
const device = { mac: MAC, productKey: pumpK8.productKey, bleCapability: { netStatus: 1 } } as never
const toast = jest.fn()
const onBleFound = jest.fn()
const onBleFail = jest.fn()

beforeEach(() => {
  jest.useFakeTimers()
  jest.clearAllMocks()
  // A search that is refused leaves the label in place, so it would otherwise reach the next test.
  clearInputDevice()
  globals.token = 'token'
  // The store is shared by all tests here, so both of its lists are emptied.
  deviceList.setData([])
  deviceList.takeSdkList([])
  jest.mocked(getDeviceList).mockResolvedValue({ success: false })
  jest.mocked(getUserDeviceList).mockResolvedValue({ success: false })
  jest.spyOn(PermissionUtil, 'hasBlePermission').mockResolvedValue({ permission: true } as never)
  jest.spyOn(phoneSwitches, 'bluetooth').mockResolvedValue('on')
  for (const kind of ['success', 'info', 'error'] as const) {
    jest.spyOn(Toast, kind).mockImplementation((text) => toast(kind, text))
  }
})

/**
 * Product number 003, then the MAC in lower case; the appliance has it in upper case and must
 * still match.
 */
const label = `003${MAC.toLowerCase()}`

// The search lasts 10,000 ms. An appliance that appears after 9000 is found, and one due at 11,000
// is not there yet when time stops at 10,500. The third has the right MAC but the number of
// another product, so it is no match.
test.each<[string, string, () => void, number]>([
  ['shows up in time', label, () => setTimeout(() => deviceList.takeSdkList([device]), 9000), 1],
  ['shows up too late', label, () => setTimeout(() => deviceList.takeSdkList([device]), 11_000), 0],
  ['is of another product', `004${MAC}`, () => deviceList.takeSdkList([device]), 0],
])('an appliance that %s', async (_what, text, happen, found) => {
  happen()
  // Not awaited, since the search ends only when the line below moves the time.
  void handleCode(text, { stores, onBleFound, onBleFail })
  await jest.advanceTimersByTimeAsync(10_500)
  // Exactly one of the two callbacks runs: `[1, 0]` when found, `[0, 1]` when not.
  expect([onBleFound.mock.calls.length, onBleFail.mock.calls.length]).toEqual([found, 1 - found])
  expect(getInputDevice()).toBeUndefined()
})

// The appliance is in both lists, and being in the home's list wins.
test('an appliance that is already in the home isn’t searched for', async () => {
  deviceList.takeSdkList([device])
  deviceList.setData([device])
  await handleCode(label, { stores, onBleFound, onBleFail })
  expect(toast.mock.calls).toEqual([['info', 'You’ve already added this device']])
  expect([onBleFound.mock.calls, onBleFail.mock.calls, getInputDevice()]).toEqual([[], [], undefined])
})

test('without callbacks, a found appliance is set up and a missing one causes a message', async () => {
  deviceList.takeSdkList([device])
  await handleCode(label, { stores })
  expect(goToConfig).toHaveBeenCalledWith({
    item: expect.objectContaining({ productKey: pumpK8.productKey }),
  })
  // The appliance is still nearby, but 002 names a different product, so this search runs out of
  // time.
  void handleCode(`002${MAC}`, { stores })
  await jest.advanceTimersByTimeAsync(10_500)
  expect(toast.mock.calls).toEqual([['info', expect.stringMatching(/^No device found/)]])
})

// The first has a MAC of 11 characters, one too few. The second begins with a number that no
// product has, and the third is a product key rather than a label.
test.each([`003${MAC.slice(1)}`, `008${MAC}`, `${makerN75.productKey}`])(
  '%s isn’t a valid label',
  async (text) => {
    await handleCode(text, { stores, onBleFound, onBleFail })
    expect(toast.mock.calls).toEqual([['error', expect.any(String)]])
    expect(getInputDevice()).toBeUndefined()
  },
)

// The search gives up silently here: neither callback runs.
test('in somebody else’s home nothing is searched', async () => {
  homes.ownsHome.mockResolvedValueOnce(false)
  await handleCode(label, { stores, onBleFound, onBleFail })
  expect([getDeviceList, onBleFound, onBleFail].flatMap((one) => jest.mocked(one).mock.calls)).toEqual([])
})

test('without the permission nothing is searched', async () => {
  jest.spyOn(PermissionUtil, 'hasBlePermission').mockResolvedValue({ permission: false } as never)
  await handleCode(label, { stores, onBleFound, onBleFail })
  expect(getDeviceList).not.toHaveBeenCalled()
})

test('with Bluetooth off nothing is searched', async () => {
  jest.spyOn(phoneSwitches, 'bluetooth').mockResolvedValue('off')
  await handleCode(label, { stores, onBleFound, onBleFail })
  expect(toast.mock.calls).toEqual([['info', 'Please turn on Bluetooth']])
  expect(getDeviceList).not.toHaveBeenCalled()
})

// Only an explicit false leads to a request; true and undefined end in the general message. The
// codes come both as numbers and as strings, and both must be understood.
test.each<[boolean | undefined, object, string[]]>([
  [false, { success: true }, ['success', 'Device added']],
  [false, { success: false, code: 2000053 }, ['info', 'You’ve already added this device']],
  [false, { success: false, code: '2000045' }, ['error', 'This device belongs to another account']],
  [true, {}, ['error', 'Couldn’t link the device']],
  [undefined, {}, ['error', 'Couldn’t link the device']],
])('password needed: %s, answered with %j', async (sharePasswordEnable, answer, message) => {
  // Keeps the status request open, so that the label can be cleared while it is pending.
  const status = Promise.withResolvers<any>()
  jest.mocked(getDeviceLastestStatus).mockReturnValue(status.promise)
  jest.mocked(bindDeviceByShare).mockResolvedValue(answer as never)
  setInputDevice({ isVaild: true, productKey: pumpK8.productKey, mac: MAC })
  const checked = checkDevicePassword(stores)
  // The search that found the appliance ends meanwhile.
  clearInputDevice()
  status.resolve({ success: true, data: { sharePasswordEnable, sharePassword: '' } })
  await checked
  // `checkDevicePassword` doesn't wait for the binding that it starts, so this gives it time to
  // finish.
  await jest.advanceTimersByTimeAsync(10)
  expect(toast.mock.calls).toEqual([message])
  expect(jest.mocked(bindDeviceByShare).mock.calls.map(([{ mac }]) => mac)).toEqual(
    sharePasswordEnable === false ? [MAC] : [],
  )
})
