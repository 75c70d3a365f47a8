/*
 * Shows a rename prompt or a removal question, depending on the edit that the parent holds.
 * Confirming first tells the parent to close, then sends the request through the homes store
 * behind a loading indicator. The parent owns the open state and clears it in onClose.
 */
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { DialogModal } from '@/components/layers/DialogModal'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { translate } from '@/config/i18n/translate'
import type { DeviceRecord } from '@/services/device/types'
import { whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { dialogTextColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { QStyleSheet } from '@/theme/kit'

export interface Edit {
  device: DeviceRecord
  type: 'rename' | 'remove'
}

interface Props {
  edit?: Edit
  onClose: () => void
  /**
   * Called only after the removal has succeeded.
   */
  onRemoved?: (device: DeviceRecord) => void
}

/** Dialogs to rename and to remove an appliance. */
export function DeviceEdits({ edit, onClose, onRemoved }: Props) {
  const { homes } = useStore()
  const styles = sheet.useDynamicStyle()
  // What the dialogs say comes from this value, but whether they are visible is read from edit
  // itself. Without a device nothing is rendered.
  const { device, type } = useLastDefined(edit) ?? {}
  if (!device) return null

  const rename = (name: string) => {
    onClose()
    void whileLoading(homes.renameDevice({ device, name }))
  }
  // The dialog is already closed when the answer arrives, so the device is taken from this render
  // and not from the edit. After a failure the parent isn't told.
  const remove = async () => {
    onClose()
    const { success } = await whileLoading(homes.deleteDevice(device))
    if (success) onRemoved?.(device)
  }
  return (
    <>
      <PromptDialog
        visible={edit?.type === 'rename'}
        title={translate('EDIT_DEVICE_NAME')}
        placeholder={translate('ENTER_DEVICE_NAME')}
        defaultValue={device.name}
        testId="DEVICE_NAME_INPUT"
        onCancel={onClose}
        onConfirm={rename}
      />
      <DialogModal
        visible={edit?.type === 'remove'}
        title={translate(device.groupID ? 'DELETE_GROUP' : 'DELETE_DEVICE')}
        content={
          type === 'remove' && (
            <FontText style={styles.question}>
              {translate('CONFIRM_DELETE')}
              <FontText style={styles.name}>{device.name}</FontText>?
            </FontText>
          )
        }
        buttons={[
          { text: translate('CANCEL'), onClick: onClose },
          { text: translate('DELETE'), color: RED, onClick: remove },
        ]}
      />
    </>
  )
}

/**
 * Must stay above the sheet, which reads it while the module loads; the component reads it only
 * when rendering.
 */
const RED = '#f64f4f'

const sheet = QStyleSheet.create({
  question: {
    fontSize: 16,
    lineHeight: 24,
    textAlign: 'center',
    color: dialogTextColour,
  },
  name: { color: RED },
})
