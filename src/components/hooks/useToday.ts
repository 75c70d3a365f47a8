import dayjs from 'dayjs'
import { useState } from 'react'
import { useForeground } from './useForeground'

const currentDay = () => dayjs().format('YYYY-MM-DD')

/** Today, such as "2027-03-05". Redraws the component when the app comes back to the foreground on another day. */
export function useToday() {
  const [, redraw] = useState('')
  useForeground(() => redraw(currentDay()))
  return currentDay()
}
