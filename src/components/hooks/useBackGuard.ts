import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { useLatest } from './useLatest'

/** `keepsPage` is called whenever somebody goes back from this page; if it returns true, the page stays open. */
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
