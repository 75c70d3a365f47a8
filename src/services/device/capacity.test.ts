/*
 * Checks how net states become capacity states, how the transport to use is picked from state and
 * level, which differences call for drawing again, and how marks of a changing Bluetooth
 * connection show and vanish.
 */
import {
  bleNetStatusToCapacityState,
  CapacityState,
  ConnectState,
  getCapacityLevelByM2mProtocSort,
  isDeviceCapacityChange,
  sortCapacityUse,
  updateDeviceBybleConnectStateMap,
  wifiNetStatusToCapacityState,
} from './capacity'

const { offline, online, inPreparation, connecting, controllable } = CapacityState
/**
 * The default levels, 1 here and 0 for Wi-Fi, are those that the default order of transports
 * yields.
 */
const ble = (state: CapacityState, level = 1) => ({ name: 'BLE' as const, state, netStatus: 1, level })
const wifi = (state: CapacityState, level = 0) => ({ name: 'WIFI' as const, state, netStatus: 1, level })

// Only net state 1 is read differently: online for Bluetooth, in preparation for Wi-Fi. Values
// outside 1 and 2 mean offline.
test('the net states of both transports map to one scale', () => {
  expect([-1, 0, 1, 2, 3].map(bleNetStatusToCapacityState)).toEqual([
    offline,
    offline,
    online,
    controllable,
    offline,
  ])
  expect([-1, 0, 1, 2, 3].map(wifiNetStatusToCapacityState)).toEqual([
    offline,
    offline,
    inPreparation,
    controllable,
    offline,
  ])
})

// The level is the length less 1 less the place: in a list of two, the first gets 2 - 1 - 0 = 1.
// The last one gets 0, the same as one that isn't listed.
test.each([
  ['BLE', undefined, 1],
  ['WIFI', undefined, 0],
  ['WIFI', ['WIFI', 'BLE'], 1],
  ['BLE', ['WIFI'], 0],
])('%s in the order %s has level %s', (name, m2mProtocSort, level) => {
  expect(getCapacityLevelByM2mProtocSort({ capacity: { name }, m2mProtocSort })).toBe(level)
})

// Wi-Fi wins at first with state 4 against 1, although its level is lower. At equal states level 1
// beats 0.
test('a device is used through the best state, then through its preferred transport', () => {
  const first = (...list: Parameters<typeof sortCapacityUse>) => list.sort(sortCapacityUse)[0].name
  expect(first(ble(online), wifi(controllable))).toBe('WIFI')
  expect(first(wifi(controllable), ble(controllable))).toBe('BLE')
})

test('only differences that are shown count as a change', () => {
  const view = { netStatus: 1, wifiCapacity: wifi(online) }
  // Level 5 instead of 0 alters the ranking only, so it isn't compared.
  expect(isDeviceCapacityChange(view, { ...view, wifiCapacity: wifi(online, 5) })).toBe(false)
  expect(isDeviceCapacityChange(view, { ...view, wifiCapacity: wifi(controllable) })).toBe(true)
  // A connection that appears counts as a change even if it is offline.
  expect(isDeviceCapacityChange(view, { ...view, bleCapacity: ble(offline) })).toBe(true)
})

// While connecting, Bluetooth is still online and becomes controllable at the end; disconnecting
// runs the other way. As long as the starting state lasts, "connecting" is written to Bluetooth or
// to Wi-Fi respectively, and the mark stays.
test.each([
  ['a running connect shows', ConnectState.connecting, online, connecting, offline, true],
  ['a finished connect drops its mark', ConnectState.connecting, controllable, controllable, offline, false],
  [
    'a running disconnect shows on the cloud',
    ConnectState.disconnecting,
    controllable,
    controllable,
    connecting,
    true,
  ],
  ['a finished disconnect drops its mark', ConnectState.disconnecting, online, online, offline, false],
])('%s', (_name, mark, bleBefore, bleAfter, wifiAfter, kept) => {
  const device = { deviceId: 'id', bleCapacity: ble(bleBefore), wifiCapacity: wifi(offline) }
  const bleConnectStateMap = new Map([['id', mark]])
  // Both the device and the map are changed in place, so the checks below read the same objects.
  updateDeviceBybleConnectStateMap({ device, bleConnectStateMap })
  expect([device.bleCapacity.state, device.wifiCapacity.state]).toEqual([bleAfter, wifiAfter])
  expect(bleConnectStateMap.has('id')).toBe(kept)
})
