/*
 * Lets the user tick alerts and faults of one appliance and stores them together as a single scene
 * condition. Ticks live in local state, filled once from the stored condition, and reach the store
 * only when OK is pressed. After that, `afterCondition` takes over.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { LoadState } from '@/components/loading/LoadState'
import { Card, CardPage } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { translate } from '@/config/i18n/translate'
import type { SceneTaskType } from '@/config/products/types'
import { testID } from '@/config/utils/testID'
import { productI18n } from '@/services/products/productI18n'
import type { Comparison } from '@/services/scenes/types'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { afterCondition, placeOf } from '../flow'
import { type ChoiceProps, storedCondition } from './choice'
import { useTasks } from './useTasks'

/** Chooses alerts and faults of an appliance, each of which starts the scene. */
const FaultAlertSelect = observer(function FaultAlertSelect({ route }: ChoiceProps) {
  const { params = {} } = route
  const { productKey = '', sno = '', taskIndex } = params
  const { scenes } = useStore()
  const list = useTasks(productKey)
  const [picked, setPicked] = useState<Comparison[]>(() =>
    (storedCondition(scenes, { ...params, type: 'condition' })?.alertAttrs ?? []).flatMap(
      ([first]) => first ?? [],
    ),
  )
  // Compares the attribute alone, so a stored pick stays ticked even if its value differs from the
  // task's.
  const isPicked = ({ attr }: SceneTaskType) => picked.some(({ left }) => left === attr)
  const toggle = (task: SceneTaskType) => {
    // A task without a value of its own is compared with true.
    const { attr = '', value = true } = task
    setPicked(
      isPicked(task)
        ? picked.filter(({ left }) => left !== attr)
        : [...picked, { left: attr, opt: '==', right: value }],
    )
  }
  useHeaderButton('OK', translate('OK'), () => {
    // With nothing ticked, the page stays open and the stored condition is untouched.
    if (!picked.length) return Toast.info(translate('PLEASE_SELECT_FALUT_ALERT'))
    const alert = {
      type: 'DEVICE_REPORT',
      attrsType: 'alert',
      label: 'FALUT_ALERT',
      dataType: 'Boolean',
    } as const
    // Each pick gets its own inner array: a and b become [[a], [b]]. The initial state above takes
    // the first entry of each group back out, so both must keep this shape.
    const alertAttrs = picked.map((one) => [one])
    scenes.addCondition({ ...alert, alertAttrs, opt: '==', sno, productKey, path: 2 }, placeOf(taskIndex))
    afterCondition(taskIndex)
  })
  return (
    <LoadState of={list}>
      <CardPage>
        <Card>
          {list.alerts.map((task) => (
            <ChoiceRow
              key={task.attr}
              {...testID(`ALERT_${task.attr}`)}
              label={productI18n(task.name, productKey)}
              checked={isPicked(task)}
              onPress={() => toggle(task)}
            />
          ))}
        </Card>
      </CardPage>
    </LoadState>
  )
})

export default FaultAlertSelect
