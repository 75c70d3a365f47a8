/*
 * Shows the Wi-Fi that the phone uses, takes its password and hands both to the caller. A
 * WifiWatch, created once per form, holds the network name and the typed key, and it runs while
 * the page has focus. Submitting goes through `confirm`, which either raises an alert and stops or
 * stores the password and calls `onConfirm`. An accepted 5 GHz warning leads back into `confirm`,
 * so the remaining checks still run. The alert itself is drawn by a separate component that
 * reports the choice through callbacks.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useRef, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { PasswordInput } from '@/components/forms/PasswordInput'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { useLatest } from '@/components/hooks/useLatest'
import { DialogModal } from '@/components/layers/DialogModal'
import { Drawing } from '@/components/pictures/SvgIcon'
import { RowArrow } from '@/components/rows/RowArrow'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { TNetworkConfigTypeEnu } from '@/config/products/types'
import { testID } from '@/config/utils/testID'
import type { WifiCredentials } from '@/services/onboarding/types'
import { openLink } from '@/services/openLink'
import { saveSSIDPassword } from '@/services/wifiPasswords'
import { useStore } from '@/stores/context'
import { fieldColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { WifiWarningBar } from './WifiWarningBar'
import { type WifiReading, WifiWatch } from './WifiWatch'

interface Props {
  /** With 'BT_WIFI' the form also watches Bluetooth, over which the appliance gets the Wi-Fi. */
  networkConfigType?: TNetworkConfigTypeEnu[]
  /**
   * If this isn't set, the form has no password field, stores nothing and passes on an empty key.
   */
  needWifiPassword?: boolean
  btnText?: string
  onConfirm: (credentials: WifiCredentials) => void
  /** Called with each new reading of the phone's Wi-Fi, before the form shows it. */
  onListen?: (reading: WifiReading) => void
  /** The keyboard's return key doesn't submit the form. */
  wifiNameEditable?: boolean
}

/**
 * `ssid` is the name for which the alert was raised, so consent applies to that network even if
 * the phone has moved to another one since.
 */
interface Alert {
  type: 'NoSupport' | 'NoPassword'
  ssid: string
}

/** Asks for the password of the phone's Wi-Fi, which a new appliance is to join. */
export const WifiEntryForm = observer(function WifiEntryForm(props: Props) {
  const { networkConfigType = [], needWifiPassword, btnText, wifiNameEditable } = props
  const styles = sheet.useDynamicStyle()
  const navigation = useNavigation()
  const { configWifi } = useStore()
  // The watch outlives single renders. Reading `onListen` through this ref when a reading arrives
  // avoids calling the callback of the first render for good.
  const latest = useLatest(props)
  // The initializer runs only for the first render, so a later change of `networkConfigType`
  // doesn't switch the Bluetooth part on or off.
  const [wifi] = useState(
    () =>
      new WifiWatch(
        networkConfigType.includes('BT_WIFI'),
        (reading) => latest.current.onListen?.(reading),
        () => configWifi.NETWORKED_SSID,
      ),
  )
  // useCallback keeps the function the same between renders; a new one each time would end and
  // restart the watch with every render. What `watch` returns serves as the cleanup when the page
  // loses focus.
  useFocusEffect(useCallback(() => wifi.watch(), [wifi]))
  const [alert, setAlert] = useState<Alert>()
  /** Networks that somebody wants to use although they look like 5 GHz. */
  const accepted = useRef(new Set<string>())

  const confirm = () => {
    const { wifiSSID, key } = wifi
    if (!wifiSSID) return
    // Goes by the name alone and matches anywhere in it, in upper or lower case: "Home_5G" and
    // "attic5ghz" both raise the alert. Consent is stored by exact name, so switching from one
    // such network to another asks again.
    if (/5g/i.test(wifiSSID) && !accepted.current.has(wifiSSID)) {
      return setAlert({ type: 'NoSupport', ssid: wifiSSID })
    }
    // There is no way past this alert: its button just closes it. A form with a password field
    // therefore never confirms an empty key.
    if (needWifiPassword && !key) return setAlert({ type: 'NoPassword', ssid: wifiSSID })
    // A form without a password field leaves the stored password as it is.
    if (needWifiPassword) saveSSIDPassword(wifiSSID, key).catch(console.warn)
    // Consent lasts for one successful submit. It survives the alert for a missing password,
    // because that returns earlier, so the user isn't asked about 5 GHz again after typing the
    // password.
    accepted.current.clear()
    // Doesn't wait for the password to be stored; if storing fails, that is only logged and the
    // form goes on.
    props.onConfirm({ wifiSSID, key: needWifiPassword ? key : '', useSpecifiedWifi: false })
  }

  // Only the colour is taken from the `icon` style, since the drawings get their colour as a fill.
  const icon = { width: 22, height: 22, fill: styles.icon.color }
  return (
    <KeyboardScrollView contentContainerStyle={styles.content}>
      <View>
        <FontText style={styles.title}>{translate('CONNECT_WIFI')}</FontText>
        <FontText style={styles.subtitle}>{translate('THIS_DEVICE_ONLY_SUPPORT_24HZ')}</FontText>
      </View>
      <TouchableOpacity
        {...testID('SELECT_WIFI')}
        accessibilityRole="button"
        accessibilityLabel={`${translate('SELECT_WIFI')} ${wifi.wifiSSID}`}
        style={styles.network}
        onPress={() => openLink('wifi')}
      >
        <Drawing name="AppNetworkingWifi" {...icon} />
        <FontText numberOfLines={1} style={styles.name}>
          {wifi.wifiSSID || translate('SELECT_WIFI')}
        </FontText>
        {!!wifi.wifiSSID && <FontText style={styles.link}>{translate('SELECT_WIFI')}</FontText>}
        <RowArrow />
      </TouchableOpacity>
      <TouchableOpacity
        accessibilityRole="link"
        style={styles.note}
        onPress={() => navigation.navigate('RouterSetting')}
      >
        <FontText style={styles.noteText}>
          {translate('ENSURE_24GHZ_NETWORK')}
          <FontText style={styles.link}>{translate('CHECK_ROUTER_SETTING')}</FontText>
        </FontText>
      </TouchableOpacity>
      {needWifiPassword && (
        <PasswordInput
          {...testID('WIFI_PASSWORD')}
          accessibilityLabel={translate('ENTER_WIFI_PASSWORD')}
          leftAddon={<Drawing name="AppNetworkingPassw" {...icon} />}
          placeholder={translate('ENTER_WIFI_PASSWORD')}
          value={wifi.key}
          editable={Boolean(wifi.wifiSSID)}
          onChangeText={wifi.type}
          onSubmitEditing={wifiNameEditable ? undefined : confirm}
        />
      )}
      <WifiWarningBar wifi={wifi} />
      <FormSubmitButton
        testId="WIFI_CONFIRM"
        title={btnText}
        disabled={!wifi.wifiSSID}
        style={styles.button}
        onPress={confirm}
      />
      <WifiAlert
        alert={alert}
        onClose={() => setAlert(undefined)}
        onAccept={(ssid) => {
          // A ref takes the new name at once, so the call to `confirm` right after it already
          // finds it. With state, `confirm` would still see the old set and raise the same alert
          // again.
          accepted.current.add(ssid)
          confirm()
        }}
      />
    </KeyboardScrollView>
  )
})

interface AlertProps {
  alert?: Alert
  onClose: () => void
  onAccept: (ssid: string) => void
}

/** Warns of a 5 GHz network or a missing password. Only its buttons close it. */
function WifiAlert({ alert, onClose, onAccept }: AlertProps) {
  // `visible` follows `alert` itself, while the text and the buttons go by this value.
  const last = useLastDefined(alert)
  const button = (text: TextKey, action?: () => void, tone?: 'main') => ({
    text: translate(text),
    tone,
    onClick() {
      // Closing has to come first, because the action may open the next alert. For "Home_5G"
      // without a password, going on clears the 5 GHz alert, then `confirm` sets the one for the
      // password. In the reverse order the closing would wipe that out.
      onClose()
      action?.()
    },
  })
  // Stands for the alert about an empty password, whether or not the network really has none. It
  // decides both the text and the buttons: one to close, or a choice between going on and opening
  // the Wi-Fi settings.
  const isOpenNetwork = last?.type === 'NoPassword'
  return (
    <DialogModal
      visible={Boolean(alert)}
      title=""
      content={
        <FontText style={sheet.useDynamicStyle().alert}>
          {translate(isOpenNetwork ? 'CONFIG_NO_PASSWORD_TIP' : 'CONFIG_NO_SUPPORT_ROUTER_TIP')}
        </FontText>
      }
      buttons={
        isOpenNetwork
          ? [button('CONFIRM', undefined, 'main')]
          : [
              button('GO_ON', () => last && onAccept(last.ssid)),
              button('GO_TO_CHANGE', () => openLink('wifi'), 'main'),
            ]
      }
    />
  )
}

/**
 * In `name`, `flex: 1` with `minWidth: 0` makes a long network name give way, so the link and the
 * arrow beside it keep their room.
 */
const sheet = QStyleSheet.create({
  content: { padding: spacing.side, gap: spacing.gap },
  title: { fontSize: 24, lineHeight: 32, fontWeight: '600', color: DynamicColors.titleTextColor },
  subtitle: { marginTop: 4, fontSize: 14, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  network: {
    minHeight: 55,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderRadius: 12,
    paddingHorizontal: 16,
    backgroundColor: fieldColour,
  },
  name: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  icon: { color: DynamicColors.subTitleTextColor },
  note: { minHeight: 44, justifyContent: 'center' },
  noteText: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  link: { fontSize: 13, lineHeight: 20, color: DynamicColors.tintColor },
  button: { marginTop: 8, marginBottom: 20 },
  alert: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: DynamicColors.titleTextColor },
})
