import { globals } from '@/config/globals'
import { push } from '@/platform/push'
import { aepRequest } from '../request/aepRequest'
import { PushManager } from './PushManager'

jest.mock('../request/aepRequest', () => ({ aepRequest: jest.fn(async () => ({ success: true })) }))

const request = jest.mocked(aepRequest)
const sent = () => request.mock.calls.map(([path]) => path.split('/').at(-1))

beforeEach(() => {
  jest.useFakeTimers()
  request.mockClear()
  PushManager.ressetData()
  PushManager.registrationID = undefined
  PushManager.autoGetRegistrationIDCount = 0
  globals.token = 'one'
})
afterEach(() => jest.useRealTimers())

test.each([
  [10, 'phone', 11],
  [11, undefined, 11],
])('after %i empty answers the id is %s', async (empty, id, asked) => {
  const ask = jest.spyOn(push, 'getRegistrationID').mockReset()
  for (let i = 0; i < empty; i++) ask.mockResolvedValueOnce('')
  ask.mockResolvedValue('phone')
  PushManager.init()
  await jest.advanceTimersByTimeAsync(60_000)
  expect(PushManager.registrationID).toBe(id)
  expect(ask).toHaveBeenCalledTimes(asked)
  expect(sent()).toEqual(id ? ['add'] : [])
})

test('one session binds once, also when two logins follow each other', async () => {
  PushManager.registrationID = 'phone'
  await Promise.all([PushManager.setAlias(), PushManager.setAlias()])
  await PushManager.setAlias()
  expect(sent()).toEqual(['add'])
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
  PushManager.deleteAlias()
  answer({ success: true })
  await late
  globals.token = 'two'
  await PushManager.setAlias()
  expect(sent()).toEqual(['add', 'del', 'add'])
  expect(request.mock.calls[1][1]?.headers).toEqual({ Authorization: 'one' })
})
