/*
 * Lists the user's profile in cards, where a tap on a row opens an edit page, the image picker,
 * the birthday wheels or the WeChat binding. The values come straight from the store's `userInfo`,
 * which is asked for again whenever the page gets the focus. The avatar and the birthday are saved
 * from here through `save`; the nickname, the identity and the phone number have pages of their
 * own. Logging out needs a confirmation first, while deleting the account leads to a separate
 * page.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useState } from 'react'
import { Image, TouchableOpacity } from 'react-native'
import { UserAvatar } from '@/components/pictures/UserAvatar'
import { Card, CardPage, Row, type RowProps } from '@/components/rows/Card'
import { BirthdayBottomDatePicker } from '@/components/wheels/BottomDatePicker'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { UserInfo } from '@/services/account/types'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { logout } from '@/stores/session'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { hasProfile } from './hasProfile'
import { birthdayWheels, identityText, maskedPhone } from './profileTexts'
import { useWechatBinding } from './useWechatBinding'

/**
 * One text key gives both the test ID and the label. The other props are spread last, so a caller
 * can replace either.
 */
const Entry = ({ name, ...props }: Omit<RowProps, 'label'> & { name: TextKey }) => (
  <Row {...testID(name)} label={translate(name)} {...props} />
)

/** The user's profile, and buttons to log out and to delete the account. */
const Account = observer(function Account({ navigation }: ScreenProps) {
  const { userState, language, appState } = useStore()
  const styles = sheet.useDynamicStyle()
  const wechat = useWechatBinding()
  // Opened only once `hasProfile` has resolved to true, since the wheels take their starting value
  // from `userInfo`.
  const [isPicking, setPicking] = useState(false)
  // Read from the store during the render and not copied into state, so the observer redraws when
  // the profile changes.
  const { userInfo } = userState
  const { avatar, nickname, identity, birthday, mobile, openid } = userInfo
  /** Empty until the profile has loaded: only then a field can be called "not set". */
  const whenKnown = (text: string) => (userState.isKnown ? text : '')

  // Runs on each return as well, for example from the nickname page. `useCallback` keeps it from
  // running at every render, and `void` hides the promise, because an effect may return only a
  // cleanup function.
  useFocusEffect(useCallback(() => void userState.getUserInfo(), [userState]))

  // Sends just the changed fields, together with the app's language. The page sets no value of its
  // own beforehand, so a refused change needs nothing undone here, only the message.
  async function save(changes: Partial<UserInfo>) {
    const answer = await whileLoading(userState.changeUserInfo({ ...changes, lang: language.key }))
    if (!answer.success) showRefusal(answer, 'EDIT_USER_DATA_FAIL')
  }

  const askToLogOut = async () => {
    // A declined question ends here, with the session untouched.
    if (await appState.ask({ title: translate('TIPS'), text: translate('LOGOUT_TIPS') })) void logout()
  }

  return (
    <CardPage>
      <Card title={translate('PROFILE_SECTION_BASIC')}>
        <Entry
          name="AVATAR"
          onPress={() => appState.showImagePicker(({ url }) => url && void save({ avatar: url }))}
        >
          <UserAvatar source={avatar} style={styles.avatar} />
        </Entry>
        <Entry
          name="NICK_NAME"
          value={nickname || whenKnown(translate('NOT_SET'))}
          onPress={() => navigation.navigate('ChangeNickname')}
        />
        <Entry
          name="PROFILE_IDENTITY"
          value={whenKnown(identityText(identity))}
          onPress={() => navigation.navigate('ChangeIdentity')}
        />
        <Entry
          name="PROFILE_BIRTHDAY"
          value={birthday || whenKnown(translate('NOT_SET'))}
          onPress={async () => (await hasProfile(userState)) && setPicking(true)}
        />
      </Card>
      <Card title={translate('PROFILE_SECTION_ACCOUNT')}>
        <Entry
          name="PHONE_NUMBER"
          value={mobile ? maskedPhone(mobile) : whenKnown(translate('NO_BIND'))}
          onPress={() => navigation.navigate('ChangePhone', { type: 'phone' })}
        />
        {wechat.offered && (
          <Entry
            name="WECHAT"
            value={whenKnown(translate(openid ? 'PROFILE_WECHAT_BOUND' : 'NO_BIND'))}
            onPress={wechat.change}
          />
        )}
      </Card>
      <Card style={styles.logOut}>
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('LOG_OUT')}
          style={styles.button}
          onPress={askToLogOut}
        >
          <Image source={require('@/assets/images/my/log_out.png')} style={styles.icon} />
          <FontText fontFamily="SHM" style={styles.logOutText}>
            {translate('LOG_OUT')}
          </FontText>
        </TouchableOpacity>
      </Card>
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
          // Closes the wheels before the request starts, so they don't stay open while it runs or
          // if it is refused.
          setPicking(false)
          // The parts are joined as they come, without padding: '1990', '05' and '17' give
          // '1990-05-17', but 1990, 5 and 7 would give '1990-5-7'.
          void save({ birthday: day.join('-') })
        }}
      />
    </CardPage>
  )
})

/**
 * Exported without `withProfile`, unlike the edit pages for nickname, gender or password. It can
 * therefore render before the profile has loaded, which is why missing values go through
 * `whenKnown`.
 */
export default Account

/**
 * `tintColor` paints the log-out picture in the theme's colour, the same as the text beside it.
 * `button` serves both logging out and deleting the account.
 */
const sheet = QStyleSheet.create({
  avatar: { width: 40, height: 40, borderRadius: 20 },
  logOut: { marginTop: 12 },
  button: { minHeight: 56, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  icon: { width: 22, height: 22, tintColor: DynamicColors.tintColor },
  logOutText: { fontSize: 16, lineHeight: 24, color: DynamicColors.tintColor },
  leave: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  warning: {
    paddingHorizontal: 16,
    fontSize: 12,
    lineHeight: 18,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
