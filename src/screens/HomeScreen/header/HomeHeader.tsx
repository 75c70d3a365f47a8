/*
 * Draws the bar at the top of the home screen and starts what its controls lead to. The home's
 * name opens HomeSheet, the bell opens the notifications, and the plus menu adds a device or scans
 * a code. These actions go through withAccount, which looks at the log-in state at the moment of
 * the tap. Adding a device waits for the menu to close and then runs the guard, whose alerts are
 * drawn at the end of the header.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { PopoverMenuCard } from '@/components/layers/PopoverMenuCard'
import { AfterFrame } from '@/components/loading/AfterFrame'
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaDefaultName, getFirstAreaSupport } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { AddDeviceAlerts, useAddDeviceGuard } from '@/screens/HomeScreen/AddDeviceGuard'
import { getHomeName, getShareSubName } from '@/services/homes/names'
import { goToLoginPage, navigation } from '@/services/navigation'
import { StatisticsUtil } from '@/services/statistics'
import { useStore } from '@/stores/context'
import { scan } from '@/stores/scannedCodes/qrDispatcher'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { HomeIcon } from './HomeIcon'
import { HomeSheet } from './HomeSheet'

/**
 * Height of the bar without the safe area above it, which the header adds as padding.
 */
export const barHeight = 60
/** Milliseconds until the menu has closed: only then a dialog or a page can open. */
const MENU_CLOSING = 300

/**
 * Nothing waits for the event to be posted, so counting doesn't hold up the action.
 */
const count = (select: string) =>
  void StatisticsUtil.postCalculateEvent({ id: 'AddIconClickCount', extra: { select } })

/** Without an account, every control of the header opens the log-in page instead. */
const withAccount = (action: () => void) => () => (isLoggedIn() ? action() : goToLoginPage())

/** The home's name, which opens the list of homes, the bell for messages, and the menu to add something. */
export const HomeHeader = observer(function HomeHeader() {
  const stores = useStore()
  const { homes, messages } = stores
  const styles = sheet.useDynamicStyle()
  const { top } = useSafeAreaInsets()
  // The same guard object has to go to AddDeviceAlerts below, so that what run brings up can be
  // shown.
  const guard = useAddDeviceGuard('HomeRight')
  // Whether the sheet with the homes is open.
  const [isChoosing, setChoosing] = useState(false)
  // The pending start of adding a device. A ref is enough, since nothing on the screen depends on
  // it.
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Without this, leaving the screen within the 300 ms would still start the guard.
  useEffect(() => () => clearTimeout(timer.current), [])

  // Undefined until the list contains the current home. The bar then shows the default name and
  // the icon of an own home, and no sharer.
  const home = homes.data.find(({ id }) => id === homes.current)
  const sharer = home && getShareSubName(home)
  // Tells whether homes can be chosen at all. If not, the arrow and the sheet are left out.
  const hasHomes = getFirstAreaSupport()
  const addDevice = () => {
    // A second tap within the delay replaces the first, so the guard runs once.
    clearTimeout(timer.current)
    timer.current = setTimeout(guard.run, MENU_CLOSING)
    // Counted at the tap, before the guard has run, so the number tells how often the entry was
    // chosen and not how many devices were added.
    count('AddDevice')
  }
  const scanCode = () => {
    void scan({ stores, from: 'HomeNavRight' })
    count('ScanQRCode')
  }
  // Where homes can't be chosen, a tap on the name sets isChoosing to false again and so does
  // nothing; an activeOpacity of 1 then keeps the name from dimming. Without an account it does
  // dim, because the tap leads to the log-in page.
  return (
    <View style={{ paddingTop: top }}>
      <View style={styles.bar}>
        <TouchableOpacity
          {...testID('HOME_NAME')}
          accessibilityRole="button"
          activeOpacity={hasHomes || !isLoggedIn() ? 0.6 : 1}
          style={styles.home}
          onPress={withAccount(() => setChoosing(hasHomes))}
        >
          <HomeIcon home={home} />
          <View style={styles.texts}>
            <FontText fontFamily="SHB" numberOfLines={1} style={styles.name}>
              {(home && getHomeName(home)) || getFirstAreaDefaultName()}
            </FontText>
            {!!sharer && (
              <FontText numberOfLines={1} style={styles.sharer}>
                {sharer}
              </FontText>
            )}
          </View>
          {hasHomes && <Picture source={require('@/assets/images/arrow_down.png')} style={styles.arrow} />}
        </TouchableOpacity>
        <TouchableOpacity
          {...testID('MESSAGES')}
          accessibilityRole="button"
          accessibilityLabel={translate('NOTIFICATION')}
          style={styles.button}
          onPress={withAccount(() => navigation.navigate('NotificationList'))}
        >
          <Picture source={require('@/assets/images/home/home_icon_notification.png')} style={styles.bell} />
          {messages.haveUnreadMessage && <View testID="UNREAD" style={styles.dot} />}
        </TouchableOpacity>
        <PopoverMenuCard
          testId="ADD_BUTTON"
          label={translate('TO_ADD')}
          items={[
            {
              title: translate('ADD_DEVICE'),
              icon: require('@/assets/images/home/home_icon_add_device.png'),
              onPress: withAccount(addDevice),
            },
            {
              title: translate('扫一扫'),
              icon: require('@/assets/images/home/home_icon_scan.png'),
              onPress: withAccount(scanCode),
            },
          ]}
        >
          <Picture source={require('@/assets/images/home/home_icon_add.png')} style={styles.plus} />
        </PopoverMenuCard>
      </View>
      <AfterFrame>
        {hasHomes && <HomeSheet visible={isChoosing} onClose={() => setChoosing(false)} />}
      </AfterFrame>
      <AddDeviceAlerts guard={guard} />
    </View>
  )
})

/**
 * Shared by the arrow, the bell and the plus, so that the icons take the title's colour.
 */
const tinted = { tintColor: DynamicColors.titleTextColor }
/**
 * The dot lies on the bell's upper right corner. Centred in a button of 44, the bell of 16 by 20
 * spans 14 to 30 across and starts 12 down; the dot spans 26 to 31 and starts at 12 too. A change
 * to the bell's size needs new offsets here.
 */
const sheet = QStyleSheet.create({
  bar: { height: barHeight, flexDirection: 'row', alignItems: 'center', paddingLeft: 24, paddingRight: 10 },
  home: { flex: 1, minWidth: 0, height: barHeight, flexDirection: 'row', alignItems: 'center' },
  texts: { flexShrink: 1, minWidth: 0 },
  name: { fontSize: 20, lineHeight: 28, color: DynamicColors.titleTextColor },
  sharer: { fontSize: 11, lineHeight: 14, color: DynamicColors.subTitleTextColor },
  arrow: { ...tinted, width: 12, height: 12, marginLeft: 6 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  bell: { ...tinted, width: 16, height: 20 },
  dot: {
    position: 'absolute',
    top: 12,
    right: 13,
    width: 5,
    height: 5,
    borderRadius: 2.5,
    backgroundColor: tavemiTheme.ERROR_COLOR,
  },
  plus: { ...tinted, width: 19, height: 19 },
})
