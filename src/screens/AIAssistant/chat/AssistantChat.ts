import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { onAccountReset } from '@/services/account/accountData'
import {
  type AiStreamEvent,
  type ConversationId,
  chatStream,
  getConversationMessages,
  getConversations,
  submitFeedback,
  type UserRole,
} from '@/services/assistant/assistant'
import { showRefusal, Toast } from '@/services/toast'
import { AiMessageRecord, discoveryActionOf, greetingMessage, historyToMessages } from './messages'
import { Typewriter } from './Typewriter'

export const MAX_QUESTION_LENGTH = 500

/** State and actions of the assistant's page. */
export class AssistantChat {
  messages = [greetingMessage()]
  conversationId: ConversationId | undefined = undefined
  input = ''
  mode: 'text' | 'voice' = 'text'
  /** The text field takes the focus when it appears. */
  wantsFocus = false
  isSending = false
  /** A conversation is being loaded. */
  isSwitching = false
  /** The disliked answer, while people are asked for the reason. */
  disliked: AiMessageRecord | undefined = undefined

  #isClosed = false
  #typewriter: Typewriter | undefined = undefined
  readonly #rated = new Set<AiMessageRecord>()

  constructor() {
    makeAutoObservable(this, { messages: observableRef, disliked: observableRef }, { autoBind: true })
  }

  /** Loads the latest conversation. The greeting stays when there is none, or the request fails. */
  async resume() {
    this.isSwitching = true
    const answer = await getConversations({ pageSize: 1 })
    const [latest] = answer.data?.records ?? []
    if (latest) await this.read(latest.conversationId)
    runInAction(() => {
      this.isSwitching = false
    })
  }

  /** Loads another conversation; true when the page shows it. */
  async open(id: ConversationId) {
    if (this.isSending || this.isSwitching) return false
    if (id === this.conversationId) return true
    this.isSwitching = true
    const answer = await this.read(id)
    if (answer.success) this.clearLine()
    runInAction(() => {
      this.isSwitching = false
    })
    if (!answer.success && !this.#isClosed) showRefusal(answer, '会话消息加载失败')
    return answer.success
  }

  private async read(id: ConversationId) {
    const answer = await getConversationMessages(id)
    if (answer.success && !this.#isClosed) this.show(historyToMessages(answer.data?.records ?? []), id)
    return answer
  }

  /** Shows the greeting again; the next question starts a new conversation. */
  startAnew() {
    if (this.isSending || this.isSwitching) return false
    this.clearLine()
    this.show([greetingMessage()])
    return true
  }

  private show(messages: AiMessageRecord[], id?: ConversationId) {
    this.messages = messages
    this.conversationId = id
    this.disliked = undefined
  }

  /** Empties the input line: its text belongs to the conversation that was open before. */
  private clearLine() {
    this.input = ''
    this.mode = 'text'
    this.wantsFocus = false
  }

  setInput(text: string) {
    this.input = text
  }

  setMode(mode: 'text' | 'voice') {
    this.mode = mode
    this.wantsFocus = mode === 'text'
  }

  /** Puts recognised speech into the text field, so that it can be corrected before it is sent. */
  takeWords(words: string) {
    this.input = words.slice(0, MAX_QUESTION_LENGTH)
    this.setMode('text')
  }

  async ask(userRole: UserRole) {
    const message = this.input.trim()
    if (!message || this.isSending || this.isSwitching) return
    const now = Date.now()
    const question = new AiMessageRecord({ id: `${now}`, role: 'user', content: message })
    const reply = new AiMessageRecord({ id: `${now + 1}`, role: 'assistant', isStreaming: true })
    this.messages = [...this.messages, question, reply]
    this.input = ''
    this.isSending = true
    const typewriter = new Typewriter((text) =>
      runInAction(() => Object.assign(reply, { displayedContent: text })),
    )
    this.#typewriter = typewriter
    typewriter.start()

    const end = (text: string) => {
      typewriter.stop()
      runInAction(() => {
        Object.assign(reply, { content: text, displayedContent: text, isStreaming: false })
        this.isSending = false
      })
    }
    const onError = () => end(translate('抱歉，我遇到了一些问题，请稍后再试～'))
    try {
      await chatStream(
        { message, userRole, conversationId: this.conversationId },
        {
          onMessage: (event) => {
            if (this.#isClosed) return
            this.receive(reply, event)
            typewriter.write(reply.content)
          },
          onComplete: () => typewriter.finish(() => end(reply.content)),
          onError,
        },
      )
    } catch {
      onError()
    }
  }

  private receive(reply: AiMessageRecord, event: AiStreamEvent) {
    if (event.event === 'content') reply.content += event.content ?? ''
    if (event.event === 'complete') reply.chatRecordId = event.chatRecordId ?? reply.chatRecordId
    if (event.event !== 'metadata') return
    this.conversationId = event.conversationId ?? this.conversationId
    const { source, sources, resolvedMessage, actions } = event
    reply.source = source ?? reply.source
    reply.sources = sources ?? reply.sources
    reply.resolvedMessage = resolvedMessage ?? reply.resolvedMessage
    reply.actions = actions ?? reply.actions
  }

  setDisliked(message?: AiMessageRecord) {
    this.disliked = message
  }

  /** Likes an answer or, with a reason, dislikes it. Each answer can be rated once. */
  async rate(message: AiMessageRecord, reason?: string) {
    const { chatRecordId, feedbackType: rating } = message
    if (!chatRecordId || rating || this.#rated.has(message)) return
    this.#rated.add(message)
    const feedbackType = reason ? 2 : 1
    const { conversationId } = this
    const answer = await submitFeedback({ chatRecordId, conversationId, feedbackType, reason })
    this.#rated.delete(message)
    if (!answer.success) return showRefusal(answer, '反馈提交失败，请稍后再试')
    runInAction(() => {
      message.feedbackType = feedbackType
    })
    Toast.success(translate(reason ? '感谢反馈，我们会继续改进' : '感谢你的反馈'))
  }

  /** Search text for the community's guides: the answer's keyword, else the question before it. */
  keywordOf(message: AiMessageRecord) {
    const before = this.messages.slice(0, this.messages.indexOf(message))
    const question = before.findLast(({ role, content }) => role === 'user' && content.trim())
    return discoveryActionOf(message)?.searchKeyword || question?.content.trim()
  }

  close() {
    this.#isClosed = true
    this.#typewriter?.stop()
  }
}

// --- The conversation that still waited for its answer when the page closed, kept for the next visit

let kept: AssistantChat | undefined

// A conversation belongs to one account.
onAccountReset(() => takeKeptChat()?.close())

export function keepChat(chat: AssistantChat) {
  kept = chat
}

/** Hands out the kept conversation, once. */
export function takeKeptChat() {
  const chat = kept
  kept = undefined
  return chat
}
