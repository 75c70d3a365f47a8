/*
 * Turns account actions, from captcha and log-in to profile, binding and picture upload, into
 * requests to the backend. The functions build a body, send it through a caller made by `callsTo`,
 * and in part pass the answer through a reader that shapes its data. The caller decides on the
 * token: `call` uses the session's, `openCall` none, and `callsWith` a given one if there is one.
 * The log-ins share the reader `session`; nothing here stores what they return.
 */
import dayjs from 'dayjs'
import { appendFile } from '../../platform/formFile'
import type { PickedFile } from '../../platform/formFile/types'
import type { BabyBody, LoginResult, ProfileBody, ThirdLoginParams, UserInfo } from '../account/types'
import { ports } from '../ports'
import { callsTo } from '../request/calls'
import {
  date,
  filled,
  flag,
  number,
  type Read,
  type ReadAs,
  readData,
  record,
  text,
} from '../request/readers'
import type { RequestResult } from '../request/types'
import { uploadFile } from '../request/uploadFile'

/**
 * `lang` comes last and so replaces one in `body`. The language is asked for at each call, not
 * once at the start.
 */
const withLanguage = <T extends object>(body: T) => ({ ...body, lang: ports.languageKey() })

const call = callsTo('')
/** Calls without a session token. */
const openCall = callsTo('', {})
/** Calls with the given token, else with the session's. */
const callsWith = (token?: string) => (token ? callsTo('', { Authorization: token }) : call)

interface CaptchaReply {
  captchaId?: string
  /** What the person read in the captcha. */
  captchaCode?: string
}

/**
 * Both parts are needed: an id with an empty text gives `{}`. Since the result goes to `callsTo`
 * either way, the calls that use it go out without the session's token.
 */
const captchaHeaders = ({ captchaId, captchaCode }: CaptchaReply): Record<string, string> =>
  captchaId && captchaCode ? { 'X-Quenmar-Captcha-Id': captchaId, 'X-Quenmar-Captcha-Code': captchaCode } : {}

// Verification codes

export type CaptchaAnswer = ReadAs<typeof captcha>
const captcha = record({}, { captchaId: text, id: text, captchaImage: text, image: text, imageBase64: text })

export const getCaptcha = () => openCall('GET', 'app/captcha/gen').then(readData(captcha))

export const getMobileCodeToken = () => openCall('GET', 'app/user/codeToken').then(readData(text))

/** `type` is 2 to bind or change a number, 3 to confirm that the account is deleted, absent to log in. */
export const getMobileCode = ({
  mobile,
  type,
  ...captcha
}: { mobile: string; type?: number } & CaptchaReply) =>
  callsTo('', captchaHeaders(captcha))('POST', 'app/user/mobileCode', {
    ...withLanguage({ mobile }),
    ...(type !== undefined && { type }),
  })

/**
 * `codeToken` goes into the body as `token`, while the captcha travels in the headers.
 */
export const getMobileCodeV2 = ({
  mobile,
  codeToken,
  ...captcha
}: { mobile: string; codeToken: string } & CaptchaReply) =>
  callsTo('', captchaHeaders(captcha))('POST', 'app/user/v2/mobileCode', {
    ...withLanguage({ mobile }),
    token: codeToken,
  })

export const getMailCode = (body: { mail: string; type?: number }) =>
  openCall('POST', 'app/user/mailCode', withLanguage(body))

// Log-in and registration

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
) => openCall('POST', 'app/user/loginByMobile', withLanguage(body)).then(readData(session))

export const loginByMail = (body: { mail: string; code: string; mobileCountryCode?: string } & FirstHome) =>
  openCall('POST', 'app/user/loginByMail', withLanguage(body)).then(readData(session))

/**
 * Here `refreshToken` is a flag that goes out with the request; in the answer the field of that
 * name is a text.
 */
export const loginByPwd = (body: { account: string; password: string; mobileCountryCode?: string }) =>
  openCall('POST', 'app/smart_home/login/pwd', { ...withLanguage(body), refreshToken: true }).then(
    readData(session),
  )

export const loginByOneKey = (body: { loginToken: string } & FirstHome) =>
  openCall('POST', 'app/smart_home/login/mobile/onekey', withLanguage(body)).then(readData(session))

export const thirdLogin = (params: ThirdLoginParams) => {
  // The fields are picked by name, so anything else in `params` stays behind. `lang` is the
  // caller's here, not that of `withLanguage`.
  const { appKey, appKeySecret, lang, sex, thirdType, token, tokenSecret, unionId } = params
  const { fullName, authorizationCode, tokenIdentity, isOauth, homeName, pkg } = params
  const account = { appKey, appKeySecret, lang, sex, thirdType, token, tokenSecret, unionId }
  const proof = { fullName, authorizationCode, tokenIdentity, isOauth }
  return openCall('POST', 'app/smart_home/third_login', { ...account, ...proof, homeName, pkg }).then(
    readData(session),
  )
}

/**
 * Sends no `lang`, and the answer isn't read as a session, unlike that of the log-ins.
 */
export const registerByMail = (body: { account: string; password: string; code: string } & FirstHome) =>
  openCall('POST', 'app/smart_home/register/pwd', { ...body, home: true, refresh: true })

export const resetPwd = (body: { email: string; password: string; code: string }) =>
  openCall('POST', 'app/smart_home/reset_pwd', { ...body, chkWeakPwd: 1 })

// The account and its profile

export const uploadUserActive = (productKey?: string) =>
  call('GET', productKey ? `app/user/active?productKey=${encodeURIComponent(productKey)}` : 'app/user/active')

/**
 * Just a real `true` counts as incomplete; 1 or "true" gives false.
 */
export const checkProfile = () =>
  call('GET', 'tavemi/app/user/checkProfile').then(
    readData(record({}, { needComplete: (value: unknown) => value === true })),
  )

export const saveProfile = (body: ProfileBody) => call('POST', 'tavemi/app/user/saveProfile', body)

export const saveBaby = (body: BabyBody) => call('POST', 'tavemi/app/baby/save', body)

export const userFeedback = (body: object) => call('POST', 'app/feedback/create', body)
export const feedback = userFeedback

/** Birthdays are local days; a text that is no date stays as it came. */
const localDay: Read<string> = (value) => {
  const given = date(value)
  // dayjs takes undefined for the present moment, so without the check of `given` below, a missing
  // birthday would become today. If `given` is "2020-05-01T20:00:00Z", a device at UTC+8 gets
  // "2020-05-02".
  const day = dayjs(given)
  return given && day.isValid() ? day.format('YYYY-MM-DD') : given
}

const person: Read<UserInfo> = record(
  {},
  {
    nickname: text,
    avatar: text,
    gender: number,
    identity: number,
    birthday: localDay,
    address: text,
    mobile: text,
    email: text,
    openid: text,
    hasPass: flag,
    lang: text,
  },
)

/**
 * An empty `token` counts as none and leaves the session's in use.
 */
export const accountInfo = (token?: string) =>
  callsWith(token)('GET', 'app/smart_home/users/detail').then(readData(person))

/** Changes some fields of the profile, all of which the server wants each time. Returns what was sent. */
export async function changeInfo(known: UserInfo, changes: UserInfo): Promise<RequestResult<UserInfo>> {
  // `openid`, `hasPass` and `lang` aren't carried over from `known`.
  const { address, avatar, nickname, gender, identity, birthday, mobile, email } = known
  // `changes` comes last and wins, even with a field set to undefined. `person` then brings the
  // birthday to a plain day, as it does when the profile is read.
  const data = person({ address, avatar, nickname, gender, identity, birthday, mobile, email, ...changes })
  // `data` replaces the server's own and is there after a failure too, so `success` has to be
  // checked before it is taken as saved.
  return { ...(await call('PUT', 'app/smartHome/users', data)), data }
}

export const updateUserInfo = (body: { mobile: string; code: string }, token?: string) =>
  callsWith(token)('PUT', 'app/smartHome/users/mobile', body)

export const updateEmailInfo = (body: { mail: string; code: string }) =>
  call('PUT', 'app/smartHome/users/mail', body)

export const modifyPwd = (body: { oldPassword?: string; newPassword: string }) =>
  call('POST', 'app/smart_home/pwd', body)

/**
 * `wxBindUserMobile` sends this as it is: `lang` isn't filled in, so the caller has to give it if
 * it is wanted.
 */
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

/** Binds a phone number to an external account. If another account has the number already, the two are merged. */
export const wxBindUserMobile = (body: BindMobileBody, token?: string) =>
  callsWith(token)('POST', 'app/smart_home/binding_mobile_and_merge_user_info', body).then(readData(session))

export const bindWechat = (body: { openId: string; unionId: string; avatar?: string; nickname?: string }) =>
  call('POST', 'app/smart_home/binding_wechat', body)

/**
 * Takes the id out of its argument, so a larger object can be passed without its other fields
 * being sent.
 */
export const unbindWechat = ({ openId }: { openId: string }) =>
  call('POST', 'app/smart_home/unbind_wechat', { openId })

/** `type` tells how the person was verified: 1 by phone, 2 by e-mail. */
export const destructionAccount = (body: { type: 1 | 2; code: string }) =>
  call('DELETE', 'app/smartHome/users', body)

export const uploadImage = async (file: PickedFile) => {
  const body = new FormData()
  try {
    // The file must be in the form before the upload begins. A failure here becomes an ordinary
    // failed result with code 0, so the caller needs no `catch` for it.
    await appendFile(body, 'file', file)
  } catch {
    return { code: 0, message: '', success: false, data: undefined }
  }
  return uploadFile(body).then(readData(record({ sourceUrl: filled })))
}
