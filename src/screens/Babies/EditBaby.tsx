import { useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useLeave } from '@/components/hooks/useLeave'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { changeBaby } from '@/services/babies/changes'
import { deleteBaby, editBaby } from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import { useStores } from '@/stores/context'
import { actionColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BabyForm, type BabyProfile } from './BabyForm'
import { useSending } from './useSending'

const RED = '#D64545'

/** A baby's profile, to change or to delete. */
export default function EditBaby({ route }: ScreenProps<{ baby: BabyRecord }>) {
  // What was opened stays, whatever the page's address says later.
  const [baby] = useState(route.params?.baby)
  return baby?.id ? <Profile baby={baby} /> : <Unknown />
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

function Unknown() {
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  return (
    <View style={styles.place}>
      <PageBackgroundLayer />
      <FontText style={styles.text}>{translate('宝宝信息无效')}</FontText>
      <TouchableOpacity accessibilityRole="button" style={styles.back} onPress={leave}>
        <FontText style={styles.backText}>{translate('返回')}</FontText>
      </TouchableOpacity>
    </View>
  )
}

const sheet = QStyleSheet.create({
  place: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  back: { minWidth: 88, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  backText: { fontSize: 16, lineHeight: 24, color: actionColour },
})
