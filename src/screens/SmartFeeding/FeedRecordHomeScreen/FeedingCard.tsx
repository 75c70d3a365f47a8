/*
 * Turns one feeding record into the texts and the picture of the shared record card, with
 * fallbacks for an unknown kind and a missing amount.
 */
import { translate } from '@/config/i18n/translate'
import { formatFeedRecordTime } from '@/services/records/labels'
import { FEED_TYPE_LABEL, type FeedRecord, getFeedSourceLabel } from '@/services/records/records'
import { RecordCardContent } from '../components/RecordCardContent'
import { pictureOf } from '../forms/FeedTypes'

interface Props {
  record: FeedRecord
  /** Names of the user's formula makers by `productKey`. */
  about: Record<string, string>
}

/** One feeding: kind, time, source and amount. */
export function FeedingCard({ record, about }: Props) {
  const { feedType, date, source, productKey, waterOutput } = record
  // Records with source 1 go without a `productKey`, so the card gets only the picture of the
  // kind. A missing amount shows as "--" but a zero as "0"; 89.6 becomes "90".
  return (
    <RecordCardContent
      productKey={source === 1 ? undefined : productKey}
      icon={pictureOf(feedType)}
      title={translate(FEED_TYPE_LABEL[feedType] ?? '喂养记录')}
      note={`${formatFeedRecordTime(date)} • ${getFeedSourceLabel(source, productKey, about)}`}
      amount={waterOutput === undefined ? '--' : `${Math.round(waterOutput)}`}
      unit="ml"
    />
  )
}
