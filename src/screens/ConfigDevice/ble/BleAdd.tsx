import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useLatest } from '@/components/hooks/useLatest'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigQueueItem } from '@/services/onboarding/types'
import { useStores } from '@/stores/context'
import { breastPumpPks } from '@/stores/deviceList/breastPumps'
import { BleReadinessGate } from '../discover/BleReadinessGate'
import { FoundDeviceList } from '../discover/FoundDeviceList'
import { ScanRippleView } from '../discover/ScanRippleView'
import { TextLink } from '../discover/TextLink'
import { BleAddListModel } from './BleAddListModel'

interface Params {
  /** What the person wants to add; without it, everything nearby is shown. */
  device: Partial<IProduct>
  /** How often the failure page has led back here. */
  retry: number
}

/** Pumps are hard to tell apart, so that each stands for all of them. */
function keysFor({ productKey, aggregatedProductKeys }: Partial<IProduct> = {}): string[] {
  if (aggregatedProductKeys?.length) return aggregatedProductKeys
  const keys = [productKey ?? []].flat()
  return keys.some((key) => breastPumpPks.includes(key)) ? breastPumpPks : keys
}

/** Adds appliances without Wi-Fi: a tap connects one and brings it into the home. */
const BleAdd = observer(function BleAdd({ navigation, route }: ScreenProps<Params>) {
  const { device, retry = 0 } = route.params ?? {}
  const stores = useStores()
  const [model] = useState(() => new BleAddListModel(stores))
  const [isEnabled, setEnabled] = useState(false)
  const latestRetry = useLatest(retry)

  useEffect(() => {
    const stop = model.begin()
    return () => {
      stop()
      stores.configWifi.clearData()
      model.endConfig()
      void stores.deviceList.getDeviceList()
      void stores.homes.initUserHomeInfo()
    }
  }, [])
  useEffect(() => {
    if (!isEnabled) model.endConfig()
  }, [isEnabled])
  useEffect(() => {
    if (!retry) return
    model.resetStatus()
    stores.quenmarSdk.startBleScan()
  }, [retry])

  const finish: Parameters<typeof model.configDevice>[1] = ({ go }) =>
    model.finish(go, { goBackRouteName: 'BleAdd', retry: latestRetry.current, hideResetBtn: true })
  const add = (row: ConfigQueueItem) => {
    model.configDevice(row, finish)
    navigation.navigate('BleConnectProgress')
  }

  const keys = keysFor(device)
  const list = model.list.filter(({ productKey }) => !keys.length || keys.includes(productKey))
  const footer = model.hasFinish ? (
    <FormSubmitButton title={translate('COMPLETED')} onPress={() => finish({ go: navigation.navigate })} />
  ) : (
    !list.length && (
      <TextLink text={translate('手动添加 >')} onPress={() => navigation.navigate('ManualAdd')} />
    )
  )
  return (
    <CardPage footer={isEnabled && footer}>
      <BleReadinessGate onEnable={setEnabled}>
        {list.length ? (
          <FoundDeviceList
            list={list}
            canCancel
            onConfig={add}
            onCancel={model.cancelDevice}
            onFailPress={add}
          />
        ) : (
          <ScanRippleView disableTimeout alignLeft title="搜索设备" titleFontSize={22} />
        )}
      </BleReadinessGate>
    </CardPage>
  )
})

export default Object.assign(BleAdd, {
  navigationOptions: () => ({ title: translate('ADD_DEVICE') }),
})
