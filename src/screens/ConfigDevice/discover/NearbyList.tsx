import { observer } from 'mobx-react'
import type { ReactNode } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { useStores } from '@/stores/context'
import { BleReadinessGate } from './BleReadinessGate'
import { FoundDeviceList } from './FoundDeviceList'
import { ScanRippleView } from './ScanRippleView'
import { SsidConfirmModal } from './SsidConfirmModal'
import type { useAdding } from './useAdding'

interface Props {
  adding: ReturnType<typeof useAdding>
  /** Shown at the bottom of the page until an appliance is found. */
  otherwise?: ReactNode
}

/** Nearby appliances of the chosen kind; a tap adds one to the home. */
export const NearbyList = observer(function NearbyList({ adding, otherwise }: Props) {
  const { connectState } = useStores()
  const { list, hasAdded, isEnabled, onEnable, add, finish, question } = adding
  const footer = hasAdded ? (
    <FormSubmitButton title={translate('COMPLETED')} onPress={finish} />
  ) : (
    !list.length && otherwise
  )
  return (
    <>
      <CardPage footer={isEnabled && footer}>
        <BleReadinessGate onEnable={onEnable}>
          {list.length ? (
            <FoundDeviceList list={list} canCancel onConfig={add} onCancel={connectState.cancelDevice} />
          ) : (
            <ScanRippleView disableTimeout alignLeft title="搜索设备" titleFontSize={22} />
          )}
        </BleReadinessGate>
      </CardPage>
      <SsidConfirmModal {...question} />
    </>
  )
})
