/*
 * Checks when `getCurrentLocation` returns a position. Permission, store and position reader are
 * all replaced, so each case depends only on its row.
 */
import { position } from '@/platform/position'
import { getCurrentLocation } from './locationService'
import { PermissionUtil } from './permissions/PermissionUtil'
import { getAppPackageStore } from './serviceManager'

jest.mock('./serviceManager', () => ({ getAppPackageStore: jest.fn(), openAppSettings: jest.fn() }))

const data = { latitude: 31.2, longitude: 121.5 }

// A store lookup without a platform still gets a position, since only 'android' is turned away. In
// the last row the missing permission decides, whatever the store.
test.each([
  [true, { success: true, platform: 'google' }, { success: true, data }],
  [true, { success: false }, { success: true, data }],
  [true, { success: true, platform: 'android' }, { success: false }],
  [false, { success: true, platform: 'ios' }, { success: false }],
])('permission %s, store %j', async (permission, store, answer) => {
  jest.spyOn(PermissionUtil, 'hasPermission').mockResolvedValue({ permission, status: 'granted' })
  jest.mocked(getAppPackageStore).mockResolvedValue(store as never)
  jest.spyOn(position, 'read').mockResolvedValue(data as never)
  expect(await getCurrentLocation()).toEqual(answer)
})

// The rejected read must turn into a plain failure instead of reaching the caller. `toEqual`
// ignores the `data` field that is present but undefined.
test('a phone that can’t find its position returns none', async () => {
  jest.spyOn(PermissionUtil, 'hasPermission').mockResolvedValue({ permission: true, status: 'granted' })
  jest.mocked(getAppPackageStore).mockResolvedValue({ success: true, platform: 'ios' } as never)
  jest.spyOn(position, 'read').mockRejectedValue(new Error('switched off'))
  expect(await getCurrentLocation()).toEqual({ success: false })
})
