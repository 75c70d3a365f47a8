import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigModel } from '@/services/onboarding/modes'
import { useStores } from '@/stores/context'
import { WifiEntryForm } from './WifiEntryForm'

/** Asks which network a new appliance is to join. What it was opened with goes on to the next page, the password not. */
export default function WifiSelect({ navigation, route }: ScreenProps<{ configModel: ConfigModel }>) {
  const { configWifi } = useStores()
  const configModel = route.params?.configModel
  return (
    <WifiEntryForm
      networkConfigType={configModel?.productConfig.networkConfigType}
      needWifiPassword={configModel?.needWifiPassword() ?? true}
      btnText={translate('NEXT_STEP')}
      onConfirm={({ wifiSSID, key }) => {
        configWifi.update({ SSID: wifiSSID, password: key, NETWORKED_SSID: wifiSSID })
        navigation.navigate('AddDeviceTips', { ...route.params, key: configModel?.type })
      }}
    />
  )
}

WifiSelect.navigationOptions = () => ({ title: translate('ADD_DEVICE') })
