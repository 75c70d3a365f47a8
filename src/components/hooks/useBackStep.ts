import { useFocusEffect } from '@react-navigation/native'
import { useCallback } from 'react'
import { pageAddress } from '@/platform/pageAddress'
import { useBackKey } from './useBackKey'
import { useLatest } from './useLatest'

/** `useBackKey` for a state of the page itself, such as an open search: a browser's back button calls `goBack`, too. */
export function useBackStep(wanted: boolean, goBack: () => unknown) {
  const latest = useLatest(goBack)
  useBackKey(wanted, goBack)
  useFocusEffect(
    useCallback(() => (wanted ? pageAddress.layer(() => latest.current()) : undefined), [wanted, latest]),
  )
}
