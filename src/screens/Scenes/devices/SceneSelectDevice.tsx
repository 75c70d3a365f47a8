/*
 * Offers the tasks of an appliance as conditions or results of a scene, and serves a second time
 * for the parts of a task with several values. A pressed task is either stored at once through
 * `choose` or opens the page on which its value is picked. For a task with several values that
 * page is this one again, pushed with `isMultiple`; its parts collect in `scenes.tempMultipleData`
 * until OK stores them as one choice.
 */
import { observer } from 'mobx-react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { LoadState } from '@/components/loading/LoadState'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ListRow } from '@/components/rows/ListRow'
import { translate } from '@/config/i18n/translate'
import type { SceneTaskType } from '@/config/products/types'
import { testID } from '@/config/utils/testID'
import { productI18n } from '@/services/products/productI18n'
import { isAlertOrFaultSceneItem } from '@/services/products/sceneTasks'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { type ChoiceParams, type ChoiceProps, choose, storedAttrs } from './choice'
import { chosenText, prepareValues, withoutGaps } from './multipleValues'
import { TaskName } from './TaskName'
import { useTasks } from './useTasks'

/**
 * A task that names no `support` counts as a result only. A missing `type` is treated like a
 * result as well.
 */
const offeredTasks = (tasks: SceneTaskType[], type?: ChoiceParams['type']) =>
  tasks.filter(
    (task) =>
      !isAlertOrFaultSceneItem(task) &&
      (type === 'condition'
        ? task.support?.includes('condition')
        : (task.support ?? ['result']).includes('result')),
  )

/** The page on which a task's value is chosen; undefined for a task without a choice. */
function pageFor({ render, dataType, value }: SceneTaskType) {
  // Comes before the data type: a task with its own editor opens that editor even if it is a
  // number or has several values.
  if (render) return 'SceneSelectDeviceResult'
  switch (dataType) {
    case 'Number':
      // A fixed value leaves nothing to choose. A number task with the value 40 is stored on the
      // press, while one without a value opens the number page.
      return value === undefined ? 'SceneSelectNumber' : undefined
    case 'Enumeration':
      return value === undefined ? 'SceneSelectEnumeration' : undefined
    case 'Option':
      return 'SceneSelectOption'
    case 'Multiple':
      return 'SceneSelectDevice'
    case 'Boolean':
    case undefined:
      return undefined
  }
}

/** Lists what a scene can wait for or set on an appliance; with `isMultiple`, the values of a task that has several. */
const SceneSelectDevice = observer(function SceneSelectDevice({ navigation, route }: ChoiceProps) {
  const { params = {} } = route
  const { type, productKey, sno, device, task: parent, isMultiple } = params
  const { scenes, deviceList } = useStore()
  const styles = sheet.useDynamicStyle()
  const list = useTasks(productKey)
  // The parts of a task come from the route's parent task and aren't filtered by `support`.
  const tasks = isMultiple ? (parent?.children ?? []) : offeredTasks(list.tasks, type)
  const alerts = isMultiple || type !== 'condition' ? [] : list.alerts
  const values = scenes.tempMultipleData

  function finish() {
    if (!parent) return
    // The defaults are spread last, so they win over a chosen value of the same name.
    const attrs = { ...withoutGaps(values), ...parent.defaultAttrs }
    // With neither chosen values nor defaults, OK does nothing and the page stays.
    if (!Object.keys(attrs).length) return
    choose(scenes, params, { task: parent, attrs, dataType: 'Multiple', opt: parent.opt })
  }
  // A parent task can hide the button with `hideConfirmBtn`; the plain list has none, as a press
  // there chooses or opens directly.
  useHeaderButton('OK', Boolean(isMultiple && !parent?.hideConfirmBtn) && translate('OK'), finish)

  function open(task: SceneTaskType) {
    const page = pageFor(task)
    if (!page) {
      // A task without a value means true: the attribute `mute` alone becomes { mute: true }, plus
      // any defaults.
      const attrs = { [task.attr ?? '']: task.value ?? true, ...task.defaultAttrs }
      return choose(scenes, params, { task, attrs, dataType: task.dataType, opt: task.opt })
    }
    const isMultipleTask = !task.render && task.dataType === 'Multiple'
    // Must run before the push, since the page that opens reads the shared values as it renders.
    // The last argument is true only when coming from the main list, not from within another task
    // of several values.
    if (isMultipleTask) prepareValues(scenes, task, storedAttrs(scenes, params), !isMultiple)
    // `push` rather than `navigate`, because the target may be this same screen and needs a new
    // entry on the stack.
    navigation.push(page, { ...params, task, ...(isMultipleTask && { isMultiple: true }) })
  }

  const about = { device, remark: deviceList.getDeviceRemarkBySno(sno ?? '') }
  const isEmpty = !tasks.length && !alerts.length
  // The parts are already in the route's parameters, so they are shown as ready without waiting
  // for the task list to load.
  return (
    <LoadState of={isMultiple ? { ...list, state: 'ready' } : list}>
      <CardPage>
        {isEmpty ? (
          <FontText style={styles.tip}>
            {translate(
              type === 'condition'
                ? 'THE_DEVICE_IS_NOT_SUPPORTED_AS_A_CONDITIONS'
                : 'THE_DEVICE_IS_NOT_SUPPORTED_AS_A_RESULT',
            )}
          </FontText>
        ) : (
          <Card>
            {tasks.map((task, i) => (
              <ListRow
                key={`${task.name}${i}`}
                {...testID(`TASK_${task.name}`)}
                noBorderBottom
                arrow={task.dataType === 'Multiple'}
                extra={
                  isMultiple && (
                    <FontText style={styles.value}>{chosenText(task, values, productKey)}</FontText>
                  )
                }
                style={styles.row}
                onPress={() => open(task)}
              >
                <TaskName of={task} productKey={productKey} moreArguments={about} />
              </ListRow>
            ))}
            {alerts.length > 0 && (
              <Row
                {...testID('FALUT_ALERT')}
                label={translate('FALUT_ALERT')}
                onPress={() => navigation.push('FaultAlertSelect', params)}
              />
            )}
          </Card>
        )}
      </CardPage>
    </LoadState>
  )
})

export default Object.assign(SceneSelectDevice, {
  // Within a task of several values, the title is that task's name, so the user can tell the
  // nested page from the list before it.
  navigationOptions({ route: { params = {} } }: ChoiceProps) {
    const { isMultiple, task, productKey, type } = params
    if (isMultiple && task) return { title: productI18n(task.name, productKey) }
    return { title: translate(type === 'condition' ? 'SELECT_CONDITIONS' : 'SELECT_RESULT') }
  },
})

const sheet = QStyleSheet.create({
  row: { minHeight: 60, paddingVertical: 12, paddingHorizontal: 18 },
  value: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  tip: {
    paddingVertical: 80,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
