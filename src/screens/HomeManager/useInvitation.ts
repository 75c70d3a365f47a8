import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import { useStores } from '@/stores/context'

const BETWEEN_CHECKS = 3000

interface Invitation {
  state: 'loading' | 'failed' | 'ready'
  token?: string
}

/** The token that lets one person into a home. It is watched while its page is seen, and replaced when it has run out. */
export function useInvitation(homeId: number, onArrival: () => void) {
  const { homes } = useStores()
  const [invitation, setInvitation] = useState<Invitation>({ state: 'loading' })
  /** Hours that the person may stay, as the owner has chosen them. */
  const chosen = useRef<number>(undefined)

  const ask = async (removeTimeLimit?: number) => {
    setInvitation({ state: 'loading' })
    const { success, data } = await homes.shareHome({ homeId, removeTimeLimit })
    setInvitation(success ? { state: 'ready', token: data } : { state: 'failed' })
  }
  const load = () => ask(chosen.current)

  useFocusEffect(
    useCallback(() => {
      const { token } = invitation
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
    }, [invitation]),
  )

  return {
    ...invitation,
    load,
    askForEver: () => ask(-1),
    askFor(hours: number) {
      chosen.current = hours
      return load()
    },
  }
}
