import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigModel } from '@/services/onboarding/modes'
import { useStores } from '@/stores/context'
import { WifiEntryForm } from './WifiEntryForm'

/** Asks which network a new appliance is to join. What it was opened with goes on to the next page, the password not. */
export default function WifiSelect({
  navigation,
  route,
}: ScreenProps<{ configModel: ConfigModel; from: string }>) {
  const { configWifi } = useStores()
  const { configModel, from } = route.params ?? {}
  return (
    <WifiEntryForm
      networkConfigType={configModel?.productConfig.networkConfigType}
      needWifiPassword={configModel?.needWifiPassword() ?? true}
      btnText={translate('NEXT_STEP')}
      isRefused={from === 'ChangeWifiPassword'}
      onConfirm={({ wifiSSID, key }) => {
        configWifi.update({ NETWORKED_SSID: wifiSSID, password: key })
        navigation.navigate('AddDeviceTips', { ...route.params, key: configModel?.type })
        navigation.setParams({ from: undefined })
      }}
    />
  )
}

WifiSelect.navigationOptions = () => ({ title: translate('ADD_DEVICE') })
