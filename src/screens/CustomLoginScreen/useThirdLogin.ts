import { useRef } from 'react'
import { translate } from '@/config/i18n/translate'
import type { QuickLoginEntry } from '@/config/templateConfig'
import { appleSignIn } from '@/platform/appleSignIn'
import type { AppleCredential } from '@/platform/appleSignIn/types'
import {
  aepParams,
  authorize,
  canAuthorize,
  PROVIDER_MISSING,
  type SignInResult,
} from '@/services/account/externalAccount'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { navigation } from '@/services/navigation'
import { accountInfo } from '@/services/rest/account'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'

const showLoading = () => Toast.loading(translate('LOADING'))
const { hideLoading } = Toast

/** Logs in by an account of another service; the answer starts it. */
export function useThirdLogin() {
  const { language, loginState } = useStores()
  const entering = useRef(false)

  /** The provider knows the person; now ours has to. */
  async function enter(entry: QuickLoginEntry, result: SignInResult | AppleCredential) {
    if (entering.current) return
    entering.current = true
    showLoading()
    try {
      const { success, data } = await loginState.thirdLogin(aepParams(entry, language.key, result))
      if (!success || !data) return
      const person = await accountInfo(data.userToken)
      hideLoading()
      // Binding a number merges accounts, so nobody gets there because a question went unanswered.
      if (!person.success) Toast.error(translate('LOGIN_FAILED_PLEASE_TRY_AGAIN'))
      else if (person.data?.mobile) await loginState.loginSuccessAndGoToMain(data)
      else navigation.navigate('BindPhone', { loginInfo: data })
    } finally {
      hideLoading()
      entering.current = false
    }
  }

  async function withApple() {
    const credential = await appleSignIn.signIn().catch(() => undefined)
    if (!credential) return
    void enter({ id: 'apple' }, credential)
    OneKeyLoginManager.dimissLoginPage()
  }

  return (entry: QuickLoginEntry) => {
    if (!canAuthorize(entry)) return Toast.info(translate('暂不支持该登录方式'))
    if (entry.id === 'apple') return void withApple()
    showLoading()
    void authorize(
      entry,
      (result) => enter(entry, result),
      (code) => {
        hideLoading()
        Toast.error(translate(code === PROVIDER_MISSING ? 'NOT_INSTALL_APP' : 'AUTH_LOGIN_FAILED'))
      },
    )
    OneKeyLoginManager.dimissLoginPage()
  }
}
