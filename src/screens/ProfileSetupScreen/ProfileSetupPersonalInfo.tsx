/*
 * Edits a draft of the user's profile and hands it on once the server has accepted it. The fields
 * start from the profile given at mounting and then live in local state. Pressing the button trims
 * and checks the draft, saves it and passes the same object to `onEmbeddedComplete`, which lets
 * the wizard turn the page. A failed save leaves the form as it is, ready for another try.
 */
import { useNavigation } from '@react-navigation/native'
import dayjs from 'dayjs'
import { useState } from 'react'
import { StyleSheet, TouchableOpacity, View } from 'react-native'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { useTask } from '@/components/hooks/useTask'
import { Card, Field, Row } from '@/components/rows/Card'
import { DayPicker } from '@/components/wheels/DayPicker'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { ProfileBody } from '@/services/account/types'
import { saveProfile } from '@/services/rest/account'
import { showServerMessage, Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { colours, FooterButton, styles as look } from './look'

interface Props {
  /** The profile as saved before. */
  initialProfile?: Partial<ProfileBody>
  /**
   * Called after a successful save, with the trimmed nickname, and not if the screen has lost
   * focus by then.
   */
  onEmbeddedComplete: (profile: ProfileBody) => void
}

/**
 * The saved identity is the position in this list plus 1: "妈妈" is 1 and "其他监护人" is 4. Reordering
 * the names or inserting one in the middle would change the meaning of identities already saved.
 */
const IDENTITIES: TextKey[] = ['妈妈', '爸爸', '祖父母', '其他监护人']

/** Asks about the user: name, relation to the baby, birthday. */
export function ProfileSetupPersonalInfo({ initialProfile, onEmbeddedComplete }: Props) {
  // `initialProfile` is read at mounting; a later change of the prop doesn't reach the fields.
  const [nickname, setNickname] = useState(initialProfile?.nickname ?? '')
  // Starts at the first identity, so there is always one chosen and the task below needs no check
  // for it.
  const [identity, setIdentity] = useState(initialProfile?.identity ?? 1)
  // Kept as "YYYY-MM-DD", the form that is saved, and shown with slashes: "1995-01-01" appears as
  // "1995/01/01". While it is empty the picker opens at 1 January 1995, but that day counts only
  // once it is picked. dayjs reads such a text as local time, whereas `new Date` would take it as
  // UTC and could land on the day before.
  const [birthday, setBirthday] = useState(initialProfile?.birthday ?? '')
  const [choosing, setChoosing] = useState(false)
  const navigation = useNavigation()

  const [next, isSaving] = useTask(async () => {
    const profile = { nickname: nickname.trim(), identity, birthday }
    // Tested after trimming, so a nickname of nothing but spaces is refused too.
    if (!profile.nickname) return Toast.error(translate('请输入您的称呼'))
    if (!birthday) return Toast.error(translate('请选择您的生日'))
    const answer = await saveProfile(profile)
    // Whoever left the screen during the request gets neither the next page nor an error message.
    if (!navigation.isFocused()) return
    if (answer.success) onEmbeddedComplete(profile)
    else showServerMessage(answer, '保存失败，请重试')
  })

  return (
    <>
      <KeyboardScrollView contentContainerStyle={look.content}>
        <Card>
          <Field
            label={translate('您的昵称')}
            value={nickname}
            onChangeText={setNickname}
            placeholder={translate('请输入您的称呼')}
            maxLength={20}
          />
          <Row
            label={translate('您的身份')}
            below={
              <View accessibilityRole="radiogroup" style={styles.chips}>
                {IDENTITIES.map((name, index) => {
                  // The list counts from 0, the identities from 1.
                  const chosen = identity === index + 1
                  return (
                    <TouchableOpacity
                      key={name}
                      accessibilityRole="radio"
                      aria-checked={chosen}
                      style={[styles.chip, chosen && styles.chosen]}
                      onPress={() => setIdentity(index + 1)}
                    >
                      <FontText style={[styles.chipText, chosen && styles.chosenText]}>
                        {translate(name)}
                      </FontText>
                    </TouchableOpacity>
                  )
                })}
              </View>
            }
          />
          <Row
            label={translate('您的生日')}
            value={birthday.replaceAll('-', '/')}
            onPress={() => setChoosing(true)}
          />
        </Card>
        <FontText style={styles.hint}>{translate('我们将根据您的信息提供个性化育儿建议')}</FontText>
      </KeyboardScrollView>
      <View style={look.footer}>
        <FooterButton text={translate('下一步')} disabled={isSaving} onPress={next} />
      </View>
      <DayPicker
        visible={choosing}
        title={translate('选择生日')}
        day={dayjs(birthday || '1995-01-01').toDate()}
        earliest={new Date(1900, 0, 1)}
        onPick={(day) => setBirthday(dayjs(day).format('YYYY-MM-DD'))}
        onClose={() => setChoosing(false)}
      />
    </>
  )
}

/**
 * The chips wrap on narrow screens or with long translations, and grow to fill the row they end up
 * in.
 */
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
