import { StatusBar, type StatusBarProps, type StatusBarStyle } from 'react-native'
import { useDarkModeContext } from './darkMode'
import { ThemeManager } from './ThemeManager'

const IN_DARK_MODE: Partial<Record<string, StatusBarStyle>> = {
  default: 'dark-content',
  'light-content': 'dark-content',
  'dark-content': 'light-content',
}

const mapped = (style: StatusBarStyle) => (ThemeManager.isDarkMode && IN_DARK_MODE[style]) || style

/** A status bar that is readable in both modes. `backgroundColor` has no effect: the app is drawn behind the bar. */
export function DarkStatusBar({ barStyle, ...props }: StatusBarProps & { backgroundColor?: string }) {
  useDarkModeContext()
  return <StatusBar {...props} barStyle={barStyle && mapped(barStyle)} />
}

/** Screens call it when they gain focus. */
DarkStatusBar.setBarStyle = (style: StatusBarStyle) => StatusBar.setBarStyle(mapped(style))
