/*
 * Draws the trend of one kind of feeding for one baby: a chart, summary figures and an analysis
 * section on a common page. The two exported tabs differ only in the feed type, the title and the
 * failure text, which they hand to one shared component. That component loads through useCurve,
 * and the same parsed records then go to the chart and to the sums, so both describe the same
 * period.
 */
import { ChartCard } from '@/components/charts/ChartCard'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FEED_TYPE_BREAST, FEED_TYPE_FORMULA, parseFeedRecordItem } from '@/services/records/records'
import type { RequestResult } from '@/services/request/types'
import { fetchAllBabyFeedRecords } from '@/services/rest/feeding'
import { showServerMessage } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import {
  buildFeedTrendChartOption,
  computeFormulaFeedStats,
  getFormulaFeedRangeSubtitle,
} from '../charts/feeding'
import { CurvePage } from './CurvePage'
import { FeedAiAnalysisSection } from './FeedAiAnalysisSection'
import { FeedStatsCards } from './FeedStatsCards'
import { type CurveProps, useCurve } from './useCurve'

type TabProps = CurveProps & { babyId: number }
interface Kind {
  feedType: number
  title: TextKey
  failure: TextKey
}

function FeedTrend({ feedType, title, failure, ...props }: TabProps & Kind) {
  const { babyId, snoList, dateType, date, active } = props
  const styles = sheet.useDynamicStyle()
  const trend = useCurve(
    'feeding',
    props,
    async (times, matters) => {
      // The fetch resolves to a plain list, so a refusal is learned only through the callback. It
      // is kept here because an empty list alone couldn't be told from a failed request.
      let refusal: RequestResult | undefined
      const all = await fetchAllBabyFeedRecords({ ...times, babyId, feedType, snoList }, (answer) => {
        refusal = answer
      })
      if (!refusal) return { success: true, data: all.map(parseFeedRecordItem) }
      // The load counts as failed either way; matters() only decides whether the user is told.
      if (matters()) showServerMessage(refusal, failure)
      return { success: false }
    },
    babyId,
  )
  // The chart builder needs a list even before the data is there. The figures below test
  // trend.data instead, so they get no values while nothing is loaded, rather than sums over an
  // empty list.
  const records = trend.data ?? []
  // Becomes part of the chart's id. A record at 1000 ms with 90 gives "1000:90", and two are
  // joined as "1000:90|2000:60", so a corrected amount changes the id although the period stays
  // the same.
  const points = records.map((record) => `${record.date.valueOf()}:${record.waterOutput}`).join('|')
  return (
    <CurvePage addLabel={translate('添加喂养记录')} onAddPress={props.onAddPress}>
      <ChartCard
        id={[dateType, date.start.valueOf(), date.end.valueOf(), points].join('-')}
        build={(hasTips) => buildFeedTrendChartOption(dateType, records, date, 'ml', !hasTips)}
        of={trend}
        isActive={active}
        height={220}
        empty={translate('暂无数据')}
      >
        <FontText style={styles.title}>{translate(title)}</FontText>
        <FontText style={styles.subtitle}>{getFormulaFeedRangeSubtitle(dateType)}</FontText>
      </ChartCard>
      <FeedStatsCards
        {...(trend.data && computeFormulaFeedStats(records, date))}
        generation={props.contentGeneration}
      />
      <FeedAiAnalysisSection {...props} feedType={feedType} />
    </CurvePage>
  )
}

/** Curve and sums for formula, by feeding or by day. */
export const FormulaFeedTrendTab = (props: TabProps) => (
  <FeedTrend {...props} feedType={FEED_TYPE_FORMULA} title="奶粉摄入趋势" failure="获取配方奶数据失败" />
)

/** The same for breast milk. */
export const BreastFeedTrendTab = (props: TabProps) => (
  <FeedTrend {...props} feedType={FEED_TYPE_BREAST} title="母乳喂养趋势" failure="获取母乳喂养数据失败" />
)

const sheet = QStyleSheet.create({
  title: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: DynamicColors.titleTextColor },
  subtitle: { marginBottom: 6, fontSize: 12, lineHeight: 18, color: tavemiTheme.DARK_GARY_COLOR },
})
