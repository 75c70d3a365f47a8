import { observer } from 'mobx-react'
import { useState } from 'react'
import { ScrollView, View } from 'react-native'
import { DialogModal } from '@/components/DialogModal'
import { ListRow } from '@/components/ListRow'
import { getLanguageList } from '@/config/i18n/locales'
import { loadLanguage, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import { keyValue } from '@/platform/keyValue'
import { restartApp } from '@/services/restartApp'
import { StatisticsUtil } from '@/services/statistics'
import { Toast } from '@/services/toast'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

type Language = ReturnType<typeof getLanguageList>[number]

/** The languages of the app. It starts anew in the chosen one. */
const SelectLanguage = observer(function SelectLanguage() {
  const { language, loginState, userState } = useStores()
  const styles = sheet.useDynamicStyle()
  const [languages] = useState(getLanguageList)
  const [chosen, setChosen] = useState<Language>()
  const [isAsking, setAsking] = useState(false)

  /** Whoever picked a language by mistake may not read the current one: all that follows speaks the new one. */
  const inChosen = (key: string) => (chosen ? translate(key, { locale: chosen.value }) : '')

  async function choose(entry: Language) {
    // Before its texts are there: of two quick touches the later one counts.
    setChosen(entry)
    await loadLanguage(entry.value)
    setAsking(true)
  }

  async function restartIn({ value, label }: Language) {
    await language.updateLanguage({ key: value, name: label })
    void StatisticsUtil.postCalculateEvent({ id: 'LanguageSelectCount', extra: { type: value } })
    await keyValue.setItem('checkLicenseAfterLog', '1')
    await restartApp()
  }

  function confirm() {
    setAsking(false)
    if (!chosen) return
    const fail = () => Toast.fail(inChosen('UPDATE_FAILURE_PLEASE_TRY_AGAIN'))
    const restart = () => void restartIn(chosen).catch(fail)
    if (loginState.getToken()) void userState.changeUserInfo({ lang: chosen.value }, restart, fail)
    else restart()
  }

  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View accessibilityRole="radiogroup" style={styles.card}>
        {languages.map((entry, index) => {
          const isCurrent = entry.value === language.key
          return (
            <ListRow
              key={entry.value}
              {...testID(`LANGUAGE_${entry.value}`)}
              accessibilityRole="radio"
              aria-checked={isCurrent}
              accessibilityLabel={entry.label}
              noBorderBottom={index === languages.length - 1}
              extra={isCurrent && <View style={styles.dot} />}
              onPress={() => choose(entry)}
            >
              <FontText style={styles.label}>{entry.label}</FontText>
            </ListRow>
          )
        })}
      </View>
      <DialogModal
        visible={isAsking}
        title={inChosen('RESTART_THE_APPLICATION')}
        content={inChosen('SWITCH_LANGUAGE_TIPS')}
        buttons={[
          { text: inChosen('CANCEL'), onClick: () => setAsking(false) },
          { text: inChosen('CONFIRM'), color: DynamicColors.tintColor.value, onClick: confirm },
        ]}
      />
    </ScrollView>
  )
})

export default Object.assign(SelectLanguage, { navigationOptions: () => ({ title: translate('LANGUAGE') }) })

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  content: { padding: 16 },
  card: { borderRadius: 16, overflow: 'hidden', backgroundColor: DynamicColors.cardBackgroundColor },
  label: { flexShrink: 1, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  dot: { width: 15, height: 15, borderRadius: 7.5, backgroundColor: DynamicColors.tintColor },
})
