/*
 * Edits the first and last day of a formula stage in a draft that is separate from the record.
 * Opening the dialog fills the draft from the item, the two date pickers change one end each, and
 * only the confirm button hands both dates to the caller. Requests, the question before a deletion
 * and closing after success are left to the caller, which reports a running request through
 * `submitting`.
 */
import dayjs from 'dayjs'
import { useEffect, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { CalendarIcon } from '@/components/pictures/CalendarIcon'
import { Row } from '@/components/rows/Card'
import { DatePickerModal } from '@/components/wheels/DatePickerModal'
import { formatDay } from '@/config/i18n/formatDate'
import { currentLocale, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { formatDateForApi, parseDateLabel } from '@/services/formula/formula'
import { recordedAt } from '@/services/records/recordedAt'
import type { FormulaArchiveRecord, StageTimes } from '@/services/rest/formula'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'

interface Props {
  visible: boolean
  /**
   * Undefined until a stage has been opened for the first time.
   */
  item?: FormulaArchiveRecord
  submitting: boolean
  onConfirm: (times: StageTimes) => void
  /**
   * Called at once on a press. The caller asks for confirmation.
   */
  onDelete: () => void
  onClose: () => void
}

/**
 * The keys also name the fields of the draft, the test ids and the open picker, so one value of
 * `End` links a row to its picker and its date.
 */
const ENDS = {
  start: { label: '开始日期', title: '选择开始日期' },
  end: { label: '结束日期', title: '选择结束日期' },
} as const
type End = keyof typeof ENDS

/**
 * The label wins, and the recorded time is used only if the label yields no date. The dialog thus
 * starts from the same day that the timeline card prints.
 */
const read = (label?: string, time?: string) => parseDateLabel(label) ?? recordedAt(time).toDate()

const datesOf = (item?: FormulaArchiveRecord): Record<End, Date> => ({
  start: read(item?.startDateLabel, item?.stageStartTime),
  end: read(item?.endDateLabel, item?.stageEndTime),
})

/**
 * Both ends are sent, even if only one was changed.
 */
const timesOf = ({ start, end }: Record<End, Date>): StageTimes => ({
  stageStartTime: formatDateForApi(start),
  stageEndTime: formatDateForApi(end),
})

/** Dialog for the period in which a baby had a formula, with a button to delete it. */
export function EditStageTimeDialog({ visible, item, submitting, onConfirm, onDelete, onClose }: Props) {
  const styles = sheet.useDynamicStyle()
  // The first render usually has no item, so this value is only a placeholder. The effect below
  // sets the real dates when the dialog opens.
  const [dates, setDates] = useState(() => datesOf(item))
  // The end whose picker is open, or undefined for none. Both pickers stay mounted, and this value
  // lets at most one be visible.
  const [picking, setPicking] = useState<End>()
  useEffect(() => {
    // Nothing is reset on closing, so the rows keep their dates until the next opening.
    if (!visible) return
    // Drops picks that were cancelled earlier. The effect depends on the id and not on the item,
    // so a new object for the same stage doesn't overwrite a draft in progress.
    setDates(datesOf(item))
    setPicking(undefined)
  }, [visible, item?.id])
  // Has to stand after the hooks, since React needs the same hooks to run in each render.
  if (!item) return null
  // The start picker gets 1 January 2000 as its minimum (month 0 is January), and the end picker
  // gets the drafted start. With a start of 10 May, the end picker's minimum is 10 May too.
  return (
    <>
      <DialogModal
        visible={visible}
        title={translate('编辑阶段时间')}
        titleStyle={{ paddingBottom: 4 }}
        contentStyle={{ marginHorizontal: 0, marginBottom: 8 }}
        content={
          <View>
            <FontText numberOfLines={1} style={styles.name}>
              {translate('{{name}} {{stage}}段', { name: item.formulaName, stage: item.formulaStage })}
            </FontText>
            {(['start', 'end'] as const).map((end) => (
              <Row
                key={end}
                {...testID(`${end}_DAY`)}
                label={translate(ENDS[end].label)}
                value={formatDay(dayjs(dates[end]))}
                mark={<CalendarIcon />}
                onPress={() => setPicking(end)}
              />
            ))}
          </View>
        }
        buttons={[
          { text: translate('CANCEL'), disabled: submitting, onClick: onClose },
          {
            text: translate('CONFIRM'),
            color: TINT_COLOR,
            loading: submitting,
            onClick: () => onConfirm(timesOf(dates)),
          },
        ]}
        footer={
          <TouchableOpacity
            accessibilityRole="button"
            {...testID('DELETE_STAGE')}
            disabled={submitting}
            style={[styles.delete, submitting && styles.resting]}
            onPress={onDelete}
          >
            <FontText style={styles.deleteText}>{translate('删除阶段')}</FontText>
          </TouchableOpacity>
        }
        onPressOutside={onClose}
      />
      {(['start', 'end'] as const).map((end) => (
        <DatePickerModal
          key={end}
          visible={picking === end}
          date={dates[end]}
          title={translate(ENDS[end].title)}
          confirmText={translate('CONFIRM')}
          locale={currentLocale()}
          minimumDate={end === 'start' ? new Date(2000, 0, 1) : dates.start}
          onCancel={() => setPicking(undefined)}
          onConfirm={(day) => {
            // Replaces one end and keeps the other: picking an end day for 1 May to 1 June changes
            // only 1 June. Nothing is sent yet.
            setDates({ ...dates, [end]: day })
            setPicking(undefined)
          }}
        />
      ))}
    </>
  )
}

const sheet = QStyleSheet.create({
  name: {
    marginHorizontal: 20,
    marginBottom: 8,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  delete: {
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: 1,
    borderColor: DynamicColors.borderBottomColor,
  },
  resting: { opacity: 0.4 },
  deleteText: { fontSize: 16, lineHeight: 22, color: DynamicColors.deleteButton },
})
