import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { BackHandler } from 'react-native'
import { useLatest } from './useLatest'

/**
 * While `wanted` and the page is in front, Android's back button calls `goBack` instead of closing the page. For the
 * history of an embedded web page that is enough: a browser's back button goes back in the frame by itself.
 */
export function useBackKey(wanted: boolean, goBack: () => unknown) {
  const navigation = useNavigation()
  const latest = useLatest(goBack)
  useEffect(() => {
    if (!wanted) return
    const key = BackHandler.addEventListener('hardwareBackPress', () => {
      if (!navigation.isFocused()) return false
      latest.current()
      return true
    })
    return () => key.remove()
  }, [wanted])
}
