import { useTask } from '@/components/hooks/useTask'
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
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'

const { hideLoading } = Toast

/** Returns a function that logs in with an account of another service. */
export function useThirdLogin() {
  const { language, loginState } = useStore()

  async function identify(entry: QuickLoginEntry, result: SignInResult | AppleCredential) {
    const { success, data } = await loginState.thirdLogin(aepParams(entry, language.key, result))
    return success && data ? { data, person: await accountInfo(data.userToken) } : {}
  }

  /** Logs in to our own server, after the other service has confirmed the person. */
  const [logIn] = useTask(async (entry: QuickLoginEntry, result: SignInResult | AppleCredential) => {
    hideLoading()
    const { data, person } = await whileLoading(identify(entry, result), translate('LOADING'))
    if (!data || !person) return
    // Binding a phone number merges accounts: its page only opens when the account is known to have none.
    if (!person.success) showRefusal(person, 'LOGIN_FAILED_PLEASE_TRY_AGAIN')
    else if (person.data?.mobile) await loginState.loginSuccessAndGoToMain(data)
    else navigation.navigate('BindPhone', { loginInfo: data })
  })

  async function withApple() {
    const credential = await appleSignIn.signIn().catch(() => undefined)
    if (!credential) return
    void logIn({ id: 'apple' }, credential)
    OneKeyLoginManager.dimissLoginPage()
  }

  return (entry: QuickLoginEntry) => {
    if (!canAuthorize(entry)) return Toast.info(translate('暂不支持该登录方式'))
    if (entry.id === 'apple') return void withApple()
    // Hidden by the answer, or by `ThirdLoginBar` when somebody returns to the app without one.
    Toast.loading(translate('LOADING'))
    void authorize(
      entry,
      (result) => logIn(entry, result),
      (code) => {
        hideLoading()
        Toast.error(translate(code === PROVIDER_MISSING ? 'NOT_INSTALL_APP' : 'AUTH_LOGIN_FAILED'))
      },
    )
    OneKeyLoginManager.dimissLoginPage()
  }
}
