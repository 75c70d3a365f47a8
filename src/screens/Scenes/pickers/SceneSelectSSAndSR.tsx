import { observer } from 'mobx-react'
import { useState } from 'react'
import { Card, CardPage } from '@/components/rows/Card'
import { CurrentRow } from '@/components/rows/CurrentRow'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import type { TaskIndex } from '../flow'
import { CurrentCityRow, usePlace, useStoredWeather, useWeatherButton } from './place'

const SIDES = [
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
        {SIDES.map(([side, text]) => (
          <CurrentRow
            key={side}
            {...testID(`${text}_${side === left ? 'SEL' : 'NO_SEL'}`)}
            label={translate(text)}
            isCurrent={side === left}
            onPress={() => setLeft(side)}
          />
        ))}
      </Card>
    </CardPage>
  )
})
