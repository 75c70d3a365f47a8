import { useNavigation } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import type { VaccineStage } from '@/services/rest/vaccines'
import { getPendingRecordsWithinMonths } from '@/services/vaccines/plan'
import { isFirstPromptDone, markFirstPromptDone } from '@/services/vaccines/syncedEvents'
import { useCalendarOffer } from './useCalendarOffer'

/**
 * Offers to add the doses of the next half year to the phone's calendar: at most once a visit, and never again on this
 * phone once somebody has answered.
 */
export function useFirstOffer(babyName: string, stages?: VaccineStage[]) {
  const navigation = useNavigation()
  const isOver = useRef(false)
  const offer = useCalendarOffer(babyName)
  useEffect(() => {
    if (!stages) return
    let isCurrent = true
    const offerIfDue = async () => {
      if (isOver.current) return
      const isAnswered = await isFirstPromptDone()
      // Not over another page, where the plan isn't visible.
      if (!isCurrent || !navigation.isFocused()) return
      const records = isAnswered ? [] : getPendingRecordsWithinMonths(stages)
      isOver.current = isAnswered || records.length > 0
      if (records.length && (await offer(records))) await markFirstPromptDone()
    }
    offerIfDue().catch(console.warn)
    return () => {
      isCurrent = false
    }
  }, [stages])
}
