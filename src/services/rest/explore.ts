import { globals } from '@/config/globals'
import { aepRequest } from '../request/aepRequest'
import { pathSegment as at } from '../request/path'
import type { RequestResult } from '../request/types'

export interface Banner {
  id: number
  /** The post that it leads to. */
  contentId: number | null
  cover: string
  title: string
  /** Id of a note at another service, for a banner without a post. */
  link?: string
}

/** What the home's first page offers to read; both lists name posts. */
export interface Explore {
  hero: { id: number; title: string; textContent: string; cover: string } | null
  items: { id: number; cover: string }[]
}

export interface CommunityDetail {
  /** 1 is a tutorial with its sections, any other an activity. */
  type: number
  title: string
  author: string
  cover: string
  isLiked: boolean
  likeCount: number
  link?: string
  productName?: string
  productModel?: string
  contentItems?: {
    tutorialTitle: string
    tutorialText: string
    mediaResources: { previewUrl?: string; resourceUrl?: string; downloadUrl?: string }[]
  }[]
  activityContent?: { bannerImages: string[]; textContent: string }
}

const get = <T>(path: string) => aepRequest<T>(`app/community/${path}`, { method: 'GET' })

export const getCommunityBanners = () => get<Banner[]>('banners')
export const getCommunityExplore = () => get<Explore>('explore')

// --- Posts, kept for a while so that a tap on a card shows one at once

const FRESH = 5 * 60_000

type Answer = Promise<RequestResult<CommunityDetail>>
const kept = new Map<string, { post: CommunityDetail; at: number }>()
const underWay = new Map<string, Answer>()
/** What one person liked is not what the next one did. */
const nameOf = (id: number) => `${globals.uid} ${id}`

export function getCachedCommunityDetail(id: number): CommunityDetail | undefined {
  const entry = kept.get(nameOf(id))
  if (entry && Date.now() - entry.at <= FRESH) return entry.post
  kept.delete(nameOf(id))
  return undefined
}

export const invalidateCommunityDetailCache = (id: number) => void kept.delete(nameOf(id))

async function fetchDetail(id: number) {
  const name = nameOf(id)
  const answer = await get<CommunityDetail>(`detail/${at(id)}`)
  underWay.delete(name)
  if (answer.success && answer.data) kept.set(name, { post: answer.data, at: Date.now() })
  return answer
}

/** Asks the server only for a post that is neither kept nor on its way. */
export async function getCommunityDetail(id: number): Answer {
  const data = getCachedCommunityDetail(id)
  if (data) return { code: 200, success: true, message: '', data }
  const answer = underWay.get(nameOf(id)) ?? fetchDetail(id)
  underWay.set(nameOf(id), answer)
  return answer
}

export const prefetchCommunityDetail = (id: number) => void getCommunityDetail(id)
export const prefetchCommunityDetails = (ids: number[]) => ids.forEach(prefetchCommunityDetail)
