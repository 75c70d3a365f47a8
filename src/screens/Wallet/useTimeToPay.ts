import dayjs from 'dayjs'
import { useEffect, useState } from 'react'
import { formattingNum } from '@/config/utils/text'
import { type ChargeOrder, PAYABLE_FOR, PAYING } from '@/services/rest/wallet'
import { useStore } from '@/stores/context'

const HOUR = 3600
/** Seconds by which a phone's clock may be behind the servers' without counting as another time zone. */
const SLOW = 60

/**
 * The date of an order counts as the phone's time. One that lies in the future was written in a time zone some hours
 * ahead: then only its minutes count.
 */
export function secondsToPay(ctime: string) {
  const age = dayjs().unix() - dayjs(ctime).unix()
  const zone = Math.min(0, Math.floor((age + SLOW) / HOUR)) * HOUR
  return PAYABLE_FOR - (age - zone)
}

/** How long an order can still be paid, as "00:12:05"; empty when it can't. At the end the order is reloaded. */
export function useTimeToPay({ orderNo, status, ctime = '' }: ChargeOrder) {
  const { wallet } = useStore()
  const isOpen = status === PAYING && !!ctime
  const [left, setLeft] = useState(() => secondsToPay(ctime))
  useEffect(() => {
    if (!isOpen || secondsToPay(ctime) <= 0) return
    const timer = setInterval(() => {
      const now = secondsToPay(ctime)
      setLeft(now)
      if (now > 0) return
      clearInterval(timer)
      void wallet.refreshOrder(orderNo)
    }, 1000)
    return () => clearInterval(timer)
  }, [isOpen, ctime])
  if (!isOpen || left <= 0) return ''
  return ['00', formattingNum(Math.floor(left / 60)), formattingNum(left % 60)].join(':')
}
