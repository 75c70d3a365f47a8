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

export const withKeyword = (history: string[], keyword: string) =>
  [keyword, ...history.filter((word) => word !== keyword)].slice(0, LONGEST)

export const writeHistory = (history: string[]) =>
  (history.length ? keyValue.setItem(KEY, JSON.stringify(history)) : keyValue.removeItem(KEY)).catch(
    console.warn,
  )
