import { type TextKey, translate } from '@/config/i18n/translate'
import { fieldsIn } from '@/services/request/readers'
import type { Notice } from '@/stores/MessageStore'
import { DynamicColors, type QDynamicValue } from '@/theme/kit'

const SCENE_RUN = 2
export const WECHAT = 5

/** Categories of notices, by text key, with the `msgType`s that belong to them. */
export const MESSAGE_CATEGORIES = {
  NOTIFICATION: [10, 3, 4, 0],
  FAULTS: [2],
  ALERTS: [1],
} as const
export type Category = keyof typeof MESSAGE_CATEGORIES

interface Tag {
  text: TextKey
  color: QDynamicValue<string>
}

const TAGS: Record<number, Tag> = {
  1: { text: '报警', color: DynamicColors.alertColor },
  2: { text: 'FAULTS', color: DynamicColors.faultColor },
}
const NOTICE: Tag = { text: 'NOTIFICATION', color: DynamicColors.subTitleTextColor }

/** The tag before a notice's title. Any other `msgType` is a plain notification. */
export const tagOf = (msgType: number) => TAGS[msgType] ?? NOTICE

/** Ways in which notices are sent, by `type`. Notices of any other type aren't shown. */
export const CHANNELS: Record<number, { text: TextKey; isAddressed?: boolean }> = {
  0: { text: '应用通知' },
  1: { text: 'PHONE_MESSAGE_NOTI', isAddressed: true },
  2: { text: '系统通知' },
  3: { text: 'PHONE_CALL_2', isAddressed: true },
  [WECHAT]: { text: '微信通知' },
}

/** Whether a notice has reached somebody, by `result`. */
export const RESULTS: Record<number, { text: TextKey; isFailure?: boolean }> = {
  0: { text: '已推送' },
  1: { text: 'SEND_SUCCESS' },
  2: { text: 'SEND_FAILED', isFailure: true },
  3: { text: 'NO_ANSWER', isFailure: true },
  4: { text: 'HAS_ANSWER' },
  5: { text: 'NOTI_FAILED', isFailure: true },
  6: { text: 'NOTI_SUCCESS' },
}

/** The text of a notice or of an entry in the log. */
export function textOf(
  message: Partial<Pick<Notice, 'noticeType' | 'type' | 'extData' | 'msgContent'>> & {
    content?: string
  } = {},
) {
  const { noticeType, type, extData, msgContent, content } = message
  if (noticeType === SCENE_RUN) {
    return translate(fieldsIn(extData).msgResult === true ? 'EXECUTE_SUCCESSFULLY' : 'EXECUTE_FAILURE')
  }
  if (type === WECHAT) {
    return Object.entries(fieldsIn(msgContent))
      .map(([name, value]) => `${name}：${value}`)
      .join('\n')
  }
  return msgContent || content || '--'
}

interface Day {
  day: string
  data: Notice[]
}

/** Groups notices by day; days and notices keep their order. */
export function byDay(notices: readonly Notice[]): Day[] {
  const days = new Map<string, Notice[]>()
  for (const notice of notices) {
    if (!(notice.type in CHANNELS)) continue
    const day = notice.ctime.format('YYYY-MM-DD')
    days.set(day, [...(days.get(day) ?? []), notice])
  }
  return [...days].map(([day, data]) => ({ day, data }))
}
