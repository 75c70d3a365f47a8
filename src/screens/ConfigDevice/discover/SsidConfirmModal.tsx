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
  /**
   * The Wi-Fi has to be confirmed with the button. Otherwise the phone's own is taken at once if its password is known.
   */
  mustConfirm: boolean
  onClose: () => void
  onConfirm: (credentials: WifiCredentials) => void
}

/** Asks for the Wi-Fi that a new appliance is to join. */
export const SsidConfirmModal = observer(function SsidConfirmModal(props: Props) {
  const { visible, mustConfirm, onClose, onConfirm } = props
  const confirm = ({ wifiSSID, key, useSpecifiedWifi }: Partial<WifiCredentials>) => {
    // The form reports the phone's network even while the sheet is closing.
    if (visible && wifiSSID && key) onConfirm({ wifiSSID, key, useSpecifiedWifi })
  }
  return (
    <BottomSheet visible={visible} onClose={onClose} style={{ height: '85%' }}>
      <PermissionQuestions />
      <WifiEntryForm
        networkConfigType={['BT_WIFI']}
        needWifiPassword
        wifiNameEditable
        btnText={translate('CONFIRM')}
        onConfirm={confirm}
        onListen={(reading) => !mustConfirm && confirm(reading)}
      />
    </BottomSheet>
  )
})

/** Explains the permissions that the form requests. The dialog at the app's root would lie behind the sheet. */
function PermissionQuestions() {
  const dialog = useRef<PermissionDialog>(null)
  useEffect(() => {
    if (dialog.current) PermissionUtil.setPriorityAlert(dialog.current)
    return () => PermissionUtil.removePriorityAlert()
  }, [])
  return <PermissionModal ref={dialog} />
}
