import { useEffect } from 'react'

/** `callback` may be async. */
export function useMount(callback: () => unknown) {
  useEffect(() => void callback(), [])
}
