/*
 * Draws the loading picture with a line of text and a percentage, and provides the animated count
 * behind that percentage. The caller owns the values: it gets the count from `useCount`, creates
 * the three parts, and runs all animations itself. `Loading` only applies their styles, while
 * `Percentage` listens to the count and turns it into text.
 */
import { useEffect, useState } from 'react'
import { Animated, Pressable, StyleSheet } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { ORANGE } from '../story/texts'
import type { Part } from './Part'

interface Props {
  /** From 0 to 100. */
  percent: Animated.Value
  /**
   * Fades the whole screen, picture included; the other two parts move inside it.
   */
  whole: Part
  text: Part
  figure: Part
  /** Set when loading has failed: a tap tries again. */
  onRetry?: () => void
}

/** Shown while the report loads, with a percentage. */
export const Loading = ({ percent, whole, text, figure, onRetry }: Props) => (
  <Animated.View style={[StyleSheet.absoluteFill, whole.style]}>
    <Picture
      source={require('@/assets/images/BreastPumpingAnnualReport/Loading_Screen.gif')}
      style={styles.picture}
    />
    <Pressable accessibilityRole="button" disabled={!onRetry} style={styles.words} onPress={onRetry}>
      <Animated.View style={text.style}>
        <FontText fontFamily="VMD" style={[styles.text, { fontSize: 13 }]}>
          {onRetry ? translate('LOAD_FAILED_PLS_RETRY') : '正在生成2025年度有爱报告'}
        </FontText>
      </Animated.View>
      <Animated.View style={figure.style}>
        <Percentage percent={percent} />
      </Animated.View>
    </Pressable>
  </Animated.View>
)

/** A component of its own, since it rerenders with every frame. */
function Percentage({ percent }: Pick<Props, 'percent'>) {
  // Whole numbers only: 41.6 shows as 42%. The text starts at 0% and changes when the value next
  // does.
  const [shown, setShown] = useState(0)
  useEffect(() => {
    const listener = percent.addListener(({ value }) => setShown(Math.round(value)))
    return () => percent.removeListener(listener)
  }, [percent])
  return <FontText fontFamily="VMD" style={[styles.text, { fontSize: 18 }]}>{`${shown}%`}</FontText>
}

/** An animated percentage, and a function that creates its animation to another value. */
export function useCount() {
  const [percent] = useState(() => new Animated.Value(0))
  // Ends a count that is still running when the screen unmounts.
  useEffect(() => () => percent.stopAnimation(), [percent])
  // Only creates the animation, so the caller can put it in a sequence. The value feeds a listener
  // and no style, so it runs without the native driver.
  const to = (toValue: number, duration: number, easing: (time: number) => number) =>
    Animated.timing(percent, { toValue, duration, easing, useNativeDriver: false })
  return [percent, to] as const
}

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%' },
  words: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { color: ORANGE },
})
