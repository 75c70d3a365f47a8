import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useRef } from 'react'
import { Platform } from 'react-native'

/** In a browser, the keyboard goes on where it left a page that somebody comes back to. Phones do that themselves. */
export function FocusReturn() {
  const left = useRef<HTMLElement>(undefined)
  useFocusEffect(
    useCallback(() => {
      if (Platform.OS !== 'web') return
      left.current?.focus({ preventScroll: true })
      return () => {
        const { activeElement } = document
        // A field would open a phone's keyboard.
        const isField = activeElement?.matches('input, textarea')
        left.current = isField ? undefined : (activeElement as HTMLElement)
      }
    }, []),
  )
  return null
}
