import { currentLocale, type TextKey, translate } from '@/config/i18n/translate'
import type { RequestResult } from '../request/types'
import type { Refusal } from './types'

/** Text keys by the server's codes for an appliance that is bound already: another try would end the same way. */
export const BOUND_ELSEWHERE: Record<number, TextKey> = {
  2000045: 'THE_DEVICE_HAS_BEEN_BOUND_BY_OTHER_USERS',
  2000063: 'DEVICE_HAS_BIND_BUT_MULTIPLE',
}

export const isRefusedForGood = ({ code }: Partial<RequestResult>) => Number(code) in BOUND_ELSEWHERE

/** A message of the server or the SDK if people can read it, else ''. Some exist in Chinese only. */
export const readable = (text = '') =>
  currentLocale().startsWith('zh') || !/\p{Script=Han}/u.test(text) ? text : ''

const OWNED_BY_ANOTHER = 2000045

export function bindRefusal({ code, message }: Partial<RequestResult>): Refusal {
  const known = BOUND_ELSEWHERE[Number(code)]
  return {
    text: known ? translate(known) : readable(message) || translate('BIND_FAIL'),
    ...(Number(code) === OWNED_BY_ANOTHER && { advice: translate('ITS_OWNER_HAS_TO_LET_GO') }),
  }
}
