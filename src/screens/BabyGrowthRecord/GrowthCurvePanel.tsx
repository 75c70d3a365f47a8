/*
 * Loads and shows one metric of one baby. Three separate requests feed the figures, the chart and
 * the analysis, so one part can appear while another still loads. They share a `version` and are
 * renewed together, because a changed measurement can affect all of them. The chart is built from
 * the curve's points and the gender.
 */
import { useState } from 'react'
import { ScrollView, View } from 'react-native'
import { AiAnalysisCard } from '@/components/babies/AiAnalysisCard'
import { ChartCard } from '@/components/charts/ChartCard'
import { useRecordChanges } from '@/components/hooks/useRecordChanges'
import { useLoad } from '@/components/loading/useLoad'
import { type TextKey, translate } from '@/config/i18n/translate'
import {
  fetchGrowthAiAnalysis,
  fetchGrowthCurve,
  fetchGrowthOverview,
  type GrowthMetricType,
} from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { buildGrowthChartOption, hasWhoReference } from './chart/growthChart'
import { GrowthFigures } from './GrowthFigures'

interface Props {
  baby: BabyRecord
  type: GrowthMetricType
  unit: string
  /** Key of the heading over the current value. */
  current: TextKey
  /** Key of the heading over the curve. */
  title: TextKey
  /** How many measurements were deleted on this page: each deletion reloads the panel. */
  deletions: number
  /** Its tab is selected. */
  active?: boolean
}

/** Figures, curve and AI analysis of a baby's weight, height or head size. */
export function GrowthCurvePanel({ baby, type, unit, deletions, active = true, ...texts }: Props) {
  const { id: babyId, gender } = baby
  // For baby 7 this goes from `7 0` to `7 1` after the first deletion, and it changes with the
  // baby as well; all three requests depend on it.
  const version = `${babyId} ${deletions}`
  const overview = useLoad(() => fetchGrowthOverview(babyId, type), version)
  const curve = useLoad(() => fetchGrowthCurve(babyId, type), version)
  const analysis = useLoad(() => fetchGrowthAiAnalysis(babyId, type), version)
  const all = [overview, curve, analysis]
  // The chart card gets this function too, so a reload from there also renews the figures and the
  // analysis.
  const load = () => {
    for (const one of all) void one.renew()
  }
  useRecordChanges('measurement', load, () => {
    for (const one of all) one.set()
  })
  // The chart is only created when its tab is first opened.
  const [wasSeen, setSeen] = useState(active)
  // React allows a component to set its own state while rendering, and renders it again at once.
  // The `!wasSeen` check ends this after one round. Nothing sets the state back, so the chart
  // stays mounted when the user leaves the tab.
  if (active && !wasSeen) setSeen(true)

  const points = curve.data?.babyData ?? []
  // `hasTips` is passed on inverted. Without curve data the chart counts as empty, whatever the
  // builder finds; for a loaded but empty list the builder decides. The card's `id` tells these
  // cases apart: gender 1 with 3.3 at month 0 and 4.5 at month 1 gives `1 0:3.3|1:4.5`, and no
  // data gives `1 none`.
  const build = (hasTips: boolean) => {
    const { option, hasValidData } = buildGrowthChartOption(type, gender, points, unit, !hasTips)
    return { option, hasValidData: hasValidData && !!curve.data }
  }
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{ gap: spacing.gap, paddingHorizontal: spacing.side, paddingBottom: 88 }}
    >
      <GrowthFigures
        overview={overview.data}
        isLoading={overview.state === 'loading'}
        label={texts.current}
        unit={unit}
      />
      {wasSeen && (
        <ChartCard
          key={`growth-${babyId}-${type}`}
          id={`${gender} ${curve.data ? points.map(({ ageMonth, value }) => `${ageMonth}:${value}`).join('|') : 'none'}`}
          build={build}
          of={{ state: curve.state, load }}
          isActive={active}
          height={220}
          empty={translate('暂无数据')}
        >
          <Legend title={texts.title} hasReference={hasWhoReference(type, gender)} />
        </ChartCard>
      )}
      <AiAnalysisCard loading={analysis.state === 'loading'} content={analysis.data} />
    </ScrollView>
  )
}

function Legend({ title, hasReference }: { title: TextKey; hasReference: boolean }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.head}>
      <FontText style={styles.title}>{translate(title)}</FontText>
      <View style={styles.entry}>
        <View style={styles.dot} />
        <FontText style={styles.name}>{translate('宝宝')}</FontText>
      </View>
      {hasReference && (
        <View style={styles.entry}>
          <View style={styles.dash} />
          <FontText style={styles.name}>{translate('WHO标准')}</FontText>
        </View>
      )}
    </View>
  )
}

/**
 * The title takes the spare width, which pushes the entries to the right; on a narrow card they
 * wrap below it.
 */
const sheet = QStyleSheet.create({
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, marginBottom: 8 },
  title: {
    flexGrow: 1,
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '600',
    color: DynamicColors.titleTextColor,
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: TINT_COLOR },
  dash: { width: 12, height: 2, borderRadius: 1, backgroundColor: '#B8B8B8' },
  name: { fontSize: 12, lineHeight: 18, color: DynamicColors.subTitleTextColor },
})
