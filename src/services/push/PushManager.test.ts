import { globals } from '@/config/globals'
import { appLife } from '@/platform/appLife'
import { push } from '@/platform/push'
import { aepRequest } from '../request/aepRequest'
import { PushManager } from './PushManager'

jest.mock('../request/aepRequest', () => ({ aepRequest: jest.fn() }))

const mockSecrets = new Map<string, string>()
jest.mock('../secureStore', () => ({
  SecureStore: {
    getItem: async (key: string) => mockSecrets.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockSecrets.set(key, value),
    removeItem: async (key: string) => void mockSecrets.delete(key),
  },
}))

const LOST = { success: false, code: 0, message: '', data: {} }
const request = jest.mocked(aepRequest)
const sent = () => request.mock.calls.map(([path]) => path.split('/').at(-1))

beforeEach(() => {
  jest.useFakeTimers()
  request.mockReset().mockResolvedValue({ success: true, code: 200, message: '', data: {} })
  mockSecrets.clear()
  Object.assign(PushManager, { oldBinding: undefined })
  PushManager.ressetData()
  PushManager.registrationID = undefined
  PushManager.autoGetRegistrationIDCount = 0
  globals.token = 'one'
})
afterEach(() => jest.useRealTimers())

test.each([
  [10, 'phone', 11],
  [11, undefined, 11],
])('after %i empty answers the id is %s', async (empty, id, tries) => {
  const ask = jest.spyOn(push, 'getRegistrationID').mockReset()
  for (let i = 0; i < empty; i++) ask.mockResolvedValueOnce('')
  ask.mockResolvedValue('phone')
  PushManager.init()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(PushManager.registrationID).toBe(id)
  expect(ask).toHaveBeenCalledTimes(tries)
  expect(sent()).toEqual(id ? ['add'] : [])
})

test('a session binds the phone once, even after several calls', async () => {
  PushManager.registrationID = 'phone'
  await Promise.all([PushManager.setAlias(), PushManager.setAlias()])
  await PushManager.setAlias()
  expect(sent()).toEqual(['add'])
})

test('after an offline log-out no notices come, and the phone is unbound as soon as the server answers', async () => {
  const receive = jest.spyOn(push, 'receive')
  PushManager.registrationID = 'phone'
  await PushManager.setAlias()
  request.mockResolvedValue(LOST)
  const leaving = PushManager.deleteAlias()
  globals.token = undefined
  await leaving
  expect(receive).toHaveBeenLastCalledWith(false)

  // The app is closed and started again.
  jest.resetModules()
  const { PushManager: restarted } = await import('./PushManager')
  const { aepRequest: ask } = await import('../request/aepRequest')
  const nextRequest = jest.mocked(ask).mockReset().mockResolvedValue(LOST)
  restarted.registrationID = 'phone'
  await restarted.setAlias()
  nextRequest.mockResolvedValue({ success: true, code: 200, message: '', data: {} })
  await jest.advanceTimersByTimeAsync(60_000)
  await restarted.setAlias()
  expect(nextRequest.mock.calls.map(([path, options]) => [path, options?.headers?.Authorization])).toEqual([
    ['app/jpush_binding/del', 'one'],
    ['app/jpush_binding/del', 'one'],
  ])
})

test('after two offline log-outs the first account’s binding is still deleted', async () => {
  PushManager.registrationID = 'phone'
  await PushManager.setAlias()
  request.mockClear().mockResolvedValue(LOST)
  for (const next of ['two', undefined]) {
    const leaving = PushManager.deleteAlias()
    globals.token = next
    await leaving
    await PushManager.setAlias()
  }
  expect(
    new Set(request.mock.calls.map(([path, options]) => path + options?.headers?.Authorization)),
  ).toEqual(new Set(['app/jpush_binding/delone']))
})

test('a binding without an answer is repeated, also on a return to the app', async () => {
  let comeBack = (_state: 'active') => {}
  jest.spyOn(appLife, 'onStateChange').mockImplementation((listener) => {
    comeBack = listener
    return () => {}
  })
  jest.spyOn(push, 'getRegistrationID').mockReset().mockResolvedValue('phone')
  request.mockResolvedValueOnce(LOST).mockResolvedValueOnce(LOST)
  PushManager.init()
  await jest.advanceTimersByTimeAsync(59_000)
  expect(sent()).toEqual(['add'])
  await jest.advanceTimersByTimeAsync(1000)
  expect(sent()).toEqual(['add', 'add'])
  comeBack('active')
  await jest.advanceTimersByTimeAsync(120_000)
  expect(sent()).toEqual(['add', 'add', 'add'])
})

test('a binding answer after the logout does not count for the next account', async () => {
  PushManager.registrationID = 'phone'
  let answer = (_: { success: boolean }) => {}
  request.mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve
    }),
  )
  const late = PushManager.setAlias()
  await jest.advanceTimersByTimeAsync(0)
  const leaving = PushManager.deleteAlias()
  answer({ success: true })
  await Promise.all([late, leaving])
  globals.token = 'two'
  await PushManager.setAlias()
  expect(sent()).toEqual(['add', 'del', 'add'])
  expect(request.mock.calls[1][1]?.headers).toEqual({ Authorization: 'one' })
})
