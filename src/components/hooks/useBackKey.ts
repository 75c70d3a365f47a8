import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { BackHandler } from 'react-native'
import { useLatest } from './useLatest'

/**
 * The phone's own back key does this instead of closing the page, as long as it is `wanted` and the page in front.
 * A browser needs no key for what happens in a frame: its own step back goes back there.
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
