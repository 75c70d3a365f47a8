import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import { useStores } from '@/stores/context'

const BETWEEN_CHECKS = 3000

/** The token that lets one person into a home. It is watched while its page is seen, and replaced when it has run out. */
export function useInvitation(homeId: number, onArrival: () => void) {
  const { homes } = useStores()
  const [token, setToken] = useState<string>()
  const [state, setState] = useState<'loading' | 'failed' | 'ready'>('loading')
  /** Hours that the person may stay, as the owner has chosen them. */
  const chosen = useRef<number>(undefined)

  const ask = async (removeTimeLimit?: number) => {
    setToken(undefined)
    setState('loading')
    const { success, data } = await homes.shareHome({ homeId, removeTimeLimit })
    setToken(success ? data : undefined)
    setState(success ? 'ready' : 'failed')
  }
  const load = () => ask(chosen.current)

  useFocusEffect(
    useCallback(() => {
      if (!token) return
      let isLeft = false
      let timer = setTimeout(check, BETWEEN_CHECKS)
      async function check() {
        const { success, data } = await homes.checkHomeShareToken({ homeId, content: token! })
        if (isLeft) return
        if (success && data === 'scanned') return onArrival()
        if (success && data === 'invalid') return void load()
        timer = setTimeout(check, BETWEEN_CHECKS)
      }
      return () => {
        isLeft = true
        clearTimeout(timer)
      }
    }, [token]),
  )

  return {
    token,
    state,
    load,
    askForEver: () => ask(-1),
    askFor(hours: number) {
      chosen.current = hours
      return load()
    },
  }
}
