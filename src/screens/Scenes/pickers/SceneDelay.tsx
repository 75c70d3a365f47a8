/*
 * Lets the user set a waiting step with one wheel for minutes and one for seconds. The stored
 * delay is a single number of seconds, which is split for the wheels on opening and put together
 * again on OK. The result is then written at its place in the scene and the flow returns to the
 * editor.
 */
import { useState } from 'react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { CardPage } from '@/components/rows/Card'
import { useWheels } from '@/components/wheels/WheelColumns'
import { translate } from '@/config/i18n/translate'
import { formattingNum } from '@/config/utils/text'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { afterResult, placeOf, type TaskIndex } from '../flow'
import { numbers, WheelsCard } from './WheelsCard'

/**
 * Upper end of the minutes wheel, unless the stored delay is already longer.
 */
const MOST_MINUTES = 9

/** Sets how long the scene waits before its next step. */
export default function SceneDelay({ route }: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { taskIndex = 'new' } = route.params ?? {}
  const { scenes } = useStore()
  // A new result, or a stored one without a delay, starts at 60 seconds, which gives 1 and 0. A
  // stored 135 gives 2 minutes and 15 seconds.
  const wheels = useWheels(() => {
    const { delay = 60 } = (taskIndex !== 'new' && scenes.detail.results[taskIndex]) || {}
    return [Math.floor(delay / 60), delay % 60]
  })
  // A stored delay can be longer than this page allows: consecutive ones are merged.
  const [columns] = useState(() => [numbers(0, Math.max(MOST_MINUTES, wheels.selection[0])), numbers(0, 59)])
  useHeaderButton('OK', translate('OK'), () => {
    // The reverse of the split above: 2 and 15 become 60 * 2 + 15 = 135.
    const [minutes, seconds] = wheels.finalSelection()
    scenes.addResult({ type: 'DELAY', delay: 60 * minutes + seconds }, placeOf(taskIndex))
    afterResult(taskIndex)
  })
  return (
    <CardPage>
      <WheelsCard
        selection={wheels.selection}
        columns={columns}
        textOf={(value, column) => (column ? formattingNum(Number(value)) : String(value))}
        unit={(column) => translate(column ? 'SECONDS' : 'MINUTE')}
        onChange={(column, value) => wheels.select(wheels.withValue(column, value))}
      />
    </CardPage>
  )
}
