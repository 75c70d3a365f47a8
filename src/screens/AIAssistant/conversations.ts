import { useState } from 'react'
import { type AiConversationRecord, getConversations } from '@/services/assistant/assistant'
import { showRefusal } from '@/services/toast'
import { PagedList } from '@/stores/PagedList'
import { readTime } from './chat/messages'

const SIZE = 20

/** A full page may be followed by another one, until one brings nothing new. */
async function askPage(pageNum: number) {
  const answer = await getConversations({ pageNum, pageSize: SIZE })
  const records = answer.data?.records ?? []
  return { ...answer, data: { records, pages: records.length < SIZE ? pageNum : undefined } }
}

/** The user's conversations, in the service's order. */
export function useConversations() {
  const [list] = useState(
    () => new PagedList<AiConversationRecord>(askPage, ({ conversationId }) => conversationId),
  )
  const load = async () => {
    list.clear()
    const answer = await list.load()
    if (answer && !answer.success) showRefusal(answer, '历史会话加载失败')
  }
  return { list, load }
}

export function formatConversationTime({ utime, ctime }: Pick<AiConversationRecord, 'utime' | 'ctime'>) {
  const text = utime || ctime || ''
  const time = readTime(text)
  return time.isValid() ? time.format('YYYY-MM-DD HH:mm') : text.replace('T', ' ').slice(0, 16)
}
