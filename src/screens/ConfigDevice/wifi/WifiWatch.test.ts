/*
 * Runs a real WifiWatch against a phone whose network, switches and permissions are replaced by
 * spies. `watch` sets up such a phone, starts the watcher and waits for its first reading; a test
 * then sends further network events through `tell.network` and compares the watcher's state. A
 * check runs through several promises, so `settle` has to be awaited after an event before
 * anything is expected. Started watchers are collected in `stops`, which `afterEach` empties.
 */
import { Platform } from 'react-native'
import { network } from '@/platform/network'
import type { NetworkState } from '@/platform/network/types'
import { permissions } from '@/platform/permissions'
import type { PhonePermission } from '@/platform/permissions/types'
import { phoneSwitches } from '@/platform/phoneSwitches'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { getSSIDPassword, saveSSIDPassword } from '@/services/wifiPasswords'
import { type WifiReading, WifiWatch } from './WifiWatch'

/** A phone's state. All is well where a case says nothing. */
interface Phone {
  /**
   * Without it the tests run as 'web', which takes the same branches as a phone that is no iPhone.
   */
  os?: 'ios'
  type?: NetworkState['type']
  name?: string
  /**
   * What the watcher gets from its `getLast`; it is asked for this only while `name` is a
   * hotspot's.
   */
  last?: string
  located?: boolean
  allowed?: PhonePermission[]
  bluetooth?: 'on' | 'off' | 'unauthorized'
}

/**
 * Holds the listener that the watcher under test has registered, so that a test can report a
 * change of network. It is an object because the spy puts in a new function for each watcher.
 */
const tell: { network: (state: NetworkState) => void } = { network: () => {} }
/**
 * Kept outside the tests, so that a watcher is stopped even when an expectation fails before the
 * test ends.
 */
const stops: (() => void)[] = []

/**
 * Returns the watcher with the list of its readings, which goes on growing after the return. The
 * spies have to be in place before `wifi.watch()`, because that call already begins the first
 * check.
 */
async function watch(phone: Phone, usesBluetooth = true) {
  const { os = 'web', type = 'wifi', name = 'Home', located = true, bluetooth = 'on' } = phone
  const { allowed = ['location', 'bluetooth'] } = phone
  Platform.OS = os
  const now: NetworkState = { connected: type !== 'none', type }
  jest.spyOn(network, 'fetch').mockResolvedValue(now)
  jest.spyOn(network, 'wifiName').mockResolvedValue(name)
  // Calls the listener at once with the present state, which makes the watcher do its first check
  // without a further event.
  jest.spyOn(network, 'onChange').mockImplementation((listener) => {
    tell.network = listener
    listener(now)
    return () => {}
  })
  jest.spyOn(phoneSwitches, 'location').mockResolvedValue(located)
  jest.spyOn(phoneSwitches, 'bluetooth').mockResolvedValue(bluetooth)
  // Answers by key: with `allowed: ['location']`, 'location' is granted and 'bluetooth' is denied.
  jest
    .spyOn(permissions, 'check')
    .mockImplementation(async (key) => (allowed.includes(key) ? 'granted' : 'denied'))
  const readings: WifiReading[] = []
  const wifi = new WifiWatch(
    usesBluetooth,
    (reading) => readings.push(reading),
    () => phone.last,
  )
  stops.push(wifi.watch())
  // Ends with the first reading, or after ten looks of at least 20 ms each. A check that is still
  // waiting for an answer gives no reading, and then the list is returned empty.
  for (let looks = 0; looks < 10 && !readings.length; looks++) await settle()
  return { wifi, readings }
}

const pause = (time: number) => new Promise((resolve) => setTimeout(resolve, time))
/**
 * The last pause gives the code that waited for the same queue one more turn to apply its result.
 */
const settle = async () => {
  await pause(20)
  // The first read of the secure store may take longer. Reads are queued, so this one ends after all earlier ones.
  await getSSIDPassword('')
  await pause(0)
}

// The watchers stop first, so that a check still under way applies nothing. `splice(0)` hands out
// the functions and empties the list in one step, so none is called again after the next test.
// `Platform.OS` was assigned, not spied on, so `restoreAllMocks` wouldn't put it back.
afterEach(() => {
  for (const stop of stops.splice(0)) stop()
  Platform.OS = 'web'
  jest.restoreAllMocks()
})

/**
 * Has all the problems at once. The cases below mend one after another, which shows the order of
 * the warnings: with `type: 'wifi'` the next one is 'location', and with `located: true` as well
 * it is 'locationPermission'.
 */
const OFF: Phone = { type: 'cellular', located: false, allowed: [], bluetooth: 'off' }
// Columns: title, phone, expected name, expected warning. 'TAVEMI-31F2' begins with an appliance's
// hotspot prefix, so without `last` the name stays empty and `enableWifi` becomes false, which
// gives 'wifi'; with `last: 'Home'` that name is taken instead. 'WLAN' on an iPhone empties the
// name too, but Wi-Fi, location and permission are all fine, so there is no warning.
test.each<[string, Phone, string, string | undefined]>([
  ['all is well: no warning', {}, 'Home', undefined],
  ['everything is missing: Wi-Fi comes first', OFF, '', 'wifi'],
  ['location services come second', { ...OFF, type: 'wifi', name: '<unknown ssid>' }, '', 'location'],
  ['the location permission comes third', { ...OFF, type: 'wifi', located: true }, '', 'locationPermission'],
  [
    'the permission for Bluetooth comes fourth',
    { allowed: ['location'], bluetooth: 'off' },
    'Home',
    'bluetoothPermission',
  ],
  ['Bluetooth comes last', { bluetooth: 'off' }, 'Home', 'bluetooth'],
  [
    'an iPhone reports a missing permission for Bluetooth itself',
    { os: 'ios', bluetooth: 'unauthorized' },
    'Home',
    'bluetoothPermission',
  ],
  ['“WLAN” stands for a hidden name on an iPhone', { os: 'ios', name: 'WLAN' }, '', undefined],
  ['an appliance’s hotspot is no Wi-Fi to join', { name: 'TAVEMI-31F2' }, '', 'wifi'],
  [
    'within a hotspot the Wi-Fi chosen before counts',
    { name: 'TAVEMI-31F2', last: 'Home' },
    'Home',
    undefined,
  ],
  ['“WLAN” is a real name on other phones', { name: 'WLAN' }, 'WLAN', undefined],
])('%s', async (_, phone, ssid, warning) => {
  const { wifi } = await watch(phone)
  expect([wifi.wifiSSID, wifi.warning]).toEqual([ssid, warning])
})

// With `usesBluetooth` false the watcher skips its Bluetooth check, and a known Wi-Fi name ends
// `warning` early.
test('Bluetooth is only checked for appliances that get the Wi-Fi over it', async () => {
  expect((await watch({ bluetooth: 'off' }, false)).wifi.warning).toBeUndefined()
})

// The first event's check hangs on `wifiName` until `answer` is called. The second event starts a
// later check, which reads 'Grandma'. When 'Home' arrives at last, its check is no longer the
// latest and its reading is dropped.
test('a slow answer about the former Wi-Fi changes nothing', async () => {
  const { wifi } = await watch({})
  let answer = (_name: string) => {}
  // Only the next call gets the open promise; calls after it get an answer at once.
  jest.mocked(network.wifiName).mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  tell.network({ connected: true, type: 'wifi' })
  await settle()
  jest.mocked(network.wifiName).mockResolvedValue('Grandma')
  tell.network({ connected: true, type: 'wifi' })
  await settle()
  answer('Home')
  await settle()
  expect(wifi.wifiSSID).toBe('Grandma')
})

// `type` ties 'sleep' to 'Home', the Wi-Fi of that moment. On 'Grandma' the stored password shows,
// and back on 'Home' the typed one returns, because changing the network doesn't clear it.
test('a typed password stays with its Wi-Fi, and listeners don’t get it half typed', async () => {
  await saveSSIDPassword('Grandma', 'apple-pie')
  const { wifi, readings } = await watch({})
  wifi.type('sleep')
  for (const [name, key] of [
    ['Home', 'sleep'],
    ['Grandma', 'apple-pie'],
    ['Home', 'sleep'],
  ]) {
    // The name has to change before the event, since the check that the event starts reads it.
    jest.mocked(network.wifiName).mockResolvedValue(name)
    tell.network({ connected: true, type: 'wifi' })
    await settle()
    expect(wifi.key).toBe(key)
  }
  // The first reading came before anything was typed and carries the empty stored key. Both later
  // readings for 'Home' leave `key` out, hence `undefined`, while 'Grandma' has its stored
  // password.
  expect(readings.map(({ key }) => key)).toEqual(['', undefined, 'apple-pie', undefined])
})

// The first check stays open at the question for permission, so `watch` returns without a reading.
// The event's check doesn't ask again but reads the status, which is still denied. Once the
// question is answered, the first check finds itself overtaken and starts a new one, which sees
// the permission and the name.
test('a permission given after the network has changed still counts', async () => {
  let answer = () => {}
  jest.spyOn(PermissionUtil, 'hasPermission').mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve({ permission: true, status: 'granted' })
    }),
  )
  const { wifi } = await watch({ allowed: ['bluetooth'] })
  tell.network({ connected: true, type: 'wifi' })
  await settle()
  expect(wifi.warning).toBe('locationPermission')
  // Has to come before `answer()`: the new check reads the status afresh and doesn't take over the
  // answer to the question.
  jest.mocked(permissions.check).mockResolvedValue('granted')
  answer()
  await settle()
  expect(wifi.wifiSSID).toBe('Home')
})
