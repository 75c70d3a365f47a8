/*
 * Corrects a pumping through the shared form. The route's parameters become the form's initial
 * values, and saving sends the amounts and the duration under the record's id; the date is shown
 * but stays fixed.
 */
import { useLeave } from '@/components/hooks/useLeave'
import type { ScreenProps } from '@/screens/screenProps'
import { recordedAt } from '@/services/records/recordedAt'
import { editSuckRecord } from '@/services/rest/pumping'
import { SuckRecordForm } from './SuckRecordForm'

interface Params {
  id: number
  /** Empty for a record that was added by hand. */
  sno: string
  leftMilkAmount: number
  rightMilkAmount: number
  duration: number
  date: string
}

/** Form to correct the amounts and the duration of a pumping. */
export default function EditSuckRecord({ route }: ScreenProps<Params & { record: Partial<Params> }>) {
  const { record, ...params } = route.params ?? {}
  // The fields may come nested in "record" or directly as parameters. A nested record is used
  // alone: the two aren't merged.
  const { id = 0, sno, leftMilkAmount, rightMilkAmount, duration = 0, date = '' } = record ?? params
  // The duration becomes a whole number that isn't negative: 12.6 gives 13, and -3 gives 0.
  const was = { leftMilkAmount, rightMilkAmount, duration: Math.max(0, Math.round(duration)) }
  const leave = useLeave()
  // An empty sno is accepted and only an undefined one is a fault. The date is taken out before
  // the rest is sent.
  return (
    <SuckRecordForm
      initial={{ date: recordedAt(date), ...was }}
      isDateFixed
      submitText="保存记录"
      fault={!id || sno === undefined ? '记录信息不完整' : undefined}
      messages={{ noDuration: '请输入吸奶时长', saved: '保存成功', failed: '保存失败' }}
      save={({ date: _fixed, ...is }) => editSuckRecord(id, { ...is, sno })}
      onSaved={leave}
    />
  )
}
