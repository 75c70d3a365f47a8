import { onAccountReset } from '../account/accountData'
import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'
import {
  filled,
  flag,
  listOf,
  number,
  or,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'
import type { RequestResult } from '../request/types'

export type Banner = ReadAs<typeof banner>
const banner = record(
  { id: number, cover: filled },
  {
    /** Id of the post that the banner opens. */
    contentId: number,
    title: text,
    /** Id of a Xiaohongshu note, for a banner without a post. */
    link: text,
  },
)

/** Posts that the home page offers. */
export type Explore = ReadAs<typeof explore>
const explore = record({
  hero: or(record({ id: number }, { title: text, textContent: text, cover: text }), null),
  items: listOf(record({ id: number, cover: filled })),
})

export type CommunityDetailRecord = ReadAs<typeof fullPost>
const fullPost = record(
  {
    /** 1 is a tutorial with its sections, any other an activity. */
    type: or(number, 0),
    title: or(text, ''),
    author: or(text, ''),
    cover: or(text, ''),
    likeCount: or(number, 0),
  },
  {
    isLiked: flag,
    link: text,
    productName: text,
    productModel: text,
    contentItems: listOf(
      record({
        tutorialTitle: or(text, ''),
        tutorialText: or(text, ''),
        mediaResources: listOf(record({}, { previewUrl: text, resourceUrl: text, downloadUrl: text })),
      }),
    ),
    activityContent: record({ bannerImages: listOf(filled), textContent: or(text, '') }),
  },
)

/** A post as lists show it. */
export type CommunityPostRecord = ReadAs<typeof listedPost>
const listedPost = record(
  { id: number, title: or(text, ''), isLiked: or(flag, false) },
  {
    author: text,
    cover: text,
    viewCount: number,
    likeCount: number,
    /** 1 about a product, 2 an activity, 3 about the brand. */
    type: number,
  },
)
const postPage = record({ records: listOf(listedPost), pages: or(number, 0) })

/** A kind of appliance, with the models that there are posts about. */
export type Category = ReadAs<typeof category>
const category = record({
  id: number,
  name: filled,
  children: listOf(record({ name: filled }, { productName: text })),
})

const call = callsTo('app/community/')
const get = (path: string) => call('GET', path)

export const getCommunityBanners = () => get('banners').then(readList(banner))
export const getCommunityExplore = () => get('explore').then(readData(explore))
export const getCommunityCategories = (type?: number) =>
  get(`categories${queryOf({ type })}`).then(readList(category))
export const getCommunitySuggestions = (keyword: string, type?: number) =>
  get(`suggestions${queryOf({ keyword, type })}`).then(readList(filled))

interface PostQuery {
  pageNum: number
  pageSize: number
  type?: number
  categoryId?: number
  productModel?: string
  keyword?: string
}

export function getCommunityList({ pageNum, pageSize, productModel, keyword, ...kind }: PostQuery) {
  const query = queryOf({ ...kind, productModel: productModel || undefined, keyword: keyword || undefined })
  return get(`list/${pageNum}/${pageSize}${query}`).then(readData(postPage))
}

function queryOf(wanted: Record<string, string | number | undefined>) {
  const query = Object.entries(wanted)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(value!)}`)
    .join('&')
  return query && `?${query}`
}

export const incrementCommunityView = (id: number) => call('POST', `view/${at(id)}`)

export async function toggleCommunityLike(id: number, isLike: boolean) {
  const answer = await call('POST', `like/${at(id)}?isLike=${isLike}`)
  invalidateCommunityDetailCache(id)
  return answer
}

// --- Posts, kept for a while so that a tap on a card shows one at once

const CACHE_PERIOD = 5 * 60_000

type Answer = Promise<RequestResult<CommunityDetailRecord>>
const cachedPosts = new Map<number, { post: CommunityDetailRecord; at: number }>()
const runningRequests = new Map<number, Answer>()
// `isLiked` differs from account to account.
onAccountReset(() => {
  cachedPosts.clear()
  runningRequests.clear()
})

export function getCachedCommunityDetail(id: number): CommunityDetailRecord | undefined {
  const entry = cachedPosts.get(id)
  if (entry && Date.now() - entry.at <= CACHE_PERIOD) return entry.post
  cachedPosts.delete(id)
  return undefined
}

/** Also drops a running request, whose answer may be older than the change. */
export function invalidateCommunityDetailCache(id: number) {
  cachedPosts.delete(id)
  runningRequests.delete(id)
}

function fetchDetail(id: number) {
  const answer: Answer = get(`detail/${at(id)}`)
    .then(readData(fullPost))
    .then((result) => {
      if (runningRequests.get(id) !== answer) return result
      runningRequests.delete(id)
      if (result.success && result.data) cachedPosts.set(id, { post: result.data, at: Date.now() })
      return result
    })
  runningRequests.set(id, answer)
  return answer
}

/** Returns a cached post or joins a running request; else asks the server. */
export async function getCommunityDetail(id: number): Answer {
  const data = getCachedCommunityDetail(id)
  if (data) return { code: 200, success: true, message: '', data }
  return runningRequests.get(id) ?? fetchDetail(id)
}

export const prefetchCommunityDetail = (id: number) => void getCommunityDetail(id)
export const prefetchCommunityDetails = (ids: number[]) => ids.forEach(prefetchCommunityDetail)
