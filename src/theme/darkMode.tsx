/*
 * Brings the theme manager's mode into React: its listener list feeds `useSyncExternalStore`, and
 * a context can fix another mode for part of the tree.
 */
import { createContext, type ReactNode, useContext, useSyncExternalStore } from 'react'
import type { ThemeMode } from './palettes'
import { ThemeManager } from './ThemeManager'

/** The mode of a part of the screen; "current" follows the theme manager. */
export const DarkModeContext = createContext<ThemeMode | 'current'>('current')

/**
 * Defined outside the components to keep its identity; React would otherwise subscribe anew at
 * each render.
 */
const subscribe = (listener: () => void) => {
  ThemeManager.addListener(listener)
  return () => ThemeManager.removeListener(listener)
}

const useManagerMode = () => useSyncExternalStore(subscribe, () => ThemeManager.currentMode)

export function DarkModeProvider({ mode, children }: { mode?: ThemeMode; children?: ReactNode }) {
  const current = useManagerMode()
  // Without `mode`, a provider passes on the manager's mode even inside one that fixes another.
  return <DarkModeContext.Provider value={mode ?? current}>{children}</DarkModeContext.Provider>
}

export function useDarkModeContext(): ThemeMode {
  const current = useManagerMode()
  const given = useContext(DarkModeContext)
  return given === 'current' ? current : given
}

export const useDarkMode = () => useDarkModeContext() === 'dark'

export const useDynamicValue = <T,>(pair: { light: T; dark: T }): T =>
  useDarkMode() ? pair.dark : pair.light

export const useDynamicStyleSheet = <T,>(sheets: Record<ThemeMode, T>): T => sheets[useDarkModeContext()]
