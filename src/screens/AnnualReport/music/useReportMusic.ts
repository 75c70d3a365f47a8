import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { navigation } from '@/services/navigation'
import { BgmPlayer } from './BgmPlayer'

function endWithLastPage() {
  if (!navigation.routes().some(({ name }) => name.startsWith('AnnualReport')))
    void BgmPlayer.getInstance().stopAsync()
}

/**
 * Stops the music when the last page of the report closes, in whatever way. For the pages at the bottom of the stack.
 */
export function useReportMusic() {
  const page = useNavigation()
  useEffect(() => {
    // A closed page only unmounts after its animation, which would be late for the music.
    const closing = page.addListener('beforeRemove', () => setTimeout(endWithLastPage))
    return () => {
      closing()
      endWithLastPage()
    }
  }, [page])
}
