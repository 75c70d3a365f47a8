/*
 * Runs the feeding assistant's HTTP endpoints on a real sandbox server that the tests of this file
 * share and that is reset before each of them. `ask` sends the requests with a fresh token;
 * `question` reads a streamed answer to its end, and `records` reads what was kept afterwards. So
 * a test first asks, then compares the stream with the stored conversation.
 */
import assert from 'node:assert/strict'
import { after, beforeEach, test } from 'node:test'
import { accounts } from './accounts.ts'
import { assistant } from './resources/assistant.ts'
import { startSandbox } from './server.ts'

const sandbox = await startSandbox()
after(() => sandbox.close())
beforeEach(() => sandbox.reset())

const [MOTHER, FATHER] = ['1001', '1002']

/**
 * A body makes it a POST, no body a GET. Strings and forms both pass through unchanged, so fetch
 * itself sets the multipart header for a recording.
 */
const ask = (uid: string, path: string, body?: BodyInit) =>
  fetch(`${sandbox.address}/aep/ai/app/ai-assistant/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { authorization: accounts(sandbox.world).open(uid).token },
    body,
  })
/**
 * Gives undefined instead of failing when the answer has no data, which is how a refused
 * conversation shows below.
 */
const records = async (uid: string, path: string) =>
  ((await (await ask(uid, `${path}?pageNum=1&pageSize=20`)).json()) as any).data?.records

/**
 * Returns the raw network parts beside the parsed events, as only the parts show where the stream
 * was cut. Without a conversationId, JSON.stringify leaves the field out and a new conversation
 * begins.
 */
async function question(message: string, conversationId?: string) {
  const answer = await ask(MOTHER, 'chat/stream', JSON.stringify({ message, conversationId }))
  const parts: Uint8Array[] = []
  for await (const part of answer.body!) parts.push(part)
  // Joins the bytes before decoding, since a part may end inside a Chinese character. The filter
  // drops the empty string after the last blank line.
  const events = Buffer.concat(parts).toString().split('\n\n').filter(Boolean)
  return { parts, events: events.map((event) => JSON.parse(event.replace('data: ', ''))) }
}

test('the assistant’s answer comes in pieces that end anywhere, and is kept for the one who asked', async () => {
  const { parts, events } = await question('奶瓶怎么洗？')
  const cut = parts.filter((part) => !Buffer.from(part).toString().endsWith('\n\n'))
  assert.ok(cut.length > 5)
  const text = events.map(({ content = '' }) => content).join('')
  assert.match(text, /发现/)
  const [{ conversationId }] = events
  await question('几个月加辅食？')
  // Continuing the first conversation adds no third title, and moves it ahead of the one about
  // solid food in the list below.
  await question('还有呢？', conversationId)

  const list = await records(MOTHER, 'conversations')
  assert.deepEqual(
    list.map(({ title }: { title: string }) => title),
    ['奶瓶怎么洗？', '几个月加辅食？'],
  )
  // Messages come newest first: index 0 is the follow-up, index 1 the first question with its
  // whole streamed answer.
  const kept = await records(MOTHER, `conversations/${conversationId}/messages`)
  assert.deepEqual([kept[0].userMessage, kept[1].assistantMessage], ['还有呢？', text])
  assert.deepEqual(await records(FATHER, 'conversations'), [])
  assert.equal(await records(FATHER, `conversations/${conversationId}/messages`), undefined)
})

test('a question about an appliance leads to its guides, one about an ill baby to a doctor', async () => {
  const answerTo = async (message: string) => {
    const { events } = await question(message)
    return { text: events.map(({ content = '' }) => content).join(''), actions: events[0].actions }
  }
  const { actions } = await answerTo('Breast pump R86')
  assert.deepEqual(actions, [{ actionType: 'discovery_search', searchKeyword: '吸奶器' }])
  for (const message of ['My baby has a fever of 39 and will not drink', '宝宝发烧了，夜里不肯喝奶'])
    assert.match((await answerTo(message)).text, /^请现在就联系医生/)
})

test('the assistant’s answer breaks off when a test orders that', async () => {
  assistant(sandbox.world).answerMode = 'breaksOff'
  await assert.rejects(question('奶瓶怎么洗？'))
})

test('speech is recognised only in a real recording', async () => {
  // Builds a recording from its first bytes and `size` zero bytes. The head that passes with 5000
  // zeros gives no words with 106, and another head gives none with 5000, so both the head and the
  // length count.
  const words = async (head: number[], size: number) => {
    const form = new FormData()
    form.append('file', new File([Buffer.concat([Buffer.from(head), Buffer.alloc(size)])], 'voice.m4a'))
    return ((await (await ask(MOTHER, 'asr', form)).json()) as any).data.text
  }
  const webm = [0x1a, 0x45, 0xdf, 0xa3]
  assert.notEqual(await words(webm, 5000), '')
  assert.deepEqual([await words(webm, 106), await words([1, 2, 3, 4], 5000)], ['', ''])
})
