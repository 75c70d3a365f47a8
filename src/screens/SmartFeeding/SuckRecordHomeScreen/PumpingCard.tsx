/*
 * Fills the shared record card with one pumping: the time as title, the total as amount and a
 * coloured line for each side beneath. The pump is looked up by serial number among the devices
 * handed in as `about`, and it supplies the card's `productKey` and note.
 */
import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { formatMilk, formatRecordTime } from '@/services/records/labels'
import type { SuckRecord } from '@/services/records/records'
import type { SyncDevice } from '@/services/rest/pumping'
import { FontText } from '@/theme/FontText'
import { QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { RecordCardContent } from '../components/RecordCardContent'

/** One pumping: when, with which pump, and how much came from each side. */
export function PumpingCard({ record, about }: { record: SuckRecord; about: SyncDevice[] }) {
  const styles = sheet.useDynamicStyle()
  // A plain function that returns elements, not a component, so it can use `styles` from the
  // closure and has no state of its own.
  const side = (name: string, milk: number, backgroundColor: string) => (
    <View style={styles.side}>
      <View style={[styles.dot, { backgroundColor }]} />
      <FontText style={styles.text}>{`${name}: ${formatMilk(milk)}ML`}</FontText>
    </View>
  )
  // A record with an empty serial number skips the search, so it can't match a device whose number
  // is empty too. With no pump, or one with an empty name, the note becomes the text for records
  // added by hand.
  const pump = record.sno ? about.find(({ sno }) => sno === record.sno) : undefined
  return (
    <RecordCardContent
      productKey={pump?.productKey}
      icon={require('@/assets/images/home/feeding_pump.png')}
      title={formatRecordTime(record.date)}
      note={pump?.name || translate('ADDED_BY_HAND')}
      amount={formatMilk(record.sum)}
      unit="ML"
      isUnitBelow
    >
      <View style={styles.sides}>
        {side('L', record.leftMilkAmount, '#FF8E55')}
        {side('R', record.rightMilkAmount, '#FE6B00')}
      </View>
    </RecordCardContent>
  )
}

const sheet = QStyleSheet.create({
  sides: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 10 },
  side: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  text: { fontSize: 12, lineHeight: 17, color: tavemiTheme.DARK_GARY_COLOR },
})
