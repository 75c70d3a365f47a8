/*
 * Opens the baby form with an existing record and sends either the form's fields or a deletion
 * through one `useBabySubmit` task, so both share `isSending`. After the server accepts, the
 * vaccination events in the phone's calendar are moved, if the birthday changed, or removed. A
 * refused request leaves the calendar alone.
 */
import { useState } from 'react'
import { QButton } from '@/components/buttons/QButton'
import { MissingPage } from '@/components/loading/MissingPage'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { deleteBaby, editBaby } from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import {
  addRecordsToCalendar,
  recordsInCalendar,
  removeRecordFromCalendar,
} from '@/services/vaccines/vaccineCalendar'
import { useStore } from '@/stores/context'
import { DynamicColors } from '@/theme/kit'
import { BabyForm, type BabyProfile, profileOf } from './BabyForm'
import { useBabySubmit } from './useBabySubmit'

/** Edits or deletes a baby's profile. */
export default function EditBaby({ route }: ScreenProps<{ baby: BabyRecord }>) {
  // The baby that the page was opened with stays, even if the route's parameters change.
  const [baby] = useState(route.params?.baby)
  // Without an id there is nothing to edit or delete, so a missing baby, or an id of 0, ends here.
  return baby?.id ? <Profile baby={baby} /> : <MissingPage text={translate('宝宝信息无效')} />
}

/**
 * Drops the time of day from the birthday. Both sides of the comparison in `save` go through it,
 * so 08:30 and 00:00 on the same day are the same birthday and move no reminders.
 */
const fieldsOf = ({ birthday, ...fields }: BabyProfile) => ({
  ...fields,
  birthday: birthday.format('YYYY-MM-DD'),
})

/** The vaccinations' days depend on the birthday: their events in the phone's calendar move with them. */
const moveReminders = async (babyId: number, babyName: string) =>
  addRecordsToCalendar(await recordsInCalendar(babyId), babyName)

function Profile({ baby }: { baby: BabyRecord }) {
  const { appState } = useStore()
  const [send, isSending] = useBabySubmit()
  const save = (profile: BabyProfile) =>
    send(
      async () => {
        const [was, is] = [fieldsOf(profileOf(baby)), fieldsOf(profile)]
        const answer = await editBaby(baby.id, is)
        // Not awaited: the page may close while the events are still being moved. The name comes
        // from the saved fields, since `baby` still holds the old one.
        if (answer.success && was.birthday !== is.birthday) void moveReminders(baby.id, is.name)
        return answer
      },
      { done: '保存成功', failed: '保存失败' },
    )
  const remove = async () => {
    const isSure = await appState.ask({
      title: translate('删除宝宝'),
      text: translate('确定要删除该宝宝档案吗？删除后相关记录将无法恢复。'),
      yes: translate('DELETE'),
      danger: true,
    })
    if (!isSure) return
    void send(
      async () => {
        // Read first, since the server deletes the plan with the baby.
        const reminders = await recordsInCalendar(baby.id)
        const answer = await deleteBaby(baby.id)
        // Only after the server's consent, or a refused deletion would cost the reminders. The
        // removals are not awaited, so they don't hold up the answer.
        if (answer.success) for (const { id } of reminders) void removeRecordFromCalendar(id)
        return answer
      },
      { done: '删除成功', failed: '删除失败' },
    )
  }
  const red = DynamicColors.deleteButton.useDynamicValue()
  return (
    <BabyForm baby={baby} isSending={isSending} onSave={save}>
      <QButton
        primary
        testId="DELETE_BABY"
        text={translate('删除宝宝')}
        disabled={isSending}
        style={{ marginHorizontal: 0, borderColor: red }}
        textStyle={{ color: red }}
        onPress={remove}
      />
    </BabyForm>
  )
}
