import { useState } from 'react'
import { View } from 'react-native'
import { KeyboardScrollView } from '@/components/KeyboardScrollView'
import { WheelSheet } from '@/components/WheelSheet'
import { resetToMain } from '@/services/account/profileSetupGate'
import { saveBaby } from '@/services/rest/account'
import { Toast } from '@/services/toast'
import { DaySheet, dayOf } from './DaySheet'
import { Choice, Field, FooterButton, styles as look, Row } from './look'
import { useSave } from './useSave'

const GENDERS = ['男孩', '女孩']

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
                value={gender ? GENDERS[gender - 1] : ''}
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
      <DaySheet
        visible={open === 'day'}
        title={`选择${dayLabel}`}
        value={day || dayOf(today)}
        first={born ? new Date(1990, 0, 1) : today}
        last={born ? today : new Date(today.getFullYear() + 2, today.getMonth(), today.getDate())}
        onConfirm={(chosen) => {
          setDay(chosen)
          close()
        }}
        onClose={close}
      />
      <WheelSheet
        visible={open === 'gender'}
        hasBar
        buttons={['取消', '确定']}
        title="选择性别"
        height={230}
        value={[GENDERS[(gender ?? 1) - 1]]}
        columns={() => [GENDERS]}
        onConfirm={([chosen]) => {
          setGender(GENDERS.indexOf(chosen) + 1)
          close()
        }}
        onClose={close}
      />
    </>
  )
}
