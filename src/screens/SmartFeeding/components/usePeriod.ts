import dayjs from 'dayjs'
import { useMemo, useState } from 'react'
import {
  INITIAL_DATE_FILTER_ANIMATION,
  createDateFilterAnimationRequest as next,
} from './AnimatedDateContentWrapper'
import { type DateChangeInfo, type DateRange, type DateType, wholePeriod } from './dateRange'

/** The day, week or month whose records a home shows, at first the current week. */
export function usePeriod() {
  const [{ dateType, start, request }, set] = useState(() => ({
    dateType: 1 as DateType,
    start: wholePeriod(1, dayjs()).start,
    request: INITIAL_DATE_FILTER_ANIMATION,
  }))
  // A page that stays open over midnight goes on with the new day.
  const today = dayjs().format('YYYY-MM-DD')
  const date = useMemo(() => wholePeriod(dateType, start), [dateType, start, today])
  return {
    dateType,
    date,
    request,
    onDateTypeChange: (type: DateType) =>
      set({
        dateType: type,
        start: wholePeriod(type, dayjs()).start,
        request: next(request, {
          mode: 'type',
          direction: Math.sign(type - dateType) as DateChangeInfo['direction'],
        }),
      }),
    onDateChange: (range: DateRange, info: DateChangeInfo) =>
      set({ dateType, start: range.start, request: next(request, info) }),
  }
}
