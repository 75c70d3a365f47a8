import { type ReactNode, useEffect, useState } from 'react'
import { afterFrame } from '@/config/utils/frame'

interface Props {
  /** Shown until then, so that nothing jumps. */
  placeholder?: ReactNode
  children: ReactNode
}

/** Draws its children one frame later than the rest of the page: for parts that nobody looks at first. */
export function AfterFrame({ placeholder = null, children }: Props) {
  const [isDue, setDue] = useState(false)
  useEffect(() => {
    let isMounted = true
    void afterFrame().then(() => isMounted && setDue(true))
    return () => {
      isMounted = false
    }
  }, [])
  return isDue ? children : placeholder
}
