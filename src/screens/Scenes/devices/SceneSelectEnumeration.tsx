/*
 * Lists a task's fixed values as rows, where a tap on one settles the choice at once, without an
 * OK button. If the value is one of several that are saved together, it only goes into the store's
 * temporary values and the page closes. Otherwise `choose` writes it into the scene and opens the
 * next page.
 */
import { observer } from 'mobx-react'
import { Card, CardPage } from '@/components/rows/Card'
import { ListRow } from '@/components/rows/ListRow'
import { testID } from '@/config/utils/testID'
import { useStore } from '@/stores/context'
import { type ChoiceProps, choose } from './choice'
import { TaskName } from './TaskName'
import { taskTitle } from './taskTitle'

/** Chooses one of a task's fixed values. */
const SceneSelectEnumeration = observer(function SceneSelectEnumeration({ navigation, route }: ChoiceProps) {
  const { params = {} } = route
  const { task, isMultiple, type, productKey, device } = params
  const { scenes } = useStore()
  if (!task) return null
  function pick(value: unknown) {
    const { attr = '', defaultAttrs, dataType } = task!
    if (isMultiple) {
      scenes.setTempMultipleData(attr, value)
      return navigation.goBack()
    }
    // Defaults are spread last, so they win where they name the same attribute. Conditions leave
    // them out: picking 1 for `kind` gives `{ kind: 1 }`, while a result also gets, say, `switch:
    // true`.
    const attrs = { [attr]: value, ...(type !== 'condition' && defaultAttrs) }
    choose(scenes, params, { task: task!, attrs, dataType })
  }
  return (
    <CardPage>
      <Card>
        {(task.options ?? []).map(({ value, label = String(value), renderName }, i) => (
          <ListRow
            key={i}
            {...testID(`OPTION_${value}`)}
            noBorderBottom
            style={{ minHeight: 60, paddingVertical: 12, paddingHorizontal: 18 }}
            onPress={() => pick(value)}
          >
            <TaskName
              of={{ name: label, renderName }}
              productKey={productKey}
              moreArguments={{ task: task.options?.[i], device }}
            />
          </ListRow>
        ))}
      </Card>
    </CardPage>
  )
})

export default Object.assign(SceneSelectEnumeration, { navigationOptions: taskTitle })
