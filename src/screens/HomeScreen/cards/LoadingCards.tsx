/*
 * Draws four blank cards in two columns that fade in after a short delay and then pulse until they
 * are unmounted. The size comes from the same getBoxHeight as the real grid cards, so the layout
 * hardly moves when those take over.
 */
import { useEffect, useState } from 'react'
import { Animated, useWindowDimensions, View } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'
import { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { getBoxHeight } from './DeviceCard'

/**
 * Duration of one fade in one direction; a full pulse takes twice as long, 1800 ms.
 */
const PULSE_TIME = 900
/** Milliseconds before the placeholder shows, so that quick answers don't make it flash. */
const SHOW_DELAY = 250

/** Pulsing placeholder for the home's cards while they load. */
export function LoadingCards({ inset }: { inset: number }) {
  const styles = sheet.useDynamicStyle()
  // Two boxes share what the insets leave: a window of 360 with an inset of 12 gives 168 each, and
  // a height of 124.
  const width = (useWindowDimensions().width - 2 * inset) / 2
  const height = getBoxHeight(width, ColumnDirectionEnum.grid)
  // Starts at 0, so the cards take up their space unseen during the delay. The state keeps the
  // same value across renders.
  const [opacity] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const to = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: PULSE_TIME, useNativeDriver })
    const move = Animated.sequence([
      Animated.delay(SHOW_DELAY),
      to(1),
      // Without a reset: it would make the cards transparent before each pulse.
      Animated.loop(Animated.sequence([to(0.55), to(1)]), { iterations: -1, resetBeforeIteration: false }),
    ])
    // The loop has no end of its own, so the cleanup has to stop it.
    move.start()
    return () => move.stop()
  }, [opacity])
  return (
    <Animated.View testID="LOADING_CARDS" style={[styles.cards, { opacity }]}>
      {[0, 1, 2, 3].map((card) => (
        <View key={card} style={{ width, height, padding: spacing.gap / 2 }}>
          <View style={styles.card}>
            <View style={styles.picture} />
            <View style={styles.name} />
          </View>
        </View>
      ))}
    </Animated.View>
  )
}

const shade = new QDynamicValue('#F3EDE9', '#303030')
/**
 * The corners, the padding of 12 and the picture of 52 are those of DeviceCard's sheet and have to
 * change with it.
 */
const sheet = QStyleSheet.create({
  cards: { flexDirection: 'row', flexWrap: 'wrap' },
  card: {
    flex: 1,
    borderRadius: spacing.corner,
    padding: 12,
    justifyContent: 'space-between',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  picture: { width: 52, height: 52, borderRadius: 16, backgroundColor: shade },
  name: { width: '70%', height: 14, borderRadius: 7, backgroundColor: shade },
})
