import { keptPages } from '@/components/loading/usePages'
import { type AiConversationRecord, getConversations } from '@/services/assistant/assistant'
import { showRefusal } from '@/services/toast'
import { readTime } from './chat/messages'

const PAGE_SIZE = 20

/** The server doesn't tell how many pages there are: after a full one the next is requested. */
async function askPage(pageNum: number, pageSize: number) {
  const answer = await getConversations({ pageNum, pageSize })
  const records = answer.data?.records ?? []
  return { ...answer, data: { records, pages: records.length < PAGE_SIZE ? pageNum : undefined } }
}

/** The user's conversations, in the server's order. */
export const conversations = keptPages<AiConversationRecord>(
  askPage,
  ({ conversationId }) => conversationId,
  PAGE_SIZE,
)

export async function loadConversations() {
  const answer = await conversations.load()
  if (answer && !answer.success) showRefusal(answer, '历史会话加载失败')
}

export function formatConversationTime({ utime, ctime }: Pick<AiConversationRecord, 'utime' | 'ctime'>) {
  const text = utime || ctime || ''
  const time = readTime(text)
  return time.isValid() ? time.format('YYYY-MM-DD HH:mm') : text.replace('T', ' ').slice(0, 16)
}
