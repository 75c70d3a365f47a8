/*
 * Shows one card for location and one for Bluetooth or nearby devices, and moves on to the search
 * when both are granted. A check reads both statuses when the page opens, when the app comes back
 * to the foreground and after a request; it updates the cards, closes an outdated dialog and
 * navigates. A tap on a card asks the system the first time. Later taps, or a blocked permission,
 * lead to the phone's settings, either directly or through the explaining dialog.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { Image, type ImageSourcePropType, Platform, useWindowDimensions, View } from 'react-native'
import { useForeground } from '@/components/hooks/useForeground'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { DialogModal } from '@/components/layers/DialogModal'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { PermissionStatus } from '@/platform/permissions/types'
import type { ScreenProps } from '@/screens/screenProps'
import {
  blePermissionKey,
  getPermissionStatus,
  type PermissionKey,
  requestAuthorization,
} from '@/services/permissions/status'
import { openAppSettings } from '@/services/serviceManager'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { PermissionStatePill } from './PermissionStatePill'

const isIos = Platform.OS === 'ios'
/**
 * 'limited' counts as granted, so partial access doesn't hold up the search.
 */
const isGranted = (status: PermissionStatus) => status === 'granted' || status === 'limited'
const isGrantedNow = async (key: PermissionKey) => isGranted(await getPermissionStatus(key))

type PermissionKind = 'location' | 'bluetooth'
/**
 * The Bluetooth key depends on the phone and can be 'LOCATION' as well; both cards then follow the
 * same status.
 */
const keyOf = (kind: PermissionKind) => (kind === 'location' ? 'LOCATION' : blePermissionKey())

/** Asks for the permissions that finding appliances needs. Once all are granted, the search opens. */
export default observer(function AddDevicePermissionSettings({ navigation }: ScreenProps) {
  // Both start as missing, so the cards offer their buttons until the first check has answered.
  const [granted, setGranted] = useState({ location: false, bluetooth: false })
  const [explained, setExplained] = useState<PermissionKind>()
  /** Permissions requested since this page opened: phones don't show the question a second time. */
  const requested = useRef(new Set<PermissionKind>())

  // Waits for both answers before it sets anything, so the cards, the dialog and the navigation go
  // by the same pair of values.
  const check = async () => {
    const [location, bluetooth] = await Promise.all([
      isGrantedNow(keyOf('location')),
      isGrantedNow(keyOf('bluetooth')),
    ])
    const now = { location, bluetooth }
    setGranted(now)
    // Closes the explanation of a permission that is granted by now: it would cover the search.
    setExplained((kind) => (kind && now[kind] ? undefined : kind))
    // Not when another page is already in front.
    if (location && bluetooth && navigation.isFocused()) navigation.navigate('DiscoverDevices')
  }
  // `void` drops the promise: React would take a returned value for the cleanup of the effect.
  useEffect(() => void check(), [])
  useForeground(check)

  // Reads the status afresh instead of using `granted`, which may be outdated and doesn't tell
  // 'denied' from 'blocked'.
  const turnOn = async (kind: PermissionKind) => {
    const status = await getPermissionStatus(keyOf(kind))
    const wasRequested = requested.current.has(kind)
    if (status !== 'blocked' && !wasRequested) {
      // Noted before the request is awaited. Nothing is awaited between the lookup and this line,
      // so of two quick taps only the first sends a request; the second goes on to the explanation
      // if the status is still 'denied'.
      requested.current.add(kind)
      await requestAuthorization(keyOf(kind))
      // The answer to the request isn't used; the check reads the resulting status and navigates
      // if this was the last permission missing.
      return check()
    }
    // Any other status, such as 'granted', needs no trip to the settings, so the tap ends here.
    if (status !== 'blocked' && status !== 'denied') return
    // Location on an iPhone skips the dialog, which is why the dialog has only an Android picture
    // for location.
    if (isIos && kind === 'location') openAppSettings()
    else setExplained(kind)
  }

  return (
    <CardPage>
      <Card title={translate('添加设备，需要给予以下访问权限：')}>
        <PermissionCard
          title="位置信息权限"
          icon={require('@/assets/images/addDevice/add_icon_location.png')}
          isGranted={granted.location}
          onPress={() => turnOn('location')}
        />
      </Card>
      <Card>
        <PermissionCard
          title={isIos ? '蓝牙使用权限' : '附近设备权限'}
          icon={require('@/assets/images/addDevice/add_icon_ble.png')}
          isGranted={granted.bluetooth}
          onPress={() => turnOn('bluetooth')}
        />
      </Card>
      <NearbyDevicePermissionDialog kind={explained} onClose={() => setExplained(undefined)} />
    </CardPage>
  )
})

interface PermissionCardProps {
  title: TextKey
  icon: ImageSourcePropType
  isGranted: boolean
  onPress: () => void
}

const PermissionCard = observer(function PermissionCard({
  title,
  icon,
  isGranted,
  onPress,
}: PermissionCardProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <Row label={translate(title)} icon={<Image source={icon} style={styles.icon} />}>
      <PermissionStatePill hasPermission={isGranted} onPress={onPress} />
    </Row>
  )
})

interface Explanation {
  title: TextKey
  picture: ImageSourcePropType
}

/** Explains how to grant a permission in the phone's settings, once the system no longer asks for it. */
const NearbyDevicePermissionDialog = observer(function NearbyDevicePermissionDialog(props: {
  kind?: PermissionKind
  onClose: () => void
}) {
  const { kind, onClose } = props
  const styles = sheet.useDynamicStyle()
  // 85% of the window, but 400 at most: a window of 360 gives 306, one of 500 gives 400 instead of
  // 425. The picture's height follows at three quarters, so 400 becomes 300.
  const width = Math.min(useWindowDimensions().width * 0.85, 400)
  // `kind` is undefined as soon as the dialog is to close. Going by the last defined one keeps the
  // location texts from changing to the Bluetooth ones at that moment.
  const last = useLastDefined(kind)

  const nearby: Explanation = isIos
    ? {
        title: '开启蓝牙使用权限',
        picture: require('@/assets/images/addDevice/Nearbydevice_ios.png'),
      }
    : {
        title: '开启附近设备权限',
        picture: require('@/assets/images/addDevice/Nearbydevice_android.png'),
      }
  const { title, picture }: Explanation =
    last !== 'location'
      ? nearby
      : {
          title: '开启位置信息权限',
          picture: require('@/assets/images/addDevice/Location_android.png'),
        }
  // Closes the dialog first, so it isn't still open when the user comes back from the settings.
  const confirm = () => {
    onClose()
    openAppSettings()
  }
  return (
    <DialogModal
      visible={Boolean(kind)}
      title={translate(title)}
      windowsStyle={{ width }}
      contentStyle={{ marginHorizontal: 0, marginBottom: 0 }}
      content={
        <View>
          <FontText {...testID('HOW_TO_GRANT')} style={styles.how}>
            {translate('为了使应用能够连接附近的设备，请前往"系统设置-应用权限-TAVEMI塔维米"开启权限。')}
          </FontText>
          <View style={styles.divider} />
          <Image source={picture} style={{ width, height: width * 0.75 }} />
        </View>
      }
      buttons={[
        { text: translate('取消'), onClick: onClose },
        { text: translate('去开启'), tone: 'main', onClick: confirm },
      ]}
    />
  )
})

const sheet = QStyleSheet.create({
  icon: { width: 28, height: 28 },
  how: {
    paddingHorizontal: 20,
    paddingBottom: 18,
    fontSize: 15,
    lineHeight: 23,
    color: DynamicColors.subTitleTextColor,
  },
  divider: { height: 1, backgroundColor: DynamicColors.borderBottomColor },
})
