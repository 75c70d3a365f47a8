/*
 * Builds a static help page in two parts: five general steps followed by a warning, then a link
 * for each router maker. The links come from `routerMakers`, and tapping one opens the
 * `RouterGuide` screen with the maker's key as its `name`. That key does three jobs here: it is
 * the React key, the test id and the text key of the maker's translated name.
 */
import { TouchableOpacity } from 'react-native'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { RenameWarning } from './RenameWarning'
import { routerMakers } from './routerGuides'

/**
 * Each number completes a text key, `ROUTER_SETTIGN_TIP_1` to `ROUTER_SETTIGN_TIP_5`, so a further
 * step needs a number here and a text under the matching key.
 */
const STEPS = [1, 2, 3, 4, 5] as const

/** How to give the 2.4 GHz and 5 GHz networks of a router different names. */
export default function RouterSetting({ navigation }: ScreenProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <CardPage>
      <FontText style={styles.title}>{translate('ROUTER_SETTIGN_TIP_TITLE')}</FontText>
      {STEPS.map((step) => (
        <FontText key={step} style={styles.text}>
          {translate(`ROUTER_SETTIGN_TIP_${step}`)}
        </FontText>
      ))}
      <RenameWarning />
      <FontText style={styles.title}>{translate('COMMON_ROUTER_SETTING')}</FontText>
      {routerMakers.map((name) => (
        <TouchableOpacity
          key={name}
          {...testID(name)}
          accessibilityRole="link"
          onPress={() => navigation.navigate('RouterGuide', { name })}
        >
          <FontText style={styles.link}>
            {translate('NAME_ROUTER_SETTING', { name: translate(name) })}&gt;
          </FontText>
        </TouchableOpacity>
      ))}
    </CardPage>
  )
}

const sheet = QStyleSheet.create({
  title: { fontSize: 17, lineHeight: 25, fontWeight: '600', color: DynamicColors.titleTextColor },
  text: { fontSize: 15, lineHeight: 23, color: DynamicColors.titleTextColor },
  link: { paddingVertical: 10, fontSize: 15, lineHeight: 23, color: DynamicColors.tintColor },
})
