import { useEffect } from 'react'

/** The callback may be an async one. */
export function useMount(callback: () => unknown) {
  useEffect(() => void callback(), [])
}
