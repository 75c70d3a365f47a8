/*
 * Shows that an answer is on its way by three dots, all with the same endless CSS animation but
 * delayed by 0, 150 and 300 ms.
 */
import { View } from 'react-native'
import Animated from 'react-native-reanimated'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Three dots that pulse one after another while an answer is written. */
export function TypingDots() {
  const styles = sheet.useDynamicStyle()
  return (
    <View accessibilityLabel={translate('LOADING')} style={styles.row}>
      {[0, 150, 300].map((animationDelay) => (
        <Animated.View key={animationDelay} style={[styles.dot, pulsing, { animationDelay }]} />
      ))}
    </View>
  )
}

/**
 * Start and end are alike, so the loop has no visible jump.
 */
const pale = { opacity: 0, transform: [{ scale: 0.8 }] }
/**
 * Filling backwards keeps a dot pale during its delay; the third would otherwise stand there fully
 * visible for 300 ms.
 */
const pulsing = {
  animationName: { from: pale, '50%': { opacity: 1, transform: [{ scale: 1.2 }] }, to: pale },
  animationDuration: 600,
  animationIterationCount: 'infinite',
  animationFillMode: 'backwards',
} as const

const sheet = QStyleSheet.create({
  row: { height: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 7, height: 7, borderRadius: 3.5, backgroundColor: DynamicColors.tintColor },
})
