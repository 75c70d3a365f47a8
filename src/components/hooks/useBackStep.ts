import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { pageAddress } from '@/platform/pageAddress'
import { useBackKey } from './useBackKey'
import { useLatest } from './useLatest'

/** `useBackKey` for what the page itself shows, such as a search: a browser's step back does the same. */
export function useBackStep(wanted: boolean, goBack: () => unknown) {
  const latest = useLatest(goBack)
  useBackKey(wanted, goBack)
  useFocusEffect(
    useCallback(() => (wanted ? pageAddress.layer(() => latest.current()) : undefined), [wanted, latest]),
  )
}
