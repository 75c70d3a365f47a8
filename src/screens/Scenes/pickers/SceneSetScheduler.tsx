import { observer } from 'mobx-react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { useWheels } from '@/components/wheels/WheelColumns'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { formattingNum } from '@/config/utils/text'
import type { ScreenProps } from '@/screens/screenProps'
import { repeatText } from '@/services/scenes/repeat'
import { timerCondition } from '@/services/scenes/timeCondition'
import { useStore } from '@/stores/context'
import type { EditingCache } from '@/stores/scenes/ScenesStore'
import { afterCondition, placeOf, type TaskIndex } from '../flow'
import { numbers, WheelsCard } from './WheelsCard'

const WHEELS = [['MOR', 'AFT'], numbers(0, 11), numbers(0, 59)]

function textOf(value: string | number, column: number) {
  if (column === 0) return translate(value === 'AFT' ? 'AFTERNOON' : 'MORNING')
  return column === 2 ? formattingNum(Number(value)) : String(value)
}

/** Sets a time of day and days of the week as a condition. */
export default observer(function SceneSetScheduler(props: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { navigation, route } = props
  const { taskIndex = 'new' } = route.params ?? {}
  const { scenes } = useStore()
  const { repeat } = scenes.cache
  const wheels = useWheels<NonNullable<EditingCache['repeatTime']>>(
    () => scenes.cache.repeatTime ?? ['MOR', 1, 0],
  )
  useHeaderButton('OK', translate('OK'), () => {
    const [half, hour, min] = wheels.finalSelection()
    const time = { hour: half === 'AFT' ? hour + 12 : hour, min }
    const { path } = scenes.cache
    scenes.addCondition({ ...timerCondition(time, scenes.cache.repeat), path }, placeOf(taskIndex))
    afterCondition(taskIndex)
  })
  return (
    <CardPage>
      <Card>
        <Row
          {...testID('REPEAT')}
          label={translate('REPEAT')}
          value={repeatText(repeat)}
          onPress={() =>
            navigation.push('SceneRepeat', { taskIndex, repeat, setSchedulerScreenKey: route.key })
          }
        />
      </Card>
      <WheelsCard
        selection={wheels.selection}
        columns={WHEELS}
        textOf={textOf}
        onChange={(column, value) => {
          const repeatTime = wheels.withValue(column, value)
          wheels.select(repeatTime)
          scenes.update({ cache: { ...scenes.cache, repeatTime } })
        }}
      />
    </CardPage>
  )
})
