import { useEffect, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { Picture } from '@/components/Picture'
import { FontText } from '@/theme/FontText'
import { ORANGE } from '../story/texts'
import type { Part } from './Part'

interface Props {
  percent: number
  whole: Part
  text: Part
  figure: Part
}

/** The report is on its way: so much of it is there. */
export const Loading = ({ percent, whole, text, figure }: Props) => (
  <Animated.View style={[StyleSheet.absoluteFill, whole.style]}>
    <Picture
      source={require('@/assets/images/BreastPumpingAnnualReport/Loading_Screen.gif')}
      style={styles.picture}
    />
    <View style={styles.words}>
      <Animated.View style={text.style}>
        <FontText fontFamily="VMD" style={[styles.text, { fontSize: 13 }]}>
          正在生成2025年度有爱报告
        </FontText>
      </Animated.View>
      <Animated.View style={figure.style}>
        <FontText fontFamily="VMD" style={[styles.text, { fontSize: 18 }]}>{`${percent}%`}</FontText>
      </Animated.View>
    </View>
  </Animated.View>
)

/** Counts up to a percentage, in so many milliseconds. */
export function useCount() {
  const [value] = useState(() => new Animated.Value(0))
  const [percent, setPercent] = useState(0)
  useEffect(() => {
    value.addListener((change) => setPercent(Math.round(change.value)))
    return () => {
      value.removeAllListeners()
      value.stopAnimation()
    }
  }, [value])
  const to = (toValue: number, duration: number, easing: (time: number) => number) =>
    Animated.timing(value, { toValue, duration, easing, useNativeDriver: false })
  return [percent, to] as const
}

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%' },
  words: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { color: ORANGE },
})
