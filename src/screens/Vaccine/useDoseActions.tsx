/*
 * Keeps the tapped dose and the layer that is open for it, and builds the action sheet and the
 * date dialog from those two states. The returned `act` stores a dose and opens the sheet, whose
 * entries lead to the dialog, to a question before deleting, or back. Both server tasks reach
 * `finish` only after a success, so a refused or cancelled action leaves the plan and the calendar
 * as they are.
 */
import { useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { ActionSheet } from '@/components/layers/ActionSheet'
import { type TextKey, translate, translateAll } from '@/config/i18n/translate'
import type { RequestResult } from '@/services/request/types'
import {
  deleteVaccineRecord,
  markVaccineCompleted,
  VACCINE_TYPE_PAID,
  type VaccineRecord,
  type VaccineStage,
} from '@/services/rest/vaccines'
import { showServerMessage, Toast, whileLoading } from '@/services/toast'
import { isPending } from '@/services/vaccines/plan'
import { removeRecordFromCalendar } from '@/services/vaccines/vaccineCalendar'
import { useStore } from '@/stores/context'
import { MarkVaccinatedDialog } from './MarkVaccinatedDialog'

/** The actions for a dose: mark it as given, or delete a paid one. `load` reloads the plan afterwards. */
export function useDoseActions(load: () => Promise<RequestResult<VaccineStage[]>>) {
  const { appState } = useStore()
  const [record, setRecord] = useState<VaccineRecord>()
  // One value serves both layers, so the sheet and the dialog can't be visible together.
  const [open, setOpen] = useState<'actions' | 'mark'>()
  const close = () => setOpen(undefined)

  /** After either action the dose needs no reminder in the calendar. */
  const finish = ({ id }: VaccineRecord, text: TextKey) => {
    Toast.success(translate(text))
    close()
    void load()
    void removeRecordFromCalendar(id)
  }
  const [mark, isMarking] = useTask(async (injectionDate: string, remark: string) => {
    if (!record) return
    const request = markVaccineCompleted({ recordId: record.id, injectionDate, remark })
    const answer = await whileLoading(request, translate('正在保存'))
    // The dialog stays open after a failure, because only `finish` closes it, and the user can
    // confirm again.
    if (!answer.success) return showServerMessage(answer, '标记失败')
    finish(record, '已标记接种')
  })
  const [remove] = useTask(async (paid: VaccineRecord) => {
    const isSure = await appState.ask({
      title: translate('删除疫苗记录'),
      text: translate('确定要删除「{{name}}」吗？', { name: paid.vaccineName }),
      yes: translate('DELETE'),
      danger: true,
    })
    if (!isSure) return
    const answer = await whileLoading(deleteVaccineRecord(paid.id), translate('正在删除'))
    if (!answer.success) return showServerMessage(answer, '删除失败')
    finish(paid, '删除成功')
  })

  // `onPress` gets an index into this array, so the shown texts must keep its order. A pending
  // paid dose gives mark 0, delete 1, cancel 2. A paid dose that isn't pending gives delete 0,
  // cancel 1, and the search for the mark entry yields -1.
  const actions: { text: TextKey; act: () => unknown }[] = []
  if (record && isPending(record)) actions.push({ text: '标记已接种', act: () => setOpen('mark') })
  if (record?.vaccineType === VACCINE_TYPE_PAID) actions.push({ text: '删除记录', act: () => remove(record) })
  actions.push({ text: '取消', act: close })
  const act = (one: VaccineRecord) => {
    setRecord(one)
    setOpen('actions')
  }
  const dialogs = record && (
    <>
      <ActionSheet
        visible={open === 'actions'}
        texts={[[record.vaccineName, record.doseLabel].filter(Boolean).join('\n')]}
        entries={translateAll(actions.map(({ text }) => text))}
        danger={actions.findIndex(({ text }) => text === '删除记录')}
        main={actions.findIndex(({ text }) => text === '标记已接种')}
        onPress={(index) => {
          // Closing comes first: the mark entry sets `open` to 'mark', and a close after it would
          // hide the dialog again.
          close()
          void actions[index].act()
        }}
      />
      <MarkVaccinatedDialog
        visible={open === 'mark'}
        record={record}
        submitting={isMarking}
        onConfirm={mark}
        onClose={close}
      />
    </>
  )
  return { act, dialogs }
}
