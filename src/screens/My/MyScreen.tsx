/*
 * Draws the user's own tab: a header with name and picture above cards of links to other pages.
 * The links come from the cards table, and each tap goes through open, which either navigates or
 * sends a guest to the log-in page. On every focus the page refreshes the profile and, where the
 * app has a notification centre, the messages. The results arrive through the stores, which the
 * observer follows, so nothing loaded is kept in local state.
 */
import { useFocusEffect } from '@react-navigation/native'
import { LinearGradient } from 'expo-linear-gradient'
import { observer } from 'mobx-react'
import { useCallback } from 'react'
import { Image, type ImageSourcePropType, ScrollView, TouchableOpacity, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { UserAvatar } from '@/components/pictures/UserAvatar'
import { Card, Row } from '@/components/rows/Card'
import { isLoggedIn } from '@/config/globals'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getSupportNotificationCenter } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { RouteName } from '@/services/navigation'
import { goToLoginPage } from '@/services/navigation'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { useDarkMode } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { drakColors } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'

/**
 * One row of a card. The text key also serves as the row's test ID and the route as its React key,
 * so a route may appear only once within a card.
 */
interface Entry {
  text: TextKey
  icon: ImageSourcePropType
  route: RouteName
  params?: object
  /** Can be opened without an account. */
  open?: boolean
}

/**
 * Each inner array becomes one card, keyed by the route of its first row. A card therefore needs
 * at least one row, and no two cards may start with the same route.
 */
const cards: Entry[][] = [
  [
    {
      text: 'MY_SCREEN_FAMILY_MANAGE',
      icon: require('@/assets/images/my/homes.png'),
      route: 'HomeManager',
      params: { type: 'userInfo' },
    },
    {
      text: 'MY_SCREEN_DEVICE_MANAGE',
      icon: require('@/assets/images/my/devices.png'),
      route: 'DeviceManagement',
    },
  ],
  [
    { text: 'MY_SCREEN_MORE_SETTINGS', icon: require('@/assets/images/my/settings.png'), route: 'More' },
    { text: 'MY_SCREEN_USAGE_TIPS', icon: require('@/assets/images/my/help.png'), route: 'HelpCenter' },
    { text: 'ABOUT_US', icon: require('@/assets/images/my/about.png'), route: 'About', open: true },
  ],
]

/**
 * Each list has three colors to match the three locations given to LinearGradient; a color added
 * to one list needs a location and a color in the other.
 */
const BACKGROUND = ['#ECFAFF', '#F2F8FA', '#F4F7F7'] as const
const DARK_BACKGROUND = ['#0d1a1f', '#06090b', drakColors.screenBackground] as const

/** The last tab: the user's profile, homes and appliances, settings and help. */
const MyScreen = observer(function MyScreen({ navigation }: ScreenProps) {
  const { userState, messages, upgrade } = useStore()
  const styles = sheet.useDynamicStyle()
  const { top } = useSafeAreaInsets()
  const background = useDarkMode() ? DARK_BACKGROUND : BACKGROUND
  // Read during rendering, so the observer draws the header again when a new nickname or avatar
  // arrives.
  const { nickname, avatar } = userState.userInfo

  // Tied to focus and not to mounting, so returning from a page such as Account loads the profile
  // again. The callback must keep its identity: a new one on each render would run the effect
  // again, and a render caused by the loaded profile could start the next load.
  useFocusEffect(
    useCallback(() => {
      // Comes before the log-in check because guests see this page too. The requests below it are
      // for logged-in users only.
      DarkStatusBar.setBarStyle('dark-content')
      if (!isLoggedIn()) return
      void userState.getUserInfo()
      if (getSupportNotificationCenter()) void messages.getMessages()
    }, [userState, messages]),
  )

  // The log-in state is read at the moment of the tap. For a guest, About opens because its entry
  // is marked open, while More leads to the log-in page. The header passes no such mark, so it
  // leads there too.
  const open = ({ route, params, open: isOpen }: Pick<Entry, 'route' | 'params' | 'open'>) =>
    isLoggedIn() || isOpen ? navigation.navigate(route, params) : goToLoginPage()

  // The name line tells three cases apart: the nickname if there is one, the "not set" text if the
  // loaded profile has none, and a single space while the profile is still unknown. The space
  // keeps the line's height, so the header doesn't jump or briefly claim that the name is missing.
  // The dot for a newer version belongs to the More row alone.
  return (
    <LinearGradient colors={background} locations={[0.09, 0.26, 0.66]} style={styles.page}>
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + 28 }]}>
        <TouchableOpacity
          accessibilityRole="button"
          {...testID('ACCOUNT')}
          style={styles.person}
          onPress={() => open({ route: 'Account' })}
        >
          <View style={styles.names}>
            {!isLoggedIn() ? (
              <FontText fontFamily="SHB" style={styles.name}>
                {translate('LOGIN')}
              </FontText>
            ) : (
              <>
                <View style={styles.nameLine}>
                  <FontText fontFamily="SHB" numberOfLines={1} style={styles.name}>
                    {nickname || (userState.isKnown ? translate('NOT_SET') : ' ')}
                  </FontText>
                  <FontText style={styles.more}>›</FontText>
                </View>
                <FontText style={styles.hint}>{`${translate('修改个人信息')} >`}</FontText>
              </>
            )}
          </View>
          <UserAvatar source={avatar} style={styles.avatar} />
        </TouchableOpacity>
        {cards.map((rows) => (
          <Card key={rows[0].route}>
            {rows.map((row) => (
              <Row
                key={row.route}
                {...testID(row.text)}
                icon={<Image source={row.icon} style={styles.icon} />}
                label={translate(row.text)}
                onPress={() => open(row)}
              >
                {row.route === 'More' && upgrade.isNeedUpgrade && (
                  <View {...testID('NEWER_VERSION')} style={styles.news} />
                )}
              </Row>
            ))}
          </Card>
        ))}
      </ScrollView>
    </LinearGradient>
  )
})

export default Object.assign(MyScreen, {
  /** A tab has no way back. */
  pageCanGoBack: () => false,
})

/**
 * The zero minimum width and the shrinking name let a long nickname be cut to one line without
 * pushing out the arrow or the avatar. Both round shapes have a radius of half their size, 32 of
 * 64 and 4 of 8.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1 },
  content: { padding: spacing.side, gap: spacing.gap },
  person: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: spacing.headingInset,
    marginBottom: 12,
  },
  names: { flex: 1, minWidth: 0, gap: 4 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1, fontSize: 24, lineHeight: 34, color: DynamicColors.titleTextColor },
  more: { fontSize: 24, lineHeight: 30, color: DynamicColors.subTitleTextColor },
  hint: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  avatar: { width: 64, height: 64, borderRadius: 32 },
  news: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#FF4D4F' },
  icon: { width: 24, height: 24, tintColor: DynamicColors.tintColor },
})
