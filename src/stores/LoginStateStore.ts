import { makeAutoObservable, runInAction } from 'mobx'
import { globals, isLoggedIn } from '@/config/globals'
import { loadLanguage, type TextKey, translate } from '@/config/i18n/translate'
import { getFirstAreaDefaultName } from '@/config/templateAccess'
import { packageInfo } from '@/platform/packageInfo'
import {
  CAPTCHA_EXPIRED,
  CAPTCHA_REQUIRED,
  isAboutCaptcha,
  isCaptchaWrong,
  requestCaptcha,
} from '@/services/account/captcha'
import { AccountPatterns } from '@/services/account/patterns'
import { shouldEnterProfileSetup } from '@/services/account/profileSetupGate'
import type { LoginResult, ThirdLoginParams } from '@/services/account/types'
import { navigation } from '@/services/navigation'
import type { RequestResult } from '@/services/request/types'
import * as api from '@/services/rest/account'
import { confirmLicense } from '@/services/rest/platform'
import { restartApp } from '@/services/restartApp'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import type { RootStores } from './registry'
import { login as startSession } from './session'

type Messages = Record<number, TextKey>

/** Purpose of a verification code other than a log-in: 2 a new phone number or address, 3 deleting the account. */
export type CodePurpose = 2 | 3

const TOO_MANY_MESSAGES = 'yunpian send sms response error: code = 8'
const TOO_MANY = 'PLEASE_DO_NOT_FREQUENTLY_GET_VERFICATION_CODE'
const LOGIN_FAILED = 'LOGIN_FAILED_PLEASE_TRY_AGAIN'

const CODE_REFUSED: Messages = {
  612: '图形验证码已过期',
  8000005: '验证码发送频繁，请稍后再试。',
  53: '手机号接收超过频率限制。',
}
const CODE_LOGIN_REFUSED: Messages = {
  1000034: 'AUTH_CODE_ERROR',
  1000035: 'CODE_EXPIRE',
  504: 'ACCOUNT_ERROR',
}
const PASSWORD_LOGIN_REFUSED: Messages = { 1000000: 'USER_NOT_EXIST', 1000033: 'ACCOUNT_OR_PASS_ERROR' }
const REGISTER_REFUSED: Messages = {
  1000030: 'MAILBOX_ALREADY_TIED',
  1000034: 'AUTH_CODE_ERROR',
  1000035: 'CODE_EXPIRE',
}
const RESET_REFUSED: Messages = { 1000035: 'CODE_EXPIRE', 1000067: 'EMAIL_USER_NOT_EXIST' }

const isMail = (account: string) => AccountPatterns.email.test(account)
const tokenOf = (data?: LoginResult) => data?.jwtAuthenticationDto?.token

/** A "successful" login without a token has failed. */
const withSession = (answer: RequestResult<LoginResult>): RequestResult<LoginResult> =>
  answer.success && !tokenOf(answer.data) ? { ...answer, success: false } : answer

/** All ways to log in. `isLoggedIn` in config/globals.ts tells whether somebody is logged in. */
export class LoginStateStore {
  /** An external account's log-in that still waits for a phone number. */
  thirdLoginParams: ThirdLoginParams | null = null
  /** The server wants to see a captcha before it sends another code. */
  captchaRequired = false
  captchaId = ''
  captchaImage = ''

  readonly #stores: RootStores

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.clearThirdLoginParams()
    this.clearCaptcha()
  }

  clearThirdLoginParams() {
    this.thirdLoginParams = null
  }

  // Verification codes

  setCaptchaRequired(required: boolean) {
    this.captchaRequired = required
  }

  clearCaptcha() {
    this.captchaRequired = false
    this.captchaId = ''
    this.captchaImage = ''
  }

  async fetchCaptcha(): Promise<RequestResult> {
    try {
      const { answer, captcha } = await requestCaptcha()
      if (captcha) runInAction(() => Object.assign(this, captcha))
      else Toast.error(translate('获取图形验证码失败'))
      return answer
    } catch (error) {
      Toast.error(translate('获取图形验证码失败'))
      return { success: false, message: (error as Error).message }
    }
  }

  /** Sends a code for a log-in. `captchaCode` is the text that the user read in the captcha. */
  async getCode(account: string, codeToken?: string, captchaId?: string, captchaCode?: string) {
    const answer = await this.sendCode(account, codeToken, { captchaId, captchaCode })
    if (answer.success) this.showCodeSent()
    else await this.explainRefusedCode(answer)
    return answer
  }

  /** Sends a code for another purpose. Captcha errors show no toast: the page shows them beside the picture. */
  async getCodeFor(
    type: CodePurpose,
    account: string,
    captcha: { captchaId?: string; captchaCode?: string } = {},
  ) {
    const answer = await this.sendCode(account, undefined, captcha, type)
    const { success, code, message } = answer
    if (success) this.showCodeSent()
    // E-mail codes are requested without a captcha, so its errors are failures like any other.
    else if (isMail(account) || !isAboutCaptcha(code)) {
      showRefusal(answer, message === TOO_MANY_MESSAGES ? TOO_MANY : 'AUTH_CODE_IS_SENT_ERROR')
    }
    return answer
  }

  private showCodeSent() {
    Toast.success(translate('AUTH_CODE_IS_SENT_SUCCESSFULLY'))
    this.clearCaptcha()
  }

  private sendCode(
    account: string,
    codeToken: string | undefined,
    captcha: { captchaId?: string; captchaCode?: string },
    type?: CodePurpose,
  ): Promise<RequestResult> {
    const purpose = type && { type }
    if (isMail(account)) return api.getMailCode({ mail: account, ...purpose })
    return codeToken
      ? api.getMobileCodeV2({ mobile: account, codeToken, ...captcha })
      : api.getMobileCode({ mobile: account, ...captcha, ...purpose })
  }

  private async explainRefusedCode(answer: RequestResult) {
    const { code, message = '' } = answer
    if (message === TOO_MANY_MESSAGES) Toast.error(translate(TOO_MANY))
    else if (code === 504 && message) Toast.error(message)
    else if (code === CAPTCHA_REQUIRED) {
      this.setCaptchaRequired(true)
      await this.fetchCaptcha()
    } else if (isCaptchaWrong(code)) Toast.error(translate('图形验证码错误'))
    else showRefusal(answer, 'AUTH_CODE_IS_SENT_ERROR', CODE_REFUSED)
    if (code === CAPTCHA_EXPIRED) await this.fetchCaptcha()
  }

  // Logging in

  async login(account: string, code: string, mobileCountryCode?: string) {
    const fields = { code, homeName: getFirstAreaDefaultName(), mobileCountryCode }
    const answer = withSession(
      isMail(account)
        ? await api.loginByMail({ mail: account, ...fields })
        : await api.loginByMobile({ mobile: account, ...fields }),
    )
    if (answer.success) return this.enter(answer)
    showRefusal(answer, LOGIN_FAILED, CODE_LOGIN_REFUSED)
    return answer
  }

  async loginByPassword(account: string, password: string, mobileCountryCode?: string) {
    const answer = withSession(await api.loginByPwd({ account, password, mobileCountryCode }))
    if (answer.success) void this.loginSuccessAndGoToMain(answer.data)
    else showRefusal(answer, LOGIN_FAILED, PASSWORD_LOGIN_REFUSED)
    return answer
  }

  async loginByOneKey({ loginToken }: { loginToken: string }) {
    const request = api.loginByOneKey({ loginToken, homeName: getFirstAreaDefaultName() })
    const answer = withSession(await whileLoading(request))
    if (!answer.success) {
      showRefusal(answer, LOGIN_FAILED)
      return answer
    }
    const entered = await this.enter(answer)
    if (entered.success) Toast.success(translate('LOGIN_SUCCESS'))
    return entered
  }

  /** Signs in with an external account. The caller finishes the log-in, or lets the person bind a phone number. */
  async thirdLogin(params: ThirdLoginParams) {
    const full = { ...params, pkg: packageInfo.bundleId, homeName: getFirstAreaDefaultName() }
    const answer = await api.thirdLogin(full)
    const { data } = answer
    if (answer.success && data) {
      runInAction(() => {
        this.thirdLoginParams = {
          ...full,
          thirdPartyUserToken: data.userToken,
          thirdPartyUserRefreshToken: data.refreshToken,
        }
      })
    } else showRefusal(answer, LOGIN_FAILED)
    return answer
  }

  async register(email: string, password: string, code: string) {
    const homeName = getFirstAreaDefaultName()
    const answer = await api.registerByMail({ account: email, password, code, homeName })
    if (answer.success) Toast.success(translate('REGSITER_SUCCESS_TO_LOGIN'))
    else showRefusal(answer, 'REGSITER_ERROR_AGAIN', REGISTER_REFUSED)
    return answer
  }

  async resetPassword(email: string, password: string, code: string) {
    const answer = await api.resetPwd({ email, password, code })
    if (answer.success) Toast.success(translate('RESET_SUCCESS_TO_LOGIN'))
    else showRefusal(answer, 'RESET_PASSWORD_ERROR', RESET_REFUSED)
    return answer
  }

  // The common end of every log-in

  /** Starts the session. The answer is a failure if the session has ended by then: the caller stays at the log-in. */
  private async enter(answer: RequestResult<LoginResult>): Promise<RequestResult<LoginResult>> {
    return { ...answer, success: await this.loginSuccess(answer.data) }
  }

  /** Starts the session and loads the account's data in the background. Resolves to false if `data` has no session. */
  async loginSuccess(data?: LoginResult) {
    const token = tokenOf(data)
    if (!data || !token) return false
    const { uid, refreshToken, expiredAt, createdAt } = data
    await startSession({ token, uid, refreshToken, expiredAt, createdAt })
    // A server may have refused the token already.
    if (!isLoggedIn()) return false
    // Otherwise the former user's homes would show for a moment.
    this.#stores.homes.cleanData()

    void confirmLicense({ language: this.#stores.language.key })
    void this.#stores.deviceList.getDeviceList()
    void api.uploadUserActive()
    void this.offerAccountLanguage()
    return true
  }

  async loginSuccessAndGoToMain(data?: LoginResult) {
    if (!(await this.loginSuccess(data))) return Toast.error(translate(LOGIN_FAILED))
    Toast.success(translate('LOGIN_SUCCESS'))
    const setUp = await shouldEnterProfileSetup()
    if (isLoggedIn()) navigation.reset({ name: setUp ? 'ProfileSetupStep1' : 'Main' })
  }

  /** If the profile has another language, asks in that language whether the app should switch to it. */
  private async offerAccountLanguage() {
    const { language, userState, appState } = this.#stores
    const { session } = globals
    await userState.getUserInfo()
    if (session !== globals.session) return
    const { lang } = userState.userInfo
    const checkConsent = () => globals.LicenseModal?.checkLicense()
    if (!lang || lang === language.key) return checkConsent()

    await loadLanguage(lang)
    const text = (key: TextKey) => translate(key, { locale: lang })
    const buttons = [
      {
        text: text('CANCEL'),
        onClick: () => {
          appState.hideAlert()
          userState.changeUserInfo({ lang: language.key }, checkConsent)
        },
      },
      {
        text: text('CONFIRM'),
        onClick: async () => {
          appState.hideAlert()
          await language.updateLanguage({ key: lang, name: lang })
          await restartApp()
        },
      },
    ]
    appState.showAlert(text('SWITCH_TO_NET_LANGUAGE'), text('SWITCH_NET_LANGUAGE_TIPS'), buttons, true)
  }
}
