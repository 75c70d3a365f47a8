import { Platform } from 'react-native'
import { keyValue } from '@/platform/keyValue'
import { permissions } from '@/platform/permissions'
import type { PermissionStatus } from '@/platform/permissions/types'
import { openAppSettings } from '../serviceManager'
import { type PermissionDialogRequest, PermissionUtil } from './PermissionUtil'

jest.mock('../serviceManager', () => ({ openAppSettings: jest.fn() }))

let shown: PermissionDialogRequest[]
const hide = jest.fn()
const check = jest.spyOn(permissions, 'check')
const request = jest.spyOn(permissions, 'request')
const steps = (time = 0) => jest.advanceTimersByTimeAsync(time)

beforeEach(() => {
  jest.useFakeTimers()
  localStorage.clear()
  shown = []
  hide.mockClear()
  check.mockReset().mockResolvedValue('denied')
  request.mockReset().mockResolvedValue('granted')
  PermissionUtil.setAlert({ show: (dialog) => void shown.push(dialog), hide })
})
afterEach(() => {
  Platform.OS = 'web'
  jest.useRealTimers()
})

test.each<[string, string, PermissionStatus, boolean, 'NEXT' | 'SETTINGS']>([
  ['ios', 'first', 'denied', false, 'NEXT'],
  ['ios', 'again', 'denied', true, 'NEXT'],
  ['ios', 'blocked', 'blocked', false, 'SETTINGS'],
  ['android', 'first', 'denied', false, 'NEXT'],
  ['android', 'again', 'denied', true, 'SETTINGS'],
])(
  'on %s, %s: the dialog leads to the phone’s question or to its settings',
  async (os, _, status, asked, way) => {
    Platform.OS = os as 'ios'
    if (asked) await keyValue.setItem('requestPermissionRecord', '{"CAMERA":true}')
    check.mockResolvedValue(status)
    const answer = PermissionUtil.hasPermission({ key: 'CAMERA' })
    await steps()
    expect(shown[0].btnText).toBe(way === 'NEXT' ? 'Next' : 'Turn on')
    shown[0].onClick()
    expect(await answer).toEqual(
      way === 'NEXT'
        ? { permission: true, status: 'granted', showToast: true }
        : { permission: false, status, showToast: false },
    )
    expect(openAppSettings).toHaveBeenCalledTimes(way === 'NEXT' ? 0 : 1)
    jest.mocked(openAppSettings).mockClear()
    expect(hide).toHaveBeenCalledTimes(1)
    expect(await keyValue.getItem('requestPermissionRecord')).toBe('{"CAMERA":true}')
  },
)

test('one dialog shows at a time; requests for one permission run one by one and read its new status', async () => {
  const answers = ['CAMERA', 'CAMERA', 'CAMERA', 'CONTACTS'].map((key) =>
    PermissionUtil.hasPermission({ key }),
  )
  await steps(1000)
  expect(shown.map(({ permissionKey }) => permissionKey)).toEqual(['CAMERA'])
  // Requests that still wait aren't recorded: the app may end before they are shown.
  expect(await keyValue.getItem('requestPermissionRecord')).toBe('{"CAMERA":true}')

  check.mockResolvedValueOnce('granted')
  expect(await PermissionUtil.hasPermission({ key: 'LOCATION' })).toEqual({
    permission: true,
    status: 'granted',
  })
  expect(hide).not.toHaveBeenCalled()

  shown[0].onClose()
  await steps(1000)
  expect(PermissionUtil.checkList.map(({ key }) => key)).toEqual(['CONTACTS', 'CAMERA'])
  shown[1].onClose()
  await steps(1000)
  check.mockResolvedValue('granted')
  shown[2].onClick()
  await steps(1000)
  expect((await Promise.all(answers)).map(({ permission }) => permission)).toEqual([false, true, true, false])
  expect(shown.map(({ permissionKey }) => permissionKey)).toEqual(['CAMERA', 'CONTACTS', 'CAMERA'])
})

test('a failure of the phone doesn’t block the queue', async () => {
  check.mockRejectedValueOnce(new Error('no answer'))
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  expect((await PermissionUtil.hasPermission({ key: 'CAMERA' })).permission).toBe(false)
  warn.mockRestore()
  expect(PermissionUtil.checkList).toEqual([])

  request.mockRejectedValueOnce(new Error('no answer'))
  const second = PermissionUtil.hasPermission({ key: 'CAMERA' })
  await steps()
  const silent = jest.spyOn(console, 'warn').mockImplementation()
  shown[0].onClick()
  expect((await second).permission).toBe(false)
  silent.mockRestore()
  expect(PermissionUtil.checkList).toEqual([])
})

test('`breakAll` refuses all requests without further dialogs', async () => {
  const answers = ['CAMERA', 'CONTACTS'].map((key) => PermissionUtil.hasPermission({ key }))
  await steps()
  PermissionUtil.breakAll()
  await steps(1000)
  expect((await Promise.all(answers)).map(({ permission }) => permission)).toEqual([false, false])
  expect(shown).toHaveLength(1)
})

test('a dialog that is removed while it shows doesn’t block the queue', async () => {
  PermissionUtil.setPriorityAlert({ show: (dialog) => void shown.push(dialog), hide: jest.fn() })
  const answer = PermissionUtil.hasPermission({ key: 'CAMERA' })
  await steps()
  PermissionUtil.removePriorityAlert()
  expect((await answer).permission).toBe(false)
  expect(PermissionUtil.checkList).toEqual([])
})

test('without a registered dialog, or for an unknown permission, nothing is requested', async () => {
  PermissionUtil.setAlert(null)
  expect((await PermissionUtil.hasPermission({ key: 'CAMERA' })).permission).toBe(false)
  expect((await PermissionUtil.hasPermission({ key: 'toString' })).status).toBe('unavailable')
  expect(request).not.toHaveBeenCalled()
})
