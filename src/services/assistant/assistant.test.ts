/*
 * Runs the assistant's calls against a replaced `fetch` and checks both what is sent and how
 * answers are judged. The tests set the answer first, make the call, and then look at its result
 * or at the last request. Login state lives in the shared `globals`, which some tests change on
 * purpose.
 */
import { globals } from '@/config/globals'
import { getAppIDInfo } from '@/config/templateAccess'
import {
  chatStream,
  getConversationMessages,
  getConversations,
  identityToUserRole,
  speechToText,
  submitFeedback,
} from './assistant'

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables whose names
 * begin with "mock". The wrapping function reads the variable at call time, when it has its value.
 */
const mockAppendFile = jest.fn()
jest.mock('@/platform/formFile', () => ({ appendFile: (...given: unknown[]) => mockAppendFile(...given) }))

const fetched = jest.fn()
const answerWith = (body: unknown, status = 200) =>
  fetched.mockResolvedValue({ ok: status < 300, status, json: async () => body })
const lastCall = () => {
  const [url, { method, headers, body }] = fetched.mock.lastCall
  return {
    path: new URL(url).pathname.split('ai-assistant/')[1] + new URL(url).search,
    method,
    headers,
    body,
  }
}

beforeEach(() => {
  window.fetch = fetched
  mockAppendFile.mockReset()
  globals.token = 'T1'
})

const conversations = [{ conversationId: 'a', title: '夜奶' }]
// The two last columns differ for a body of null: a list needs a body to read, while feedback
// succeeds if the request did and no other code contradicts it.
test.each<[unknown, number, boolean, boolean]>([
  [{ code: 200, data: { records: conversations } }, 200, true, true],
  [{ code: '200', data: { records: conversations } }, 200, true, true],
  [{ data: { records: conversations } }, 200, true, true],
  [{ code: 500, data: { records: conversations } }, 200, false, false],
  [null, 200, false, true],
  [{}, 503, false, false],
])('an answer of %j with status %i', async (body, status, isList, isThanks) => {
  answerWith(body, status)
  const list = await getConversations()
  expect([list.success, list.data?.records]).toEqual(isList ? [true, conversations] : [false, undefined])
  expect((await submitFeedback({ chatRecordId: 1, feedbackType: 1 })).success).toBe(isThanks)
})

// Encoding the slash keeps "../a b" from climbing out of the path. The empty `data` is read as a
// page without records.
test('a call has its own headers, and an id is encoded as one path segment', async () => {
  answerWith({ data: {} })
  globals.token = undefined
  expect(await getConversationMessages('../a b')).toMatchObject({ success: true, data: { records: [] } })
  expect(lastCall()).toMatchObject({
    path: 'conversations/..%2Fa%20b/messages?pageNum=1&pageSize=50',
    headers: {
      'Content-Type': 'application/json',
      'X-Quenmar-Application-Id': getAppIDInfo().appId,
      Authorization: '',
    },
  })
})

// The session changes while the request is under way, so even a well-formed answer must be dropped
// as stale.
test('an answer after a log-out is a failure', async () => {
  fetched.mockImplementation(async () => {
    globals.session += 1
    return { ok: true, json: async () => ({ data: { records: conversations } }) }
  })
  expect(await getConversations()).toMatchObject({ success: false, isStale: true })
})

// The last row has no file name after the slash, so the default name is used. Blank text counts as
// no words and makes the call fail.
test.each([
  ['file:///rec/one.m4a', 'one.m4a', ' 宝宝饿了 ', '宝宝饿了'],
  ['file:///rec/two.wav', 'two.wav.m4a', '  ', undefined],
  ['file:///rec/', 'voice.m4a', undefined, undefined],
])('the text of the recording %s', async (uri, name, text, transcript) => {
  answerWith({ code: 200, data: { text, durationMs: 900 } })
  const answer = await speechToText(uri)
  expect(mockAppendFile).toHaveBeenCalledWith(expect.any(FormData), 'file', { uri, name, type: 'audio/m4a' })
  // `fetch` has to write this header itself, because it contains the boundary between the form's
  // parts.
  expect(lastCall().headers).not.toHaveProperty('Content-Type')
  expect([answer.success, answer.data?.text]).toEqual([!!transcript, transcript])
})

// The failing connection ends each stream quickly with `onError`, while the body that was sent can
// still be examined. An empty conversation id becomes undefined, which `JSON.stringify` leaves
// out.
test('a question has the user’s role, and a conversation id only if there is one', async () => {
  fetched.mockRejectedValue(new Error('offline'))
  const onError = jest.fn()
  const handlers = { onMessage: jest.fn(), onComplete: jest.fn(), onError }
  await chatStream({ message: ' a ', conversationId: '' }, handlers)
  expect(JSON.parse(lastCall().body)).toEqual({ message: ' a ', userRole: 'mom' })
  await chatStream({ message: 'b', userRole: 'dad', conversationId: 7 }, handlers)
  expect(JSON.parse(lastCall().body)).toEqual({ message: 'b', userRole: 'dad', conversationId: 7 })
  expect(onError).toHaveBeenCalledTimes(2)
  expect([2, '2', 3, 1, 0, undefined].map(identityToUserRole)).toEqual([
    'dad',
    'dad',
    'other',
    'mom',
    'mom',
    'mom',
  ])
})
