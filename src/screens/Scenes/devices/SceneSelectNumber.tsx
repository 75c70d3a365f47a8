/*
 * Lets the user set a number with a slider, starting from the value already stored. For a single
 * value the number stays in local state until OK hands it, with the comparison, to `choose`. For
 * one of several values, the end of a drag writes it to the store's temporary values and closes
 * the page, so neither OK nor the comparison row is needed.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { productI18n } from '@/services/products/productI18n'
import { useStore } from '@/stores/context'
import { type ChoiceParams, choose, storedCondition, valueIn } from './choice'
import { labelOf } from './comparisons'
import { taskTitle } from './taskTitle'
import { VerticalValueSlider } from './VerticalValueSlider'

/** `opt`: the comparison that was chosen on the page SceneSelectNumberOpt. */
type Props = ScreenProps<ChoiceParams & { opt: string }>

/** Chooses a number; for a condition also whether the reported value has to be below, equal or above. */
const SceneSelectNumber = observer(function SceneSelectNumber({ navigation, route }: Props) {
  const { params = {} } = route
  const { task, isMultiple, type, productKey } = params
  const { scenes } = useStore()
  const isCondition = type === 'condition'
  // The initializer runs only on the first render, so later changes in the store don't move the
  // slider back under the user.
  const [{ start, comparison }] = useState(() => {
    const stored = storedCondition(scenes, params)
    const known = task && valueIn(isMultiple ? scenes.tempMultipleData : (stored?.attrs ?? {}), task)
    // `??` keeps a stored 0: with a minimum of -20, a stored 0 starts at 0, and only a missing
    // value starts at -20.
    return {
      start: known ?? task?.min ?? 0,
      comparison: (known !== undefined && stored?.opt) || '<=',
    }
  })
  const [value, setValue] = useState<number>(start)
  // A comparison passed in the page's parameters goes before the stored one.
  const opt = params.opt ?? comparison

  function save() {
    if (!task) return
    const attrs = { [task.attr ?? '']: value, ...(!isCondition && task.defaultAttrs) }
    choose(scenes, params, { task, attrs, dataType: task.dataType, opt })
  }
  useHeaderButton('OK', !isMultiple && translate('OK'), save)

  function change(next: number) {
    setValue(next)
    // A single value stops here and waits for OK, so it can still be dragged again.
    if (!isMultiple) return
    scenes.setTempMultipleData(task?.attr, next)
    navigation.goBack()
  }
  if (!task) return null
  const { min, max, step, unit } = task
  return (
    <CardPage>
      {isCondition && !isMultiple && (
        <Card>
          <Row
            {...testID('IF')}
            label={translate('IF')}
            value={translate(labelOf(opt))}
            onPress={() => navigation.push('SceneSelectNumberOpt', params)}
          />
        </Card>
      )}
      <VerticalValueSlider
        {...{ min, max, step, unit, value }}
        label={productI18n(task.name, productKey)}
        onChange={change}
      />
    </CardPage>
  )
})

export default Object.assign(SceneSelectNumber, { navigationOptions: taskTitle })
