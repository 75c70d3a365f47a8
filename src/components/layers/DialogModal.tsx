import { ButtonDialog, type ButtonDialogProps } from './ButtonDialog'
import { QModal } from './QModal'

interface DialogModalProps extends ButtonDialogProps {
  visible?: boolean
  level?: number
}

/**
 * A dialog in the middle of the screen. Only the caller closes it; the back button counts as a tap outside.
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export const DialogModal = ({ visible, level, ...dialog }: DialogModalProps) => (
  <QModal
    visible={visible}
    level={level}
    transparent
    animationType="fade"
    onRequestClose={dialog.onPressOutside}
  >
    <ButtonDialog {...dialog} />
  </QModal>
)
