import { type DependencyList, useCallback, useEffect, useRef, useState } from 'react'
import { Platform, type TextInputInstance } from 'react-native'
import { useStores } from '@/stores/context'
import { window } from '@/theme/windowSize'

export const deviceWidth = window.width
export const deviceHeight = window.height
export const vw = (percent: number) => (deviceWidth * percent) / 100
export const vh = (percent: number) => (deviceHeight * percent) / 100

/** iOS 14 or later. */
export const isIOS13 = Platform.OS === 'ios' && Number.parseInt(String(Platform.Version), 10) > 13

export const useStore = useStores

/** The callback may be an async one. */
export function useMount(callback: () => unknown) {
  useEffect(() => void callback(), [])
}

/** An effect that leaves out the first drawing. */
export function useUpdateEffect(effect: () => unknown, dependencies?: DependencyList) {
  const drawn = useRef(false)
  useEffect(() => {
    const end = drawn.current && effect()
    drawn.current = true
    // An async effect has only a promise to give.
    if (typeof end === 'function') return () => void end()
  }, dependencies)
}

/** The latest value that there was: a dialog goes on showing it while it fades away. */
export function useLast<T>(value: T | undefined) {
  const last = useRef(value)
  last.current = value ?? last.current
  return last.current
}

/** A text input and the way to it from the field before. */
export function useAutoFocus() {
  const codeInput = useRef<TextInputInstance>(null)
  const next = useCallback(() => codeInput.current?.focus(), [])
  return { codeInput, next }
}

const IDLE = -1

/** Counts whole seconds down to 0 and then rests at -1. */
export function useInterval() {
  const [seconds, setSeconds] = useState(IDLE)
  useEffect(() => {
    if (seconds === IDLE) return
    const timer = setTimeout(() => setSeconds(seconds === 0 ? IDLE : seconds - 1), 1000)
    return () => clearTimeout(timer)
  }, [seconds])
  return [seconds, setSeconds] as const
}
