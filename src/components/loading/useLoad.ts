import { useEffect, useRef, useState } from 'react'
import type { RequestResult } from '@/services/request/types'

type State = 'loading' | 'failed' | 'ready'

/**
 * One thing that the server gives. Another `of` drops what was there at once; for `null` nothing is asked. `ask` may
 * tell why something didn't come as long as it still `matters`. What is `known` from an earlier visit shows until the
 * answer, and doesn't outlast a failure.
 */
export function useLoad<T>(
  ask: (matters: () => boolean) => Promise<RequestResult<T>>,
  of: string | number | null = '',
  known?: T,
) {
  const [shown, setShown] = useState<{ of: unknown; data?: T; state: State }>(() => stateOf(of, known))
  const turn = useRef(0)
  const read = async (isChanged: boolean) => {
    const own = ++turn.current
    setShown((now) => (now.of === of && now.data !== undefined ? now : { of, state: 'loading' }))
    const matters = () => own === turn.current
    const answer = await ask(matters)
    if (!matters()) return answer
    setShown((now) => {
      if (answer.success) return { of, data: answer.data, state: 'ready' }
      return isChanged || now.data === undefined ? { of, state: 'failed' } : now
    })
    return answer
  }
  const load = () => read(false)
  /** After a change: when no answer comes, what was there before it doesn't stay. */
  const renew = () => read(true)
  useEffect(() => {
    if (of !== null) void renew()
    return () => void turn.current++
  }, [of])
  const { data, state } = shown.of === of ? shown : { data: undefined, state: 'loading' as State }
  /** For what was saved, or for nothing until the next answer: one that is still on its way is older. */
  const set = (data?: T) => {
    turn.current++
    setShown(stateOf(of, data))
  }
  return { data, state, load, renew, set }
}

const stateOf = <T>(of: unknown, data?: T) => ({
  of,
  data,
  state: (data === undefined ? 'loading' : 'ready') as State,
})
