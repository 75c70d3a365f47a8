import { observer } from 'mobx-react'
import { useState } from 'react'
import { BackArrow } from '@/components/buttons/BackArrow'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useTask } from '@/components/hooks/useTask'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { haveSupportBLEConfig } from '@/services/products/abilities'
import { BleReadinessGate } from './BleReadinessGate'
import { NearbyDeviceSheet } from './NearbyDeviceSheet'
import { ScanRippleView } from './ScanRippleView'
import { SsidConfirmModal } from './SsidConfirmModal'
import { TextLink } from './TextLink'
import { type Params, useDiscovery } from './useDiscovery'

/** Finds the new appliances near the phone; a tap brings one into the home. */
const DiscoverDevices = observer(function DiscoverDevices(props: ScreenProps<Params>) {
  const { navigation } = props
  const [isSupported] = useState(haveSupportBLEConfig)
  const discovery = useDiscovery(props)
  const { list, hasAdded, isFocused, isEnabled, isListOpen, setListOpen, isAsking } = discovery
  const [finish, isFinishing] = useTask(discovery.finish)

  if (!isSupported) return null
  const footer = hasAdded ? (
    <FormSubmitButton title={translate('COMPLETED')} isLoading={isFinishing} onPress={finish} />
  ) : (
    <TextLink text={translate('手动添加 >')} onPress={() => navigation.navigate('ManualAdd')} />
  )
  return (
    <>
      <CardPage footer={isEnabled && footer}>
        <BleReadinessGate onEnable={discovery.setEnabled}>
          <ScanRippleView hasDevices={list.length > 0} isCovered={!isFocused} />
          {list.length > 0 && !isListOpen && (
            <TextLink
              text={translate('DISCOVER_DEVICE_NUM', { num: list.length })}
              onPress={() => setListOpen(true)}
            />
          )}
        </BleReadinessGate>
      </CardPage>
      <NearbyDeviceSheet
        visible={isEnabled && isListOpen && list.length > 0 && isFocused}
        ssidModalVisible={isAsking}
        list={list}
        onConfig={discovery.add}
        onClose={() => setListOpen(false)}
        onFinish={finish}
      />
      <SsidConfirmModal
        visible={isAsking && isFocused}
        mustConfirm={discovery.mustConfirm}
        isRefused={discovery.isRefused}
        onClose={discovery.dismiss}
        onConfirm={discovery.confirm}
      />
    </>
  )
})

export default Object.assign(DiscoverDevices, {
  navigationOptions: ({ navigation }: ScreenProps) => ({
    title: translate('搜索设备'),
    headerLeft: () => <BackArrow onPress={() => navigation.popToTop()} />,
  }),
})
