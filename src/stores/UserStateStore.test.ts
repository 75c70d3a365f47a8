/*
 * Checks how the profile store orders its loads and saves, with the request function replaced by a
 * mock whose promises stay open. A call to it lands in `waiting`, and the test decides when and
 * how it is answered, so overlapping requests can be finished in a chosen order.
 */
import { aepRequest } from '@/services/request/aepRequest'
import { UserStateStore } from './UserStateStore'

jest.mock('@/services/request/aepRequest')

/** Requests wait here until the test answers them. */
let waiting: { method?: string; body?: any; answer(data?: object): void; refuse(): void }[]
let store: UserStateStore

/**
 * A timer callback runs after the promise jobs that are already queued, so the store has had time
 * to send its next request or to store an answer.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))
const answer = async (data = {}) => {
  await settle()
  waiting.shift()?.answer(data)
  await settle()
}

beforeEach(() => {
  waiting = []
  store = new UserStateStore()
  jest.mocked(aepRequest).mockImplementation((_path, { method, body } = {}) => {
    return new Promise((resolve) =>
      waiting.push({
        method,
        body,
        answer: (data) => resolve({ success: true, code: 200, data } as never),
        refuse: () => resolve({ success: false, code: 0 } as never),
      }),
    )
  })
})

test('saving sends the whole current profile, and keeps the other fields of the record', async () => {
  void store.changeUserInfo({ lang: 'en', birthday: '1995-3-2' })
  await answer({ nickname: '旧', address: '', birthday: 1, hasPass: true, openid: 'o' })
  // The unpadded date is padded, and `hasPass` and `openid` are left out of the body.
  expect(waiting[0].body).toEqual({ nickname: '旧', address: '', birthday: '1995-03-02', lang: 'en' })
  await answer()
  expect(store.userInfo).toMatchObject({ lang: 'en', hasPass: true, openid: 'o' })
})

test('nothing is saved if the profile can’t be loaded', async () => {
  const failed = jest.fn()
  void store.changeUserInfo({ lang: 'en' }, undefined, failed)
  await settle()
  waiting.shift()!.refuse()
  await settle()
  expect([failed.mock.calls.length, waiting.length]).toEqual([1, 0])
})

test('a profile that was requested before a save doesn’t undo it', async () => {
  void store.changeUserInfo({ nickname: 'new' })
  await answer({})
  void store.getUserInfo()
  // The save is still open when `getUserInfo` sends its request, so two wait here, the save first.
  const [save, before] = waiting.splice(0)
  save.answer()
  await settle()
  before.answer({ nickname: 'old' })
  await settle()
  expect(store.userInfo).toEqual({ nickname: 'new' })
})
