import { globals } from '@/config/globals'
import { aepRequest } from '@/services/request/aepRequest'
import { UserStateStore } from './UserStateStore'

jest.mock('@/services/request/aepRequest')

/** Requests wait here until the test answers them. */
let waiting: { method?: string; body?: any; answer(data?: object): void; refuse(): void }[]
let store: UserStateStore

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

async function fetched(info: object) {
  void store.getUserInfo()
  await answer(info)
}

test('a save sends the whole profile, asks for it if need be, and the rest of the record stays', async () => {
  void store.changeUserInfo({ lang: 'en' })
  const birthday = new Date(1995, 2, 12, 23, 30).getTime()
  await answer({ nickname: '旧', address: '', birthday, hasPass: true, openid: 'o' })
  expect(waiting[0].body).toEqual({ nickname: '旧', address: '', birthday: '1995-03-12', lang: 'en' })
  await answer()
  expect(store.userInfo).toMatchObject({ lang: 'en', hasPass: true, openid: 'o' })
})

test('without the profile nothing is saved', async () => {
  const failed = jest.fn()
  void store.changeUserInfo({ lang: 'en' }, undefined, failed)
  await settle()
  waiting.shift()!.refuse()
  await settle()
  expect([failed.mock.calls.length, waiting.length]).toEqual([1, 0])
})

test('of two saves at once none undoes the other', async () => {
  await fetched({})
  void store.changeUserInfo({ nickname: 'A' })
  void store.changeUserInfo({ gender: 2 })
  await settle()
  expect(waiting).toHaveLength(1)
  await answer()
  expect(waiting[0].body).toEqual({ nickname: 'A', gender: 2 })
})

test('a record fetched before a save is out of date and asked for again', async () => {
  await fetched({})
  void store.getUserInfo()
  void store.changeUserInfo({ nickname: 'new' })
  await settle()
  const [before, save] = waiting.splice(0)
  save.answer()
  await settle()
  before.answer({ nickname: 'old' })
  await answer({ nickname: 'new', hasPass: true })
  expect(store.userInfo).toEqual({ nickname: 'new', hasPass: true })
})

test('a save that waits when its session ends is never sent', async () => {
  await fetched({})
  void store.changeUserInfo({ nickname: 'first' })
  const late = jest.fn()
  void store.changeUserInfo({ nickname: 'late' }, undefined, late)
  await settle()
  globals.session += 1
  await answer()
  expect(waiting).toHaveLength(0)
  expect(late).toHaveBeenCalled()
})
