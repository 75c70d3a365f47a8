import { useEffect, useState } from 'react'
import { Animated, useWindowDimensions, View } from 'react-native'
import { useNativeDriver } from '@/platform/nativeDriver'
import { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'
import { getBoxHeight } from './DeviceCard'

const BREATH = 900
/** What is there sooner needs no stand-in. */
const PATIENCE = 250

/** Stands where the cards will be while they are on their way. */
export function LoadingCards({ inset }: { inset: number }) {
  const styles = sheet.useDynamicStyle()
  const width = (useWindowDimensions().width - 2 * inset) / 2
  const height = getBoxHeight(width, ColumnDirectionEnum.grid)
  const [opacity] = useState(() => new Animated.Value(0))
  useEffect(() => {
    const to = (toValue: number) => Animated.timing(opacity, { toValue, duration: BREATH, useNativeDriver })
    const move = Animated.sequence([
      Animated.delay(PATIENCE),
      to(1),
      // Each breath goes on from the last one; starting anew, the cards would vanish between two.
      Animated.loop(Animated.sequence([to(0.55), to(1)]), { iterations: -1, resetBeforeIteration: false }),
    ])
    move.start()
    return () => move.stop()
  }, [opacity])
  return (
    <Animated.View testID="LOADING_CARDS" style={[styles.cards, { opacity }]}>
      {[0, 1, 2, 3].map((card) => (
        <View key={card} style={{ width, height, padding: rhythm.gap / 2 }}>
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
const sheet = QStyleSheet.create({
  cards: { flexDirection: 'row', flexWrap: 'wrap' },
  card: {
    flex: 1,
    borderRadius: rhythm.corner,
    padding: 12,
    justifyContent: 'space-between',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  picture: { width: 52, height: 52, borderRadius: 16, backgroundColor: shade },
  name: { width: '70%', height: 14, borderRadius: 7, backgroundColor: shade },
})
