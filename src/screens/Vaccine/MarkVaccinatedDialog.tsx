/*
 * Collects a day and an optional remark for one dose and hands both to `onConfirm`; saving is the
 * parent's work. The draft lives in local state and is reset by an effect each time the dialog
 * opens, as the component can stay mounted while hidden. Tapping the date box opens a `DayPicker`,
 * rendered beside the dialog rather than inside it, which writes the chosen day back to the draft.
 * The heading joins the vaccine's name and dose, leaving out an empty one together with its dot.
 */
import dayjs from 'dayjs'
import { useEffect, useState } from 'react'
import { Pressable, ScrollView } from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { DialogModal } from '@/components/layers/DialogModal'
import { CalendarIcon } from '@/components/pictures/CalendarIcon'
import { DayPicker } from '@/components/wheels/DayPicker'
import { formatDay } from '@/config/i18n/formatDate'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { VaccineRecord } from '@/services/rest/vaccines'
import { onCardColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'

/** Name of the vaccine and the dose. */
const titleOf = ({ vaccineName, doseLabel }: VaccineRecord) =>
  [vaccineName, doseLabel].filter(Boolean).join(' · ')

interface Props {
  visible: boolean
  /**
   * Without a record nothing is rendered, even if `visible` is true.
   */
  record?: VaccineRecord
  /**
   * Only puts the confirm button into its loading state; "cancel" and a tap outside still call
   * `onClose`.
   */
  submitting: boolean
  /** The day as "YYYY-MM-DD". */
  onConfirm: (injectionDate: string, remark: string) => void
  /**
   * Not called after confirming, so the parent has to hide the dialog itself once it is done.
   */
  onClose: () => void
}

/** Dialog to enter when a dose was given, with a remark. */
export function MarkVaccinatedDialog({ visible, record, submitting, onConfirm, onClose }: Props) {
  const styles = sheet.useDynamicStyle()
  // The function form creates the initial day once, not on every render.
  const [date, setDate] = useState(() => dayjs())
  const [remark, setRemark] = useState('')
  const [isPicking, setPicking] = useState(false)
  // Starts a new draft on opening or when another dose comes in. It depends on the id, not on the
  // record object, so a reloaded copy of the same dose doesn't wipe what was typed. Hiding resets
  // nothing, so the content doesn't change while the dialog goes away.
  useEffect(() => {
    if (!visible) return
    setDate(dayjs())
    setRemark(record?.remark ?? '')
    // A picker left open when the dialog was hidden would otherwise show up again with it.
    setPicking(false)
  }, [visible, record?.id])
  // Has to stay below the hooks, since React needs them to run in the same order on every render.
  if (!record) return null

  return (
    <>
      <DialogModal
        visible={visible}
        title={translate('标记已接种')}
        windowsStyle={styles.window}
        contentStyle={styles.content}
        onPressOutside={onClose}
        content={
          <ScrollView keyboardShouldPersistTaps="handled">
            <FontText style={styles.which}>{titleOf(record)}</FontText>
            <FontText style={styles.label}>{translate('接种日期')}</FontText>
            <Pressable
              accessibilityRole="button"
              {...testID('DATE')}
              style={[styles.box, styles.day]}
              onPress={() => setPicking(true)}
            >
              <FontText style={styles.value}>{formatDay(date)}</FontText>
              <CalendarIcon />
            </Pressable>
            <FontText style={styles.label}>{translate('备注（选填）')}</FontText>
            <PlainTextInput
              multiline
              maxLength={100}
              accessibilityLabel={translate('备注（选填）')}
              placeholder={translate('填写接种备注')}
              value={remark}
              onChangeText={setRemark}
              style={[styles.box, styles.value, styles.remark]}
            />
          </ScrollView>
        }
        buttons={[
          { text: translate('取消'), onClick: onClose },
          {
            text: translate('确定'),
            color: TINT_COLOR,
            loading: submitting,
            // For 5 March 2024 and the remark " left arm " the parent gets "2024-03-05" and "left
            // arm"; a remark of spaces only arrives as an empty string.
            onClick: () => onConfirm(date.format('YYYY-MM-DD'), remark.trim()),
          },
        ]}
      />
      <DayPicker
        visible={isPicking}
        title={translate('选择接种日期')}
        day={date.toDate()}
        onPick={(chosen) => setDate(dayjs(chosen))}
        onClose={() => setPicking(false)}
      />
    </>
  )
}

/**
 * `window` is limited to 96% of the height and `content` may shrink, so on a low screen the form
 * scrolls instead of growing past the limit.
 */
const sheet = QStyleSheet.create({
  window: { width: 312, maxHeight: '96%' },
  content: { flexShrink: 1 },
  which: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  label: {
    marginTop: 14,
    marginBottom: 6,
    fontSize: 14,
    lineHeight: 20,
    color: DynamicColors.titleTextColor,
  },
  box: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: onCardColour,
  },
  day: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  value: { fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  remark: { height: 72, paddingVertical: 12, textAlignVertical: 'top' },
})
