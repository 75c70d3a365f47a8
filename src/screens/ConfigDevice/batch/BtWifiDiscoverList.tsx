import { useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useTask } from '@/components/hooks/useTask'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { OnboardingMode } from '@/services/onboarding/types'
import { useStores } from '@/stores/context'
import { FoundDeviceList } from '../discover/FoundDeviceList'
import { ScanRippleView } from '../discover/ScanRippleView'
import { keysOfFamily } from './keysOfFamily'
import { useBatchProvisioning } from './useBatchProvisioning'

const LONGEST_SEARCH = 60_000

/** The appliances nearby of one kind, for a network that was chosen before. */
export default observer(function BtWifiDiscoverList({
  navigation,
  route,
}: ScreenProps<{ configModel: OnboardingMode }>) {
  const configModel = route.params?.configModel
  const { configWifi } = useStores()
  const [ssid] = useState(() => ({
    wifiSSID: configWifi.NETWORKED_SSID ?? '',
    key: configWifi.password ?? '',
  }))
  const [keys] = useState(() => keysOfFamily(configModel))
  const controller = useBatchProvisioning({
    navigation,
    ssid,
    enable: true,
    sdkDevicePredicate: ({ productKey }) => keys.includes(productKey),
  })
  const { list, hasFinish, configDevice, cancelDevice, goToFailPage } = controller

  // Whoever is on a later page has found something.
  const isSearching = useIsFocused() && !list.length
  useEffect(() => {
    if (!isSearching) return
    const giveUp = () => navigation.navigate('ConfigDeviceFail', { configModel, key: 'BT_WIFI' })
    const timer = setTimeout(giveUp, LONGEST_SEARCH)
    return () => clearTimeout(timer)
  }, [isSearching])

  const [complete, isCompleting] = useTask(async () => {
    const devices = await controller.collect()
    if (!devices.length) return void (await controller.finish())
    configWifi.update({ deviceList: devices })
    navigation.navigate('DeviceNaming', { devices })
  })

  if (!list.length) {
    return (
      <CardPage>
        <ScanRippleView
          hasDevices={false}
          disableTimeout
          alignLeft
          title="搜索设备"
          subtitle="请将手机尽量靠近要添加的设备"
          topOffset={-15}
          titleFontSize={22}
        />
      </CardPage>
    )
  }
  return (
    <CardPage
      footer={
        hasFinish && (
          <FormSubmitButton title={translate('COMPLETED')} isLoading={isCompleting} onPress={complete} />
        )
      }
    >
      <FoundDeviceList
        list={list}
        canCancel
        onConfig={(entry) => {
          configDevice(entry)
          navigation.navigate('WifiConfigProgress', { mac: entry.mac, productKey: entry.productKey })
        }}
        onCancel={cancelDevice}
        onFailPress={goToFailPage}
      />
    </CardPage>
  )
})
