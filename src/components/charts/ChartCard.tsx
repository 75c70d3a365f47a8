import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useUpdateEffect } from '@/components/hooks/useUpdateEffect'
import { type Loadable, LoadFailure } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { type ChartHandle, Echarts } from './Echarts'

const TOOLTIP_TIME = 3000
const TOOLTIP_PAUSE = 100
const HIDDEN_TAB_DELAY = 1000
const REDRAW_DELAY = 50

interface Props {
  /** Identifies the data and the period: when it changes, `build` runs again. */
  id: string
  build: (hasTips: boolean) => { option: object; hasValidData: boolean }
  of: Loadable
  /** Whether the card's tab is in front. If not, the chart is loaded a second later, so that it delays nothing else. */
  isActive?: boolean
  height: number
  /** Text in place of a chart without data. */
  empty: string
  style?: StyleProp<ViewStyle>
  /** Title, legend and figures, above the chart. */
  children?: ReactNode
}

/** A card with a chart. The tooltip that a tap opens disappears by itself after some seconds. */
export function ChartCard({ id, build, of, isActive = true, height, empty, style, children }: Props) {
  const styles = sheet.useDynamicStyle()
  const chart = useRef<ChartHandle>(null)
  const [hasTips, setHasTips] = useState(true)
  const [taps, setTaps] = useState(0)
  const [isReady, setReady] = useState(isActive)
  const { option, hasValidData } = useMemo(() => build(hasTips), [id, hasTips])

  useEffect(() => {
    const timer = setTimeout(() => setReady(true), isActive ? 0 : HIDDEN_TAB_DELAY)
    return () => clearTimeout(timer)
  }, [isActive])
  useEffect(() => {
    if (!taps) return
    const hideTimer = setTimeout(() => setHasTips(false), TOOLTIP_TIME)
    const showTimer = setTimeout(() => setHasTips(true), TOOLTIP_TIME + TOOLTIP_PAUSE)
    return () => {
      clearTimeout(hideTimer)
      clearTimeout(showTimer)
      setHasTips(true)
    }
  }, [taps])
  useEffect(() => chart.current?.reload(), [option])
  // A chart that was drawn while its tab was hidden is drawn again when the tab opens.
  useUpdateEffect(() => {
    const timer = setTimeout(() => isActive && chart.current?.reload(), REDRAW_DELAY)
    return () => clearTimeout(timer)
  }, [isActive])
  // Memoised, since `Echarts` redraws the chart at each rendering.
  const drawing = useMemo(
    () => <Echarts ref={chart} option={option} height={height} onTap={() => setTaps((n) => n + 1)} />,
    [option, height],
  )

  return (
    <View style={[styles.card, style]}>
      {children}
      <View style={[styles.place, { minHeight: height }]}>
        {(isReady || isActive) && (hasValidData || of.state === 'loading') && (
          <View style={!hasValidData && styles.waiting}>{drawing}</View>
        )}
        {!hasValidData &&
          (of.state === 'failed' ? (
            <LoadFailure onPress={of.load} />
          ) : (
            <FontText style={styles.text}>{of.state === 'loading' ? translate('加载中') : empty}</FontText>
          ))}
      </View>
    </View>
  )
}

const sheet = QStyleSheet.create({
  card: {
    borderRadius: spacing.corner,
    padding: 16,
    backgroundColor: DynamicColors.cardBackgroundColor,
    boxShadow: '0px 4px 16px rgba(60, 40, 20, 0.05)',
  },
  place: { justifyContent: 'center', marginHorizontal: -StyleSheet.hairlineWidth },
  waiting: { position: 'absolute', top: 0, left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: tavemiTheme.DARK_GARY_COLOR },
})
