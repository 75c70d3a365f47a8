import { makeAutoObservable, observableRef } from 'mobx'
import type { ComponentType } from 'react'
import { debugLog } from '@/services/debugLog'

/** State of the app's root component. */
class RootState {
  /** Set once start-up has chosen the first page. */
  AppNavigator: ComponentType | undefined = undefined
  /** Called when the first page has rendered, just before it is visible. */
  onFirstPage = () => {}
  /** The first page is on screen: from now on the overlays are rendered, too. */
  isFirstPageDrawn = false
  /** Overlays that are loaded after the first screen, by name. */
  overlays: Record<string, ComponentType<any>> = {}
  /** Developer mode: the debug log is kept, and can be opened. */
  enableLog = false
  showLog = false

  constructor() {
    makeAutoObservable(
      this,
      { AppNavigator: observableRef, onFirstPage: false, overlays: observableRef },
      { autoBind: true },
    )
  }

  setNavigator(AppNavigator: ComponentType) {
    this.AppNavigator = AppNavigator
  }

  setFirstPageDrawn() {
    this.isFirstPageDrawn = true
  }

  addOverlays(overlays: Record<string, ComponentType<any>>) {
    this.overlays = { ...this.overlays, ...overlays }
  }

  initLog(on: boolean) {
    this.enableLog = on
    this.showLog &&= on
    debugLog.setDev(on)
  }

  setShowLog(shown: boolean) {
    this.showLog = shown && this.enableLog
  }
}

export const rootState = new RootState()
