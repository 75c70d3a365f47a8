/*
 * Asks for the password of a lockable appliance while a PasswordGate says that the prompt is due.
 * The gate lives as long as the mounted component; confirming and cancelling go to it, and it
 * closes the panel through the callback it was given.
 */
import { observer } from 'mobx-react'
import { useContext, useEffect, useState } from 'react'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { translate } from '@/config/i18n/translate'
import type { DeviceRecord } from '@/services/device/types'
import { navigation } from '@/services/navigation'
import { useStore } from '@/stores/context'
import { PasswordGate } from './PasswordGate'
import { OpenPanelContext } from './panelContext'

/**
 * Part of the panel of an appliance that can be locked: asks for its password.
 * Downloaded panels rely on the names and meanings of its properties.
 */
export const DevicePasswordVerifyModal = ({ device }: { device?: DeviceRecord }) =>
  device ? <Gate device={device} /> : null

const Gate = observer(function Gate({ device }: { device: DeviceRecord }) {
  const stores = useStore()
  const panel = useContext(OpenPanelContext)
  // Without a panel context, closing goes back one page instead.
  const [gate] = useState(() => new PasswordGate(stores, device, () => (panel ?? NO_PANEL).close()))
  // What `start` returns becomes the cleanup on unmount.
  useEffect(() => gate.start(), [])
  // The key changes with the count of questions, so each new question mounts a fresh prompt.
  return (
    <PromptDialog
      key={gate.questions}
      visible={gate.isVisible}
      title={translate('PLEASE_INPUT_PASSWORD')}
      placeholder={translate('PLEASE_INPUT_PASSWORD')}
      maxLength={6}
      keyboardType="numeric"
      regular={/^\d+$/}
      testId="DEVICE_PASSWORD"
      onCancel={gate.cancel}
      onConfirm={gate.confirm}
    />
  )
})

const NO_PANEL = { close: () => navigation.goBack() }
