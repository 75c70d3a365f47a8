import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import { isSameDevice } from '@/services/device/identity'
import { type ConfigQueueItem, isAdded } from '@/services/onboarding/types'
import { useStores } from '@/stores/context'
import { breastPumpPks } from '@/stores/deviceList/breastPumps'
import { type Go, showFailure } from '../batch/ending'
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

  useEffect(() => {
    const stop = model.begin()
    return () => {
      stop()
      stores.configWifi.clearData()
      model.end()
      void stores.deviceList.getDeviceList()
      void stores.homes.initUserHomeInfo()
    }
  }, [])
  useEffect(() => {
    if (retry) stores.quenmarSdk.startBleScan()
  }, [retry])

  const enable = (isNow: boolean, missing?: string) => {
    setEnabled(isNow)
    if (missing) model.hold(missing)
  }
  const finish = (go: Go) => {
    stores.configWifi.update({ deviceList: model.list.filter(isAdded) })
    go('DeviceNaming')
  }
  const add = (row: ConfigQueueItem) => {
    stores.bleConnectState.start(row, {
      onSuccess: ({ go }) => finish(go),
      onFailure: ({ go }) => {
        const failed = model.list.find((one) => isSameDevice(one, row)) ?? row
        showFailure(failed, go, { key: 'BT_ADD', goBackRouteName: 'BleAdd', retry })
      },
    })
    model.configDevice(row)
    navigation.navigate('BleConnectProgress')
  }

  const keys = keysFor(device)
  const list = model.list.filter(({ productKey }) => !keys.length || keys.includes(productKey))
  const footer = model.isDone ? (
    <FormSubmitButton title={translate('COMPLETED')} onPress={() => finish(navigation.navigate)} />
  ) : (
    !list.length && (
      <TextLink text={translate('手动添加 >')} onPress={() => navigation.navigate('ManualAdd')} />
    )
  )
  return (
    <CardPage footer={isEnabled && footer}>
      <BleReadinessGate onEnable={enable}>
        {list.length ? (
          <FoundDeviceList list={list} canCancel onConfig={add} onCancel={model.cancelDevice} />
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
