/*
 * Tests how stored records become messages, which greeting belongs to an hour, and how the time of
 * a conversation is written.
 */
import { loadLanguage, setLocale } from '@/config/i18n/translate'
import { formatConversationTime } from '../conversations'
import { historyToMessages, timeOfDayGreeting } from './messages'

beforeAll(async () => {
  await loadLanguage('zh')
  setLocale('zh')
})

// The first and last hours around each change of greeting; 4 and 18 share the one for the evening.
test.each([
  [4, '晚上好呀'],
  [5, '上午好呀'],
  [10, '上午好呀'],
  [11, '中午好呀'],
  [13, '中午好呀'],
  [14, '下午好呀'],
  [17, '下午好呀'],
  [18, '晚上好呀'],
])('at %i o’clock', (hour, text) => {
  expect(timeOfDayGreeting(hour)).toBe(text)
})

test('a stored conversation is shown oldest message first, whichever format its times have', () => {
  // Two records share this time, so their `chatRecordId` decides: 4 comes before 5, although the
  // list has them the other way round.
  const ctime = '2026-05-01 08:03:09'
  const messages = historyToMessages([
    { chatRecordId: 9, ctime: '2026-05-01T08:04:00', userMessage: 'third', assistantMessage: '看“发现”' },
    { chatRecordId: 5, ctime, userMessage: 'second' },
    { chatRecordId: 4, ctime, userMessage: 'first', assistantMessage: 'answer', feedbackType: 2 },
  ])
  expect(messages.map(({ id, visibleText }) => [id, visibleText])).toEqual([
    ['history-user-4', 'first'],
    ['history-assistant-4', 'answer'],
    ['history-user-5', 'second'],
    ['history-user-9', 'third'],
    ['history-assistant-9', '看“发现”'],
  ])
  expect(messages[1].feedbackType).toBe(2)
  // The record has neither actions nor a resolved message, so the link made from the word in its
  // answer searches for the question itself.
  expect(messages[4].actions).toEqual([{ actionType: 'discovery_search', searchKeyword: 'third' }])
  expect(historyToMessages([]).map(({ id }) => id)).toEqual(['0'])
})

// An empty `utime` gives way to `ctime`. A text that is no date is cut to 16 characters after its
// first "T" has become a space.
test.each([
  [{ utime: '2024-05-01 08:03:09', ctime: '2023-01-01 00:00:00' }, '2024-05-01 08:03'],
  [{ utime: '', ctime: '2024-05-01T08:03:09' }, '2024-05-01 08:03'],
  [{ ctime: 'someTimeInTheSpringOf24' }, 'some imeInTheSpr'],
  [{}, ''],
])('the time of %j', (conversation, text) => {
  expect(formatConversationTime(conversation)).toBe(text)
})
