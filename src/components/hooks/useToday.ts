import dayjs from 'dayjs'
import { useState } from 'react'
import { useForeground } from './useForeground'

const read = () => dayjs().format('YYYY-MM-DD')

/** The present day, such as "2027-03-05". Whoever opens the app again in the morning sees the new one. */
export function useToday() {
  const [, redraw] = useState('')
  useForeground(() => redraw(read()))
  return read()
}
