/*
 * Lets a user type three measures and pick a day, then saves them through the `save` function of
 * the page around it. The save button calls `send` without an answer; a day before the birthday
 * then opens a dialog instead of saving, and the dialog calls `send` again with the user's choice.
 * Each call reads and checks the typed texts anew. The form and the dialog share one saving state.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import { View } from 'react-native'
import { AmountCard } from '@/components/forms/AmountCard'
import { FormPage } from '@/components/forms/FormPage'
import { useTask } from '@/components/hooks/useTask'
import { CalendarIcon } from '@/components/pictures/CalendarIcon'
import { Card, Row } from '@/components/rows/Card'
import { DayPicker } from '@/components/wheels/DayPicker'
import { appEvents } from '@/config/events'
import { formatDay } from '@/config/i18n/formatDate'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { isMeasureDateBeforeBirthday } from '@/services/babies/growth'
import { recordedAt } from '@/services/records/recordedAt'
import type { RequestResult } from '@/services/request/types'
import type { GrowthFields, GrowthRecord } from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import { showServerMessage, Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { BirthdayCheckDialog } from './BirthdayCheckDialog'
import { MEASURES, readMeasures, shownMeasures } from './measures'
import { useGrowthSaved } from './useGrowthSaved'

/** Route parameters of the pages with this form. */
export interface GrowthParams {
  babyId: number
  baby: BabyRecord
}

interface Props extends Partial<GrowthParams> {
  record?: GrowthRecord
  /**
   * Resolves with `success` false for a refused save; the form then stays open with its values.
   */
  save: (measured: GrowthFields) => Promise<RequestResult>
}

/** Form for a baby's weight, height and head size on a day. */
export function GrowthForm({ baby, babyId = baby?.id, record, save }: Props) {
  const styles = sheet.useDynamicStyle()
  // Filled once, when the form mounts, so a later change of `record` doesn't replace what was
  // typed.
  const [typed, setTyped] = useState(() => shownMeasures(record))
  const [day, setDay] = useState(() => recordedAt(record?.measureDate))
  const [isPicking, setPicking] = useState(false)
  const [isAsking, setAsking] = useState(false)

  const onSaved = useGrowthSaved(baby)
  // `answer` is the choice made in the birthday dialog, and undefined on a press of the save
  // button.
  const [send, isSaving] = useTask(async (answer?: 'save' | 'correct') => {
    // `babyId` falls back to the id of `baby`, so this stops only a form that has neither.
    if (!babyId) return Toast.error(translate('缺少宝宝信息'))
    // Needs the same record that filled the fields: a weight of 3.456 is shown as 3.46, and if
    // that text is untouched, 3.456 is saved. `fault` belongs to the first field that fails.
    const { measures, fault } = readMeasures(typed, record)
    if (!measures) return Toast.error(translate(fault))
    // With an answer the question is skipped; otherwise the dialog would open again and nothing
    // could be saved.
    if (!answer && isMeasureDateBeforeBirthday(baby?.birthday, day)) return setAsking(true)
    const saved = await save({ babyId, ...measures, measureDate: day.format('YYYY-MM-DD') })
    // Returns before the dialog is closed, so after a failure its buttons can be used to try
    // again.
    if (!saved.success) return showServerMessage(saved, '保存失败')
    setAsking(false)
    appEvents.emit('recorded', 'measurement')
    Toast.success(translate('保存成功'))
    // True only if the user chose to correct the birthday as well.
    onSaved(answer === 'correct')
    return true
  })

  // `send` is wrapped so that no argument of the press handler can pass for an answer. The first
  // field always keeps its tip, since `i` is 0 there. Fields accept three decimals, more than the
  // placeholder shows, and each change updates the latest state so that the other fields keep
  // their texts.
  return (
    <>
      <FormPage
        submitText="保存记录"
        buttonStyle={{ backgroundColor: TINT_COLOR }}
        isSaving={isSaving}
        onSave={() => send()}
      >
        <View style={styles.heading}>
          <View style={styles.bar} />
          <FontText accessibilityRole="header" style={styles.title}>
            {translate('身体发育')}
          </FontText>
        </View>
        <Card>
          {MEASURES.map(({ name, label, unit, decimals, tip }, i) => (
            <AmountCard
              key={name}
              id={name.toUpperCase()}
              label={translate(label)}
              unit={unit}
              digits={4}
              decimals={3}
              placeholder={(0).toFixed(decimals)}
              // A tip that says the same as the first one isn't repeated.
              tip={i && translate(tip) === translate(MEASURES[0].tip) ? undefined : translate(tip)}
              value={typed[name]}
              onChange={(text) => setTyped((now) => ({ ...now, [name]: text }))}
            />
          ))}
        </Card>
        <Card>
          <Row
            {...testID('DATE')}
            label={translate('记录日期')}
            value={formatDay(day)}
            mark={<CalendarIcon />}
            onPress={() => setPicking(true)}
          />
        </Card>
      </FormPage>
      <DayPicker
        visible={isPicking}
        title={translate('选择记录日期')}
        day={day.toDate()}
        earliest={new Date(1990, 0, 1)}
        onPick={(picked) => setDay(dayjs(picked))}
        onClose={() => setPicking(false)}
      />
      <BirthdayCheckDialog
        visible={isAsking}
        submitting={isSaving}
        onSaveOnly={() => send('save')}
        onSaveAndEditBirthday={() => send('correct')}
        onClose={() => setAsking(false)}
      />
    </>
  )
}

const sheet = QStyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6, marginLeft: spacing.headingInset },
  bar: { width: 4, height: 14, borderRadius: 2, backgroundColor: TINT_COLOR },
  title: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
