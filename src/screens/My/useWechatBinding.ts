/*
 * Gives a page the means to link or unlink WeChat: whether to offer it, and one action for both
 * directions. The action looks at the profile's openid to choose the direction, and both end in
 * save, which reloads the profile so that the next tap chooses correctly.
 */
import { useEffect, useState } from 'react'
import { useTask } from '@/components/hooks/useTask'
import { type TextKey, translate } from '@/config/i18n/translate'
import { supportsWechatLogin, supportWechatBind } from '@/config/templateAccess'
import { PROVIDER_MISSING, type SignInResult, wechatLogin } from '@/services/account/externalAccount'
import type { RequestResult } from '@/services/request/types'
import { bindWechat, unbindWechat } from '@/services/rest/account'
import { ServiceManager } from '@/services/serviceManager'
import { showServerMessage, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { hasProfile } from './hasProfile'

/** Links the account with a WeChat account, or unlinks it. Offered in the Chinese region only. */
export function useWechatBinding() {
  const { userState, appState } = useStore()
  const [offered, setOffered] = useState(false)
  // The offer stays hidden until the region is known, and for good if the lookup fails.
  useEffect(() => {
    if (!supportsWechatLogin() || !supportWechatBind()) return
    void ServiceManager.isInCN().then(setOffered, () => {})
  }, [])

  // The profile is reloaded inside the loading phase, so the success message appears only after
  // that reload has ended. A refused request skips the reload.
  async function save(request: Promise<RequestResult>, done: TextKey, failed: TextKey) {
    const answer = await whileLoading(
      request.then(async (result) => {
        if (result.success) await userState.getUserInfo()
        return result
      }),
    )
    if (answer.success) Toast.success(translate(done))
    else showServerMessage(answer, failed)
  }

  // WeChat's answer arrives as JSON text, and its field names differ in case from those of the
  // request: openid is sent as openId.
  function bindPerson({ originData }: SignInResult) {
    const { openid, unionid, headimgurl, nickname } = JSON.parse(String(originData))
    const body = { openId: openid, unionId: unionid, avatar: headimgurl, nickname }
    return save(bindWechat(body), 'BIND_WECHAT_SUCCESS', 'BIND_WECAHT_FAIL')
  }

  const showFailure = (code?: string | number) =>
    Toast.error(translate(code === PROVIDER_MISSING ? 'NOT_INSTALL_APP' : 'AUTH_LOGIN_FAILED'))

  async function unbind(openId: string) {
    const question = { title: translate('REMOVE_BIND'), text: translate('REMOVA_BIND_WECHAT_TIP') }
    if (await appState.ask(question))
      await save(unbindWechat({ openId }), 'REMOVE_BIND_SUCCESS', 'REMOVE_BIND_FAIL')
  }

  /** Links the account, or asks whether to unlink it if it is linked. */
  const [change] = useTask(async () => {
    // An unloaded profile has no openid and would look unlinked. If loading fails, hasProfile has
    // already shown the message.
    if (!(await hasProfile(userState))) return
    const { openid } = userState.userInfo
    if (openid) await unbind(openid)
    else await whileLoading(wechatLogin(bindPerson, showFailure), translate('LOADING'))
  })

  return { offered, change }
}
