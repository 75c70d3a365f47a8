import { useCallback, useRef } from 'react'
import type { TextInputInstance } from 'react-native'

/** A ref for a text input, and `next`, with which the field before it moves the focus there. */
export function useAutoFocus() {
  const codeInput = useRef<TextInputInstance>(null)
  const next = useCallback(() => codeInput.current?.focus(), [])
  return { codeInput, next }
}
