import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { useStores } from '@/stores/context'

/** For every page that changes rooms: what it saves is written on top of the homes as they are now. */
export function useFreshHomes() {
  const { rooms } = useStores()
  useFocusEffect(
    useCallback(() => {
      void rooms.refresh()
    }, [rooms]),
  )
}
