import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef, useState } from 'react'
import { useStore } from '@/stores/context'

const CHECK_INTERVAL = 3000

interface Invitation {
  state: 'loading' | 'failed' | 'ready'
  token?: string
}

/** The token for one person to join a home. While the page is open it is checked, and replaced when it has expired. */
export function useInvitation(homeId: number, onJoined: () => void) {
  const { homes } = useStore()
  const [invitation, setInvitation] = useState<Invitation>({ state: 'loading' })
  /** Hours that the new member may stay, as chosen by the owner. */
  const chosen = useRef<number>(undefined)

  const create = async (removeTimeLimit?: number) => {
    setInvitation({ state: 'loading' })
    const { success, data } = await homes.shareHome({ homeId, removeTimeLimit })
    setInvitation(success ? { state: 'ready', token: data } : { state: 'failed' })
  }
  const load = () => create(chosen.current)

  useFocusEffect(
    useCallback(() => {
      const { token } = invitation
      if (!token) return
      let isLeft = false
      let timer = setTimeout(check, CHECK_INTERVAL)
      async function check() {
        const { success, data } = await homes.checkHomeShareToken({ homeId, content: token! })
        if (isLeft) return
        if (success && data === 'scanned') return onJoined()
        if (success && data === 'invalid') return void load()
        timer = setTimeout(check, CHECK_INTERVAL)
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
    createWithoutLimit: () => create(-1),
    createFor(hours: number) {
      chosen.current = hours
      return load()
    },
  }
}
