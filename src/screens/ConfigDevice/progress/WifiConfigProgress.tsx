import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { ConfigState } from '@/services/onboarding/types'
import { useStores } from '@/stores/context'
import { leadOn, showFailure } from '../batch/ending'
import { ConnectProgress } from './ConnectProgress'

interface Params {
  mac: string
  productKey: string
  /** How often the failure page has led back to the search, as the search knows it. */
  retry: number
  resetSsid: number
}

/** Watches one of the appliances that are being added; leaving the page doesn't stop it. */
const WifiConfigProgress = observer(function WifiConfigProgress({ navigation, route }: ScreenProps<Params>) {
  const stores = useStores()
  const { deviceList, wifiOnboardingMilestone } = stores.connectState
  const { mac, productKey, retry = 0, resetSsid = 0 } = route.params ?? {}
  const item = deviceList.find(
    (one) => (!mac || one.mac === mac) && (!productKey || one.productKey === productKey),
  )
  const state = item?.configState ?? ConfigState.Processing

  useEffect(() => {
    if (item && state === ConfigState.Failure) showFailure(item, navigation.replace, { retry, resetSsid })
  }, [state])
  return (
    <ConnectProgress
      state={state}
      // While it waits, the milestones are those of another one.
      milestone={state === ConfigState.Waiting ? 0 : wifiOnboardingMilestone}
      pace={12_000}
      connecting="正在连接Wi-Fi..."
      connected="连接Wi-Fi成功"
      hint="请确保您的手机和设备靠近路由器，连接过程中请勿关闭电源。"
      onFull={() => leadOn(stores, navigation.replace)}
    />
  )
})

export default Object.assign(WifiConfigProgress, {
  navigationOptions: () => ({ title: translate('设备连接') }),
})
