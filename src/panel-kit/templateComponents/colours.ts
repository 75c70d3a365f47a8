import { getTheme } from '@/config/templateAccess'
import { lightColors } from '@/theme/palettes'

const theme = getTheme()

/** Colours of components that look the same in light and dark mode. */
export const fixedColours = {
  tint: theme.tintColor,
  danger: theme.auxiliaryFeatureErrorColor ?? lightColors.deleteButton,
  quiet: theme.subTextColor ?? lightColors.subTitleTextColor,
}
