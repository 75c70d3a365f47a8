import { useFocusEffect } from '@react-navigation/native'
import { observable, runInAction } from 'mobx'
import { observer } from 'mobx-react'
import { createContext, type ReactNode, useCallback, useContext, useSyncExternalStore } from 'react'
import { afterFrame } from '@/config/utils/frame'
import type { ThemeMode } from './palettes'
import { ThemeManager } from './ThemeManager'

/** The mode of a part of the screen; "current" follows the theme manager. */
export const DarkModeContext = createContext<ThemeMode | 'current'>('current')

const subscribe = (listener: () => void) => {
  ThemeManager.addListener(listener)
  return () => ThemeManager.removeListener(listener)
}

const useManagerMode = () => useSyncExternalStore(subscribe, () => ThemeManager.currentMode)

export function DarkModeProvider({ mode, children }: { mode?: ThemeMode; children?: ReactNode }) {
  const current = useManagerMode()
  return <DarkModeContext.Provider value={mode ?? current}>{children}</DarkModeContext.Provider>
}

/** The mode that the page in front has set for itself. */
const frontPageMode = observable.box<ThemeMode | undefined>(undefined)

/** Puts a page, and all overlays that open over it, into a mode of its own. Panels use it. */
export function PageMode({ mode, children }: { mode: ThemeMode; children?: ReactNode }) {
  useFocusEffect(
    useCallback(() => {
      let isInFront = true
      // Renders the page first. The many overlays, most of them closed, follow in the next frame.
      void afterFrame().then(() => isInFront && runInAction(() => frontPageMode.set(mode)))
      return () => {
        isInFront = false
        runInAction(() => frontPageMode.set(undefined))
      }
    }, [mode]),
  )
  return <DarkModeProvider mode={mode}>{children}</DarkModeProvider>
}

/** Gives overlays the mode of the page in front. */
export const OverPage = observer(({ children }: { children?: ReactNode }) => (
  <DarkModeProvider mode={frontPageMode.get()}>{children}</DarkModeProvider>
))

export function useDarkModeContext(): ThemeMode {
  const current = useManagerMode()
  const given = useContext(DarkModeContext)
  return given === 'current' ? current : given
}

export const useDarkMode = () => useDarkModeContext() === 'dark'

export const useDynamicValue = <T,>(pair: { light: T; dark: T }): T =>
  useDarkMode() ? pair.dark : pair.light

export const useDynamicStyleSheet = <T,>(sheets: Record<ThemeMode, T>): T => sheets[useDarkModeContext()]
