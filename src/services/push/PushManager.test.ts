/*
 * Exercises how the phone's push id is fetched, bound to the logged-in user and unbound at
 * log-out, with the server's answers faked. The paths and headers of the faked requests show which
 * bindings were made or deleted, and for which token. The secure store is a plain map, so a
 * binding that still has to be deleted can outlive a simulated restart. Fake timers drive the
 * retries, and the shared manager is put back to its initial state before each test.
 */
import { globals } from '@/config/globals'
import { appLife } from '@/platform/appLife'
import { push } from '@/platform/push'
import { aepRequest } from '../request/aepRequest'
import { PushManager } from './PushManager'

jest.mock('../request/aepRequest', () => ({ aepRequest: jest.fn() }))

/**
 * Jest hoists the mock factories above the other code and lets them use outer variables only if
 * their names begin with "mock".
 */
const mockSecrets = new Map<string, string>()
jest.mock('../secureStore', () => ({
  SecureStore: {
    getItem: async (key: string) => mockSecrets.get(key) ?? null,
    setItem: async (key: string, value: string) => void mockSecrets.set(key, value),
    removeItem: async (key: string) => void mockSecrets.delete(key),
  },
}))

/**
 * Neither a success nor a refusal, so the manager keeps the old binding stored and tries again
 * later.
 */
const LOST = { success: false, code: 0, message: '', data: {} }
const request = jest.mocked(aepRequest)
const sent = () => request.mock.calls.map(([path]) => path.split('/').at(-1))

beforeEach(() => {
  jest.useFakeTimers()
  request.mockReset().mockResolvedValue({ success: true, code: 200, message: '', data: {} })
  mockSecrets.clear()
  PushManager.ressetData()
  // ressetData leaves the id and the retry count alone, so both are cleared here.
  PushManager.registrationID = undefined
  PushManager.autoGetRegistrationIDCount = 0
  globals.token = 'one'
})
afterEach(() => jest.useRealTimers())

// The count rises with each empty answer, and asking stops once it exceeds 10. After 10 empty
// answers an eleventh try still runs and gets the id; after 11 there is no twelfth.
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
  // The second call returns because the first is still loading, the later one because the binding
  // has succeeded.
  await Promise.all([PushManager.setAlias(), PushManager.setAlias()])
  await PushManager.setAlias()
  expect(sent()).toEqual(['add'])
})

test('after an offline log-out the phone gets no notices until the old binding is deleted and the own one made', async () => {
  const receive = jest.spyOn(push, 'receive')
  PushManager.registrationID = 'phone'
  await PushManager.setAlias()
  request.mockResolvedValue(LOST)
  const leaving = PushManager.deleteAlias()
  // deleteAlias has already read the token before its first await, so clearing it here doesn't
  // lose it.
  globals.token = undefined
  await leaving

  // The app is closed and started again.
  jest.resetModules()
  // The fresh import has a new manager with no memory of the log-out; only mockSecrets, which
  // belongs to the test, carries the old binding over.
  const { PushManager: restarted } = await import('./PushManager')
  const { aepRequest: ask } = await import('../request/aepRequest')
  const { globals: next } = await import('@/config/globals')
  const { push: phone } = await import('@/platform/push')
  const receiveNext = jest.spyOn(phone, 'receive')
  const nextRequest = jest.mocked(ask).mockReset().mockResolvedValue(LOST)
  restarted.registrationID = 'phone'
  next.token = 'two'
  await restarted.setAlias()
  expect(receive).toHaveBeenLastCalledWith(false)
  expect(receiveNext).not.toHaveBeenCalled()

  nextRequest.mockResolvedValue({ success: true, code: 200, message: '', data: {} })
  await restarted.setAlias()
  expect(nextRequest.mock.calls.map(([path, options]) => [path, options?.headers?.Authorization])).toEqual([
    ['app/jpush_binding/del', 'one'],
    ['app/jpush_binding/del', 'one'],
    ['app/jpush_binding/add', undefined],
  ])
  expect(receiveNext.mock.calls).toEqual([[true]])
})

test('after two offline log-outs the first account’s binding is still deleted', async () => {
  PushManager.registrationID = 'phone'
  await PushManager.setAlias()
  request.mockClear().mockResolvedValue(LOST)
  // The second log-out finds the first binding still stored and keeps it instead of overwriting it
  // with "two", which was never bound.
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

test('a binding without an answer is tried again on a return to the app, not by itself', async () => {
  let comeBack = (_state: 'active') => {}
  jest.spyOn(appLife, 'onStateChange').mockImplementation((listener) => {
    comeBack = listener
    return () => {}
  })
  jest.spyOn(push, 'getRegistrationID').mockReset().mockResolvedValue('phone')
  request.mockResolvedValueOnce(LOST)
  PushManager.init()
  await jest.advanceTimersByTimeAsync(600_000)
  expect(sent()).toEqual(['add'])
  comeBack('active')
  await jest.advanceTimersByTimeAsync(0)
  comeBack('active')
  await jest.advanceTimersByTimeAsync(0)
  expect(sent()).toEqual(['add', 'add'])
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
  // Lets setAlias get as far as its add request; otherwise the log-out would change the session
  // first and nothing would be sent.
  await jest.advanceTimersByTimeAsync(0)
  const leaving = PushManager.deleteAlias()
  // This success reaches a session that has ended, so bind returns without marking the phone as
  // bound.
  answer({ success: true })
  await Promise.all([late, leaving])
  globals.token = 'two'
  await PushManager.setAlias()
  expect(sent()).toEqual(['add', 'del', 'add'])
  expect(request.mock.calls[1][1]?.headers).toEqual({ Authorization: 'one' })
})
