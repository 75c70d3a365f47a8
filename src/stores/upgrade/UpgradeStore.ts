import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { isVersionLower } from '@/config/utils/versions'
import { packageInfo } from '@/platform/packageInfo'
import { debugLog } from '@/services/debugLog'
import { type AppUpgradeRecord, checkAppUpgrade } from '@/services/rest/platform'
import { getAppPackageStore } from '@/services/serviceManager'
import { filterPopup } from './popupFilter'

const NOT_PUBLISHED = 404

/** Whether the store that the app came from has a newer version of it. */
export class UpgradeStore {
  /** Empty while none is known. */
  upgradeData: AppUpgradeRecord = {}
  /** Progress of a download in the background, such as "40%". */
  upgradeProgress = ''
  backstageLoad = false
  /** A check has ended, whatever came of it. */
  isFinshCheck = false
  /** The last check has found out the newest version. */
  isAnswered = false
  readonly currentVersion = packageInfo.version

  constructor() {
    makeAutoObservable(this, { upgradeData: observableRef, currentVersion: false }, { autoBind: true })
  }

  get isNeedUpgrade() {
    return (
      Object.keys(this.upgradeData).length > 0 &&
      isVersionLower(this.currentVersion, this.upgradeData.version)
    )
  }

  get shouldShowUpgradeModel() {
    return this.isNeedUpgrade && Boolean(this.upgradeData.popup)
  }

  async checkUpgrade() {
    const channel = await getAppPackageStore()
    debugLog.log('getAppPackageStore result', channel)
    try {
      if (channel.success && channel.platform) await this.ask(channel.platform)
    } finally {
      runInAction(() => {
        this.isFinshCheck = true
      })
    }
    return channel
  }

  private async ask(platform: string) {
    const { success, status, data } = await checkAppUpgrade(platform)
    if (success && data) this.take(await filterPopup(data))
    else if (status === NOT_PUBLISHED) this.take({})
    else this.setAnswered(false)
  }

  /** Takes over the newest version. The log-in with the phone's number is only offered if no update window shows. */
  private take(record: AppUpgradeRecord) {
    this.upgradeData = record
    this.isAnswered = true
    if (!this.isNeedUpgrade || !(record.force_update || record.popup)) this.checkJVerificationLogin()
  }

  /** Offers the log-in with this phone's number, if nobody is logged in. */
  checkJVerificationLogin() {
    if (!isLoggedIn()) globals.loginModal?.alertLogin?.()
  }

  private setAnswered(answered: boolean) {
    this.isAnswered = answered
  }

  setProgress(progress: string) {
    this.backstageLoad = true
    if (progress) this.upgradeProgress = progress
  }

  resetProgress() {
    this.upgradeProgress = ''
    this.backstageLoad = false
  }

  resetAll() {
    this.upgradeData = {}
    this.resetProgress()
  }
}
