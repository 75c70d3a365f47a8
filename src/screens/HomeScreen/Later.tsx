import { type ReactNode, useEffect, useState } from 'react'
import { afterFrame } from '@/config/utils/frame'

/** What lies below the first cards is drawn after them. */
export function Later({ children }: { children: ReactNode }) {
  const [isDue, setDue] = useState(false)
  useEffect(() => {
    let stands = true
    void afterFrame().then(() => stands && setDue(true))
    return () => {
      stands = false
    }
  }, [])
  return isDue ? children : null
}
