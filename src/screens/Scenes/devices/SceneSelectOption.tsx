/*
 * Offers a product's ready-made settings as radio rows, with the one that matches the scene picked
 * at first. A tap only changes the local pick; OK turns it into attributes and passes them to
 * `chooseSetting`, which stores them and goes on. Functions from the product's panel may decide
 * what is selected, handle a tap or draw a row, so they are called through wrappers with a
 * fallback.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { Image } from 'react-native'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { Card, CardPage } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { translate } from '@/config/i18n/translate'
import type { SceneTaskOption, SceneTaskType } from '@/config/products/types'
import { testID } from '@/config/utils/testID'
import { productI18n } from '@/services/products/productI18n'
import { getItemForPk } from '@/services/products/productService'
import type { Attrs } from '@/services/scenes/types'
import { useStore } from '@/stores/context'
import { afterResult } from '../flow'
import { PanelPart } from '../PanelPart'
import { type ChoiceProps, chooseSetting, fromPanel, isSame, settingOf, storedAttrs } from './choice'
import { taskTitle } from './taskTitle'

/** Whether this option is the one stored in the scene. */
function isStored(task: SceneTaskType, option: SceneTaskOption, stored: Attrs) {
  // The panel's own check takes precedence; if it throws, the option counts as not stored.
  if (task.checkSelected) return fromPanel(() => task.checkSelected?.(option), false)
  // Compared as text, because conditions come back from the server as strings: a stored '90'
  // matches the id 90.
  if (task.attr && task.attr in stored) return isSame(stored[task.attr], option.id)
  const setting = Object.entries(settingOf(task, option))
  // `every` is true for an empty list, so without the length check an option that sets nothing
  // would match any scene.
  return setting.length > 0 && setting.every(([name, value]) => name in stored && isSame(stored[name], value))
}

/** Chooses one of the ready-made settings that a product offers. */
const SceneSelectOption = observer(function SceneSelectOption({ route }: ChoiceProps) {
  const { params = {} } = route
  const { task, productKey, taskIndex = 'new' } = params
  const { scenes } = useStore()
  const options = task?.options ?? []
  const [picked, setPicked] = useState(() => {
    const stored = storedAttrs(scenes, params)
    return task && options.find((option) => isStored(task, option, stored))
  })

  useHeaderButton('OK', translate('OK'), () => {
    if (!task) return
    // OK without a pick does nothing for a new entry; an existing one is left unchanged and the
    // flow goes on.
    if (!picked) return taskIndex === 'new' ? undefined : afterResult(taskIndex)
    const { powerAttr = 'power' } = getItemForPk(productKey) ?? {}
    // For a result, option 90 with `{ warm: true, amount: 90 }` and `hasPower` becomes `{ warm:
    // true, amount: 90, power: true }`. For a condition, `chooseSetting` then keeps only one of
    // these attributes.
    const attrs = { ...settingOf(task, picked), ...(task.hasPower && { [powerAttr]: true }) }
    chooseSetting(scenes, params, task, attrs)
  })

  const pick = (option: SceneTaskOption) => {
    // The panel's handler gets a callback and the option is picked only when it calls that, so it
    // can delay or refuse the pick.
    if (task?.onClick) fromPanel(() => task.onClick?.(option, () => setPicked(option)), undefined)
    else setPicked(option)
  }
  return (
    <CardPage>
      <Card>
        {options.map((option, i) => {
          // Without the second test, options that have no id would all look checked while nothing
          // is picked, as both sides are undefined.
          const checked = option.id === picked?.id && Boolean(picked)
          const row = (
            <ChoiceRow
              key={i}
              {...testID(`OPTION_${option.id}`)}
              accessibilityRole="radio"
              checked={checked}
              label={productI18n(option.name ?? String(option.id), productKey)}
              icon={option.icon && <Image source={option.icon} style={{ width: 30, height: 30 }} />}
              onPress={() => pick(option)}
            />
          )
          const { render } = option
          if (!render) return row
          const draw = () => render({ checked, onSelect: () => pick(option) })
          return <PanelPart key={i} draw={draw} fallback={row} />
        })}
      </Card>
    </CardPage>
  )
})

export default Object.assign(SceneSelectOption, { navigationOptions: taskTitle })
