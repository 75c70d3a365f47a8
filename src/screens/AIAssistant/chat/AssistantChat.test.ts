/*
 * Tests the chat's state with the assistant service mocked: no request leaves, and each test plays
 * the server by calling the handlers that `ask` passed to `chatStream`. Fake timers drive the
 * typewriter, so a test decides how many characters have appeared. A question therefore goes
 * through `chatWith`, then events through `stream`, then time is advanced before the texts are
 * compared.
 */
import { loadLanguage, setLocale } from '@/config/i18n/translate'
import { clearAccountData } from '@/services/account/accountData'
import * as service from '@/services/assistant/assistant'
import { AssistantChat, keepChat, takeKeptChat } from './AssistantChat'

jest.mock('@/services/assistant/assistant')
const { chatStream, getConversations, getConversationMessages, submitFeedback } = jest.mocked(service)

type Handlers = Parameters<typeof chatStream>[1]
let stream: Handlers
/**
 * The greeting is always the first message of a new chat, so it is left out here.
 */
const texts = ({ messages }: AssistantChat) => messages.slice(1).map(({ visibleText }) => visibleText)

function chatWith(question: string) {
  const chat = new AssistantChat()
  chat.setInput(` ${question} `)
  // `ask` runs up to its call of `chatStream` without a pause, so `stream` is already set when
  // this function returns. The spaces around the question check that it is trimmed.
  void chat.ask('dad')
  return chat
}

beforeEach(() => {
  jest.useFakeTimers()
  // Calls are forgotten between tests, as some of them count calls.
  jest.clearAllMocks()
  chatStream.mockImplementation(async (_question, handlers) => {
    stream = handlers
  })
})
afterEach(() => jest.useRealTimers())

beforeAll(async () => {
  await loadLanguage('zh')
  setLocale('zh')
})

test('an answer is typed out character by character, and the next question has to wait for the last one', async () => {
  const chat = chatWith('饿了')
  expect(chatStream).toHaveBeenCalledWith(
    expect.objectContaining({ message: '饿了', userRole: 'dad' }),
    stream,
  )
  stream.onMessage({ event: 'metadata', conversationId: 7, resolvedMessage: '夜奶' })
  stream.onMessage({ event: 'content', content: 'a🍼' })
  stream.onMessage({ event: 'content', content: '去“发现”' })
  // One character is due every 30 ms. The second step would end inside the emoji, which takes two
  // places, so it shows both: 1 place after 30 ms, 3 after 60.
  jest.advanceTimersByTime(30)
  expect(texts(chat)).toEqual(['饿了', 'a'])
  jest.advanceTimersByTime(30)
  expect(texts(chat)).toEqual(['饿了', 'a🍼'])
  stream.onMessage({ event: 'complete', chatRecordId: 3 })
  stream.onComplete()
  // The whole text has 8 places. Four more steps reach 7, so the closing quote is missing and the
  // chat is still sending, although the stream has completed.
  jest.advanceTimersByTime(120)
  expect([chat.isSending, texts(chat)[1]]).toEqual([true, 'a🍼去“发现'])
  jest.advanceTimersByTime(30)
  expect([chat.isSending, chat.conversationId]).toEqual([false, 7])
  expect(chat.messages[2]).toMatchObject({ content: 'a🍼去“发现”', isStreaming: false, chatRecordId: 3 })
  expect(chat.keywordOf(chat.messages[2])).toBe('夜奶')
})

test('a failed answer shows an apology, and the next question can be asked', () => {
  const chat = chatWith('饿了')
  stream.onMessage({ event: 'content', content: '半句' })
  // The apology replaces the half sentence at once, without being typed out.
  stream.onError(new Error('lost'))
  expect(texts(chat)).toEqual(['饿了', '抱歉，我遇到了一些问题，请稍后再试～'])
  expect(chat.input).toBe('')
  chat.setInput('困了')
  void chat.ask('dad')
  expect(chatStream).toHaveBeenCalledTimes(2)
  expect(chat.isSending).toBe(true)
})

test.each([true, false])('a typed question goes only if another conversation opens: %s', async (success) => {
  const chat = new AssistantChat()
  chat.setInput('饿了')
  getConversationMessages.mockResolvedValue({ success })
  expect(await chat.open(7)).toBe(success)
  expect(chat.input).toBe(success ? '' : '饿了')
})

test('two quick taps rate an answer only once', async () => {
  const chat = chatWith('饿了')
  stream.onMessage({ event: 'complete', chatRecordId: 3 })
  submitFeedback.mockResolvedValue({ success: true })
  const reply = chat.messages[2]
  // The second call starts before the first has its answer. Its reason would have made the rating
  // 2.
  await Promise.all([chat.rate(reply), chat.rate(reply, '太啰嗦')])
  expect(submitFeedback).toHaveBeenCalledTimes(1)
  expect(reply.feedbackType).toBe(1)
})

test('a conversation that arrives after the page has closed changes nothing', async () => {
  getConversations.mockResolvedValue({ success: true, data: { records: [{ conversationId: 'a' }] } })
  getConversationMessages.mockResolvedValue({ success: true, data: { records: [{ userMessage: 'old' }] } })
  const [open, closed] = [new AssistantChat(), new AssistantChat()]
  // The closed chat still sends its requests, but keeps its greeting; the open one replaces it
  // with the single stored question.
  closed.close()
  await Promise.all([open.resume(), closed.resume()])
  expect([texts(closed), open.messages.length, open.conversationId]).toEqual([[], 1, 'a'])
  expect(open.messages[0].content).toBe('old')
})

test('a conversation that waits for its answer is back on the next visit, but not for another account', () => {
  const chat = chatWith('饿了')
  keepChat(chat)
  expect([takeKeptChat(), takeKeptChat()]).toEqual([chat, undefined])
  // Keeping a chat doesn't stop it: its answer goes on being typed out.
  stream.onMessage({ event: 'content', content: 'a' })
  jest.advanceTimersByTime(30)
  expect(texts(chat)).toEqual(['饿了', 'a'])
  keepChat(chat)
  clearAccountData()
  expect(takeKeptChat()).toBeUndefined()
})
