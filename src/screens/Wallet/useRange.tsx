/*
 * Keeps the chosen range of days and opens the picker that suits the phone. Both ways end in
 * `accept`, the one place that checks a range, stores it and reports it. The caller has to render
 * `sheet`, or `choose` shows nothing on an iPhone.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import { openAndroidDatePicker } from '@/platform/dateDialog'
import { isIPhone } from '@/platform/phoneSystem'
import { Toast } from '@/services/toast'
import { type Range, RangeSheet } from './RangeSheet'

/** The first and last day on show, at first the last month. iPhones and Android phones have different pickers. */
export function useRange(onChange: (range: Range) => unknown) {
  // `onChange` isn't called for this first range, so the caller has to load its data for it.
  const [range, setRange] = useState<Range>(() => ({
    from: dayjs().subtract(1, 'month').toDate(),
    to: new Date(),
  }))
  const [isOpen, setOpen] = useState(false)

  const accept = (next: Range) => {
    setOpen(false)
    // Compares whole days, so the same day twice is a valid range. A refused one leaves the old
    // range in place.
    if (dayjs(next.from).isAfter(next.to, 'day')) return Toast.error(translate('START_TIME_CANNOT_LARGE'))
    setRange(next)
    onChange(next)
  }
  const [choose] = useTask(async () => {
    if (isIPhone()) return setOpen(true)
    const maximumDate = new Date()
    const from = await openAndroidDatePicker({ date: range.from, maximumDate })
    // Without a first day the second dialog doesn't open, and nothing changes.
    const to = from && (await openAndroidDatePicker({ date: range.to, maximumDate }))
    if (to) accept({ from, to })
  })
  const sheet = (
    <RangeSheet visible={isOpen} range={range} onCancel={() => setOpen(false)} onConfirm={accept} />
  )
  return { range, choose, sheet }
}
