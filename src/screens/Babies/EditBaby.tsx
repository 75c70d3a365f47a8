import { useState } from 'react'
import { QButton } from '@/components/buttons/QButton'
import { MissingPage } from '@/components/loading/MissingPage'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { deleteBaby, editBaby } from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import { Toast } from '@/services/toast'
import { removeBabyFromCalendar, updateBabyEvents } from '@/services/vaccines/vaccineCalendar'
import { useStores } from '@/stores/context'
import { DynamicColors } from '@/theme/kit'
import { BabyForm, type BabyProfile, profileOf } from './BabyForm'
import { useBabySubmit } from './useBabySubmit'

/** Edits or deletes a baby's profile. */
export default function EditBaby({ route }: ScreenProps<{ baby: BabyRecord }>) {
  // The baby that the page was opened with stays, even if the route's parameters change.
  const [baby] = useState(route.params?.baby)
  return baby?.id ? <Profile baby={baby} /> : <MissingPage text={translate('宝宝信息无效')} />
}

const fieldsOf = ({ birthday, ...fields }: BabyProfile) => ({
  ...fields,
  birthday: birthday.format('YYYY-MM-DD'),
})

function Profile({ baby }: { baby: BabyRecord }) {
  const { appState } = useStores()
  const [send, isSending] = useBabySubmit()
  /** Shows a message if a change of the vaccination reminders in the phone's calendar fails. */
  const reportFailure = async (work: Promise<boolean>) =>
    (await work.catch(() => false)) || Toast.error(translate('同步失败，请稍后重试'))
  const save = (profile: BabyProfile) =>
    send(
      async () => {
        const answer = await editBaby(baby.id, fieldsOf(profileOf(baby)), fieldsOf(profile))
        const { success, data } = answer
        if (success && data) void reportFailure(updateBabyEvents({ babyId: baby.id, babyName: data.name }))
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
        // Earlier app versions stored reminders without the baby's id. This adds it, by the baby's plan, which the
        // server deletes with the baby.
        await updateBabyEvents({ babyId: baby.id, babyName: baby.name }).catch(() => {})
        const answer = await deleteBaby(baby.id)
        if (answer.success) void reportFailure(removeBabyFromCalendar(baby.id))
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
