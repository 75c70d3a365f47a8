import dayjs from 'dayjs'
import { useState } from 'react'
import { StyleSheet, TouchableOpacity, View } from 'react-native'
import { DatePickerModal } from '@/components/DatePickerModal'
import { KeyboardScrollView } from '@/components/KeyboardScrollView'
import type { ProfileBody } from '@/services/account/types'
import { saveProfile } from '@/services/rest/account'
import { Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { Choice, colours, Field, FooterButton, styles as look, Row, SHEET_BUTTONS } from './look'
import { useSave } from './useSave'

interface Props {
  /** What was saved before. */
  initialProfile?: Partial<ProfileBody>
  onEmbeddedComplete: (profile: ProfileBody) => void
}

const IDENTITIES = ['妈妈', '爸爸', '祖父母', '其他监护人']

/** Who takes care of the baby. */
export function ProfileSetupPersonalInfo({ initialProfile, onEmbeddedComplete }: Props) {
  const [nickname, setNickname] = useState(initialProfile?.nickname ?? '')
  const [identity, setIdentity] = useState(initialProfile?.identity ?? 1)
  const [birthday, setBirthday] = useState(initialProfile?.birthday ?? '')
  const [choosing, setChoosing] = useState(false)
  const { saving, save } = useSave()

  function next() {
    const profile = { nickname: nickname.trim(), identity, birthday }
    if (!profile.nickname) return Toast.error('请输入您的称呼')
    if (!birthday) return Toast.error('请选择您的生日')
    void save(
      () => saveProfile(profile),
      () => onEmbeddedComplete(profile),
    )
  }

  return (
    <>
      <KeyboardScrollView contentContainerStyle={look.content}>
        <View style={look.card}>
          <Row label="您的昵称" first>
            <Field
              label="您的昵称"
              value={nickname}
              onChangeText={setNickname}
              placeholder="请输入您的称呼"
              maxLength={20}
            />
          </Row>
          <Row
            label="您的身份"
            below={
              <View accessibilityRole="radiogroup" style={styles.chips}>
                {IDENTITIES.map((name, index) => {
                  const chosen = identity === index + 1
                  return (
                    <TouchableOpacity
                      key={name}
                      accessibilityRole="radio"
                      aria-checked={chosen}
                      style={[styles.chip, chosen && styles.chosen]}
                      onPress={() => setIdentity(index + 1)}
                    >
                      <FontText style={[styles.chipText, chosen && styles.chosenText]}>{name}</FontText>
                    </TouchableOpacity>
                  )
                })}
              </View>
            }
          />
          <Row label="您的生日">
            <Choice
              label="您的生日"
              value={birthday.replaceAll('-', '/')}
              onPress={() => setChoosing(true)}
            />
          </Row>
        </View>
        <FontText style={styles.hint}>我们将根据您的信息提供个性化育儿建议</FontText>
      </KeyboardScrollView>
      <View style={look.footer}>
        <FooterButton text="下一步" disabled={saving} onPress={next} />
      </View>
      <DatePickerModal
        {...SHEET_BUTTONS}
        locale="zh"
        visible={choosing}
        title="选择生日"
        date={dayjs(birthday || '1995-01-01').toDate()}
        minimumDate={new Date(1900, 0, 1)}
        maximumDate={new Date()}
        onConfirm={(day) => {
          setBirthday(dayjs(day).format('YYYY-MM-DD'))
          setChoosing(false)
        }}
        onCancel={() => setChoosing(false)}
      />
    </>
  )
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingBottom: 12 },
  chip: {
    flexGrow: 1,
    height: 44,
    borderRadius: 22,
    paddingHorizontal: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.page,
  },
  chosen: { backgroundColor: colours.accent },
  chipText: { fontSize: 14, lineHeight: 20, color: colours.text },
  chosenText: { fontWeight: '600', color: '#fff' },
  hint: { marginTop: 16, fontSize: 13, lineHeight: 18, textAlign: 'center', color: colours.grey },
})
