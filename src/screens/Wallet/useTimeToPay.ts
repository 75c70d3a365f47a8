import dayjs from 'dayjs'
import { useEffect, useState } from 'react'
import { formattingNum } from '@/config/utils/text'

/** Seconds in which an order can be paid. */
const PAYABLE_FOR = 1800

const secondsLeft = (ctime?: string) => (ctime && PAYABLE_FOR - (dayjs().unix() - dayjs(ctime).unix())) || 0

/** How long an order can still be paid, as "00:12:05"; empty when it can't. `onEnd` asks what became of it then. */
export function useTimeToPay(ctime: string | undefined, onEnd: () => unknown) {
  const [left, setLeft] = useState(() => secondsLeft(ctime))
  useEffect(() => {
    setLeft(secondsLeft(ctime))
    if (secondsLeft(ctime) <= 0) return
    const timer = setInterval(() => {
      const now = secondsLeft(ctime)
      setLeft(now)
      if (now > 0) return
      clearInterval(timer)
      void onEnd()
    }, 1000)
    return () => clearInterval(timer)
  }, [ctime])
  if (left <= 0) return ''
  const parts = [Math.floor(left / 3600), Math.floor(left / 60) % 60, left % 60]
  return parts.map(formattingNum).join(':')
}
