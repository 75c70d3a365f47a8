/*
 * Maps a dose of the plan to a `VaccineCard` for two uses: opening actions in the timeline and
 * ticking for the calendar. The mode selects which callback a tap reaches and what an unfinished
 * dose shows at the right. If the tap isn't allowed, neither role nor `onPress` is passed, which
 * leaves a plain card.
 */
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { VACCINE_STATUS_DONE, VACCINE_TYPE_PAID, type VaccineRecord } from '@/services/rest/vaccines'
import { formatVaccineDate, isPending } from '@/services/vaccines/plan'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { CardTick, VaccineCard } from './VaccineCard'

interface Props {
  record: VaccineRecord
  /** What a tap does: "timeline" opens the dose's actions, "sync" selects it for the calendar. */
  mode?: 'timeline' | 'sync'
  /**
   * Used only in "timeline" mode, as `onToggleSync` is only in "sync" mode.
   */
  onPress?: (record: VaccineRecord) => void
  synced?: boolean
  /**
   * Dims the tick and takes away the tap while a sync is running.
   */
  syncBusy?: boolean
  onToggleSync?: (record: VaccineRecord, wanted: boolean) => void
}

/** One dose of a baby's plan. */
export function VaccineRecordCard({ record, mode = 'timeline', synced = false, syncBusy, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  const isDone = record.status === VACCINE_STATUS_DONE
  const isPaid = record.vaccineType === VACCINE_TYPE_PAID
  // A dose without a recommended date can't be ticked.
  const canTick = isPending(record) && !!props.onToggleSync && !syncBusy && !!record.recommendedDate
  // A finished dose can still be opened if it is paid; a finished free one can't.
  const canAct = !!props.onPress && (isPending(record) || isPaid)
  const isSync = mode === 'sync'
  return (
    <VaccineCard
      {...testID(`DOSE_${record.id}`)}
      vaccine={record}
      isPaid={isPaid}
      note={
        isDone
          ? translate('已于 {{date}} 完成接种', { date: formatVaccineDate(record.injectionDate) })
          : translate('推荐接种时间：{{date}}', { date: formatVaccineDate(record.recommendedDate) })
      }
      {...(isSync
        ? canTick && {
            accessibilityRole: 'checkbox',
            'aria-checked': synced,
            // Passes the wanted state, not just "toggle": a ticked dose reports false.
            onPress: () => props.onToggleSync?.(record, !synced),
          }
        : canAct && { accessibilityRole: 'button', onPress: () => props.onPress?.(record) })}
    >
      {isDone ? (
        <FontText style={styles.state}>{translate('已接种')}</FontText>
      ) : isSync ? (
        <CardTick checked={synced} isDimmed={syncBusy} />
      ) : (
        <FontText style={[styles.state, styles.due]}>{translate('待接种')}</FontText>
      )}
    </VaccineCard>
  )
}

/**
 * `due` is laid over `state`; its radius of 12 is half the line height of 24, which gives the
 * badge round ends.
 */
const sheet = QStyleSheet.create({
  state: { fontSize: 13, lineHeight: 24, color: DynamicColors.subTitleTextColor },
  due: {
    paddingHorizontal: 10,
    borderRadius: 12,
    overflow: 'hidden',
    color: new QDynamicValue('#1F7A43', '#8ADBA8'),
    backgroundColor: new QDynamicValue('#E6F6EC', '#1F3A2A'),
  },
})
