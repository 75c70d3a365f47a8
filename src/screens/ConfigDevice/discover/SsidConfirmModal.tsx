import { observer } from 'mobx-react'
import { useEffect, useRef } from 'react'
import { BottomSheet } from '@/components/layers/BottomSheet'
import { translate } from '@/config/i18n/translate'
import { PermissionModal } from '@/containers/PermissionModal'
import type { WifiCredentials } from '@/services/onboarding/types'
import { type PermissionDialog, PermissionUtil } from '@/services/permissions/PermissionUtil'
import { WifiEntryForm } from '../wifi/WifiEntryForm'

interface Props {
  visible: boolean
  /** Somebody has to press the button; otherwise a network with a known password will do. */
  mustConfirm: boolean
  /** The password that is known may be wrong. */
  isRefused?: boolean
  onClose: () => void
  onConfirm: (credentials: WifiCredentials) => void
}

/** Asks for the Wi-Fi that a new appliance is to join. */
export const SsidConfirmModal = observer(function SsidConfirmModal(props: Props) {
  const { visible, mustConfirm, isRefused, onClose, onConfirm } = props
  const take = ({ wifiSSID, key, useSpecifiedWifi }: Partial<WifiCredentials>) => {
    // The phone's network is also told of while the sheet goes away.
    if (visible && wifiSSID && key) onConfirm({ wifiSSID, key, useSpecifiedWifi })
  }
  return (
    <BottomSheet visible={visible} onClose={onClose} style={{ height: '85%' }}>
      <PermissionQuestions />
      <WifiEntryForm
        networkConfigType={['BT_WIFI']}
        needWifiPassword
        inModal
        wifiNameEditable
        isRefused={isRefused}
        btnText={translate('CONFIRM')}
        onConfirm={take}
        onListen={(reading) => !mustConfirm && take(reading)}
      />
    </BottomSheet>
  )
})

/** What the form asks the phone for is explained above the sheet; the root's own dialog lies behind it. */
function PermissionQuestions() {
  const dialog = useRef<PermissionDialog>(null)
  useEffect(() => {
    if (dialog.current) PermissionUtil.setPriorityAlert(dialog.current)
    return () => PermissionUtil.removePriorityAlert()
  }, [])
  return <PermissionModal ref={dialog} />
}
