import dayjs from 'dayjs'
import { useEffect, useState } from 'react'
import { formattingNum } from '@/config/utils/text'
import { type ChargeOrder, PAYABLE_FOR, PAYING } from '@/services/rest/wallet'
import { useStores } from '@/stores/context'

const HOUR = 3600
/** Seconds between the end of the time to pay and the reload of the order: the server's clock may be slow. */
const GRACE = 5

/** Orders are dated in the servers' time zone, some hours from the phone's: only the minutes count. */
export function secondsToPay(ctime: string) {
  const age = dayjs().unix() - dayjs(ctime).unix()
  const zone = Math.round((age - PAYABLE_FOR / 2) / HOUR) * HOUR
  return PAYABLE_FOR - (age - zone)
}

/** How long an order can still be paid, as "00:12:05"; empty when it can't. At the end the order is reloaded. */
export function useTimeToPay({ orderNo, status, ctime = '' }: ChargeOrder) {
  const { wallet } = useStores()
  const isOpen = status === PAYING && !!ctime
  const [left, setLeft] = useState(() => secondsToPay(ctime))
  useEffect(() => {
    if (!isOpen) return
    const timer = setInterval(() => {
      const now = secondsToPay(ctime)
      setLeft(now)
      if (now > -GRACE) return
      clearInterval(timer)
      void wallet.refreshOrder(orderNo)
    }, 1000)
    return () => clearInterval(timer)
  }, [isOpen, ctime])
  if (!isOpen || left <= 0) return ''
  const parts = [Math.floor(left / 3600), Math.floor(left / 60) % 60, left % 60]
  return parts.map(formattingNum).join(':')
}
