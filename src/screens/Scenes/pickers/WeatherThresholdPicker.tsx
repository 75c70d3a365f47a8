import { observer } from 'mobx-react'
import { Card, CardPage } from '@/components/rows/Card'
import { useWheels } from '@/components/wheels/WheelColumns'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { TaskIndex } from '../flow'
import { CurrentCityRow, useLocationReturn, usePlace, useStoredWeather, useWeatherButton } from './place'
import { WeatherNowPanel } from './WeatherNowPanel'
import { numbers, WheelsCard } from './WheelsCard'

const OPERATORS = ['<=', '>=']

/** The three routes that show this page: what each compares, and the values to choose from. */
const KINDS = {
  SceneSelectTmp: { left: 'tmp', values: numbers(-30, 49), unit: '℃' },
  SceneSelectHum: { left: 'hum', values: numbers(0, 99), unit: '%' },
  SceneSelectPM25: { left: 'pm25', values: numbers(0, 299), unit: 'μg/m³' },
} as const

/** The wheel's value that is nearest to a stored one; the first when none is stored. */
const nearest = (value: number, values: readonly number[]) =>
  Number.isNaN(value)
    ? values[0]
    : Math.min(Math.max(Math.round(value), values[0]), values[values.length - 1])

/** Sets the condition that temperature, humidity or PM2.5 is below or above a value. */
export default observer(function WeatherThresholdPicker({ route }: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { taskIndex = 'new' } = route.params ?? {}
  const { left, values, unit } = KINDS[route.name as keyof typeof KINDS]
  const stored = useStoredWeather(taskIndex)
  const wheels = useWheels<[opt: string, value: number]>(() => [
    stored?.opt || OPERATORS[0],
    nearest(Number.parseFloat(String(stored?.right)), values),
  ])
  useLocationReturn(usePlace(true))
  useWeatherButton(taskIndex, () => {
    const [opt, right] = wheels.finalSelection()
    return { left, opt, right }
  })
  return (
    <CardPage>
      <Card>
        <CurrentCityRow />
        <WeatherNowPanel />
      </Card>
      <WheelsCard
        selection={wheels.selection}
        columns={[OPERATORS, values]}
        textOf={(value, column) =>
          column ? `${value}${unit}` : translate(value === OPERATORS[0] ? 'BELOW' : 'ABOVE')
        }
        onChange={(column, value) => wheels.select(wheels.withValue(column, value))}
      />
    </CardPage>
  )
})
