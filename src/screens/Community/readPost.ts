import { isRefusal } from '@/services/request/result'
import type { RequestResult } from '@/services/request/types'
import { type CommunityDetail, getCommunityDetail } from '@/services/rest/explore'

/** That there is no such post is an answer as well, and no failure to try again. */
export async function readPost(id: number): Promise<RequestResult<CommunityDetail>> {
  const answer = await getCommunityDetail(id)
  return isRefusal(answer) ? { success: true } : answer
}

/** Without pictures of its own, an activity or an offer shows its cover. */
export function imagesOf({ activityContent, cover }: CommunityDetail) {
  const images = activityContent?.bannerImages ?? []
  return images.length || !cover ? images : [cover]
}
