import type { RequestResult } from '../request/types'
import { type CaptchaAnswer, getCaptcha } from '../rest/account'

export const CAPTCHA_REQUIRED = 610
export const CAPTCHA_EXPIRED = 612
/** Older and newer servers have different codes for a mistyped captcha. */
export const isCaptchaWrong = (code?: number) => code === 611 || code === 1000018
export const isAboutCaptcha = (code?: number) =>
  code === CAPTCHA_REQUIRED || code === CAPTCHA_EXPIRED || isCaptchaWrong(code)

interface Captcha {
  captchaId: string
  /** A data URL, or '' when the server sent no picture. */
  captchaImage: string
}

function toCaptcha(data: CaptchaAnswer): Captcha {
  const image = data.captchaImage || data.image || data.imageBase64 || ''
  return {
    captchaId: data.captchaId || data.id || '',
    captchaImage: !image || image.startsWith('data:image') ? image : `data:image/jpeg;base64,${image}`,
  }
}

/** Requests a new captcha; without `captcha` the request has failed. */
export async function requestCaptcha(): Promise<{
  answer: RequestResult<CaptchaAnswer>
  captcha?: Captcha
}> {
  const answer = await getCaptcha()
  return answer.success && answer.data ? { answer, captcha: toCaptcha(answer.data) } : { answer }
}
