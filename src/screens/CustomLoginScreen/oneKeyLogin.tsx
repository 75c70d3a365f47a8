import { useEffect, useRef, useState } from 'react'
import { type StyleProp, TouchableOpacity, type ViewStyle } from 'react-native'
import { globals, isLoggedIn, type OneKeyResult } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { highLevelThanNormalLogin } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { useHandle } from '@/containers/useHandle'
import { keyValue } from '@/platform/keyValue'
import { haveAgreeFirstTimeLicense } from '@/services/account/consent'
import { OneKeyLoginManager } from '@/services/account/OneKeyLoginManager'
import { navigation } from '@/services/navigation'
import { getLicense } from '@/services/rest/platform'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'

/** The carrier's code for a number that isn't ready yet; it often is a moment later. */
const NO_NUMBER = 7002
const RETRIES = 2
const PAUSE = 500

/** Stores the addresses of the terms, which the carrier's log-in page links to. */
async function storeLicenseUrls(languageKey: string) {
  if (await keyValue.getItem('licenseUrls')) return
  const language = languageKey.slice(0, 2)
  const [privacy, agreement] = await Promise.all([
    getLicense({ type: 'private', language }),
    getLicense({ type: 'agreement', language }),
  ])
  const urls = { private: privacy.data.terms_url, user: agreement.data.terms_url }
  await keyValue.setItem('licenseUrls', JSON.stringify(urls))
}

/**
 * Log-in with the number of the phone's SIM card. Returns the press handler that opens the carrier's page; undefined
 * where that can't work. The page also opens by itself: after the app's check for updates, or with `opensItself` as soon
 * as it can.
 */
export function useOneKeyLogin({ opensItself = false } = {}) {
  const { appState, language, loginState } = useStore()
  const [possible, setPossible] = useState(false)
  const possibleRef = useRef(false)
  const failures = useRef(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const logIn = () => OneKeyLoginManager.alertLogin(onResult)
  const afterPause = (work: () => void) => {
    clearTimeout(timer.current)
    timer.current = setTimeout(work, PAUSE)
  }

  async function onResult({ success, code, data }: OneKeyResult) {
    if (success) {
      failures.current = 0
      const answer = await loginState.loginByOneKey({ loginToken: data.content ?? '' })
      if (answer.success) navigation.reset({ name: 'Main' })
    } else if (code === NO_NUMBER && failures.current < RETRIES) {
      failures.current += 1
      afterPause(() => !isLoggedIn() && logIn())
    } else {
      failures.current = 0
      Toast.info(translate('GET_MOBILE_NUMBER_FAIL'))
    }
  }

  useHandle('loginModal', () => ({
    async alertLogin() {
      if (!highLevelThanNormalLogin() || !possibleRef.current) return
      if ((await haveAgreeFirstTimeLicense()).haveUse)
        afterPause(() => OneKeyLoginManager.openAutomatically(onResult))
    },
    handleAutoLoginSuccess: onResult,
  }))
  useEffect(() => () => clearTimeout(timer.current), [])

  useEffect(() => {
    if (!appState.init || !OneKeyLoginManager.support) return
    let here = true
    void OneKeyLoginManager.init(({ success }) => {
      if (!success) return
      storeLicenseUrls(language.key).catch(() => {})
      OneKeyLoginManager.checkLoginEnable((answer) => {
        if (!here) return
        possibleRef.current = answer.success
        setPossible(answer.success)
        if (opensItself) void globals.loginModal?.alertLogin()
      })
    })
    return () => {
      here = false
    }
  }, [appState.init])

  return possible ? logIn : undefined
}

interface Props {
  testId?: string
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

/** Link to the carrier's log-in page. Without `onPress` there is none. */
export function OneKeyLink({ testId = 'QUICK_LOGIN', onPress, style }: Props) {
  const color = DynamicColors.subTitleTextColor.useDynamicValue()
  if (!onPress) return null
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...testID(testId)}
      onPress={onPress}
      style={[{ minHeight: 44, paddingHorizontal: 30, justifyContent: 'center' }, style]}
    >
      <FontText style={{ fontSize: 14, lineHeight: 20, color }}>
        {translate('MOBILE_NUMBER_QUICK_LOGIN')}
      </FontText>
    </TouchableOpacity>
  )
}
