import { setTimeout as wait } from 'node:timers/promises'
import type { HttpBindings } from '@hono/node-server'
import { stream } from 'hono/streaming'
import type { AiChatRecord, AiStreamEvent } from '../../src/services/assistant/assistant.ts'
import { answers, NO_ANSWER, RECOGNISED_TEXT } from '../families/answers.ts'
import { type Call, caller, fail, ok, type Resource, readBody } from '../http.ts'
import type { Language } from '../language.ts'
import { timeText } from '../times.ts'
import type { World } from '../world.ts'
import { page } from './deviceLogs.ts'

interface Conversation {
  id: string
  uid: string
  title: string
  ctime: number
  utime: number
  /** The newest first. */
  records: AiChatRecord[]
}

/** How much of an answer comes, and what happens then instead of its end. */
interface Trouble {
  title: string
  share?: number
  ending?: 'break' | 'silence'
}

/** How the assistant answers, chosen on the sandbox's page. */
export const ANSWER_MODES: Record<string, Trouble> = {
  usual: { title: 'Answers as usual' },
  breaksOff: { title: 'Breaks off in the middle', share: 0.5, ending: 'break' },
  fallsSilent: { title: 'Falls silent in the middle', share: 0.5, ending: 'silence' },
  breaksAtTheEnd: { title: 'Breaks off after the last word', share: 1, ending: 'break' },
  neverHangsUp: { title: 'Doesn’t hang up after the last word', share: 1, ending: 'silence' },
}

/** Bytes of each piece that is sent: it may end within an event, even within a character. */
const PIECE = 47
const PAUSE = 40
/** Characters of the answer in each event. */
const WORD = 4

const NO_CONVERSATION = 1600001

class Assistant {
  answerMode = 'usual'
  /** The second half of an answer waits for this. */
  until: Promise<unknown> | undefined
  private readonly all: Conversation[] = []
  private lastId = 0
  private readonly world: World

  constructor(world: World) {
    this.world = world
  }

  /** An account's conversations, the one with the latest question first. */
  of = (uid: string) =>
    this.all
      .filter((entry) => entry.uid === uid)
      .sort((a, b) => b.utime - a.utime || Number(b.id) - Number(a.id))

  find = (uid: string, id: unknown) => this.all.find((entry) => entry.uid === uid && entry.id === String(id))

  /** Stores a question; the answer is added when it has been sent. */
  ask(uid: string, userMessage: string, conversationId?: unknown) {
    const now = this.world.now()
    let conversation = this.find(uid, conversationId)
    if (!conversation) {
      conversation = { id: `${++this.lastId}`, uid, title: userMessage, ctime: now, utime: now, records: [] }
      this.all.push(conversation)
    }
    const record: AiChatRecord = { chatRecordId: ++this.lastId, ctime: timeText(now), userMessage }
    conversation.records.unshift(record)
    conversation.utime = now
    return { conversation, record }
  }
}

export const assistant = (world: World) => world.slice('assistant', (own) => new Assistant(own))

function answerTo(question: string, language: Language) {
  const known = answers.find(({ about }) => about.test(question))
  return {
    text: (known?.text ?? NO_ANSWER)[language],
    resolvedMessage: known?.understood?.[language] ?? question,
    actions: known?.search
      ? [{ actionType: 'discovery_search', searchKeyword: known.search[language] }]
      : undefined,
  }
}

const eventText = (event: Partial<AiStreamEvent>) => `data: ${JSON.stringify(event)}\n\n`

const pageOf = (c: Call, list: object[]) => {
  const [current, size] = [Number(c.req.query('pageNum')), Number(c.req.query('pageSize'))]
  return ok(c, page(list, { current, size }))
}

/**
 * Whether a file holds sound: browsers record WebM, phones MPEG-4 or WAV, and one that was stopped at once is too
 * short.
 */
const isRecording = (bytes: Buffer) =>
  bytes.length > 1000 && /^(.E\xdf\xa3|RIFF|....ftyp)/s.test(bytes.toString('latin1', 0, 8))

/** The feeding assistant: its answers piece by piece, the conversations, and speech recognition. */
export const feedingAssistant: Resource = (app, world) => {
  const BASE = '/aep/ai/app/ai-assistant'

  app.get(`${BASE}/conversations`, (c) => {
    const { uid } = caller(c, world())
    const list = assistant(world())
      .of(uid)
      .map(({ id, title, ctime, utime }) => ({
        conversationId: id,
        title,
        ctime: timeText(ctime),
        utime: timeText(utime),
      }))
    return pageOf(c, list)
  })

  app.get(`${BASE}/conversations/:id/messages`, (c) => {
    const { uid } = caller(c, world())
    const conversation = assistant(world()).find(uid, c.req.param('id'))
    return conversation ? pageOf(c, conversation.records) : fail(c, NO_CONVERSATION)
  })

  app.post(`${BASE}/feedback`, async (c) => {
    const { uid } = caller(c, world())
    const { conversationId, chatRecordId, feedbackType } = await readBody(c)
    const records = assistant(world()).find(uid, conversationId)?.records
    const record = records?.find((entry) => entry.chatRecordId === chatRecordId)
    if (!record) return fail(c, NO_CONVERSATION)
    record.feedbackType = feedbackType
    return ok(c)
  })

  app.post(`${BASE}/asr`, async (c) => {
    caller(c, world())
    const { file } = await c.req.parseBody()
    const isReal = file instanceof File && isRecording(Buffer.from(await file.arrayBuffer()))
    return ok(c, { text: isReal ? RECOGNISED_TEXT[c.get('language')] : '', durationMs: 1000 })
  })

  app.post(`${BASE}/chat/stream`, async (c) => {
    const { uid } = caller(c, world())
    const { message, conversationId } = await readBody(c)
    const service = assistant(world())
    const { conversation, record } = service.ask(uid, message, conversationId)
    const { text, resolvedMessage, actions } = answerTo(message, c.get('language'))
    const words = text.match(new RegExp(`[^]{1,${WORD}}`, 'gu')) ?? []
    const bytes = Buffer.from(
      [
        eventText({ event: 'metadata', conversationId: conversation.id, resolvedMessage, actions }),
        ...words.map((content) => eventText({ event: 'content', content })),
        eventText({ event: 'complete', chatRecordId: record.chatRecordId }),
      ].join(''),
    )
    const { share = 1, ending } = ANSWER_MODES[service.answerMode]
    const end = Math.ceil(bytes.length * share)

    c.header('content-type', 'text/event-stream')
    return stream(c, async (answer) => {
      for (let sent = 0; sent < end && !answer.aborted; sent += PIECE) {
        if (sent > end / 2) await service.until
        await answer.write(bytes.subarray(sent, Math.min(sent + PIECE, end)))
        await wait(PAUSE)
      }
      // Also stored when the app has stopped listening: then it finds the answer in the history.
      if (share === 1) Object.assign(record, { assistantMessage: text, resolvedMessage, actions })
      if (ending === 'break') (c.env as HttpBindings).outgoing.destroy()
      if (ending === 'silence') await new Promise<void>((hungUp) => answer.onAbort(hungUp))
    })
  })
}
