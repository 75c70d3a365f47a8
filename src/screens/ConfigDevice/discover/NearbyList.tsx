/*
 * Shows the search animation until something is found, then the list within the page instead of in
 * a bottom sheet. The gate wraps both, and the button to finish appears only while the search is
 * possible and `hasEnded` is true.
 */
import { observer } from 'mobx-react'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { useStore } from '@/stores/context'
import { HalfButton } from '../HalfButton'
import { BleReadinessGate } from './BleReadinessGate'
import { FoundDeviceList } from './FoundDeviceList'
import { ScanRippleView } from './ScanRippleView'
import { SsidConfirmModal } from './SsidConfirmModal'
import type { useAdding } from './useAdding'

interface Props {
  /**
   * The caller runs `useAdding` and passes the result, so the list and the question outlive this
   * component.
   */
  adding: ReturnType<typeof useAdding>
}

/** Nearby appliances of the chosen kind; a tap adds one to the home. */
export const NearbyList = observer(function NearbyList({ adding }: Props) {
  // Supplies the cancel handler: with `canCancel` set, tapping a waiting or processing appliance
  // calls it.
  const { connectState } = useStore()
  const { list, hasEnded, isEnabled, onEnable, add, finish, question } = adding
  return (
    <>
      <CardPage
        footer={isEnabled && hasEnded && <HalfButton title={translate('COMPLETED')} onPress={finish} />}
      >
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
