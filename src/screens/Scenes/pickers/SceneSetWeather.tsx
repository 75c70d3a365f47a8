import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import type { TaskIndex } from '../flow'

/** Chooses the kind of a weather condition. */
export default function SceneSetWeather({ navigation, route }: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { taskIndex = 'new' } = route.params ?? {}
  const isInChina = useStore().language.country === 'CN'
  const kinds = [
    ['OUTDOOR_TEMPERATURE', 'SceneSelectTmp'],
    ['OUTDOOR_HUMIDITY', 'SceneSelectHum'],
    ...(isInChina ? [['ATTR_PM25_OUTDOOR', 'SceneSelectPM25'] as const] : []),
    ['SUNRISE_AND_SUNSET', 'SceneSelectSSAndSR'],
  ] as const
  return (
    <CardPage>
      <Card>
        {kinds.map(([text, page]) => (
          <Row key={page} label={translate(text)} onPress={() => navigation.push(page, { taskIndex })} />
        ))}
      </Card>
    </CardPage>
  )
}
