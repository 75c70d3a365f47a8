/*
 * Runs the post cache and the list query against a mocked `aepRequest` that sees only paths. The
 * cache lives in the module and outlasts a test, so each test starts with an account reset.
 * Counting requests shows whether an answer came from the cache, from a running request or from
 * the server.
 */
import { clearAccountData } from '../account/accountData'
import {
  getCachedCommunityDetail,
  getCommunityDetail,
  getCommunityList,
  prefetchCommunityDetails,
  toggleCommunityLike,
} from './explore'

const mockRequest = jest.fn()
jest.mock('../request/aepRequest', () => ({ aepRequest: (path: string) => mockRequest(path) }))

const post = { success: true, code: 200, data: { title: 'First days' } }

beforeEach(() => {
  // Fake timers also drive `Date.now()`, which the cache compares with the time of storing.
  jest.useFakeTimers()
  mockRequest.mockReset().mockResolvedValue(post)
  clearAccountData()
})
afterEach(() => jest.useRealTimers())

test('a post is requested once, and again after five minutes', async () => {
  // The second 1 joins the request that the first one started.
  prefetchCommunityDetails([1, 1])
  expect(await getCommunityDetail(1)).toMatchObject(post)
  // Exactly five minutes still counts as fresh, since the limit is inclusive; one more millisecond
  // ends it.
  jest.advanceTimersByTime(5 * 60_000)
  expect(await getCommunityDetail(1)).toMatchObject(post)
  expect(mockRequest).toHaveBeenCalledTimes(1)
  jest.advanceTimersByTime(1)
  await getCommunityDetail(1)
  expect(mockRequest).toHaveBeenCalledTimes(2)
})

test('failures aren’t cached, and the next account gets no cached post', async () => {
  mockRequest.mockResolvedValueOnce({ success: false, code: 0, data: {} })
  await getCommunityDetail(2)
  expect(getCachedCommunityDetail(2)).toBeUndefined()
  await getCommunityDetail(2)
  expect(getCachedCommunityDetail(2)).toMatchObject(post.data)
  prefetchCommunityDetails([3])
  clearAccountData()
  expect(getCachedCommunityDetail(2)).toBeUndefined()
  await getCommunityDetail(3)
  // Two requests for post 2, as the failure wasn't kept, and two for post 3, whose prefetch the
  // reset discarded.
  expect(mockRequest).toHaveBeenCalledTimes(4)
})

test('an answer from before a like isn’t cached', async () => {
  // Holds the first answer back until the like has gone through.
  const before = Promise.withResolvers<typeof post>()
  mockRequest.mockReturnValueOnce(before.promise)
  const reading = getCommunityDetail(12)
  await toggleCommunityLike(12, false)
  expect(mockRequest).toHaveBeenLastCalledWith('app/community/like/12?isLike=false')
  before.resolve(post)
  expect(await reading).toMatchObject(post)
  expect(getCachedCommunityDetail(12)).toBeUndefined()
  await getCommunityDetail(12)
  expect(getCachedCommunityDetail(12)).toMatchObject(post.data)
})

// A `categoryId` of 0 is sent because only undefined values are left out; the empty `productModel`
// is turned into undefined first.
test.each([
  [{}, ''],
  [
    { type: 2, categoryId: 0, productModel: '', keyword: '夜 奶' },
    '?type=2&categoryId=0&keyword=%E5%A4%9C%20%E5%A5%B6',
  ],
])('posts are requested with %j', async (wanted, query) => {
  // The text id becomes a number, and the record without an id is dropped.
  mockRequest.mockResolvedValue({ success: true, data: { records: [{ id: '7' }, {}] } })
  const answer = await getCommunityList({ pageNum: 1, pageSize: 10, ...wanted })
  expect(mockRequest).toHaveBeenCalledWith(`app/community/list/1/10${query}`)
  expect(answer.data).toEqual({ records: [{ id: 7, title: '', isLiked: false }], pages: 0 })
})
