/*
 * Runs the guard against a pretend phone. The mocks read the shared `phone` object at the moment
 * they are called, so a test changes the phone by assigning to it between two runs. `tell` plays
 * the app's return to the foreground, and the outcome shows in `guard.missing`, in the navigation
 * mock or in `goToAddDevice`.
 */
import { Platform } from 'react-native'
import { appLife } from '@/platform/appLife'
import type { AppLifeState } from '@/platform/appLife/types'
import { permissions } from '@/platform/permissions'
import type { PhonePermission } from '@/platform/permissions/types'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { navigation } from '@/services/navigation'
import type { HomesStore } from '@/stores/homes/HomesStore'
import { AddDeviceGuard } from './AddDeviceGuard'

const goToAddDevice = jest.fn()
/**
 * The listener starts `run` without handing back its promise. A timeout fires only after the
 * pending promise callbacks, so by then the mocked checks are through.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
let phone: { location: boolean; bluetooth: 'on' | 'off' | 'unauthorized'; granted: PhonePermission[] }
let guard: AddDeviceGuard
let end: () => void
let tell: (state: AppLifeState) => void

beforeEach(() => {
  jest.clearAllMocks()
  phone = { location: true, bluetooth: 'on', granted: ['location', 'bluetooth'] }
  jest.spyOn(phoneSwitches, 'location').mockImplementation(async () => phone.location)
  jest.spyOn(phoneSwitches, 'bluetooth').mockImplementation(async () => phone.bluetooth)
  jest.spyOn(phoneSwitches, 'openSettings').mockResolvedValue()
  jest.spyOn(permissions, 'check').mockImplementation(async (name) => {
    // The guard accepts 'limited' just like 'granted', so a granted permission here also covers
    // that case.
    return phone.granted.includes(name) ? 'limited' : 'denied'
  })
  jest.spyOn(navigation, 'navigate').mockImplementation(() => {})
  jest.spyOn(appLife, 'onStateChange').mockImplementation((listener) => {
    // Keeps the listener that `watch` registers, so a test can send app states by hand.
    tell = listener
    return () => {}
  })
  guard = new AddDeviceGuard({ goToAddDevice } as unknown as HomesStore, 'CarList')
  end = guard.watch()
})
afterEach(() => {
  end()
  Platform.OS = 'web'
})

test('asks for one missing thing after the other, and goes on after a visit to the phone’s settings', async () => {
  Object.assign(phone, { location: false, bluetooth: 'off', granted: [] })
  // The second call finds the first still running and returns at once, which is why the location
  // switch is read only once.
  await Promise.all([guard.run(), guard.run()])
  expect([guard.missing, jest.mocked(phoneSwitches.location).mock.calls.length]).toEqual(['location', 1])
  guard.openSettings()
  expect([guard.missing, jest.mocked(phoneSwitches.openSettings).mock.calls]).toEqual([
    undefined,
    [['location']],
  ])

  // The visit to the settings was noted by `openSettings`, so 'active' starts a new run. Location
  // now passes, and the run stops at Bluetooth.
  phone.location = true
  tell('active')
  await settled()
  expect(guard.missing).toBe('bluetooth')
  // Closing the alert is not a visit to the settings. The next 'active' starts no run, although
  // Bluetooth is on by then, so no page opens.
  guard.close()
  phone.bluetooth = 'on'
  tell('active')
  await settled()
  expect(navigation.navigate).not.toHaveBeenCalled()

  // Both switches are on now but nothing is granted, so the guard opens the permission page
  // instead of an alert.
  await guard.run()
  expect(navigation.navigate).toHaveBeenCalledWith('AddDevicePermissionSettings')
  phone.granted = ['location', 'bluetooth']
  await guard.run()
  expect(goToAddDevice).toHaveBeenCalledWith({ from: 'CarList' })
})

// 'add' means that adding went ahead, 'bluetooth' that the alert for this switch shows, and 'ask'
// that neither happened. Location alone is enough on Android 30 but not on 31. An 'unauthorized'
// Bluetooth counts as off on Android, while on iOS it passes as on and the run fails at the
// permission.
test.each([
  ['android', 30, 'on', ['location'], 'add'],
  ['android', 31, 'on', ['location'], 'ask'],
  ['android', 31, 'unauthorized', ['location', 'bluetooth'], 'bluetooth'],
  ['ios', 18, 'unauthorized', ['location'], 'ask'],
] as const)(
  '%s %i with Bluetooth %s and %j granted: %s',
  async (os, version, bluetooth, granted, outcome) => {
    Platform.OS = os as 'ios'
    Object.defineProperty(Platform, 'Version', { configurable: true, value: version })
    Object.assign(phone, { bluetooth, granted })
    await guard.run()
    // A run that ends at the permission page leaves `missing` undefined, which the next line turns
    // into 'ask'.
    const result = goToAddDevice.mock.calls.length ? 'add' : guard.missing
    expect(result ?? 'ask').toBe(outcome)
  },
)

test('a switch that can’t be read counts as off; after a failed permission check the next tap works', async () => {
  jest.mocked(phoneSwitches.bluetooth).mockRejectedValueOnce(new Error('no module'))
  await guard.run()
  expect(guard.missing).toBe('bluetooth')
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {})
  // The first run rejects inside the check, warns and releases its running flag. Without that
  // release the second run would return early and `goToAddDevice` would never be called.
  jest.mocked(permissions.check).mockRejectedValueOnce(new Error('no answer'))
  await guard.run()
  await guard.run()
  expect(goToAddDevice).toHaveBeenCalledTimes(1)
  warn.mockRestore()
})
