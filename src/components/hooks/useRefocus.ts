import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef } from 'react'
import { appEvents } from '@/config/events'
import { useForeground } from './useForeground'
import { useLatest } from './useLatest'

/**
 * Runs `action` at each return to the page, from another page or another app, but not when it opens. Also runs it when
 * a form has been saved that was closed before the server's answer came.
 */
export function useRefocus(action: () => unknown) {
  const isSeen = useRef<boolean>(undefined)
  const inSight = useLatest(() => isSeen.current && action())
  useFocusEffect(
    useCallback(() => {
      const isBack = isSeen.current === false
      isSeen.current = true
      if (isBack) inSight.current()
      return () => {
        isSeen.current = false
      }
    }, []),
  )
  useForeground(inSight.current)
  useEffect(() => appEvents.on('lateAnswer', () => inSight.current()), [])
}
