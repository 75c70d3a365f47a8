/*
 * Collects the baby's details in local state, checks them, saves them on the server and then
 * leaves the wizard. One form serves both modes: for a pregnancy it hides gender, height and
 * weight, and the day asked for is the due date instead of the birthday. The two pickers sit
 * outside the scroll view and write their choice back into the same state. What was typed is lost
 * when the wizard goes back, since it unmounts this page.
 */
import { useNavigation } from '@react-navigation/native'
import dayjs from 'dayjs'
import { useState } from 'react'
import { View } from 'react-native'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { useTask } from '@/components/hooks/useTask'
import { Card, Field, Row } from '@/components/rows/Card'
import { DayPicker } from '@/components/wheels/DayPicker'
import { OptionPickerModal } from '@/components/wheels/OptionPickerModal'
import { type TextKey, translate } from '@/config/i18n/translate'
import { readNumber } from '@/config/utils/typedNumber'
import { resetToMain } from '@/services/account/profileSetupGate'
import { saveBaby } from '@/services/rest/account'
import { showServerMessage, Toast } from '@/services/toast'
import { FooterButton, styles as look } from './look'

/**
 * `value` is what gets saved; the label is translated at render time.
 */
const GENDERS: { value: number; label: TextKey }[] = [
  { value: 1, label: '男孩' },
  { value: 2, label: '女孩' },
]

/** The typed number; undefined for 0 or none. */
function measure(text: string) {
  // A missing number becomes 0, and the comparison below then turns 0, negative numbers and NaN
  // alike into undefined.
  const number = readNumber(text) ?? 0
  return number > 0 ? number : undefined
}

/** Asks about the first baby, born or expected. */
export function ProfileSetupBabyInfo({ embeddedMode = 'born' }: { embeddedMode?: 'born' | 'pregnant' }) {
  const born = embeddedMode === 'born'
  const [name, setName] = useState('')
  const [gender, setGender] = useState<number>()
  const [day, setDay] = useState('')
  const [height, setHeight] = useState('')
  const [weight, setWeight] = useState('')
  // One state for both pickers, so they can't be open together.
  const [open, setOpen] = useState<'day' | 'gender'>()
  const navigation = useNavigation()
  const close = () => setOpen(undefined)

  // The first failed check shows its message and ends the task before anything is sent. Height and
  // weight have no check, so they may stay empty.
  const [finish, isSaving] = useTask(async () => {
    // In pregnant mode `birthday` carries the due date.
    const baby = { name: name.trim(), birthday: day }
    if (!baby.name) return Toast.error(translate('请输入宝宝姓名'))
    if (!day) return Toast.error(translate(born ? '请选择宝宝生日' : '请选择预产期'))
    if (born && !gender) return Toast.error(translate('请选择宝宝性别'))
    const measures = { gender, height: measure(height), weight: measure(weight) }
    // The measures are left out for a pregnancy, even as undefined keys.
    const answer = await saveBaby(born ? { ...baby, ...measures } : baby)
    // The user may have left while the request ran; then neither the reset nor an error message
    // should disturb the screen they are on now.
    if (!navigation.isFocused()) return
    if (answer.success) resetToMain()
    else showServerMessage(answer, '保存失败，请重试')
  })

  // Bounds the day picker: a birthday runs from 1990 to today, a due date from today to the same
  // date two years on. From 10 May 2024 that is 10 May 2026; from 29 February 2024, Date rolls
  // over to 1 March 2026.
  const today = new Date()
  const genders = GENDERS.map(({ value, label }) => ({ value, label: translate(label) }))
  return (
    <>
      <KeyboardScrollView contentContainerStyle={look.content}>
        <Card>
          <Field
            label={translate('宝宝姓名/昵称')}
            value={name}
            onChangeText={setName}
            placeholder={translate('请输入')}
            maxLength={20}
          />
          {born && (
            <Row
              label={translate('宝宝性别')}
              value={genders.find(({ value }) => value === gender)?.label}
              placeholder={translate('请选择')}
              onPress={() => setOpen('gender')}
            />
          )}
          <Row
            label={translate(born ? '宝宝生日' : '预产期')}
            value={day}
            placeholder={translate('请选择')}
            onPress={() => setOpen('day')}
          />
          {born && (
            <Field
              label={translate('出生身高 (cm)')}
              value={height}
              onChangeText={setHeight}
              keyboardType="decimal-pad"
            />
          )}
          {born && (
            <Field
              label={translate('出生体重 (kg)')}
              value={weight}
              onChangeText={setWeight}
              keyboardType="decimal-pad"
            />
          )}
        </Card>
      </KeyboardScrollView>
      <View style={look.footer}>
        <FooterButton text={translate('完成并开启')} disabled={isSaving} onPress={finish} />
      </View>
      <DayPicker
        visible={open === 'day'}
        title={translate(born ? '选择宝宝生日' : '选择预产期')}
        day={day ? dayjs(day).toDate() : today}
        earliest={born ? new Date(1990, 0, 1) : today}
        latest={born ? today : new Date(today.getFullYear() + 2, today.getMonth(), today.getDate())}
        onPick={(chosen) => setDay(dayjs(chosen).format('YYYY-MM-DD'))}
        onClose={close}
      />
      <OptionPickerModal
        confirmText={translate('CONFIRM')}
        visible={open === 'gender'}
        title={translate('选择性别')}
        options={genders}
        selectedValue={gender}
        onConfirm={(chosen) => {
          // Confirming has to close this picker explicitly, while the day picker's `onPick` just
          // stores the day.
          setGender(chosen)
          close()
        }}
        onCancel={close}
      />
    </>
  )
}
