import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { Platform } from 'react-native'

/** In browsers, gives the focus back to the element that had it when the page was left. Phones do that themselves. */
export function FocusReturn() {
  const left = useRef<HTMLElement>(undefined)
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'web') return
      left.current?.focus({ preventScroll: true })
      return () => {
        const { activeElement } = document
        // Focusing a text field would open the on-screen keyboard.
        const isField = activeElement?.matches('input, textarea')
        left.current = isField ? undefined : (activeElement as HTMLElement)
      }
    }, []),
  )
  return null
}
