import { isRefusal } from '@/services/request/result'
import type { RequestResult } from '@/services/request/types'
import { type CommunityDetailRecord, getCommunityDetail } from '@/services/rest/explore'

/** Loads a post. A refusal means that it doesn't exist: that is a success without data, not a failure to try again. */
export async function readPost(id: number): Promise<RequestResult<CommunityDetailRecord>> {
  const answer = await getCommunityDetail(id)
  return isRefusal(answer) ? { success: true } : answer
}

/** Without pictures of its own, an activity or an offer shows its cover. */
export function imagesOf({ activityContent, cover }: CommunityDetailRecord) {
  const images = activityContent?.bannerImages ?? []
  return images.length || !cover ? images : [cover]
}
