import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useEffect, useRef } from 'react'
import { appEvents } from '@/config/events'
import { useLatest } from './useLatest'

/**
 * Runs `action` at each return to the page from another one, but not when it opens. Also runs it when a form has been
 * saved that was closed before the server's answer came.
 */
export function useRefocus(action: () => unknown) {
  const isFocused = useRef<boolean>(undefined)
  const runIfFocused = useLatest(() => isFocused.current && action())
  useFocusEffect(
    useCallback(() => {
      const isBack = isFocused.current === false
      isFocused.current = true
      if (isBack) runIfFocused.current()
      return () => {
        isFocused.current = false
      }
    }, []),
  )
  useEffect(() => appEvents.on('lateAnswer', () => runIfFocused.current()), [])
}
