import { useEffect, useRef, useState } from 'react'
import type { RequestResult } from '@/services/request/types'

type State = 'loading' | 'failed' | 'ready'

/**
 * Loads one thing from the server with `ask`. When `of` changes, the old data is dropped at once; with `null` nothing
 * is requested. `ask` gets `matters`, which is false once a newer request has replaced it: then it shows no error
 * message. `known` data of an earlier visit is shown until the first answer, and dropped if that is a failure.
 */
export function useLoad<T>(
  ask: (matters: () => boolean) => Promise<RequestResult<T>>,
  of: string | number | null = '',
  known?: T,
) {
  const [shown, setShown] = useState<{ of: unknown; data?: T; state: State }>(() => stateOf(of, known))
  const lastId = useRef(0)
  const request = async (isChanged: boolean) => {
    const id = ++lastId.current
    setShown((now) => (now.of === of && now.data !== undefined ? now : { of, state: 'loading' }))
    const matters = () => id === lastId.current
    const answer = await ask(matters)
    if (!matters()) return answer
    setShown((now) => {
      if (answer.success) return { of, data: answer.data, state: 'ready' }
      return isChanged || now.data === undefined ? { of, state: 'failed' } : now
    })
    return answer
  }
  const load = () => request(false)
  /** Reloads after a change: if that fails, the old data is dropped, since it is known to be wrong. */
  const renew = () => request(true)
  useEffect(() => {
    if (of !== null) void renew()
    return () => void lastId.current++
  }, [of])
  const { data, state } = shown.of === of ? shown : { data: undefined, state: 'loading' as State }
  /**
   * Puts in what was just saved, or drops the data until the next answer. The answer to a request that is still on its
   * way is older, and ignored.
   */
  const set = (data?: T) => {
    lastId.current++
    setShown(stateOf(of, data))
  }
  return { data, state, load, renew, set }
}

const stateOf = <T>(of: unknown, data?: T) => ({
  of,
  data,
  state: (data === undefined ? 'loading' : 'ready') as State,
})
