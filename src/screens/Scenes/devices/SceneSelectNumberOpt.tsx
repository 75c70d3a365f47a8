import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { comparisons } from './comparisons'

/** Chooses whether a reported number has to be below, equal to or above the condition's. */
export default function SceneSelectNumberOpt({ navigation }: ScreenProps) {
  return (
    <CardPage>
      <Card>
        {comparisons.map(({ label, opt }) => (
          <Row
            key={opt}
            {...testID(label)}
            label={translate(label)}
            hasArrow={false}
            onPress={() => navigation.navigate('SceneSelectNumber', { opt })}
          />
        ))}
      </Card>
    </CardPage>
  )
}
