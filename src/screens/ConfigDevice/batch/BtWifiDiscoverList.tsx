import { useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useTask } from '@/components/hooks/useTask'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { type ConfigQueueItem, isAdded, type OnboardingMode } from '@/services/onboarding/types'
import { useStores } from '@/stores/context'
import { FoundDeviceList } from '../discover/FoundDeviceList'
import { ScanRippleView } from '../discover/ScanRippleView'
import { leadOn } from './ending'
import { keysOfFamily } from './keysOfFamily'
import { useBatchProvisioning } from './useBatchProvisioning'

const LONGEST_SEARCH = 60_000

/** The appliances nearby of one kind, for a network that was chosen before. */
export default observer(function BtWifiDiscoverList({
  navigation,
  route,
}: ScreenProps<{ configModel: OnboardingMode }>) {
  const configModel = route.params?.configModel
  const stores = useStores()
  const { configWifi, connectState } = stores
  const { deviceList: list } = connectState
  const [network] = useState(() => ({
    wifiSSID: configWifi.NETWORKED_SSID ?? '',
    key: configWifi.password ?? '',
  }))
  const [keys] = useState(() => keysOfFamily(configModel))
  const { cancelDevice } = useBatchProvisioning({
    enable: true,
    sdkDevicePredicate: ({ productKey }) => keys.includes(productKey),
  })

  // Whoever is on a later page has found something.
  const isSearching = useIsFocused() && !list.length
  useEffect(() => {
    if (!isSearching) return
    const giveUp = () => navigation.navigate('ConfigDeviceFail', { configModel, key: 'BT_WIFI' })
    const timer = setTimeout(giveUp, LONGEST_SEARCH)
    return () => clearTimeout(timer)
  }, [isSearching])

  const add = (entry: ConfigQueueItem) => {
    connectState.markDeviceWaiting(entry, network)
    navigation.navigate('WifiConfigProgress', { mac: entry.mac, productKey: entry.productKey })
  }
  const [complete, isCompleting] = useTask(() => leadOn(stores, navigation.navigate))

  if (!list.length) {
    return (
      <CardPage>
        <ScanRippleView disableTimeout alignLeft title="搜索设备" titleFontSize={22} />
      </CardPage>
    )
  }
  return (
    <CardPage
      footer={
        list.some(isAdded) && (
          <FormSubmitButton title={translate('COMPLETED')} isLoading={isCompleting} onPress={complete} />
        )
      }
    >
      <FoundDeviceList list={list} canCancel onConfig={add} onCancel={cancelDevice} />
    </CardPage>
  )
})
