/*
 * Tests the feed against a mocked service, mostly by looking at which requests a choice sends and
 * which rows are left afterwards. A fresh feed is opened for each test, and answers queued for
 * single calls take the place of the default ones to play failures, refusals and late replies.
 */
import { getCommunityCategories, getCommunityList, toggleCommunityLike } from '@/services/rest/explore'
import { CommunityFeed } from './communityFeed'

jest.mock('@/services/rest/explore')
const getList = jest.mocked(getCommunityList)
/**
 * The feed treats the two failures differently: this one can leave the list in the failed state,
 * while a refusal can count as an empty list.
 */
const noAnswer = { success: false, code: 0 }
const refusal = { success: false, code: 403 }
const pageOf = (...ids: number[]) => ({
  success: true,
  data: { records: ids.map((id) => ({ id, title: '', isLiked: false })), pages: 3 },
})
const ids = (feed: CommunityFeed) => feed.posts.rows.map(({ id }) => id)
/**
 * A timer runs after the pending promise callbacks, so an answer that was just resolved has been
 * handled by then.
 */
const settle = () => new Promise((done) => setTimeout(done))

// The reset also drops queued answers that a test didn't use up.
beforeEach(() => {
  getList.mockReset().mockResolvedValue(pageOf(1, 2))
  jest
    .mocked(getCommunityCategories)
    .mockReset()
    .mockResolvedValue({ success: true, data: [{ id: 0, name: 'Pumps', children: [{ name: 'R86' }] }] })
  jest.mocked(toggleCommunityLike).mockReset().mockResolvedValue(refusal)
})

async function openFeed() {
  const feed = new CommunityFeed()
  await Promise.all([feed.reload(), feed.loadCategories()])
  return feed
}

test('tabs, categories, models and searches request only their own posts', async () => {
  const feed = await openFeed()
  // Each step starts from the state the former one left, so the order matters; undefined means
  // that no request may go out. Picking the active category again only folds it, whereas picking
  // the active model again clears the model and loads the whole category.
  const steps: [() => unknown, object | undefined][] = [
    [() => feed.pickCategory(), undefined],
    [() => feed.pickCategory(0), { type: 1, categoryId: 0, productModel: '' }],
    [() => feed.pickCategory(0), undefined],
    [() => feed.pickModel(0, 'R86'), { type: 1, categoryId: 0, productModel: 'R86' }],
    [() => feed.pickModel(0, 'R86'), { type: 1, categoryId: 0, productModel: '' }],
    [() => feed.pickCategory(), { type: 1, categoryId: undefined, productModel: '' }],
    [() => feed.pickModel(0, 'R86'), { type: 1, categoryId: 0, productModel: 'R86' }],
    [() => feed.search('milk'), { type: 1, keyword: 'milk' }],
    [() => feed.switchTab('brand'), { type: 3, keyword: 'milk' }],
    [() => feed.switchTab('brand'), undefined],
    [() => feed.leaveSearch(), { type: 3, categoryId: undefined, productModel: '' }],
    [() => feed.switchTab('product'), { type: 1, categoryId: undefined, productModel: '' }],
  ]
  for (const [step, wanted] of steps) {
    // Forgets the earlier calls but keeps the default answer, so only the requests of this step
    // are compared.
    getList.mockClear()
    await step()
    expect(getList.mock.calls.flat()).toEqual(wanted ? [{ pageNum: 1, pageSize: 10, ...wanted }] : [])
  }
  expect(feed.categories).toHaveLength(1)
})

test('leaving a search that the assistant has begun leads back to it and empties the tab', async () => {
  const feed = await openFeed()
  await feed.switchTab('brand')
  feed.openFromAssistant()
  await feed.search('milk')
  expect(getList).toHaveBeenLastCalledWith(expect.objectContaining({ type: 3, keyword: 'milk' }))
  getList.mockClear()
  expect(feed.leaveSearch()).toBe(true)
  expect(getList).not.toHaveBeenCalled()
  expect([feed.keyword, ids(feed)]).toEqual(['', []])
  // The way back to the assistant is used up by the first leaving, so a second search ends in the
  // tab itself.
  await feed.search('milk')
  expect(feed.leaveSearch()).toBe(false)
})

test('only the latest choice fills the list', async () => {
  const feed = await openFeed()
  const slow = Promise.withResolvers<ReturnType<typeof pageOf>>()
  getList.mockReturnValueOnce(slow.promise).mockResolvedValueOnce(pageOf(7))
  // Not awaited, since its answer is held back until the later choice has filled the list.
  void feed.pickCategory(0)
  await feed.pickModel(0, 'R86')
  slow.resolve(pageOf(5, 6))
  await settle()
  expect(ids(feed)).toEqual([7])
})

test('when the posts of a category can’t be loaded, those of the former one don’t stay', async () => {
  const feed = await openFeed()
  getList.mockResolvedValueOnce(noAnswer)
  await feed.pickCategory(0)
  expect([ids(feed), feed.posts.state]).toEqual([[], 'failed'])
  getList.mockClear()
  // After a failed first page, asking for more must not send a request; only a reload tries again.
  await feed.posts.more()
  expect(getList).not.toHaveBeenCalled()
  await feed.reload()
  expect(getList).toHaveBeenCalledWith(expect.objectContaining({ pageNum: 1, categoryId: 0 }))
  // A refusal counts as an empty list, not as a failure to try again.
  getList.mockResolvedValueOnce(refusal)
  await feed.pickModel(0, 'R86')
  expect([ids(feed), feed.posts.state]).toEqual([[], 'ready'])
})

test('the list is reloaded after a like, even a refused one, and stays if that fails', async () => {
  const feed = await openFeed()
  const [post] = feed.posts.rows
  getList.mockResolvedValueOnce(noAnswer)
  await feed.like(post)
  expect(ids(feed)).toEqual([1, 2])
  getList.mockResolvedValueOnce(pageOf(3))
  // Liking a post that is already liked sends false, which takes the like back.
  await feed.like({ ...post, isLiked: true })
  expect(jest.mocked(toggleCommunityLike).mock.calls).toEqual([
    [1, true],
    [1, false],
  ])
  expect(ids(feed)).toEqual([3])
})
