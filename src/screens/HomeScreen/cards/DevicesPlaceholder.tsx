/*
 * Fills the place of the device cards, with pulsing cards during loading and with a retry card
 * after a failure.
 */
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { translate } from '@/config/i18n/translate'
import { spacing } from '@/theme/spacing'
import { LoadingCards } from './LoadingCards'
import { PictureCard } from './PictureCard'

/** Placeholder for the home's devices while they load, or a retry button when that has failed. */
export function DevicesPlaceholder({ hasFailed, onRetry }: { hasFailed: boolean; onRetry: () => unknown }) {
  if (!hasFailed) {
    // Loading cards carry half a gap of padding themselves. The negative margin and the smaller
    // inset make up for it: with a side of 16 and a gap of 8 the inset is 12, so a window of 360
    // gives two boxes of 168.
    return (
      <View style={{ margin: -spacing.gap / 2 }}>
        <LoadingCards inset={spacing.side - spacing.gap / 2} />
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
