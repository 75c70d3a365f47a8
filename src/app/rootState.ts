import { makeAutoObservable, observableRef } from 'mobx'
import type { ComponentType } from 'react'
import { debugLog } from '@/services/debugLog'

/** What the root draws besides the stores. */
class RootState {
  /** There once start-up knows where the app begins. */
  AppNavigator: ComponentType | undefined = undefined
  /** Runs when the first page stands, just before it is seen. */
  onFirstPage = () => {}
  /** The first page has been seen; what can come up over it follows. */
  isFirstPageDrawn = false
  /** Overlays that are loaded after the first screen, by name. */
  overlays: Record<string, ComponentType<any>> = {}
  /** Developer mode: the log is kept, and can be looked at. */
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
