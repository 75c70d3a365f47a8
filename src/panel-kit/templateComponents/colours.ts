import { getTheme } from '@/config/templateAccess'
import { lightColors } from '@/theme/palettes'

const theme = getTheme()

/** Those of pieces that look the same in both modes. */
export const fixedColours = {
  tint: theme.tintColor,
  danger: theme.auxiliaryFeatureErrorColor ?? lightColors.deleteButton,
  quiet: theme.subTextColor ?? lightColors.subTitleTextColor,
}
