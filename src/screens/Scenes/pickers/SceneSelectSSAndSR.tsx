import { observer } from 'mobx-react'
import { useState } from 'react'
import { Card, CardPage } from '@/components/rows/Card'
import { CurrentRow } from '@/components/rows/CurrentRow'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { TaskIndex } from '../flow'
import { CurrentCityRow, usePlace, useStoredWeather, useWeatherButton } from './place'

const SUN_EVENTS = [
  ['sr', 'SUNRISE'],
  ['ss', 'SUNSET'],
] as const

/** Sets sunrise or sunset as a condition. */
export default observer(function SceneSelectSSAndSR({ route }: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { taskIndex = 'new' } = route.params ?? {}
  const stored = useStoredWeather(taskIndex)
  const [left, setLeft] = useState<'sr' | 'ss'>(stored?.left === 'ss' ? 'ss' : 'sr')
  usePlace()
  useWeatherButton(taskIndex, () => ({ left, opt: '==', right: '' }))
  return (
    <CardPage>
      <Card>
        <CurrentCityRow />
      </Card>
      <Card>
        {SUN_EVENTS.map(([event, text]) => (
          <CurrentRow
            key={event}
            {...testID(`${text}_${event === left ? 'SEL' : 'NO_SEL'}`)}
            label={translate(text)}
            isCurrent={event === left}
            onPress={() => setLeft(event)}
          />
        ))}
      </Card>
    </CardPage>
  )
})
