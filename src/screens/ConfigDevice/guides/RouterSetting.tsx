import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { RenameWarning } from './RenameWarning'
import { routerMakers } from './routerGuides'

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
      <Card title={translate('COMMON_ROUTER_SETTING')}>
        {routerMakers.map((name) => (
          <Row
            key={name}
            {...testID(name)}
            label={translate('NAME_ROUTER_SETTING', { name: translate(name) })}
            onPress={() => navigation.navigate('RouterGuide', { name })}
          />
        ))}
      </Card>
    </CardPage>
  )
}

const sheet = QStyleSheet.create({
  title: { fontSize: 17, lineHeight: 25, fontWeight: '600', color: DynamicColors.titleTextColor },
  text: { fontSize: 15, lineHeight: 23, color: DynamicColors.titleTextColor },
})
