import { useNavigation } from '@react-navigation/native'
import { useEffect } from 'react'
import { navigation } from '@/services/navigation'
import { BgmPlayer } from './BgmPlayer'

function endWithLastPage() {
  if (!navigation.routes().some(({ name }) => name.startsWith('AnnualReport')))
    void BgmPlayer.getInstance().stopAsync()
}

/** For the pages that others of the report lie on: with the last one the music ends, however it is closed. */
export function useReportMusic() {
  const page = useNavigation()
  useEffect(() => {
    // A closed page is still drawn while it moves away.
    const closing = page.addListener('beforeRemove', () => setTimeout(endWithLastPage))
    return () => {
      closing()
      endWithLastPage()
    }
  }, [page])
}
