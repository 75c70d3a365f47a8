import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { useStores } from '@/stores/context'

/** Reloads the homes whenever a page that edits rooms is shown: edits apply to the rooms' latest content. */
export function useFreshHomes() {
  const { rooms } = useStores()
  useFocusEffect(
    useCallback(() => {
      void rooms.refresh()
    }, [rooms]),
  )
}
