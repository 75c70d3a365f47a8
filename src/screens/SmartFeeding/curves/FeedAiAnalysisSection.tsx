/*
 * Feeds the request for the analysis through `useCurve` and passes the text and the loading state
 * on to the card.
 */
import { AiAnalysisCard } from '@/components/babies/AiAnalysisCard'
import { fetchBabyFeedAiAnalysis } from '@/services/rest/feeding'
import { type CurveProps, useCurve } from './useCurve'

type Props = CurveProps & { babyId: number; feedType: number }

/** The AI's analysis of a baby's feedings in the period. A failure shows no message. */
export function FeedAiAnalysisSection({ babyId, feedType, ...props }: Props) {
  const { snoList, dateType } = props
  const { data, state } = useCurve(
    'feeding',
    props,
    async (times) => {
      // Counts from 1 where `dateType` counts from 0: 0 is sent as 1, 2 as 3.
      const analysisDimension = dateType + 1
      const answer = await fetchBabyFeedAiAnalysis({ ...times, babyId, feedType, snoList, analysisDimension })
      // A failed answer or one that isn't text becomes empty content and is reported as a success;
      // text of blanks alone counts as empty too.
      const text = answer.success && typeof answer.data === 'string' ? answer.data : ''
      return { success: true, data: text.trim() ? text : '' }
    },
    babyId,
  )
  return <AiAnalysisCard loading={state === 'loading'} content={data} />
}
