import { useEffect, useRef } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { translate } from '@/config/i18n/translate'
import { network } from '@/platform/network'
import { rhythm } from '@/theme/rhythm'
import { LoadingCards } from './LoadingCards'
import { PictureCard } from './PictureCard'

const FIRST_PAUSE = 3000
const LONGEST_PAUSE = 60_000

/** One request may get lost, and the network comes back: nobody has to press for that. */
function useNextTry(hasFailed: boolean, load: () => unknown) {
  const pause = useRef(FIRST_PAUSE)
  useEffect(() => {
    if (!hasFailed) return
    let wasLost = false
    const stopWatching = network.onChange(({ connected }) => {
      if (wasLost && connected) load()
      wasLost = !connected
    })
    const timer = setTimeout(() => {
      pause.current = Math.min(2 * pause.current, LONGEST_PAUSE)
      if (!wasLost) load()
    }, pause.current)
    return () => {
      stopWatching()
      clearTimeout(timer)
    }
  }, [hasFailed])
}

/** Stands where the home's devices will be while they are on their way, or when they haven't come. */
export function AwaitedDevices({ hasFailed, onRetry }: { hasFailed: boolean; onRetry: () => unknown }) {
  useNextTry(hasFailed, onRetry)
  if (!hasFailed) {
    return (
      <View style={{ margin: -rhythm.gap / 2 }}>
        <LoadingCards inset={rhythm.side - rhythm.gap / 2} />
      </View>
    )
  }
  return (
    <PictureCard
      picture={require('@/assets/images/no_network.png')}
      title={translate('LOAD_FAILED_PLS_RETRY')}
      isSmall
    >
      <QButton
        testId="RETRY"
        text={translate('RETRY')}
        style={{ minWidth: 160, marginHorizontal: 0 }}
        onPress={onRetry}
      />
    </PictureCard>
  )
}
