import { DynamicColors } from '@/theme/kit'
import { QButton, type QButtonProps } from './QButton'

/** A button for what can't be undone. */
export const DeleteButton = ({ style, ...props }: QButtonProps) => (
  <QButton {...props} style={[style, { backgroundColor: DynamicColors.deleteButton.useDynamicValue() }]} />
)
