import dayjs from 'dayjs'
import { useMemo, useState } from 'react'
import { useForeground } from '@/components/hooks/useForeground'
import { useToday } from '@/components/hooks/useToday'
import { getDefaultStartTime } from '@/services/records/labels'
import {
  createDateFilterAnimationRequest as follow,
  INITIAL_DATE_FILTER_ANIMATION,
} from './AnimatedDateContentWrapper'
import { type DateChangeInfo, type DateRange, type DateType, wholePeriod } from './dateRange'

/** The day, week or month whose records are shown; first the current week. */
export function usePeriod() {
  const [{ dateType, start, request }, set] = useState(() => ({
    dateType: 1 as DateType,
    start: getDefaultStartTime(1),
    request: INITIAL_DATE_FILTER_ANIMATION,
  }))
  // `today` makes the period end with the new day after midnight.
  const today = useToday()
  const date = useMemo(() => wholePeriod(dateType, start), [dateType, start, today])
  // If the current day, week or month was shown when the user left the app, that of the return is shown.
  useForeground(() => {
    const next = getDefaultStartTime(dateType)
    if (start.isSame(wholePeriod(dateType, dayjs(today)).start) && !next.isSame(start))
      set({ dateType, start: next, request })
  })
  return {
    dateType,
    date,
    request,
    onDateTypeChange: (type: DateType) =>
      set({
        dateType: type,
        start: getDefaultStartTime(type),
        request: follow(request, {
          mode: 'type',
          direction: Math.sign(type - dateType) as DateChangeInfo['direction'],
        }),
      }),
    onDateChange: (range: DateRange, info: DateChangeInfo) =>
      set({ dateType, start: range.start, request: follow(request, info) }),
  }
}
