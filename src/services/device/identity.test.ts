/*
 * Holds the identifier stable and the comparison of devices blind to the letter case of MACs only.
 */
import { getDeviceId, isSameDevice } from './identity'

test('a device keeps its first identifier', () => {
  // An empty `deviceId` counts as missing; once filled, it outlasts the change of `mac` below.
  const device = { mac: 'a1b2c3d4e5f6', productKey: 'key', deviceId: '' }
  expect(getDeviceId(device)).toBe('A1B2C3D4E5F6key')
  device.mac = 'other'
  expect(getDeviceId(device)).toBe('A1B2C3D4E5F6key')
})

test.each([
  ['aabb', 'key', 'AABB', 'key', true],
  ['AABB', 'key', 'AABB', 'KEY', false],
  ['AABB', 'key', 'AABC', 'key', false],
])('%s of %s and %s of %s are the same device: %s', (macA, keyA, macB, keyB, same) => {
  expect(isSameDevice({ mac: macA, productKey: keyA }, { mac: macB, productKey: keyB })).toBe(same)
})
