import { useEffect, useState } from 'react'
import { translate } from '@/config/i18n/translate'
import { supportsWechatLogin, supportWechatBind } from '@/config/templateAccess'
import { PROVIDER_MISSING, type SignInResult, wechatLogin } from '@/services/account/externalAccount'
import type { RequestResult } from '@/services/request/types'
import { bindWechat, unbindWechat } from '@/services/rest/account'
import { ServiceManager } from '@/services/serviceManager'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'

/** Ties the account to a WeChat identity, and unties it. Offered in the Chinese region only. */
export function useWechatBinding() {
  const { userState } = useStores()
  const [offered, setOffered] = useState(false)
  useEffect(() => {
    if (!supportsWechatLogin() || !supportWechatBind()) return
    void ServiceManager.isInCN().then(setOffered, () => {})
  }, [])

  async function save(request: Promise<RequestResult>, done: string, failed: string) {
    const { success, message } = await request
    if (success) await userState.getUserInfo()
    Toast.hide()
    if (success) Toast.success(translate(done))
    else Toast.error(message || translate(failed))
  }

  function bindPerson({ originData }: SignInResult) {
    const { openid, unionid, headimgurl, nickname } = JSON.parse(String(originData))
    Toast.loading('')
    const body = { openId: openid, unionId: unionid, avatar: headimgurl, nickname }
    return save(bindWechat(body), 'BIND_WECHAT_SUCCESS', 'BIND_WECAHT_FAIL')
  }

  function bind() {
    Toast.loading(translate('LOADING'))
    void wechatLogin(bindPerson, (code) => {
      Toast.hide()
      Toast.error(translate(code === PROVIDER_MISSING ? 'NOT_INSTALL_APP' : 'AUTH_LOGIN_FAILED'))
    })
  }

  function unbind() {
    Toast.loading('')
    const openId = userState.userInfo.openid ?? ''
    void save(unbindWechat({ openId }), 'REMOVE_BIND_SUCCESS', 'REMOVE_BIND_FAIL')
  }

  return { offered, bind, unbind }
}
