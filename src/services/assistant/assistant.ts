import { globals } from '@/config/globals'
import type { TextKey } from '@/config/i18n/translate'
import { getAppIDInfo } from '@/config/templateAccess'
import { appendFile } from '@/platform/formFile'
import { fetchJson, type SendOptions } from '../request/fetchJson'
import { inSession } from '../request/inSession'
import { leavesItsPath, pathSegment, queryText } from '../request/path'
import {
  type Fields,
  fields,
  filled,
  id,
  listOf,
  number,
  or,
  type Read,
  type ReadAs,
  readData,
  record,
  text,
} from '../request/readers'
import type { RequestResult } from '../request/types'
import { ServiceManager } from '../serviceManager'
import { type StreamHandlers, streamRequest } from './streamRequest'

/** A further step that the AI's answer offers. The app knows "discovery_search", a search among the guides. */
export type AiAction = ReadAs<typeof action>
const action = record({ actionType: text }, { searchKeyword: text })

/** Fields that come with an answer besides its text. */
const context = {
  source: (value: unknown) => value,
  sources: (value: unknown) => value,
  /** The question as the service understood it. */
  resolvedMessage: text,
  actions: listOf(action),
}

export type AiConversationRecord = ReadAs<typeof conversation>
const conversation = record({ conversationId: id }, { title: text, ctime: text, utime: text })

/** A question with its answer, as the service keeps them. */
export type AiChatRecord = ReadAs<typeof chatRecord>
const chatRecord = record(
  {},
  {
    chatRecordId: number,
    ctime: text,
    userMessage: text,
    assistantMessage: text,
    /** 1 liked, 2 disliked. */
    feedbackType: number,
    ...context,
  },
)

export type AiStreamEvent = ReadAs<typeof streamEvent>
const streamEvent = record(
  { event: or(text, '') },
  {
    /** With "metadata", the first event, which also has the fields of `context`. */
    conversationId: id,
    ...context,
    /** With "content": the next piece of the answer. */
    content: text,
    /** With "complete", the last event. */
    chatRecordId: number,
  },
)

export type ConversationId = AiConversationRecord['conversationId']
export type UserRole = 'mom' | 'dad' | 'other'

const ROLES: Record<string, UserRole> = { 2: 'dad', 3: 'other' }
export const identityToUserRole = (identity?: number | string): UserRole => ROLES[identity ?? ''] ?? 'mom'

/**
 * Reasons to choose from for disliking an answer. The server gets these Chinese texts, whatever the app's language is.
 */
export const DISLIKE_REASON_OPTIONS: TextKey[] = [
  '答非所问',
  '内容不准确',
  '没有承接上下文',
  '语气不好',
  '太啰嗦',
  '其他',
]

const aiRequestHeaders = (): Record<string, string> => ({
  'Content-Type': 'application/json',
  'X-Quenmar-Application-Id': getAppIDInfo().appId,
  Authorization: globals.token ?? '',
})

/**
 * Address and headers of a call. Throws if another account has logged in meanwhile, whose token would go with the
 * question.
 */
async function callTarget(path: string) {
  const { session } = globals
  const url = `${await ServiceManager.getAepApiUrl()}ai/app/ai-assistant/${path}`
  if (session !== globals.session || leavesItsPath(path))
    throw new Error('Another account has logged in, or the path is not valid')
  return { url, headers: aiRequestHeaders() }
}

const isSuccessCode = (code: unknown) => Number(code) === 200

async function ask(path: string, options: SendOptions) {
  try {
    const { url, headers } = await callTarget(path)
    return await fetchJson<Fields | null>(url, { ...options, headers })
  } catch (err) {
    return { success: false as const, err }
  }
}

/**
 * Calls the assistant's service. Its answers aren't wrapped like those of the other servers, and `code` may be missing.
 */
const call = <T>(read: Read<T>, path: string, options: SendOptions = {}): Promise<RequestResult<T>> =>
  inSession(
    ask(path, options).then((answer) => {
      const body = answer.success ? fields(answer.data) : undefined
      const success = !!body && (body.code == null || isSuccessCode(body.code))
      return success ? readData(read)({ success, data: body.data }) : { success: false }
    }),
  )

const pageOf = <T>(entry: Read<T>) => or(record({ records: listOf(entry) }), { records: [] as T[] })

export const getConversations = ({ pageNum = 1, pageSize = 20 } = {}) =>
  call(pageOf(conversation), `conversations?${queryText({ pageNum, pageSize })}`)

export const getConversationMessages = (of: ConversationId, { pageNum = 1, pageSize = 50 } = {}) =>
  call(pageOf(chatRecord), `conversations/${pathSegment(of)}/messages?${queryText({ pageNum, pageSize })}`)

const transcript = record(
  { text: (value: unknown) => filled(typeof value === 'string' ? value.trim() : undefined) },
  { durationMs: number },
)

/** Turns a recording into text; fails if it holds no words. */
export async function speechToText(uri: string) {
  const last = uri.split('/').pop() || 'voice.m4a'
  const form = new FormData()
  const name = last.endsWith('.m4a') ? last : `${last}.m4a`
  await appendFile(form, 'file', { uri, type: 'audio/m4a', name })
  return call(transcript, 'asr', { method: 'POST', body: form, timeout: 30_000 })
}

interface Feedback {
  chatRecordId: number
  conversationId?: ConversationId
  /** 1 likes, 2 dislikes. */
  feedbackType: 1 | 2
  reason?: string
}

/** An answer without a `code` is a success, too. */
export const submitFeedback = (feedback: Feedback) =>
  inSession(
    ask('feedback', { method: 'POST', body: JSON.stringify(feedback) }).then((answer) => ({
      success: answer.success && (answer.data?.code == null || isSuccessCode(answer.data.code)),
    })),
  )

interface Question {
  message: string
  userRole?: UserRole
  conversationId?: ConversationId
  productKey?: string
}

/** Asks a question; `handlers` get the answer piece by piece. */
export async function chatStream(
  { message, userRole = 'mom', conversationId, productKey }: Question,
  handlers: StreamHandlers<AiStreamEvent>,
) {
  const { url, headers } = await callTarget('chat/stream')
  const body = JSON.stringify({
    message,
    userRole,
    conversationId: conversationId || undefined,
    productKey: productKey || undefined,
  })
  return streamRequest(url, { method: 'POST', headers, body }, {
    ...handlers,
    onMessage: (event) => handlers.onMessage(streamEvent(event)!),
  } satisfies StreamHandlers<object>)
}
