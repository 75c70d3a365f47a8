import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { type ReactNode, useCallback, useState } from 'react'
import { Image, ScrollView, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { BirthdayBottomDatePicker } from '@/components/BirthdayBottomDatePicker'
import { DialogModal } from '@/components/DialogModal'
import { ListRow } from '@/components/ListRow'
import { UserAvatar } from '@/components/UserAvatar'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { ScreenProps } from '@/navigation/screenProps'
import type { UserInfo } from '@/services/account/types'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { logout } from '@/stores/session'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { birthdayWheels, identityText, maskedPhone } from './profileTexts'
import { useWechatBinding } from './useWechatBinding'

/** The profile of the person who is logged in, and the way out. */
const Account = observer(function Account({ navigation }: ScreenProps) {
  const { userState, language, appState } = useStores()
  const styles = sheet.useDynamicStyle()
  const { width } = useWindowDimensions()
  const wechat = useWechatBinding()
  const [asking, setAsking] = useState<'logout' | 'unbind'>()
  const [isPicking, setPicking] = useState(false)
  const { userInfo } = userState
  const { avatar, nickname, identity, birthday, mobile, openid } = userInfo

  useFocusEffect(useCallback(() => void userState.getUserInfo(), [userState]))

  function save(changes: Partial<UserInfo>) {
    Toast.loading('')
    void userState.changeUserInfo({ ...changes, lang: language.key }, Toast.hide, () => {
      Toast.hide()
      Toast.error(translate('EDIT_USER_DATA_FAIL'))
    })
  }

  const row = (key: string, value: ReactNode, onPress: () => void, isLast = false) => (
    <ListRow {...testID(key)} arrow noBorderBottom={isLast} extra={value} onPress={onPress}>
      <FontText style={styles.label}>{translate(key)}</FontText>
    </ListRow>
  )
  // A long name is cut; otherwise it would push its label aside.
  const value = (shown: string) => (
    <FontText numberOfLines={1} style={[styles.value, { maxWidth: width * 0.4 }]}>
      {shown}
    </FontText>
  )
  const close = () => setAsking(undefined)
  const question = (kind: typeof asking, title: string, content: string, confirm: () => void) => (
    <DialogModal
      visible={asking === kind}
      title={translate(title)}
      content={translate(content)}
      buttons={[
        { text: translate('CANCEL'), onClick: close },
        {
          text: translate('CONFIRM'),
          color: DynamicColors.tintColor.value,
          onClick: () => {
            close()
            confirm()
          },
        },
      ]}
    />
  )

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <FontText style={styles.section}>{translate('PROFILE_SECTION_BASIC')}</FontText>
      <View style={styles.card}>
        {row('AVATAR', <UserAvatar source={avatar} style={styles.avatar} />, () =>
          appState.showImagePicker(({ url }) => url && save({ avatar: url })),
        )}
        {row('NICK_NAME', value(nickname || translate('NOT_SET')), () =>
          navigation.navigate('ChangeNickname'),
        )}
        {row('PROFILE_IDENTITY', value(identityText(identity, translate)), () =>
          navigation.navigate('ChangeIdentity'),
        )}
        {row('PROFILE_BIRTHDAY', value(birthday || translate('NOT_SET')), () => setPicking(true), true)}
      </View>
      <FontText style={styles.section}>{translate('PROFILE_SECTION_ACCOUNT')}</FontText>
      <View style={styles.card}>
        {row(
          'PHONE_NUMBER',
          value(mobile ? maskedPhone(mobile) : translate('NO_BIND')),
          () => navigation.navigate('ChangePhone', { type: 'phone' }),
          !wechat.offered,
        )}
        {wechat.offered &&
          row(
            'WECHAT',
            value(translate(openid ? 'PROFILE_WECHAT_BOUND' : 'NO_BIND')),
            openid ? () => setAsking('unbind') : wechat.bind,
            true,
          )}
      </View>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('LOG_OUT')}
        style={[styles.card, styles.button, styles.logOut]}
        onPress={() => setAsking('logout')}
      >
        <Image source={require('@/assets/images/my/log_out.png')} style={styles.icon} />
        <FontText fontFamily="SHM" style={styles.logOutText}>
          {translate('LOG_OUT')}
        </FontText>
      </TouchableOpacity>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('CANCELLATION_OF_ACCONUT')}
        style={styles.button}
        onPress={() => navigation.navigate('DestructionAccount')}
      >
        <FontText style={styles.leave}>{translate('CANCELLATION_OF_ACCONUT')}</FontText>
      </TouchableOpacity>
      <FontText style={styles.warning}>{translate('PROFILE_LOGOUT_WARNING')}</FontText>

      <BirthdayBottomDatePicker
        visible={isPicking}
        title={translate('PROFILE_BIRTHDAY')}
        value={birthdayWheels(userInfo)}
        onClose={() => setPicking(false)}
        onConfirm={(day) => {
          setPicking(false)
          save({ birthday: day.join('-') })
        }}
      />
      {question('unbind', 'REMOVE_BIND', 'REMOVA_BIND_WECHAT_TIP', wechat.unbind)}
      {question('logout', 'TIPS', 'LOGOUT_TIPS', () => void logout())}
    </ScrollView>
  )
})

export default Object.assign(Account, {
  navigationOptions: () => ({ title: translate('PROFILE_PERSONAL_TITLE') }),
})

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  content: { padding: 16, paddingBottom: 40 },
  section: {
    marginTop: 8,
    marginBottom: 8,
    marginLeft: 8,
    fontSize: 13,
    lineHeight: 20,
    color: DynamicColors.normalTextGaryColor,
  },
  card: {
    marginBottom: 12,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  avatar: { width: 40, height: 40, borderRadius: 20, marginVertical: -7 },
  label: { flexShrink: 1, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  value: { fontSize: 15, lineHeight: 22, color: DynamicColors.normalTextGaryColor },
  button: { minHeight: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  logOut: { minHeight: 56, marginTop: 12, marginBottom: 8 },
  icon: { width: 22, height: 22, tintColor: DynamicColors.tintColor },
  logOutText: { fontSize: 16, lineHeight: 24, color: DynamicColors.tintColor },
  leave: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  warning: {
    paddingHorizontal: 16,
    fontSize: 12,
    lineHeight: 18,
    textAlign: 'center',
    color: DynamicColors.normalTextGaryColor,
  },
})
