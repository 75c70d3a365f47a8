import type { SceneTaskOption, SceneTaskType } from '@/config/products/types'
import type { ScreenProps } from '@/screens/screenProps'
import type { Attrs, DataType, ReportCondition, SceneRecord } from '@/services/scenes/types'
import type { ScenesStore } from '@/stores/scenes/ScenesStore'
import { afterCondition, afterResult, placeOf, type TaskIndex } from '../flow'

/** Parameters of all pages on which an appliance's condition or result is chosen. */
export interface ChoiceParams {
  taskIndex: TaskIndex
  type: 'condition' | 'result'
  productKey: string
  /** The serial number, or a group's id. */
  sno: string
  device: { sno: string; productKey: string; isGroup?: boolean }
  task: SceneTaskType
  /** The value belongs to a task with several values, which are saved together. */
  isMultiple: boolean
}
export type ChoiceProps = ScreenProps<ChoiceParams>
type Params = Partial<ChoiceParams>

interface Choice {
  task: SceneTaskType
  attrs: Attrs
  dataType?: DataType
  opt?: string
}

/** The condition or result that is being edited; undefined for a new one. */
function entryAt(detail: SceneRecord, { taskIndex = 'new', type }: Params) {
  if (taskIndex === 'new') return undefined
  const entry = (type === 'condition' ? detail.conditions : detail.results)[placeOf(taskIndex)]
  return entry?.type === 'DEVICE_REPORT' || entry?.type === 'DEVICE_CTRL' ? entry : undefined
}

export const storedAttrs = ({ detail }: Pick<ScenesStore, 'detail'>, params: Params): Attrs =>
  entryAt(detail, params)?.attrs ?? {}

export const storedCondition = ({ detail }: Pick<ScenesStore, 'detail'>, params: Params) =>
  entryAt(detail, params) as ReportCondition | undefined

export const isSame = (a: unknown, b: unknown) => String(a) === String(b)

/** A task's stored value in the task's own type: the server returns the values of conditions as strings. */
export function valueIn(attrs: Attrs, { attr = '', options = [], dataType }: SceneTaskType) {
  const stored = attrs[attr]
  if (stored === undefined || stored === null) return undefined
  const option = options.find(({ value, id }) => isSame(value ?? id, stored))
  if (option) return option.value ?? option.id
  return dataType === 'Number' ? Number(stored) : stored
}

/** Puts the choice into the scene, in place of the entry that is being edited, and goes on to the next page. */
export function choose(scenes: ScenesStore, params: Params, { task, attrs, dataType, opt = '==' }: Choice) {
  const { taskIndex, type, productKey = '', sno = '', device } = params
  const common = { sno, productKey, attrs, label: task.name, ...(dataType && { dataType }) }
  if (type === 'condition') {
    const condition = { ...common, type: 'DEVICE_REPORT', attrsType: 'normal', opt, path: 2 } as const
    scenes.addCondition(condition, placeOf(taskIndex))
    return afterCondition(taskIndex)
  }
  const before = entryAt(scenes.detail, params)
  const isGroup = device?.isGroup ?? (before?.type === 'DEVICE_CTRL' && before.sno === sno && before.isGroup)
  scenes.addResult({ ...common, type: 'DEVICE_CTRL', ...(isGroup && { isGroup }) }, placeOf(taskIndex))
  afterResult(taskIndex)
}

/** Like `choose`, for several values. A condition can only wait for one: that of the task's `attr`, else the first. */
export function chooseSetting(scenes: ScenesStore, params: Params, task: SceneTaskType, attrs: Attrs) {
  if (params.type !== 'condition') return choose(scenes, params, { task, attrs })
  const name = task.attr && task.attr in attrs ? task.attr : Object.keys(attrs)[0]
  const value = attrs[name]
  const dataType = typeof value === 'boolean' ? 'Boolean' : task.dataType
  choose(scenes, params, { task, attrs: { [name]: value }, dataType, opt: task.opt })
}

/** Calls a function of a panel; returns `otherwise` if it throws. */
export function fromPanel<T>(ask: () => T, otherwise: T): T {
  try {
    return ask()
  } catch (error) {
    console.warn('A function that the panel has for scenes failed.', error)
    return otherwise
  }
}

/** The attributes that an option sets. */
export function settingOf(task: SceneTaskType, option: SceneTaskOption): Attrs {
  const plain = option.attrs ? { ...option.attrs } : { [task.attr ?? '']: option.id }
  return task.getAttrs ? fromPanel(() => task.getAttrs!(option), plain) : plain
}
