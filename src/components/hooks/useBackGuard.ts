import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { useLatest } from './useLatest'

/** Is asked whenever somebody wants to go back from this page; true keeps the page. */
export function useBackGuard(keepsPage: () => boolean | undefined) {
  const navigation = useNavigation()
  const latest = useLatest(keepsPage)
  useEffect(
    () =>
      navigation.addListener('beforeRemove', (event) => {
        if (['GO_BACK', 'POP'].includes(event.data.action.type) && latest.current()) event.preventDefault()
      }),
    [navigation],
  )
}
