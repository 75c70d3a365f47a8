import { settings } from '@/config/settings'
import { type QuickLoginEntry, rawTemplateConfig } from '@/config/templateConfig'
import { appleSignIn } from '@/platform/appleSignIn'
import type { AppleCredential } from '@/platform/appleSignIn/types'
import { googleSignIn } from '@/platform/googleSignIn'
import { wechat } from '@/platform/wechat'
import { WECHAT_MISSING } from '@/platform/wechat/types'
import { debugLog } from '../debugLog'
import { fetchJson } from '../request/fetchJson'
import { addressOf } from '../serviceManager'
import type { ThirdLoginParams } from './types'

/** Error code: this phone has no way to sign in with that provider. */
export const PROVIDER_MISSING = WECHAT_MISSING

/** Result of a provider's sign-in. WeChat's also has the fields of its own answer. */
export interface SignInResult {
  state: 'success'
  token: string
  tokenSecret?: string
  openId?: string
  /** WeChat: the person's record there, as JSON text. Google: the whole answer. */
  originData: unknown
  [field: string]: unknown
}

type OnSuccess = (result: SignInResult) => void
type OnFail = (code: number | string) => void

/** Does nothing, since no provider needs preparation. */
export const initTirdLogin = () => {}

export const getConfig = () => {
  const { appID, secret } = settings.wechat
  return {
    quickLogin: [{ enable: true, appId: appID, appID, label: 'WECHAT', secret, id: 'wechat' }],
  }
}

/** Whether this build can sign in with a provider. If not, tell the person instead of calling `authorize`. */
export const canAuthorize = ({ id }: { id: string }) =>
  (id === 'wechat' && wechat.available) ||
  (id === 'google' && googleSignIn.available) ||
  (id === 'apple' && appleSignIn.available)

/** Runs a provider's sign-in. Exactly one of the callbacks is called, once the person has answered. */
export async function authorize(provider: QuickLoginEntry, onSuccess: OnSuccess, onFail: OnFail) {
  if (provider.id === 'google') void googleLogin(provider, onSuccess, onFail)
  else if (provider.id === 'wechat') void wechatLogin(onSuccess, onFail)
  else onFail(PROVIDER_MISSING)
}

async function googleLogin({ appID = '' }: QuickLoginEntry, onSuccess: OnSuccess, onFail: OnFail) {
  let result: SignInResult
  try {
    await googleSignIn.hasPlayServices()
    const answer = await googleSignIn.signIn({
      scopes: ['https://www.googleapis.com/auth/drive.readonly'],
      iosClientId: appID,
    })
    result = {
      token: answer.idToken,
      tokenSecret: '',
      originData: answer,
      openId: answer.user.id,
      state: 'success',
    }
  } catch (error) {
    const code = (error as { code?: string | number }).code ?? -1
    debugLog.log('google sign-in error', { code })
    return onFail(code)
  }
  onSuccess(result)
}

/** Calls WeChat's web API. It wants the secret in the address, so the address is never logged. */
async function askWechat(path: string, query: Record<string, string>) {
  const answer = await fetchJson<Record<string, any>>(
    `${addressOf(settings.wechat.apiHost)}${path}?${new URLSearchParams(query)}`,
  )
  return answer.success ? answer.data : undefined
}

export async function wechatLogin(onSuccess: OnSuccess, onFail: OnFail) {
  const { errCode, code } = await wechat.authorize('snsapi_userinfo', 'tavemi_sdk')
  if (errCode !== 0) return onFail(errCode)
  const provider = rawTemplateConfig.quickLogin?.find(({ id }) => id === 'wechat')
  const grant = await askWechat('sns/oauth2/access_token', {
    appid: provider?.appID ?? '',
    secret: provider?.secret ?? '',
    code: code ?? '',
    grant_type: 'authorization_code',
  })
  if (!grant?.access_token) return onFail(-1)
  const person = await askWechat('sns/userinfo', { access_token: grant.access_token, openid: grant.openid })
  if (!person?.openid) return onFail(-1)
  onSuccess({
    ...grant,
    originData: JSON.stringify(person),
    state: 'success',
    token: grant.access_token,
  })
}

const record = (text: unknown): Record<string, any> => JSON.parse(String(text))

/** Builds the log-in's body from a provider's answer. */
export function aepParams(
  provider: QuickLoginEntry,
  languageKey: string,
  result: Partial<SignInResult> | AppleCredential,
): ThirdLoginParams {
  const { token, openId, tokenSecret, originData } = result as Partial<SignInResult>
  const params: ThirdLoginParams = { lang: languageKey, token, unionId: openId, tokenSecret }
  const keys = { appKey: provider.appID, appKeySecret: provider.secret }
  switch (provider.id) {
    case 'wechat': {
      const { unionid, sex } = record(originData)
      Object.assign(params, { thirdType: 'wechat', unionId: unionid, sex })
      break
    }
    case 'qq': {
      const { gender } = record(originData)
      Object.assign(params, { thirdType: 'qq', ...keys, sex: gender === '男' ? 1 : gender === '女' ? 2 : 0 })
      break
    }
    case 'facebook':
      Object.assign(params, { thirdType: 'facebook', unionId: record(originData).id || openId })
      break
    case 'twitter':
      Object.assign(params, { thirdType: 'twitter', ...keys })
      break
    case 'google':
      Object.assign(params, { thirdType: 'google', ...keys, appKeySecret: '' })
      break
    case 'apple': {
      const { fullName, authorizationCode, identityToken } = result as AppleCredential
      const credential = { fullName, authorizationCode, tokenIdentity: identityToken, isOauth: false }
      Object.assign(params, { thirdType: 'apple', ...credential })
    }
  }
  if (![1, 2].includes(Number.parseInt(String(params.sex), 10))) params.sex = 0
  return params
}
