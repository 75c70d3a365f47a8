/*
 * Draws the milk curves of the pumping tabs, with the summary above the chart. A Kind object holds
 * all that differs between the total curve and the left and right curves: which days count as
 * filled, which amounts are shown and which builder makes the chart. The shared component passes
 * the first of these to usePumpings, which picks the records, and uses the other two for the
 * chart's id and content.
 */
import { View } from 'react-native'
import { ChartCard } from '@/components/charts/ChartCard'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { SuckRecord } from '@/services/records/records'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import {
  buildLeftRightMilkChartOption,
  buildTotalMilkChartOption,
  LEFT_COLOR,
  RIGHT_COLOR,
} from '../charts/pumping'
import { CurvePage } from './CurvePage'
import { SuckStatsSummary } from './SuckStatsSummary'
import type { CurveProps } from './useCurve'
import { usePumpings } from './usePumpings'

/**
 * What sets one curve apart from another. All three members must speak of the same amounts:
 * otherwise daily sums could be chosen that the builder has nothing to draw for, or a changed
 * amount could leave the chart's id as it was.
 */
interface Kind {
  /** Whether a day's sums have an amount for this curve. */
  hasAmount: (day: SuckRecord) => boolean
  /** The amounts of a record that the curve shows. */
  amountsOf: (record: SuckRecord) => unknown[]
  /**
   * The type of one builder serves as the signature for both, so a new builder must take the same
   * arguments.
   */
  build: typeof buildTotalMilkChartOption
}

const TOTAL: Kind = {
  hasAmount: ({ sum }) => sum > 0,
  amountsOf: ({ sum }) => [sum],
  build: buildTotalMilkChartOption,
}
const SIDES: Kind = {
  // One side is enough: a day with 0 on the left and 40 on the right counts, a day with 0 on both
  // doesn't.
  hasAmount: ({ leftMilkAmount, rightMilkAmount }) => leftMilkAmount > 0 || rightMilkAmount > 0,
  amountsOf: ({ leftMilkAmount, rightMilkAmount }) => [leftMilkAmount, rightMilkAmount],
  build: buildLeftRightMilkChartOption,
}

function MilkCurve({ kind, heading, ...props }: CurveProps & { kind: Kind; heading?: React.ReactNode }) {
  const { dateType, date, active } = props
  // The records may be single pumpings or sums by day, whereas the stats are computed from the
  // single pumpings in both cases.
  const { curve, stats, records } = usePumpings(props, kind.hasAmount)
  // Part of the chart's id, so that new amounts in the same period change it. A record at 1000 ms
  // with 30 left and 40 right gives "1000:30:40" for the sides, but "1000:70" for the total if its
  // sum is 70.
  const points = records
    .map((record) => [record.date.valueOf(), ...kind.amountsOf(record)].join(':'))
    .join('|')
  return (
    <CurvePage addLabel={translate('添加吸奶记录')} onAddPress={props.onAddPress}>
      <SuckStatsSummary {...stats} generation={props.contentGeneration} />
      <ChartCard
        id={[dateType, date.start.valueOf(), date.end.valueOf(), points].join('-')}
        build={(hasTips) => kind.build(dateType, records, date, !hasTips)}
        of={curve}
        isActive={active}
        height={250}
        empty={translate('等待记录')}
        style={{ borderRadius: 16 }}
      >
        {heading}
      </ChartCard>
    </CurvePage>
  )
}

/** Curve of the total milk, by pumping or by day. */
export const TotalMilkCurveTab = (props: CurveProps) => <MilkCurve kind={TOTAL} {...props} />

/** Curves for the left and the right breast, to compare them. */
export const LeftRightMilkCurveTab = (props: CurveProps) => (
  <MilkCurve kind={SIDES} heading={<Legend />} {...props} />
)

/**
 * Title and colour key of the two-sided chart. The colours are imported from the module that also
 * has the chart builders, rather than repeated here.
 */
function Legend() {
  const styles = sheet.useDynamicStyle()
  const side = (name: TextKey, backgroundColor: string) => (
    <View style={styles.side}>
      <View style={[styles.dot, { backgroundColor }]} />
      <FontText style={styles.name}>{translate(name)}</FontText>
    </View>
  )
  return (
    <View style={styles.legend}>
      <FontText style={styles.title}>{translate('每周双侧平衡')}</FontText>
      <View>
        {side('左侧', LEFT_COLOR)}
        {side('右侧', RIGHT_COLOR)}
      </View>
    </View>
  )
}

const sheet = QStyleSheet.create({
  legend: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, minWidth: 0, fontSize: 20, lineHeight: 28, color: DynamicColors.titleTextColor },
  side: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  name: { fontSize: 12, lineHeight: 18, color: tavemiTheme.DARK_GARY_COLOR },
})
