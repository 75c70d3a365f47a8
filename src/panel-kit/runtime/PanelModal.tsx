import { QModal, type QModalProps } from '@/components/layers/QModal'

/** Open unless it is told otherwise, as in the screen kit. */
export const PanelModal = ({ visible = true, ...props }: QModalProps) => (
  <QModal {...props} visible={visible} />
)
