import { observer } from 'mobx-react'
import { useEffect } from 'react'
import { useLast } from '@/components/hooks/useLast'
import { useUnmountedRef } from '@/components/hooks/useUnmountedRef'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import { modelFor } from '@/services/onboarding/modes'
import { type ConfigQueueItem, ConfigState } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { useStores } from '@/stores/context'
import { namingEntryOf, refreshSdkList } from '../batch/namingEntry'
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
  const { connectState, configWifi, deviceCacheList } = stores
  const { mac, productKey, retry = 0, resetSsid = 0 } = route.params ?? {}
  const item = connectState.deviceList.find(
    (one) => (!mac || one.mac === mac) && (!productKey || one.productKey === productKey),
  )
  // It may leave the list while the ring still fills.
  const added = useLast(item?.configState === ConfigState.Success ? item : undefined)
  const state = added ? ConfigState.Success : (item?.configState ?? ConfigState.Processing)
  // While it waits, the milestones are those of another one.
  const milestone = state === ConfigState.Waiting ? 0 : connectState.wifiOnboardingMilestone

  const showFailure = ({ productKey, reason }: ConfigQueueItem) => {
    const product = getItemForPk(productKey)
    connectState.removeFinishedDevices()
    navigation.replace('ConfigDeviceFail', {
      configModel: product && modelFor(product),
      key: 'BT_WIFI',
      reason,
      goBackRouteName: 'DiscoverDevices',
      retry,
      resetSsid,
      hideResetBtn: true,
    })
  }
  useEffect(() => {
    if (item && state === ConfigState.Failure) showFailure(item)
  }, [state])

  const isGone = useUnmountedRef()
  const nameIt = async () => {
    if (!added) return
    const find = () => deviceCacheList.cache.find((device) => isSameDevice(device, added))
    if (!find()) await refreshSdkList(stores)
    if (isGone.current) return
    const entry = namingEntryOf(added, find())
    configWifi.update({ deviceList: [entry] })
    connectState.removeFinishedDevices()
    if (isBLE(getItemForPk(added.productKey))) navigation.popToTop()
    else navigation.replace('DeviceNaming', { devices: [entry] })
  }
  return (
    <ConnectProgress
      state={state}
      milestone={milestone}
      pace={12_000}
      connecting="正在连接Wi-Fi..."
      connected="连接Wi-Fi成功"
      hint="请确保您的手机和设备靠近路由器，连接过程中请勿关闭电源。"
      onFull={nameIt}
    />
  )
})

export default Object.assign(WifiConfigProgress, {
  navigationOptions: () => ({ title: translate('设备连接') }),
})
