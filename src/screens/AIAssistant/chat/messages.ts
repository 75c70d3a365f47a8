import dayjs from 'dayjs'
import { makeAutoObservable } from 'mobx'
import { type TextKey, translate, translateAll } from '@/config/i18n/translate'
import type { AiAction, AiChatRecord } from '@/services/assistant/assistant'

/** Name of the community tab. Where an answer contains it, it is a link to that tab. */
export const DISCOVERY = '发现'

/** One message of the chat. Each field is observable, so that a change only rerenders what shows it. */
export class AiMessageRecord {
  id: string
  role: 'user' | 'assistant'
  /** The text received so far. */
  content = ''
  /** The part of `content` that has been typed out. */
  displayedContent = ''
  isStreaming = false
  chatRecordId: number | undefined = undefined
  source: unknown = undefined
  sources: unknown = undefined
  resolvedMessage: string | undefined = undefined
  actions: AiAction[] | undefined = undefined
  /** 1 liked, 2 disliked. */
  feedbackType: number | undefined = undefined

  constructor(values: Partial<AiMessageRecord> & Pick<AiMessageRecord, 'id' | 'role'>) {
    this.id = values.id
    this.role = values.role
    Object.assign(this, values)
    makeAutoObservable(this, { id: false, role: false })
  }

  get visibleText(): string {
    return this.displayedContent || this.content
  }
}

const GREETINGS: [fromHour: number, text: TextKey][] = [
  [18, '晚上好呀'],
  [14, '下午好呀'],
  [11, '中午好呀'],
  [5, '上午好呀'],
  [0, '晚上好呀'],
]

export const timeOfDayGreeting = (hour = new Date().getHours()) =>
  translate(GREETINGS.find(([from]) => hour >= from)![1])

const INTRODUCTION: TextKey[] = [
  '，我是您的喂养小助手塔小维，日常喂养过程中常见的问题，都可以问我，比如：',
  '✨ 宝宝吃多少、多久喂一次合适',
  '✨ 母乳/奶粉怎么安排更省心',
  '✨ 几个月可以加入辅食',
  '想看产品怎么用，可以跟我说产品名，我来帮你打开到教程页～。',
]

export const greetingMessage = () =>
  new AiMessageRecord({
    id: '0',
    role: 'assistant',
    content: timeOfDayGreeting() + translateAll(INTRODUCTION).join('\n'),
  })

const isDiscovery = ({ actionType }: AiAction) => actionType === 'discovery_search'

/** The search in the community that an answer links to. */
export function discoveryActionOf(message: AiMessageRecord): AiAction | undefined {
  const action = message.actions?.find(isDiscovery)
  if (action || !message.visibleText.includes(DISCOVERY)) return action
  return { actionType: 'discovery_search', searchKeyword: message.resolvedMessage }
}

/** Reads a time of the server, which has "T" or a space between day and time. */
export const readTime = (text = '') => dayjs(text.replace(' ', 'T'))

function byTime(a: AiChatRecord, b: AiChatRecord) {
  const difference = readTime(a.ctime).valueOf() - readTime(b.ctime).valueOf()
  return difference || (a.chatRecordId ?? 0) - (b.chatRecordId ?? 0)
}

function answerOf({ userMessage, assistantMessage, ctime: _ctime, ...record }: AiChatRecord) {
  const answer = new AiMessageRecord({
    id: `history-assistant-${record.chatRecordId}`,
    role: 'assistant',
    content: assistantMessage,
    displayedContent: assistantMessage,
    chatRecordId: record.chatRecordId,
    source: record.source,
    sources: record.sources,
    resolvedMessage: record.resolvedMessage,
    actions: record.actions,
    feedbackType: record.feedbackType,
  })
  const action = discoveryActionOf(answer)
  if (action && !answer.actions?.some(isDiscovery)) {
    const searchKeyword = action.searchKeyword || userMessage
    answer.actions = [...(answer.actions ?? []), { ...action, searchKeyword }]
  }
  return answer
}

/** A stored conversation as messages, the oldest first. */
export function historyToMessages(records: AiChatRecord[]): AiMessageRecord[] {
  const messages = [...records].sort(byTime).flatMap((record) => {
    const { chatRecordId, userMessage: content, assistantMessage } = record
    const question =
      content && new AiMessageRecord({ id: `history-user-${chatRecordId}`, role: 'user', content })
    return [question || [], assistantMessage ? answerOf(record) : []].flat()
  })
  return messages.length ? messages : [greetingMessage()]
}
