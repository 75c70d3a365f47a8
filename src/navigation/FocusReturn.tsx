import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { Platform } from 'react-native'

/** In browsers, gives the focus back to the element that had it when the page was left. Phones do that themselves. */
export function FocusReturn() {
  const lastFocused = useRef<HTMLElement>(undefined)
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'web') return
      lastFocused.current?.focus({ preventScroll: true })
      return () => {
        const { activeElement } = document
        // Focusing a text field would open the on-screen keyboard.
        const isField = activeElement?.matches('input, textarea')
        lastFocused.current = isField ? undefined : (activeElement as HTMLElement)
      }
    }, []),
  )
  return null
}
