import { Platform, type ViewStyle } from 'react-native'
import { DynamicColors, QDynamicValue } from '@/theme/kit'

/** The kit's colours. A panel that is made for light alone stands in a `DarkModeProvider` with that mode. */
export const kitColours = {
  accent: '#EE7E34',
  /** What is not filled of a slider or a ring. */
  rail: new QDynamicValue('#c7c7c7', '#4a4643'),
  softRail: new QDynamicValue('#ece8e5', '#3a3735'),
  frame: new QDynamicValue('#ccc', '#5a5552'),
  surface: DynamicColors.cardBackgroundColor,
  text: DynamicColors.titleTextColor,
  quiet: new QDynamicValue('#3336', '#e8e8e899'),
  black: DynamicColors.normalTextColor,
  subTitle: new QDynamicValue('#0009', '#fff9'),
}

/** A finger moves the widget; in a browser the page neither scrolls nor gets selected under it. */
export const draggable = (scrolls: 'pan-x' | 'pan-y' | 'none'): ViewStyle =>
  Platform.OS === 'web' ? ({ touchAction: scrolls, userSelect: 'none', cursor: 'pointer' } as ViewStyle) : {}
