import { useCallback, useRef } from 'react'
import type { TextInputInstance } from 'react-native'

/** A text input and the way to it from the field before. */
export function useAutoFocus() {
  const codeInput = useRef<TextInputInstance>(null)
  const next = useCallback(() => codeInput.current?.focus(), [])
  return { codeInput, next }
}
