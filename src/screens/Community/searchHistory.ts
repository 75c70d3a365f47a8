import { keyValue } from '@/platform/keyValue'

const KEY = 'community_search_history'
const LONGEST = 20

/** What was searched for, the latest first. */
export async function readHistory(): Promise<string[]> {
  try {
    const stored = JSON.parse((await keyValue.getItem(KEY)) ?? '[]')
    return Array.isArray(stored) ? stored.filter((word) => typeof word === 'string' && word) : []
  } catch {
    return []
  }
}

/** Gives what is kept from then on. */
export async function addToHistory(keyword: string) {
  const others = (await readHistory()).filter((word) => word !== keyword)
  const history = [keyword, ...others].slice(0, LONGEST)
  await keyValue.setItem(KEY, JSON.stringify(history)).catch(console.warn)
  return history
}

export const clearHistory = () => keyValue.removeItem(KEY).catch(console.warn)
