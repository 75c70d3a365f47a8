import dayjs from 'dayjs'
import { useState } from 'react'
import { View } from 'react-native'
import { DatePickerModal } from '@/components/DatePickerModal'
import { KeyboardScrollView } from '@/components/KeyboardScrollView'
import { OptionPickerModal } from '@/components/OptionPickerModal'
import { resetToMain } from '@/services/account/profileSetupGate'
import { saveBaby } from '@/services/rest/account'
import { Toast } from '@/services/toast'
import { Choice, Field, FooterButton, styles as look, Row, SHEET_BUTTONS } from './look'
import { useSave } from './useSave'

const GENDERS = [
  { value: 1, label: '男孩' },
  { value: 2, label: '女孩' },
]

/** The number that a text begins with, unless it measures nothing. */
function measure(text: string) {
  const number = Number.parseFloat(text.replace(',', '.'))
  return number > 0 ? number : undefined
}

/** The first baby, born or expected. */
export function ProfileSetupBabyInfo({ embeddedMode = 'born' }: { embeddedMode?: 'born' | 'pregnant' }) {
  const born = embeddedMode === 'born'
  const [name, setName] = useState('')
  const [gender, setGender] = useState<number>()
  const [day, setDay] = useState('')
  const [height, setHeight] = useState('')
  const [weight, setWeight] = useState('')
  const [open, setOpen] = useState<'day' | 'gender'>()
  const { saving, save } = useSave()
  const close = () => setOpen(undefined)

  function finish() {
    const baby = { name: name.trim(), birthday: day }
    if (!baby.name) return Toast.error('请输入宝宝姓名')
    if (!day) return Toast.error(born ? '请选择宝宝生日' : '请选择预产期')
    if (born && !gender) return Toast.error('请选择宝宝性别')
    const measures = { gender, height: measure(height), weight: measure(weight) }
    void save(() => saveBaby(born ? { ...baby, ...measures } : baby), resetToMain)
  }

  const today = new Date()
  const dayLabel = born ? '宝宝生日' : '预产期'
  return (
    <>
      <KeyboardScrollView contentContainerStyle={look.content}>
        <View style={look.card}>
          <Row label="宝宝姓名/昵称" first>
            <Field
              label="宝宝姓名/昵称"
              value={name}
              onChangeText={setName}
              placeholder="请输入"
              maxLength={20}
            />
          </Row>
          {born && (
            <Row label="宝宝性别">
              <Choice
                label="宝宝性别"
                value={GENDERS.find(({ value }) => value === gender)?.label ?? ''}
                placeholder="请选择"
                onPress={() => setOpen('gender')}
              />
            </Row>
          )}
          <Row label={dayLabel}>
            <Choice label={dayLabel} value={day} placeholder="请选择" onPress={() => setOpen('day')} />
          </Row>
          {born && (
            <>
              <Row label="出生身高 (cm)">
                <Field label="出生身高" value={height} onChangeText={setHeight} keyboardType="decimal-pad" />
              </Row>
              <Row label="出生体重 (kg)">
                <Field label="出生体重" value={weight} onChangeText={setWeight} keyboardType="decimal-pad" />
              </Row>
            </>
          )}
        </View>
      </KeyboardScrollView>
      <View style={look.footer}>
        <FooterButton text="完成并开启" disabled={saving} onPress={finish} />
      </View>
      <DatePickerModal
        {...SHEET_BUTTONS}
        locale="zh"
        visible={open === 'day'}
        title={`选择${dayLabel}`}
        date={day ? dayjs(day).toDate() : today}
        minimumDate={born ? new Date(1990, 0, 1) : today}
        maximumDate={born ? today : new Date(today.getFullYear() + 2, today.getMonth(), today.getDate())}
        onConfirm={(chosen) => {
          setDay(dayjs(chosen).format('YYYY-MM-DD'))
          close()
        }}
        onCancel={close}
      />
      <OptionPickerModal
        {...SHEET_BUTTONS}
        visible={open === 'gender'}
        title="选择性别"
        options={GENDERS}
        selectedValue={gender}
        onConfirm={(chosen) => {
          setGender(chosen)
          close()
        }}
        onCancel={close}
      />
    </>
  )
}
