/*
 * Lists the languages as radio rows and takes a tap through loading, asking, saving and
 * restarting. `choose` loads the texts of the tapped language and asks in that language. For a
 * logged-in user the account is changed next, and only its success leads to `restartIn`, which
 * stores the language on the phone and restarts; otherwise `restartIn` follows at once. A refusal
 * by the account therefore leaves the phone's language as it was.
 */
import { observer } from 'mobx-react'
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { Card, CardPage } from '@/components/rows/Card'
import { CurrentRow } from '@/components/rows/CurrentRow'
import { isLoggedIn } from '@/config/globals'
import { getLanguageList } from '@/config/i18n/locales'
import { loadLanguage, type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { keyValue } from '@/platform/keyValue'
import type { RequestResult } from '@/services/request/types'
import { restartApp } from '@/services/restartApp'
import { StatisticsUtil } from '@/services/statistics'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'

type Language = ReturnType<typeof getLanguageList>[number]

/** Chooses the app's language, in which it then restarts. */
const SelectLanguage = observer(function SelectLanguage() {
  const { language, userState, appState } = useStore()
  // Built once, so an entry stays the same object over all renders and `choose` can compare
  // entries by identity.
  const [languages] = useState(getLanguageList)
  // A ref, because a `choose` that is still waiting must see a later tap; state would give it the
  // value from its own render.
  const chosen = useRef<Language>(undefined)

  async function restartIn({ value, label }: Language) {
    // Awaited before the restart, which would otherwise start the app while the old language may
    // still be stored.
    await language.updateLanguage({ key: value, name: label })
    void StatisticsUtil.postCalculateEvent({ id: 'LanguageSelectCount', extra: { type: value } })
    await keyValue.setItem('checkLicenseAfterLog', '1')
    await restartApp()
  }

  async function choose(entry: Language) {
    chosen.current = entry
    await loadLanguage(entry.value)
    // Another language was tapped while the texts of this one were loading.
    if (chosen.current !== entry) return
    // The texts from here on are in the chosen language: the user may not understand the current one.
    const inChosen = (key: TextKey) => translate(key, { locale: entry.value })
    const isSure = await appState.ask({
      title: inChosen('RESTART_THE_APPLICATION'),
      text: inChosen('SWITCH_LANGUAGE_TIPS'),
      yes: inChosen('CONFIRM'),
      no: inChosen('CANCEL'),
    })
    // Up to here only texts have been loaded, so a "no" leaves nothing to undo.
    if (!isSure) return
    const fail = (answer: RequestResult) =>
      showRefusal(answer, 'UPDATE_FAILURE_PLEASE_TRY_AGAIN', {}, { locale: entry.value })
    // An error in any awaited step of `restartIn` is shown with the same message as a refusal by
    // the account.
    const restart = () => void restartIn(entry).catch(() => fail({ success: false }))
    if (isLoggedIn()) {
      void whileLoading(userState.changeUserInfo({ lang: entry.value }, restart, fail))
    } else restart()
  }

  return (
    <CardPage>
      <View accessibilityRole="radiogroup">
        <Card>
          {languages.map((entry) => (
            <CurrentRow
              key={entry.value}
              {...testID(`LANGUAGE_${entry.value}`)}
              label={entry.label}
              isCurrent={entry.value === language.key}
              onPress={() => choose(entry)}
            />
          ))}
        </Card>
      </View>
    </CardPage>
  )
})

export default SelectLanguage
