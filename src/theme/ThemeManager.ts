/*
 * Decides between light and dark from three sources: the phone's scheme, the stored choice and a
 * choice by hand. The constructor starts with the phone's scheme, and `init` then has to run to
 * apply what was stored. Later changes go through `modeChange`, which sets the observable mode
 * first, then calls the listeners and last tells the navigator. One shared instance is created
 * when the module loads.
 */
import { makeObservable, observable, runInAction } from 'mobx'
import { Appearance } from 'react-native'
import { getData } from '@/config/keyRegistry'
import { getSupportDrakMode } from '@/config/templateAccess'
import { appLife } from '@/platform/appLife'
import type { AppLifeState } from '@/platform/appLife/types'
import { keyValue } from '@/platform/keyValue'
import { drakColors, lightColors, type ThemeMode } from './palettes'

const MODE_KEY = 'APP_THEME_MODE_KEY'
const FOLLOW_SYSTEM_KEY = 'APP_THEME_MODE_FOLLOW_SYSTEM_KEY'

type ModeListener = (mode: ThemeMode) => void

/**
 * Anything but "dark" counts as light, including null from the phone and unknown stored text.
 */
const normalised = (mode: unknown): ThemeMode => (mode === 'dark' ? 'dark' : 'light')

/** Holds the light or dark mode of the whole app. Observers that read the mode redraw when it changes. */
export class ThemeModeManager {
  currentMode: ThemeMode
  isFollowSystem: boolean
  readonly listenerList: ModeListener[] = []
  private readonly supported = getSupportDrakMode()
  private appState: AppLifeState = appLife.state()

  constructor() {
    this.currentMode = this.supported ? normalised(Appearance.getColorScheme()) : 'light'
    this.isFollowSystem = this.supported
    // The getters aren't listed, but an observer that reads them still tracks `currentMode`
    // through them.
    makeObservable(this, { currentMode: observable, isFollowSystem: observable })
    appLife.onStateChange((next) => this.handleAppStateChange(next))
    Appearance.addChangeListener(({ colorScheme }) => {
      // A change in the background is skipped here and made up for in `handleAppStateChange`.
      if (this.appState === 'active' && this.isFollowSystem) this.modeChange(colorScheme)
    })
  }

  get isDarkMode() {
    return this.currentMode === 'dark'
  }

  get appTheme() {
    const palette = this.isDarkMode ? drakColors : lightColors
    // Written into the shared palette object, so readers get the same object until the mode
    // changes.
    palette.appTheme = this.currentMode
    return palette
  }

  /** Restores the stored choice. Listeners aren't called, since nothing is drawn yet. */
  async init() {
    const follow = await keyValue.getItem(FOLLOW_SYSTEM_KEY)
    // With nothing stored, the values set by the constructor stay: the system is followed.
    if (!follow || !this.supported) return
    runInAction(() => {
      this.isFollowSystem = follow === '1'
    })
    if (this.isFollowSystem) return
    const mode = await keyValue.getItem(MODE_KEY)
    if (mode) {
      runInAction(() => {
        this.currentMode = normalised(mode)
      })
    }
  }

  addListener(listener: ModeListener) {
    // A function added twice is called once, and one removal is enough.
    if (!this.listenerList.includes(listener)) this.listenerList.push(listener)
  }

  removeListener(listener: ModeListener) {
    const at = this.listenerList.indexOf(listener)
    if (at >= 0) this.listenerList.splice(at, 1)
  }

  /** Calls the listeners even when the mode stays the same. */
  modeChange(mode: unknown) {
    runInAction(() => {
      this.currentMode = normalised(mode)
    })
    // Runs over a copy, since a listener that removes itself would make the loop skip the next
    // one.
    for (const listener of [...this.listenerList]) listener(this.currentMode)
    getData<{ dispatch?(action: object): void }>('navigation')?.dispatch?.({
      type: 'SET_PARAMS',
      source: 'appTheme',
      payload: { params: { isDark: this.isDarkMode } },
    })
  }

  /**
   * Switching this on takes over the phone's mode at once; switching it off keeps the current one.
   */
  followSystem(flag: boolean) {
    runInAction(() => {
      this.isFollowSystem = flag
    })
    const scheme = Appearance.getColorScheme()
    if (flag && this.currentMode !== scheme) this.modeChange(scheme)
    void keyValue.setItem(FOLLOW_SYSTEM_KEY, flag ? '1' : '0')
  }

  /**
   * Following the system stays as it is. While it is on, the phone's next change replaces this
   * choice, and `init` doesn't read the stored mode.
   */
  selectMode(mode: ThemeMode) {
    if (mode === this.currentMode) return
    this.modeChange(mode)
    void keyValue.setItem(MODE_KEY, mode)
  }

  private handleAppStateChange(next: AppLifeState) {
    if (this.appState !== 'active' && next === 'active' && this.isFollowSystem) {
      this.modeChange(Appearance.getColorScheme())
    }
    // Set last, because the check above needs the previous state to recognise a return to the
    // front.
    this.appState = next
  }
}

export const ThemeManager = new ThemeModeManager()
