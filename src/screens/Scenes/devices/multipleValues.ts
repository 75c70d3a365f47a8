import { translate } from '@/config/i18n/translate'
import type { SceneTaskType } from '@/config/products/types'
import { productI18n } from '@/services/products/productI18n'
import { withInnerTasks } from '@/services/products/sceneTasks'
import type { Attrs } from '@/services/scenes/types'
import type { ScenesStore } from '@/stores/scenes/ScenesStore'
import { isSame, valueIn } from './choice'

export const withoutGaps = (attrs: Attrs): Attrs =>
  Object.fromEntries(Object.entries(attrs).filter(([, value]) => value !== undefined))

const valuesOf = (tasks: SceneTaskType[], of: (task: SceneTaskType) => unknown) =>
  withoutGaps(Object.fromEntries(tasks.map((task) => [task.attr, of(task)])))

/**
 * For a task that sets several values: puts their initial values into `tempMultipleData`, where the pages change them
 * until all go into the scene together. They are those stored in the scene, also for inner lists that nobody opens, or
 * else the product's defaults. An inner list (`isFirst` false) keeps the values that were already chosen.
 */
export function prepareValues(
  scenes: ScenesStore,
  { children = [] }: SceneTaskType,
  stored: Attrs,
  isFirst: boolean,
) {
  const before = isFirst
    ? valuesOf(withInnerTasks(children), (task) => valueIn(stored, task))
    : scenes.tempMultipleData
  scenes.update({ tempMultipleData: { ...valuesOf(children, (task) => task.defaultValue), ...before } })
}

/** One of these values as text, shown beside its name. */
export function chosenText(
  { attr = '', dataType, options = [], unit = '' }: SceneTaskType,
  values: Attrs,
  productKey = '',
) {
  const value = values[attr]
  if (value === undefined || !dataType || dataType === 'Multiple') return ''
  if (dataType === 'Number') return `${value}${unit}`
  const option = options.find((one) => isSame(one.value ?? one.id, value))
  if (option) return productI18n(option.label ?? option.name ?? '', productKey)
  return typeof value === 'boolean' ? translate(value ? 'ON' : 'OFF') : String(value)
}
