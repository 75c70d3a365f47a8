import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigModel } from '@/services/onboarding/modes'
import { useStore } from '@/stores/context'
import { WifiEntryForm } from './WifiEntryForm'

/**
 * Asks for the Wi-Fi that a new appliance is to join. The next page gets this page's parameters, but never the
 * password.
 */
export default function WifiSelect({ navigation, route }: ScreenProps<{ configModel: ConfigModel }>) {
  const { configWifi } = useStore()
  const configModel = route.params?.configModel
  return (
    <WifiEntryForm
      networkConfigType={configModel?.productConfig.networkConfigType}
      needWifiPassword={configModel?.needWifiPassword() ?? true}
      btnText={translate('NEXT_STEP')}
      onConfirm={({ wifiSSID, key }) => {
        configWifi.update({ NETWORKED_SSID: wifiSSID, password: key })
        navigation.navigate('AddDeviceTips', { ...route.params, key: configModel?.type })
      }}
    />
  )
}
