/*
 * Checks what the voice platform store keeps when answers come late or report a failure. Requests
 * end in `mockRequest`, so a test sets the answer and, for the list, also the moment it arrives.
 */
import { VoicePlatformStore } from './VoicePlatformStore'

const mockRequest = jest.fn()
jest.mock('@/services/request/aepRequest', () => ({
  // Jest moves the mock above the imports, so `mockRequest` may be read only when a request is
  // made, not when the factory runs.
  aepRequest: (...given: unknown[]) => mockRequest(...given),
}))

const platform = (typeNum: number) => ({ typeNum, name: `${typeNum}` }) as never

test('a code that comes late isn’t shown for a platform that was opened meanwhile', async () => {
  const store = new VoicePlatformStore()
  mockRequest.mockResolvedValue({ success: true, data: { authCode: 123456 } })
  store.pushEditPlatform(platform(1))
  const late = store.getAuthCode({ area: 'E', type: 1 })
  store.pushEditPlatform(platform(2))
  // The answer belongs to type 1 while `auth.typeNum` is 2 by now, so the code is dropped.
  await late
  expect(store.auth).toEqual(platform(2))
  await store.getAuthCode({ area: 'E', type: 2 })
  expect(store.auth.authCode).toBe('123456')
})

test.each([
  [{ success: false, code: 1000071 }, true],
  [{ success: false, code: 500 }, false],
])('unlinking a platform, answered with %j, succeeds: %s', async (answer, isOver) => {
  const store = new VoicePlatformStore()
  store.pushEditPlatform({ ...(platform(3) as object), authCode: '1', open: true } as never)
  mockRequest.mockResolvedValue(answer)
  expect((await store.cancelAuth(3)).success).toBe(isOver)
  // Code 1000071 says that nothing was linked, which clears the link like a success; 500 leaves it
  // as it was.
  expect([store.auth.authCode, store.auth.open]).toEqual(isOver ? [undefined, false] : ['1', true])
})

test('a list that was asked for earlier doesn’t replace a newer one', async () => {
  const store = new VoicePlatformStore()
  let arrive = (_: object) => {}
  mockRequest.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)))
  mockRequest.mockResolvedValueOnce({ success: true, data: [{ type: '3', authCode: '1' }] })
  const earlier = store.queryAuthList()
  await store.queryAuthList()
  arrive({ success: true, data: [] })
  await earlier
  expect(store.list).toEqual([{ type: 3, authCode: '1' }])
})
