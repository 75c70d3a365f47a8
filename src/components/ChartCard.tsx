import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'
import { type ChartHandle, Echarts } from './Echarts'
import { type Loaded, LoadState } from './LoadState'

const TIPS_STAY = 3000
const TIPS_REST = 100

interface Props {
  /** Of what is drawn; another one makes a new chart. */
  id: string
  build: (hasTips: boolean) => { option: object; hasValidData: boolean }
  of: Loaded
  /** A chart is first drawn when its page is in front. */
  isActive?: boolean
  height: number
  /** Said when there is nothing to draw. */
  empty: string
  /** Title, legend and figures, above the chart. */
  children?: ReactNode
}

/** A card with a chart. What a tap tells goes away by itself, and the next tap tells again. */
export function ChartCard({ id, build, of, isActive = true, height, empty, children }: Props) {
  const styles = sheet.useDynamicStyle()
  const chart = useRef<ChartHandle>(null)
  const [hasTips, setHasTips] = useState(true)
  const [pressed, setPressed] = useState(0)
  const wasActive = useRef(false)
  wasActive.current ||= isActive
  const { option, hasValidData } = useMemo(() => build(hasTips), [id, hasTips])

  useEffect(() => {
    if (!pressed) return
    const rest = setTimeout(() => setHasTips(false), TIPS_STAY)
    const again = setTimeout(() => setHasTips(true), TIPS_STAY + TIPS_REST)
    return () => {
      clearTimeout(rest)
      clearTimeout(again)
      setHasTips(true)
    }
  }, [pressed])
  useEffect(() => chart.current?.reload(), [option])

  return (
    <View style={styles.card}>
      {children}
      <View style={[styles.place, { minHeight: height }]}>
        {hasValidData && wasActive.current ? (
          <Echarts
            key={id}
            ref={chart}
            option={option}
            height={height}
            onPress={() => setPressed((n) => n + 1)}
          />
        ) : (
          <LoadState of={of}>
            <FontText style={styles.text}>{empty}</FontText>
          </LoadState>
        )}
      </View>
    </View>
  )
}

const sheet = QStyleSheet.create({
  card: {
    borderRadius: rhythm.corner,
    padding: 16,
    backgroundColor: DynamicColors.cardBackgroundColor,
    boxShadow: '0px 4px 16px rgba(60, 40, 20, 0.05)',
  },
  place: { justifyContent: 'center', marginHorizontal: -StyleSheet.hairlineWidth },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
