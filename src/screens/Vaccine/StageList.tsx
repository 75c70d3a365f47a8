/*
 * Draws stages from top to bottom as a scrolling timeline: a rail with dots and lines at the left,
 * a label and the caller's cards at the right. The component is generic, so `children` receives
 * the full stage type of the caller while only the three fields of `Stage` are needed here.
 * Pulling down runs `onRefresh` through `useTask`, whose running state drives the spinner.
 */
import type { ReactNode } from 'react'
import { ScrollView, View } from 'react-native'
import { useTask } from '@/components/hooks/useTask'
import { PullToRefresh } from '@/components/loading/PullToRefresh'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

interface Stage {
  /**
   * Together with the label it forms the React key, so the pair must be unique in the list: 2 and
   * "2 months" give "2 2 months".
   */
  ageMonths: number
  ageStageLabel: string
  /** The baby's current age. */
  currentStage: boolean
}

interface Props<S extends Stage> {
  /**
   * Shown in the given order, without sorting. The last one gets no line below its dot.
   */
  stages: S[]
  /** Text shown when there are no stages. */
  empty: string
  onRefresh: () => Promise<unknown>
  /** The cards of a stage. */
  children: (stage: S) => ReactNode
}

/** A timeline of a baby's ages, each with its vaccines. */
export function StageList<S extends Stage>({ stages, empty, onRefresh, children }: Props<S>) {
  const styles = sheet.useDynamicStyle()
  const [refresh, isRefreshing] = useTask(onRefresh)
  return (
    <ScrollView
      style={styles.scroll}
      contentContainerStyle={styles.content}
      refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={refresh} />}
    >
      {!stages.length && <FontText style={styles.empty}>{empty}</FontText>}
      {stages.map((stage, index) => {
        // The current stage differs in three ways: a filled dot, a larger coloured label and a
        // suffix to the label.
        const { ageStageLabel, currentStage } = stage
        return (
          <View key={`${stage.ageMonths} ${ageStageLabel}`} style={styles.stage}>
            <View style={styles.rail}>
              <View style={[styles.dot, currentStage && styles.now]} />
              {index < stages.length - 1 && <View style={styles.line} />}
            </View>
            <View style={styles.cards}>
              <FontText fontFamily="SHM" style={[styles.label, currentStage && styles.currentLabel]}>
                {currentStage ? translate('{{stage}} (当前阶段)', { stage: ageStageLabel }) : ageStageLabel}
              </FontText>
              {children(stage)}
            </View>
          </View>
        )
      })}
    </ScrollView>
  )
}

/**
 * Shared by the dots and the lines, so that the rail looks like one piece.
 */
const grey = new QDynamicValue('#C9CACB', '#585858')
/**
 * The numbers of the rail depend on each other. The dot's centre is at 7 + 6 = 13, half of the
 * label's line height of 26. The line starts 4 below the dot and runs 3 into the next stage, whose
 * dot begins at 7, which leaves 4 there too. Space between stages is the bottom padding of
 * `cards`, inside the stage; a margin between stages would tear the line.
 */
const sheet = QStyleSheet.create({
  scroll: { flex: 1 },
  content: { flexGrow: 1, paddingHorizontal: spacing.side, paddingTop: spacing.gap, paddingBottom: 24 },
  empty: {
    marginVertical: 'auto',
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  stage: { flexDirection: 'row', gap: 12 },
  rail: { width: 12, alignItems: 'center', paddingTop: 7 },
  dot: { width: 12, height: 12, borderRadius: 6, borderWidth: 2, borderColor: grey },
  now: { borderColor: TINT_COLOR, backgroundColor: TINT_COLOR },
  // Reaches the next dot.
  line: { flex: 1, width: 1, marginTop: 4, marginBottom: -3, backgroundColor: grey },
  cards: { flex: 1, minWidth: 0, gap: 10, paddingBottom: spacing.aboveHeading },
  label: { fontSize: 15, lineHeight: 26, color: DynamicColors.titleTextColor },
  currentLabel: { fontSize: 17, color: TINT_COLOR },
})
