import { appendFile } from '../../platform/formFile'
import type { PickedFile } from '../../platform/formFile/types'
import type { BabyBody, LoginResult, ProfileBody, ThirdLoginParams, UserInfo } from '../account/types'
import { ports } from '../ports'
import { aepRequest } from '../request/aepRequest'
import { date, filled, flag, number, type Read, type ReadAs, reading, record, text } from '../request/reading'
import { settled } from '../request/result'
import type { RequestOptions } from '../request/types'
import { uploadFile } from '../request/uploadFile'

const withLanguage = <T extends object>(body: T) => ({ ...body, lang: ports.languageKey() })

/** Calls of somebody who has not logged in. */
const open = (method: string, path: string, body?: object, headers?: Record<string, string>) =>
  aepRequest(path, { method, ...(body && { body }), ...(headers && { headers }) }, false)

/** Calls with the session's token, or with another one that is handed in. */
const own = (method: string, path: string, body?: object, token?: string) => {
  const options: RequestOptions = { method, ...(body && { body }) }
  if (!token) return aepRequest(path, options)
  return aepRequest(path, { ...options, headers: { Authorization: token } }, false)
}

interface CaptchaReply {
  captchaId?: string
  /** What the person read in the picture. */
  captchaCode?: string
}

const captchaHeaders = ({ captchaId, captchaCode }: CaptchaReply) =>
  captchaId && captchaCode
    ? { 'X-Quenmar-Captcha-Id': captchaId, 'X-Quenmar-Captcha-Code': captchaCode }
    : undefined

// Codes

export type CaptchaAnswer = ReadAs<typeof captcha>
const captcha = record({}, { captchaId: text, id: text, captchaImage: text, image: text, imageBase64: text })

export const getCaptcha = () => open('GET', 'app/captcha/gen').then(reading(captcha))

export const getMobileCodeToken = () => open('GET', 'app/user/codeToken').then(reading(text))

/** `type` is 2 to bind or change a number, 3 to confirm that the account is deleted, absent to log in. */
export const getMobileCode = ({
  mobile,
  type,
  ...captcha
}: { mobile: string; type?: number } & CaptchaReply) =>
  open(
    'POST',
    'app/user/mobileCode',
    { ...withLanguage({ mobile }), ...(type !== undefined && { type }) },
    captchaHeaders(captcha),
  )

export const getMobileCodeV2 = ({
  mobile,
  codeToken,
  ...captcha
}: { mobile: string; codeToken: string } & CaptchaReply) =>
  open(
    'POST',
    'app/user/v2/mobileCode',
    { ...withLanguage({ mobile }), token: codeToken },
    captchaHeaders(captcha),
  )

export const getMailCode = (body: { mail: string; type?: number }) =>
  open('POST', 'app/user/mailCode', withLanguage(body))

// Ways in

const session: Read<LoginResult> = record(
  {},
  {
    uid: text,
    jwtAuthenticationDto: record({}, { token: text }),
    refreshToken: text,
    createdAt: number,
    expiredAt: number,
    userToken: text,
  },
)

interface FirstHome {
  /** The name of the home that a new account begins with. */
  homeName: string
}

export const loginByMobile = (
  body: { mobile: string; code: string; mobileCountryCode?: string } & FirstHome,
) => open('POST', 'app/user/loginByMobile', withLanguage(body)).then(reading(session))

export const loginByMail = (body: { mail: string; code: string; mobileCountryCode?: string } & FirstHome) =>
  open('POST', 'app/user/loginByMail', withLanguage(body)).then(reading(session))

export const loginByPwd = (body: { account: string; password: string; mobileCountryCode?: string }) =>
  open('POST', 'app/smart_home/login/pwd', { ...withLanguage(body), refreshToken: true }).then(
    reading(session),
  )

export const loginByOneKey = (body: { loginToken: string } & FirstHome) =>
  open('POST', 'app/smart_home/login/mobile/onekey', withLanguage(body)).then(reading(session))

export const thirdLogin = (params: ThirdLoginParams) => {
  const { appKey, appKeySecret, lang, sex, thirdType, token, tokenSecret, unionId } = params
  const { fullName, authorizationCode, tokenIdentity, isOauth, homeName, pkg } = params
  return open('POST', 'app/smart_home/third_login', {
    appKey,
    appKeySecret,
    lang,
    sex,
    thirdType,
    token,
    tokenSecret,
    unionId,
    fullName,
    authorizationCode,
    tokenIdentity,
    isOauth,
    homeName,
    pkg,
  }).then(reading(session))
}

export const registerByMail = (body: { account: string; password: string; code: string } & FirstHome) =>
  open('POST', 'app/smart_home/register/pwd', { ...body, home: true, refresh: true })

export const resetPwd = (body: { email: string; password: string; code: string }) =>
  open('POST', 'app/smart_home/reset_pwd', { ...body, chkWeakPwd: 1 })

// The account and its profile

export const uploadUserActive = (productKey?: string) =>
  own('GET', productKey ? `app/user/active?productKey=${encodeURIComponent(productKey)}` : 'app/user/active')

export const checkProfile = () =>
  own('GET', 'tavemi/app/user/checkProfile').then(reading(record({}, { needComplete: flag })))

export const saveProfile = (body: ProfileBody) => own('POST', 'tavemi/app/user/saveProfile', body)

export const saveBaby = (body: BabyBody) => own('POST', 'tavemi/app/baby/save', body)

export const userFeedback = (body: object) => own('POST', 'app/feedback/create', body)
export const feedback = userFeedback

const person: Read<UserInfo> = record(
  {},
  {
    nickname: text,
    avatar: text,
    gender: number,
    identity: number,
    birthday: date,
    address: text,
    mobile: text,
    email: text,
    openid: text,
    hasPass: flag,
    lang: text,
  },
)

export const accountInfo = (token?: string) =>
  own('GET', 'app/smart_home/users/detail', undefined, token).then(reading(person))

export const changeInfo = (body: Partial<UserInfo>) => own('PUT', 'app/smartHome/users', body)

export const updateUserInfo = (body: { mobile: string; code: string }, token?: string) =>
  own('PUT', 'app/smartHome/users/mobile', body, token)

export const updateEmailInfo = (body: { mail: string; code: string }) =>
  own('PUT', 'app/smartHome/users/mail', body)

export const modifyPwd = (body: { oldPassword?: string; newPassword: string }) =>
  own('POST', 'app/smart_home/pwd', body)

export interface BindMobileBody {
  mobile: string
  code: string
  lang?: string
  homeName?: string
  unionId?: string
  mobileCountryCode?: string
  thirdPartyUserToken?: string
  thirdPartyUserRefreshToken?: string
  thirdPartyType?: string
}

/** Gives an external account its phone number; an account that has the number already takes it in. */
export const wxBindUserMobile = (body: BindMobileBody, token?: string) =>
  own('POST', 'app/smart_home/binding_mobile_and_merge_user_info', body, token).then(reading(session))

export const bindWechat = (body: { openId: string; unionId: string; avatar?: string; nickname?: string }) =>
  own('POST', 'app/smart_home/binding_wechat', body)

export const unbindWechat = ({ openId }: { openId: string }) =>
  settled(
    own('POST', 'app/smart_home/unbind_wechat', { openId }),
    accountInfo,
    ({ openid }) => openid !== openId,
  )

/** `type` tells how the person was verified: 1 by phone, 2 by e-mail. */
export const destructionAccount = (body: { type: 1 | 2; code: string }) =>
  own('DELETE', 'app/smartHome/users', body)

export const uploadImage = async (file: PickedFile) => {
  const body = new FormData()
  try {
    await appendFile(body, 'file', file)
  } catch {
    return { code: 0, message: '', success: false, data: undefined }
  }
  return uploadFile({ method: 'POST', body }).then(reading(record({ sourceUrl: filled })))
}
