import { useRef, useState } from 'react'
import { useInterval } from '@/components/hooks/useInterval'
import { useTask } from '@/components/hooks/useTask'
import type { CaptchaModalProps } from '@/components/layers/CaptchaModal'
import { afterLayers } from '@/components/layers/QModal'
import { translate } from '@/config/i18n/translate'
import { isVersionLower } from '@/config/utils/versions'
import { packageInfo } from '@/platform/packageInfo'
import { CAPTCHA_EXPIRED, CAPTCHA_REQUIRED, isAboutCaptcha, isCaptchaWrong } from '@/services/account/captcha'
import { isEmail } from '@/services/account/validators'
import { getMobileCodeToken } from '@/services/rest/account'
import { useStore } from '@/stores/context'
import type { CodePurpose } from '@/stores/LoginStateStore'

const SECONDS_TO_NEXT_CODE = 60
/** From this app version on, the log-in page fetches a token before it requests a code. */
const FIRST_VERSION_WITH_TOKEN = '1.9.31'

async function fetchCodeToken() {
  if (isVersionLower(packageInfo.version, FIRST_VERSION_WITH_TOKEN)) return
  const { success, data } = await getMobileCodeToken()
  return success ? data : undefined
}

const captchaError = (code?: number) =>
  isCaptchaWrong(code)
    ? translate('图形验证码错误，请重新输入')
    : code === CAPTCHA_EXPIRED
      ? translate('图形验证码已过期，请重新输入')
      : ''

interface Options {
  type?: CodePurpose
  /** Sends a token with each request for a text message, as only the log-in page does. */
  withToken?: boolean
  onSent?: () => void
}

/**
 * Requests verification codes for `typedAccount`, the one in the form. The server may require a captcha first: the form
 * renders `<CaptchaModal {...captcha} />` and has to be a MobX observer.
 */
export function useCodeRequest(typedAccount: string, { type, withToken, onSent }: Options = {}) {
  const { loginState } = useStore()
  const [countdown, setCountdown] = useInterval()
  const [visible, setVisible] = useState(false)
  const [error, setError] = useState('')
  /** The account that this code is for, even if the form's field is changed meanwhile. */
  const account = useRef('')

  async function ask(to: string, captcha: { captchaId?: string; captchaCode?: string }) {
    if (type) return loginState.getCodeFor(type, to, captcha)
    const token = withToken && !isEmail(to) ? await fetchCodeToken() : undefined
    return loginState.getCode(to, token, captcha.captchaId, captcha.captchaCode)
  }

  /** `captchaCode` is what the person read in the captcha, if one was shown. */
  async function request(captchaCode?: string) {
    const { captchaId } = loginState
    const to = account.current
    const { success, code } = await ask(to, captchaCode ? { captchaId, captchaCode } : {})
    if (success) {
      setVisible(false)
      setCountdown(SECONDS_TO_NEXT_CODE)
      if (onSent) afterLayers(onSent)
      return
    }
    if (type && isEmail(to)) return
    if (code === CAPTCHA_REQUIRED) setVisible(true)
    setError(captchaError(code))
    // Each captcha can be answered once: the next one is fetched here, unless the store has already done so.
    if (isAboutCaptcha(code) && loginState.captchaId === captchaId) await loginState.fetchCaptcha()
  }

  const [send, sending] = useTask(async () => {
    account.current = typedAccount
    setError('')
    await request()
  })

  /** Checks or changes the captcha; the dialog takes no answer meanwhile. */
  const [withCaptcha, busy] = useTask(async (work: () => Promise<unknown>) => {
    setError('')
    await work()
  })

  const captcha: CaptchaModalProps = {
    visible,
    captchaImage: loginState.captchaImage,
    loading: busy || sending,
    error,
    onConfirm(text) {
      if (loginState.captchaId) void withCaptcha(() => request(text))
      else setError(translate('图形验证码ID无效，请刷新'))
    },
    onRefresh: () => void withCaptcha(loginState.fetchCaptcha),
    onCancel() {
      setVisible(false)
      setError('')
      loginState.clearCaptcha()
    },
  }
  return { send, sending, countdown, captcha }
}
