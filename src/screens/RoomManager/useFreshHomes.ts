import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { useStores } from '@/stores/context'

/** Reloads the homes whenever a page that lists rooms is shown. */
export function useFreshHomes() {
  const { rooms } = useStores()
  useFocusEffect(
    useCallback(() => {
      void rooms.refresh()
    }, [rooms]),
  )
}
