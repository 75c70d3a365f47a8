import { makeAutoObservable, reaction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { getGoogleInAppStore, getGoogleInAppStoreLink } from '@/config/templateAccess'
import { appInstaller } from '@/platform/appInstaller'
import { appLife } from '@/platform/appLife'
import type { AppLifeState } from '@/platform/appLife/types'
import { keyValue } from '@/platform/keyValue'
import { packageInfo } from '@/platform/packageInfo'
import { debugLog } from '@/services/debugLog'
import { openLink } from '@/services/openLink'
import { getAppPackageStore } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import type { RootStores } from '@/stores/registry'
import { upgradeNotRemindKey } from '@/stores/upgrade/popupFilter'
import { PackageTransfer } from './PackageTransfer'

const OPEN_DELAY = 500
const LOGIN_OFFER_DELAY = 400
/** Milliseconds within which changes of the app's state count as one: phones report several at a time. */
const SAME_CHANGE_TIME = 2000

/** State and actions of the dialog that offers a newer version. */
export class UpgradeWindow {
  isShown = false
  /** "Don't remind me again" is ticked. */
  isTicked = false
  readonly transfer = new PackageTransfer()

  readonly #stores: Pick<RootStores, 'upgrade' | 'appState'>
  /** Waits for the carrier's log-in page to close. */
  #isWaiting = false
  /** A store or the phone's installer was opened for this version. */
  #isHandedOver = false
  #wasSentToPermission = false
  #hasRetried = false
  /** `checkUpgrade` runs once more: the dialog stays as it is until the answer. */
  #isChecking = false
  #isBusy = false
  #last = { state: appLife.state(), at: 0 }

  constructor(stores: Pick<RootStores, 'upgrade' | 'appState'>) {
    this.#stores = stores
    makeAutoObservable(this, { transfer: false }, { autoBind: true })
  }

  /** Follows the stores and the app's state; returns the function that stops it. */
  follow() {
    const { upgrade, appState } = this.#stores
    let timer: ReturnType<typeof setTimeout>
    const stops = [
      reaction(
        () => upgrade.shouldShowUpgradeModel,
        (isDue) => {
          if (isDue) this.open()
          else if (!this.#isChecking) this.hide()
        },
        { fireImmediately: true },
      ),
      reaction(
        () => appState.isInJVerificationPage,
        (isInFront) => {
          if (isInFront || !this.#isWaiting) return
          this.#isWaiting = false
          timer = setTimeout(this.open, OPEN_DELAY)
        },
      ),
      appLife.onStateChange(this.onAppState),
      () => clearTimeout(timer),
      this.transfer.cancel,
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }

  get isForced() {
    return Boolean(this.#stores.upgrade.upgradeData.force_update)
  }

  /** Opens the dialog at the user's request, with the present state of the download. */
  show() {
    this.isShown = true
  }

  setTicked(ticked: boolean) {
    this.isTicked = ticked
  }

  private open() {
    this.#isWaiting = this.#stores.appState.isInJVerificationPage
    if (this.#isWaiting) return
    this.transfer.hideProgress()
    this.isShown = true
  }

  private hide() {
    this.#isWaiting = false
    this.transfer.hideProgress()
    this.isShown = false
  }

  close() {
    if (this.isTicked) void keyValue.setItem(upgradeNotRemindKey, 'true')
    setTimeout(this.#stores.upgrade.checkJVerificationLogin, LOGIN_OFFER_DELAY)
    this.transfer.cancel()
    this.hide()
  }

  /** Opens the app store from which this phone gets newer versions, or downloads the package. */
  async update() {
    if (this.#isBusy) return
    this.#isBusy = true
    try {
      await this.openStoreOrDownload()
    } finally {
      this.#isBusy = false
    }
  }

  private async openStoreOrDownload() {
    const { success, platform } = await getAppPackageStore()
    const channel = (success && platform) || 'android'
    if (channel === 'google' && !getGoogleInAppStore()) return this.fetchPackage()
    this.#isHandedOver = channel !== 'android'
    if (channel === 'ios') return void openLink('appStore')
    const market = `market://details?id=${packageInfo.bundleId}`
    const isOpen = await appLife.openLink(channel === 'android' ? market : getGoogleInAppStoreLink())
    if (!isOpen) Toast.error(translate('NOT_INSTALL_APP'))
  }

  private async fetchPackage() {
    if (this.transfer.isRunning) return
    if (await appInstaller.hasInstallPermission()) {
      debugLog.log('用户已授权，直接开始下载')
      if (await this.transfer.run(this.#stores.upgrade.upgradeData)) this.#isHandedOver = true
      else this.#stores.upgrade.resetProgress()
    } else if (this.#wasSentToPermission) {
      Toast.error(translate('INSTALL_REJESTED_TIPS'))
    } else {
      debugLog.log('用户未授权，前往系统权限页面')
      this.#wasSentToPermission = true
      await appInstaller.openInstallPermissionPage()
    }
  }

  private onAppState(state: AppLifeState) {
    const last = this.#last
    const isBack = last.state !== 'active' && state === 'active'
    const isFromStore = isBack && this.#isHandedOver
    if (isFromStore) {
      this.#isHandedOver = false
      void this.onReturn()
    }
    const now = Date.now()
    debugLog.log('appStateChange间隔interval', now - last.at)
    if (isBack && now - last.at <= SAME_CHANGE_TIME) return
    this.#last = { state, at: now }
    if (!isBack || isFromStore || !this.#wasSentToPermission || this.#hasRetried) return
    debugLog.log('从权限页面返回，重新androidDownloadPermission')
    this.#hasRetried = true
    void this.fetchPackage()
  }

  /** The user is back from the store or installer. An installation would have restarted the app. */
  private async onReturn() {
    const { upgrade } = this.#stores
    if (upgrade.currentVersion === upgrade.upgradeData.version) return
    upgrade.resetProgress()
    if (!this.isForced) {
      debugLog.log('非强制性更新用户未安装')
      this.hide()
      return
    }
    debugLog.log('强制性更新用户未安装')
    this.transfer.hideProgress()
    this.#isChecking = true
    try {
      await upgrade.checkUpgrade()
    } finally {
      this.#isChecking = false
    }
    // Opened here, since the reaction in `follow` only runs when a version becomes due.
    if (upgrade.isNeedUpgrade) this.open()
    else this.hide()
  }
}
