import type { IProduct, SceneTaskType } from '@/config/products/types'

export const isAlertOrFaultSceneItem = ({ type }: Pick<SceneTaskType, 'type'>) =>
  type === 'alert' || type === 'fault'

interface TaskSource {
  productItem?: IProduct
  /** The product's panel, or the one that it borrows from another product. */
  templateComp?: {
    getSceneTaskTypes?: (templateConfig: IProduct['templateConfig']) => SceneTaskType[]
  } | null
}

/** All that scenes can do with a product: its own list, else its panel's. */
export function getSceneTasks({ productItem, templateComp }: TaskSource): SceneTaskType[] {
  const own = productItem?.scene?.taskTypes
  if (own?.length) return own
  try {
    return templateComp?.getSceneTaskTypes?.(productItem?.templateConfig) ?? []
  } catch (error) {
    console.warn('A panel failed to list its tasks for scenes.', error)
    return []
  }
}

/** The alarms and faults of a product that can start a scene. */
export const getAlertTaskTypes = (source: TaskSource) =>
  getSceneTasks(source).filter((item) => isAlertOrFaultSceneItem(item) && item.support?.includes('condition'))

/** The tasks with all their `children`. */
export const withInnerTasks = (tasks: SceneTaskType[]): SceneTaskType[] =>
  tasks.flatMap((task) => [task, ...withInnerTasks(task.children ?? [])])
