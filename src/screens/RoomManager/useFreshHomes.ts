import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { useStore } from '@/stores/context'

/** Reloads the homes whenever a page that lists rooms is shown. */
export function useFreshHomes() {
  const { rooms } = useStore()
  useFocusEffect(
    useCallback(() => {
      void rooms.refresh()
    }, [rooms]),
  )
}
