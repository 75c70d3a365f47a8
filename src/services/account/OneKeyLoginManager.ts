import { appEvents } from '@/config/events'
import { globals, isLoggedIn, type OneKeyResult } from '@/config/globals'
import { getTemplateConfig } from '@/config/templateConfig'
import { appLife } from '@/platform/appLife'
import { OneKeyLoginNative } from '@/platform/carrierLogin'
import type { LoginEvent } from '@/platform/carrierLogin/types'
import { debugLog } from '../debugLog'
import { ports } from '../ports'
import { privateLicenseUrl, userLicenseUrl } from '../rest/platform'
import { Toast } from '../toast'
import { oneKeyPage } from './oneKeyPage'
import { getLicenseUrls } from './validators'

const PAGE_CLOSED = 1
const PAGE_SHOWN = 2
const BOX_TICKED = 6
const BOX_CLEARED = 7
const RESULTS_FROM = 1000
const LOGGED_IN = 6000
const LEFT_PAGE = 6002
const CLOSE_PAGE = 6004

/**
 * Milliseconds after a start or log-out in which the carrier's page may open by itself. Then the normal log-in shows:
 * the page would cover a number that is being typed.
 */
const AUTO_OPEN_PERIOD = 5000
const OPENING_DELAY = 500

type AnswerCallback = (answer: { success: boolean }) => void
type ResultCallback = (result: OneKeyResult) => void

/** Drives the carriers' one-key log-in: its service, its page and the agreement that goes before. */
class Manager {
  /** The person has agreed to the terms on the carrier's page. */
  isAggre = false
  loading = false
  isInit = false
  showAgreeModal = false
  userLicense: string | null = null
  privacyLicense: string | null = null
  private readonly timeout = 3000

  private starting?: Promise<boolean>
  private listening = false
  private loginCallback: ResultCallback | null = null
  private fallbackTimer?: ReturnType<typeof setTimeout>
  private autoOpenUntil = 0
  private hasOpenedAutomatically = false
  private readonly agreeModalListeners = new Set<(shown: boolean) => void>()
  /** Runs once the person agrees to the terms; "oneClick" stands for the one-key log-in itself. */
  private pendingAgreeAction: (() => void) | 'oneClick' | null = null

  get support() {
    return getTemplateConfig().supportMobileNumberQuickLogin?.enable ?? false
  }

  /**
   * Prepares the carrier's service. With `autoAlert` its page then opens by itself or, where it can't, the normal
   * log-in shows.
   */
  async init(callback: AnswerCallback, autoAlert = false) {
    this.isAggre = false
    this.onDisagreeLicense()
    if (!this.support) {
      callback({ success: false })
      if (autoAlert) this.showNormalLogin()
      return
    }
    if (autoAlert) this.waitForPage()
    const again = this.isInit
    if (again) this.addLoginCustomConfig()
    const ready = again ? await OneKeyLoginNative.isInitSuccess() : await this.start()
    callback({ success: ready })
    if (ready && (autoAlert || !again)) await this.fetchNumber(autoAlert, again)
    else if (autoAlert) this.showNormalLogin()
  }

  /** Initialises the service. Calls at the same time share one try; after a failure the next call tries again. */
  private start() {
    this.starting ??= this.startService().finally(() => {
      this.starting = undefined
    })
    return this.starting
  }

  private async startService() {
    OneKeyLoginNative.setLoggerEnable(debugLog.isDev)
    if (!this.listening) {
      this.listening = true
      OneKeyLoginNative.addLoginEventListener((event) => this.onLoginEvent(event))
      OneKeyLoginNative.addUncheckBoxEventListener(() => this.askAgreement('oneClick'))
    }
    await OneKeyLoginNative.init({
      time: 5000,
      appKey: getTemplateConfig().JPush?.key ?? '',
      channel: 'default',
      isProduction: true,
    })
    this.isInit = await OneKeyLoginNative.isInitSuccess()
    if (this.isInit) {
      const stored = await getLicenseUrls().catch(() => undefined)
      this.privacyLicense = stored?.private || privateLicenseUrl
      this.userLicense = stored?.user || userLicenseUrl
      this.addLoginCustomConfig()
    }
    return this.isInit
  }

  /** Fetches the masked phone number ahead of time; with `open` it then opens the carrier's page. */
  private async fetchNumber(open: boolean, waitForNumber: boolean) {
    if (!(await OneKeyLoginNative.checkLoginEnable())) {
      if (open) this.showNormalLogin()
      return
    }
    const fetched = OneKeyLoginNative.preLogin(this.timeout)
    if (!open) return
    if (waitForNumber) await fetched
    setTimeout(() => this.autoAlertLogin(), OPENING_DELAY)
  }

  private autoAlertLogin() {
    this.openAutomatically((result) => {
      if (!result.success) return this.showNormalLogin()
      clearTimeout(this.fallbackTimer)
      appEvents.emit('hideSplashScreen')
      globals.loginModal?.handleAutoLoginSuccess?.(result)
    })
  }

  /**
   * Opens the page although nobody has asked for it. It does so once in each run: somebody who has closed the page
   * wants to log in another way.
   */
  openAutomatically(callback: ResultCallback) {
    if (isLoggedIn() || this.hasOpenedAutomatically || Date.now() > this.autoOpenUntil)
      return this.showNormalLogin()
    this.hasOpenedAutomatically = true
    this.alertLogin(callback)
  }

  private waitForPage() {
    this.autoOpenUntil = Date.now() + AUTO_OPEN_PERIOD
    clearTimeout(this.fallbackTimer)
    this.fallbackTimer = setTimeout(() => this.showNormalLogin(), AUTO_OPEN_PERIOD)
  }

  private showNormalLogin() {
    clearTimeout(this.fallbackTimer)
    appEvents.emit('hideSplashAndShowLogin')
  }

  checkLoginEnable(callback: AnswerCallback) {
    checkLoginEnable((success) => callback({ success }))
  }

  /** Opens the carrier's page; `callback` gets the result. */
  alertLogin(callback: ResultCallback) {
    // Choosing another region would restart the SDK under the open page.
    globals.CountryPicker?.disabledByTime(this.timeout)
    this.loginCallback = callback
    this.addLoginCustomConfig()
    OneKeyLoginNative.login(this.timeout)
  }

  private onLoginEvent({ code, content, operator }: LoginEvent) {
    if (code === PAGE_CLOSED) {
      ports.setOneKeyPageShown(false)
      this.onDisagreeLicense()
    } else if (code === PAGE_SHOWN) ports.setOneKeyPageShown(true)
    else if (code === BOX_TICKED) this.isAggre = true
    else if (code === BOX_CLEARED) this.isAggre = false
    if (this.loading) {
      this.loading = false
      Toast.hide()
    }
    if (code < RESULTS_FROM) return

    // The content is a log-in token: it stays out of the log.
    debugLog.log('one-key login', { code, operator })
    const callback = this.loginCallback
    if (!callback) return
    if (code === LEFT_PAGE) return this.showNormalLogin()
    if (code === CLOSE_PAGE) this.dimissLoginPage()
    this.loginCallback = null
    const success = code === LOGGED_IN
    callback({ success, code, data: success ? { content, operator } : {} })
  }

  dimissLoginPage() {
    this.onDisagreeLicense()
    OneKeyLoginNative.dismissLoginPage()
  }

  /** Runs an action of the carrier's page now when the terms are agreed to, else once they are. */
  requestAgree(action: () => void) {
    if (this.isAggre) action()
    else this.askAgreement(action)
  }

  private askAgreement(pending: (() => void) | 'oneClick') {
    this.pendingAgreeAction = pending
    this.setShowAgreeModal(true)
  }

  onAgreeLicense() {
    this.isAggre = true
    const pending = this.pendingAgreeAction
    this.pendingAgreeAction = null
    this.setShowAgreeModal(false)
    if (pending === 'oneClick') OneKeyLoginNative.confirmPrivacyAgreeAndLogin()
    else pending?.()
  }

  onDisagreeLicense() {
    this.pendingAgreeAction = null
    this.setShowAgreeModal(false)
  }

  /** Calls `listener` at once and at every change. Returns the function that ends this. */
  subscribeAgreeModal(listener: (shown: boolean) => void) {
    this.agreeModalListeners.add(listener)
    listener(this.showAgreeModal)
    return () => void this.agreeModalListeners.delete(listener)
  }

  setShowAgreeModal(shown: boolean) {
    this.showAgreeModal = shown
    OneKeyLoginNative.setLicenseOverlayInteractive(shown)
    for (const listener of [...this.agreeModalListeners]) listener(shown)
  }

  openUserLicense() {
    this.openLicenseUrl(this.userLicense || userLicenseUrl)
  }

  openPrivacyLicense() {
    this.openLicenseUrl(this.privacyLicense || privateLicenseUrl)
  }

  openLicenseUrl(address: string) {
    if (address) appLife.openLink(address).catch(() => {})
  }

  /** Shows the loading toast until the next event of the page. */
  showLoading() {
    if (this.loading) return
    this.loading = true
    Toast.loading('')
  }

  addLoginCustomConfig() {
    const { page, views } = oneKeyPage({
      user: this.userLicense || userLicenseUrl,
      privacy: this.privacyLicense || privateLicenseUrl,
    })
    OneKeyLoginNative.addLoginCustomConfig(page, views)
  }
}

export const OneKeyLoginManager = new Manager()

/** Whether one-key log-in is possible now. */
export const checkLoginEnable = (callback: (possible: boolean) => void) => {
  OneKeyLoginNative.checkLoginEnable().then(callback, () => callback(false))
}
