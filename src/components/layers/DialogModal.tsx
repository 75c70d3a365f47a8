import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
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
export function DialogModal({ visible, level, ...dialog }: DialogModalProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <QModal
      visible={visible}
      level={level}
      transparent
      animationType="fade"
      onRequestClose={dialog.onPressOutside}
    >
      <ButtonDialog
        {...dialog}
        windowsStyle={[styles.window, !dialog.backgroundColor && styles.ground, dialog.windowsStyle]}
      />
    </QModal>
  )
}

const sheet = QStyleSheet.create({
  window: { borderRadius: 18 },
  ground: {
    backgroundColor: new QDynamicValue('rgba(255,255,255,0.9)', DynamicColors.cardBackgroundColor.dark),
  },
})
