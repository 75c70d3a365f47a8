import { translate } from '@/config/i18n/translate'
import type { RequestResult } from '../request/types'
import { Toast } from '../toast'

/** Why the server refuses an appliance, whichever way it was to come: another try would end the same way. */
export const BOUND_ELSEWHERE: Record<number, string> = {
  2000045: 'THE_DEVICE_HAS_BEEN_BOUND_BY_OTHER_USERS',
  2000063: 'DEVICE_HAS_BIND_BUT_MULTIPLE',
}

export const isRefusedForGood = ({ code }: { code?: number }) => Number(code) in BOUND_ELSEWHERE

/** As people are told; they hear nothing of other reasons. */
export function bindRefusal({ code }: { code?: number }) {
  const text = BOUND_ELSEWHERE[Number(code)]
  return text && translate(text)
}

export function showBindRefusal(result: RequestResult) {
  const text = bindRefusal(result)
  if (text && !result.isStale) Toast.error(text)
}
