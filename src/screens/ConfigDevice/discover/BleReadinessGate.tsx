/*
 * Stands between a page and its search: it renders the children only while the phone is able to
 * look for appliances. `useBleReadiness` supplies the state of the switches and permissions, from
 * which a list of tips is built, each with the handler that helps to mend it. The page learns of
 * the outcome through `onEnable`, together with the text of the first tip.
 */
import { observer } from 'mobx-react'
import { type ReactNode, useEffect } from 'react'
import { Image, type ImageSourcePropType, Platform, View } from 'react-native'
import { Card, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { phoneSwitches } from '@/platform/phoneSwitches'
import type { PhoneSwitch } from '@/platform/phoneSwitches/types'
import { blePermissionKey } from '@/services/permissions/status'
import { openAppSettings } from '@/services/serviceManager'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { PermissionStatePill } from './PermissionStatePill'
import { useBleReadiness } from './useBleReadiness'

interface Props {
  /** Called whenever the search becomes possible or impossible. `missing` is the key of the text that says why. */
  onEnable: (enabled: boolean, missing?: TextKey) => void
  /**
   * Mounted only while the search is possible, so state kept inside them is lost when, for
   * example, Bluetooth is switched off.
   */
  children: ReactNode
}

const BLUETOOTH = require('@/assets/images/addDevice/add_icon_ble.png')
const LOCATION = require('@/assets/images/addDevice/add_icon_location.png')
const isIos = Platform.OS === 'ios'

/**
 * Returns a handler for later use; nothing is opened while rendering. A failure to open the
 * settings ends as a warning in the console instead of an unhandled rejection.
 */
const turnOn = (name: PhoneSwitch) => () => void phoneSwitches.openSettings(name).catch(console.warn)

/** Shows its children as soon as the phone can look for appliances, and until then what is missing. */
export const BleReadinessGate = observer(function BleReadinessGate({ onEnable, children }: Props) {
  const styles = sheet.useDynamicStyle()
  const { isReady, isEnabled, bluetooth, hasPermission, hasLocationService, askPermission } =
    useBleReadiness()
  // On phones where the Bluetooth search hangs on the location permission, the permission tip has
  // to name location instead of nearby devices.
  const byLocation = blePermissionKey() === 'LOCATION'
  // The order matters: the first entry that isn't false is the reason given to `onEnable`. On an
  // iPhone without the Bluetooth permission, the first entry drops out and the second one shows,
  // so the two never appear together.
  const tips: (TipProps | false)[] = [
    // Without the permission an iPhone doesn't tell whether Bluetooth is on.
    !bluetooth.isOn &&
      (!isIos || bluetooth.isAllowed) && {
        text: 'OPEN_BLUETOOTH_TIPS',
        icon: BLUETOOTH,
        isPlain: true,
        onPress: isIos ? openAppSettings : turnOn('bluetooth'),
      },
    isIos &&
      !bluetooth.isAllowed && {
        text: 'OPEN_BLUETOOTH_PERMISSION_TIPS',
        icon: BLUETOOTH,
        onPress: openAppSettings,
      },
    !hasLocationService && {
      text: 'OPEN_LOCATION_SERVICE_TIPS',
      icon: LOCATION,
      onPress: turnOn('location'),
    },
    !hasPermission && {
      text: byLocation ? 'OPEN_LOCATION_PERMISSION_TIPS' : 'OPEN_ANDROID_12_BLE_PERMISSION_TIPS',
      icon: byLocation ? LOCATION : BLUETOOTH,
      onPress: askPermission,
    },
  ]
  const missing = tips.filter((tip) => !!tip)
  // Runs after the first render and whenever `isEnabled` changes. No reason is passed before the
  // state is ready.
  useEffect(() => onEnable(isEnabled, isReady ? missing[0]?.text : undefined), [isEnabled])

  // Shows nothing until the state is ready, so that no tip flashes up for something that isn't
  // missing.
  if (!isReady) return null
  if (isEnabled) return children
  return (
    <View style={styles.tips}>
      <FontText style={styles.heading}>{translate('BLUETOOTH_ENABLE_TIPS')}</FontText>
      {missing.map((tip) => (
        <Tip key={tip.text} {...tip} />
      ))}
    </View>
  )
})

interface TipProps {
  /**
   * Also the key of the row in the list, so no two tips shown together may have the same text.
   */
  text: TextKey
  icon: ImageSourcePropType
  /** The row ends with an arrow instead of the pill. */
  isPlain?: boolean
  onPress: () => void
}

/**
 * The pill gets no `onPress`, since the whole row takes the tap.
 */
const Tip = ({ text, icon, isPlain, onPress }: TipProps) => (
  <Card>
    <Row
      label={translate(text)}
      icon={<Image source={icon} style={sheet.useDynamicStyle().icon} />}
      hasArrow={!!isPlain}
      onPress={onPress}
    >
      {!isPlain && <PermissionStatePill hasPermission={false} colour="#ffb32e" />}
    </Row>
  </Card>
)

const sheet = QStyleSheet.create({
  tips: { gap: spacing.gap },
  icon: { width: 13, height: 13, tintColor: DynamicColors.titleTextColor },
  heading: {
    marginHorizontal: spacing.headingInset,
    marginBottom: 4,
    fontSize: 16,
    lineHeight: 23,
    color: DynamicColors.titleTextColor,
  },
})
