/*
 * Page that searches for appliances and offers the found ones in a bottom sheet. `useAdding` holds
 * the list, the adding and the Wi-Fi question, while this component only decides when the sheet is
 * open. The gate reports through `onEnable` whether the search is possible, and the sheet and the
 * footer depend on the result. The footer offers adding by hand until `hasEnded` is true, then a
 * button to finish.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { ConfigQueueItem } from '@/services/onboarding/types'
import { haveSupportBLEConfig } from '@/services/products/abilities'
import { HalfButton } from '../HalfButton'
import { BleReadinessGate } from './BleReadinessGate'
import { NearbyDeviceSheet } from './NearbyDeviceSheet'
import { ScanRippleView } from './ScanRippleView'
import { SsidConfirmModal } from './SsidConfirmModal'
import { TextLink } from './TextLink'
import { type Params, useAdding } from './useAdding'

/** Finds new appliances near the phone; a tap adds one to the home. */
const DiscoverDevices = observer(function DiscoverDevices(props: ScreenProps<Params>) {
  const { navigation, route } = props
  const [isSupported] = useState(haveSupportBLEConfig)
  // `add` stays in `adding`, because the function below wraps it.
  const { list, hasEnded, isEnabled, isFocused, onEnable, finish, question, ...adding } = useAdding(props)
  const [isListOpen, setListOpen] = useState(false)

  // The list opens by itself when the first appliance is found, and again when somebody wants to retry after a failure.
  const { retry = 0 } = route.params ?? {}
  // Starts undefined, so it differs even from a `retry` of 0: the first appliance opens the list
  // and stores 0. A second appliance finds 0 again and leaves a closed list closed; a `retry` of 1
  // opens it once more.
  const lastRetry = useRef<number>(undefined)
  useEffect(() => {
    if (!list.length || lastRetry.current === retry) return
    lastRetry.current = retry
    setListOpen(true)
  }, [list.length, retry])
  // Closes the list first, so the page is in view while the appliance is added.
  const add = (entry: ConfigQueueItem) => {
    setListOpen(false)
    adding.add(entry)
  }

  // Must stay below the hooks, which have to run in each render.
  if (!isSupported) return null
  const footer = hasEnded ? (
    <HalfButton title={translate('COMPLETED')} onPress={finish} />
  ) : (
    <TextLink text={translate('手动添加 >')} onPress={() => navigation.navigate('ManualAdd')} />
  )
  return (
    <>
      <CardPage footer={isEnabled && footer}>
        <BleReadinessGate onEnable={onEnable}>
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
        ssidModalVisible={question.visible}
        list={list}
        onConfig={add}
        onClose={() => setListOpen(false)}
        onFinish={finish}
      />
      <SsidConfirmModal {...question} />
    </>
  )
})

/**
 * Attached to the component for the navigator to read. The back button leaves for the first page
 * of the stack, not for the page before.
 */
export default Object.assign(DiscoverDevices, {
  navigationOptions: ({ navigation }: ScreenProps) => ({
    headerLeft: () => <HeaderBackButton onPress={() => navigation.popToTop()} />,
  }),
})
