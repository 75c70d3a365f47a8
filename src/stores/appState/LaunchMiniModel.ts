import { makeAutoObservable } from 'mobx'

/** Whether the question to open the shop's mini-program is shown. */
export class LaunchMiniModel {
  launchAlertVisible = false

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }

  showLaunchAlert() {
    this.launchAlertVisible = true
  }

  hideLaunchAlert() {
    this.launchAlertVisible = false
  }
}
