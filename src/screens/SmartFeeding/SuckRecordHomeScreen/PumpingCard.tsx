import { View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { formatRecordTime } from '@/services/records/labels'
import type { SuckRecord } from '@/services/records/records'
import type { SyncDevice } from '@/services/rest/pumping'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { RecordFace } from '../components/RecordFace'

/** One pumping: when, with which pump, and how much came from each side. */
export function PumpingCard({ record, about }: { record: SuckRecord; about: SyncDevice[] }) {
  const styles = sheet.useDynamicStyle()
  const pump = record.sno ? about.find(({ sno }) => sno === record.sno) : undefined
  return (
    <RecordFace
      productKey={pump?.productKey}
      icon={require('@/assets/images/home/feeding_pump.png')}
      title={formatRecordTime(record.date)}
      note={pump?.name || translate('ADDED_BY_HAND')}
      amount={record.sum}
      unit="ML"
    >
      <View style={styles.sides}>
        <View style={[styles.dot, { backgroundColor: '#FF8E55' }]} />
        <FontText style={styles.side}>{`L: ${record.leftMilkAmount}ML`}</FontText>
        <View style={[styles.dot, { backgroundColor: '#FE6B00' }]} />
        <FontText style={styles.side}>{`R: ${record.rightMilkAmount}ML`}</FontText>
      </View>
    </RecordFace>
  )
}

const sheet = QStyleSheet.create({
  sides: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 5 },
  dot: { width: 6, height: 6, borderRadius: 3 },
  side: { marginRight: 5, fontSize: 12, lineHeight: 17, color: DynamicColors.subTitleTextColor },
})
