import { useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { type ComponentProps, useEffect, useState } from 'react'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { MissingPage } from '@/components/loading/MissingPage'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceIdentity } from '@/services/device/types'
import { ConfigState } from '@/services/onboarding/types'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import { finishAdding, showFailure } from '../batch/afterAdding'
import { ConnectProgress } from './ConnectProgress'

type Pace = Pick<ComponentProps<typeof ConnectProgress>, 'pace' | 'connecting' | 'connected' | 'hint'>

const BLUETOOTH: Pace = {
  pace: 9000,
  connecting: '正在连接蓝牙...',
  connected: '连接蓝牙成功',
  hint: '请将手机尽量靠近设备，连接过程中请勿关闭电源。',
}
const WIFI: Pace = {
  pace: 12_000,
  connecting: '正在连接Wi-Fi...',
  connected: '连接Wi-Fi成功',
  hint: '请确保您的手机和设备靠近路由器，连接过程中请勿关闭电源。',
}

/** Shows the progress of an appliance that is being added. Leaving the page doesn't stop that. */
const ConfigProgress = observer(function ConfigProgress({ navigation, route }: ScreenProps<DeviceIdentity>) {
  const stores = useStore()
  const { mac = '', productKey = '' } = route.params ?? {}
  const isFocused = useIsFocused()
  const [isFull, setFull] = useState(false)
  // The list may drop the entry while this page is still visible.
  const item = useLastDefined(stores.connectState.find({ mac, productKey }))
  const { configState = ConfigState.Processing, milestone = 0 } = item ?? {}
  const hasFailed = configState === ConfigState.Failure

  // Waits while another page is in front, where somebody may be typing.
  useEffect(() => {
    if (!isFocused || !item) return
    if (hasFailed) showFailure(stores, item, navigation.replace)
    else if (isFull) void finishAdding(stores, navigation.replace)
  }, [isFocused, hasFailed, isFull])
  // After a reload in the browser, nothing is known of the appliance any more.
  if (!item) return <MissingPage text={translate('找不到设备')} />
  return (
    <ConnectProgress
      state={configState}
      milestone={milestone}
      onFull={() => setFull(true)}
      {...(isBLE(getItemForPk(productKey)) ? BLUETOOTH : WIFI)}
    />
  )
})

export default ConfigProgress
