import { useState } from 'react'
import { QButton } from '@/components/buttons/QButton'
import { MissingPage } from '@/components/loading/MissingPage'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { changeBaby } from '@/services/babies/changes'
import { deleteBaby, editBaby } from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import { useStores } from '@/stores/context'
import { BabyForm, type BabyProfile } from './BabyForm'
import { useSending } from './useSending'

const RED = '#D64545'

/** A baby's profile, to change or to delete. */
export default function EditBaby({ route }: ScreenProps<{ baby: BabyRecord }>) {
  // What was opened stays, whatever the page's address says later.
  const [baby] = useState(route.params?.baby)
  return baby?.id ? <Profile baby={baby} /> : <MissingPage text={translate('宝宝信息无效')} />
}

function Profile({ baby }: { baby: BabyRecord }) {
  const { appState } = useStores()
  const [send, isSending] = useSending()
  const save = ({ birthday: day, ...fields }: BabyProfile) => {
    const birthday = day.format('YYYY-MM-DD')
    const change = () => editBaby(baby.id, { ...fields, birthday })
    return send(
      () =>
        day.isSame(baby.birthday, 'day')
          ? change()
          : changeBaby({ baby, birthday, name: fields.name }, change),
      {
        done: '保存成功',
        failed: '保存失败',
      },
    )
  }
  const remove = async () => {
    const isSure = await appState.ask({
      title: translate('删除宝宝'),
      text: translate('确定要删除该宝宝档案吗？删除后相关记录将无法恢复。'),
      yes: translate('DELETE'),
      yesColor: RED,
    })
    if (!isSure) return
    void send(() => changeBaby({ baby }, () => deleteBaby(baby.id)), { done: '删除成功', failed: '删除失败' })
  }
  return (
    <BabyForm baby={baby} isSending={isSending} onSave={save}>
      <QButton
        primary
        testId="DELETE_BABY"
        text={translate('删除宝宝')}
        disabled={isSending}
        style={{ marginHorizontal: 0, borderColor: RED }}
        textStyle={{ color: RED }}
        onPress={remove}
      />
    </BabyForm>
  )
}
