/*
 * Shows a bar for the warning that the given WifiWatch reports, and nothing when there is none. A
 * table turns each warning into a text and, where the app can help, a button with an action. The
 * component looks up the entry and passes the watch to the action, so the table needs no access to
 * a particular form.
 */
import { observer } from 'mobx-react'
import { Platform } from 'react-native'
import { WarningTipBar } from '@/components/frames/WarningTipBar'
import { type TextKey, translate } from '@/config/i18n/translate'
import { phoneSwitches } from '@/platform/phoneSwitches'
import type { PhoneSwitch } from '@/platform/phoneSwitches/types'
import { openLink } from '@/services/openLink'
import { openAppSettings } from '@/services/serviceManager'
import type { WifiWarning, WifiWatch } from './WifiWatch'

/**
 * `button` and `press` belong together: the entries below have both or neither.
 */
interface Warning {
  text: TextKey
  button?: TextKey
  press?: (wifi: WifiWatch) => void
}

const isIos = Platform.OS === 'ios'
/** Without a button on iPhones, where apps can't open these settings. */
const turnOn = (name: PhoneSwitch): Partial<Warning> =>
  isIos
    ? {}
    : { button: 'GO_TO_ENABLE', press: () => void phoneSwitches.openSettings(name).catch(console.warn) }

/**
 * Built once when the module loads, which also settles the platform's choice in `turnOn`. The
 * Record type demands an entry for each WifiWarning, so a new kind doesn't compile without one.
 */
const warnings: Record<WifiWarning, Warning> = {
  wifi: { text: 'UNCONNECT_WIFI_PLEASE_CONNECT', button: 'GO_TO_CONNECT', press: () => openLink('wifi') },
  location: { text: 'SYSTEM_LOCATION_IS_NOT_TURNED', ...turnOn('location') },
  locationPermission: {
    text: 'LOCATION_PERMISSIONS_NOT_TURNED',
    button: 'GO_TO_GET',
    // iPhones go to the app's settings; elsewhere the watch asks for the permission, and `void`
    // drops its result.
    press: (wifi) => (isIos ? openAppSettings() : void wifi.askLocation()),
  },
  bluetoothPermission: {
    text: 'TURN_ON_BLUETOOTH_PERMISSIONS',
    button: 'GO_TO_ENABLE',
    press: openAppSettings,
  },
  bluetooth: { text: 'TURN_ON_BLUETOOTH_TIP', ...turnOn('bluetooth') },
}

/** Warns of what keeps the app from seeing the phone's Wi-Fi or reaching the appliance, one thing at a time. */
export const WifiWarningBar = observer(function WifiWarningBar({ wifi }: { wifi: WifiWatch }) {
  if (!wifi.warning) return null
  const { text, button, press } = warnings[wifi.warning]
  return (
    <WarningTipBar
      type={wifi.warning === 'bluetooth' ? 'tip' : 'warn'}
      info={translate(text)}
      clickText={button && translate(button)}
      onPress={() => press?.(wifi)}
      style={{ borderRadius: 12 }}
    />
  )
})
