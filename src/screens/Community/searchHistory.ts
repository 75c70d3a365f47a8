/*
 * Keeps the search texts as one JSON list in the key-value store: adding reads the list, changes
 * it and writes it back whole.
 */
import { keyValue } from '@/platform/keyValue'

const KEY = 'community_search_history'
const MAX_LENGTH = 20

/** Earlier search texts, the latest first. */
export async function readHistory(): Promise<string[]> {
  try {
    const stored = JSON.parse((await keyValue.getItem(KEY)) ?? '[]')
    return Array.isArray(stored) ? stored.filter((word) => typeof word === 'string' && word) : []
  } catch {
    return []
  }
}

/** Returns the new history. */
export async function addToHistory(keyword: string) {
  const others = (await readHistory()).filter((word) => word !== keyword)
  // A repeated text moves to the front, and a twenty-first pushes out the oldest.
  const history = [keyword, ...others].slice(0, MAX_LENGTH)
  await keyValue.setItem(KEY, JSON.stringify(history)).catch(console.warn)
  return history
}

export const clearHistory = () => keyValue.removeItem(KEY).catch(console.warn)
