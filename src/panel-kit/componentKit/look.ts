import { Platform, type ViewStyle } from 'react-native'
import { DynamicColors, QDynamicValue } from '@/theme/kit'

/** Colours of ComponentKit. Panels made for light mode only are wrapped in `<DarkModeProvider mode="light">`. */
export const kitColours = {
  accent: '#EE7E34',
  /** The part of a slider or a ring that isn't filled. */
  rail: new QDynamicValue('#c7c7c7', '#4a4643'),
  softRail: new QDynamicValue('#ece8e5', '#3a3735'),
  frame: new QDynamicValue('#ccc', '#5a5552'),
  surface: DynamicColors.cardBackgroundColor,
  text: DynamicColors.titleTextColor,
  quiet: new QDynamicValue('#3336', '#e8e8e899'),
  black: DynamicColors.normalTextColor,
  subTitle: new QDynamicValue('#0009', '#fff9'),
}

/** Style for something that is dragged: browsers then scroll only in the given direction. */
export const draggable = (scrolls: 'pan-x' | 'pan-y' | 'none'): ViewStyle =>
  Platform.OS === 'web' ? ({ touchAction: scrolls, cursor: 'pointer' } as ViewStyle) : {}
