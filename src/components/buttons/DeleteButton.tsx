import { lightColors } from '@/theme/palettes'
import { QButton, type QButtonProps } from './QButton'

/** A button for what can't be undone, in the same red in both modes. */
export const DeleteButton = ({ style, textStyle, ...props }: QButtonProps) => (
  <QButton
    {...props}
    style={[style, { backgroundColor: lightColors.deleteButton }]}
    textStyle={[{ color: '#fff' }, textStyle]}
  />
)
