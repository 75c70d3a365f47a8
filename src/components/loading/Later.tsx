import { type ReactNode, useEffect, useState } from 'react'
import { afterFrame } from '@/config/utils/frame'

interface Props {
  /** Keeps the place. */
  meanwhile?: ReactNode
  children: ReactNode
}

/** What isn't looked for at first is drawn after what is. */
export function Later({ meanwhile = null, children }: Props) {
  const [isDue, setDue] = useState(false)
  useEffect(() => {
    let stands = true
    void afterFrame().then(() => stands && setDue(true))
    return () => {
      stands = false
    }
  }, [])
  return isDue ? children : meanwhile
}
