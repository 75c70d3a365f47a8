import type { RouteName } from '@/services/navigation'
import { navigation } from '@/services/navigation'

/** Index of the condition or result that a page sets, or "new" for the first one of a new scene. */
export type TaskIndex = number | 'new'

export const placeOf = (taskIndex: TaskIndex = 'new') => (taskIndex === 'new' ? 0 : Number(taskIndex))

/** The next page after a condition was set: for a new scene, the choice of its first result. */
export function afterCondition(taskIndex: TaskIndex = 'new') {
  if (taskIndex === 'new') navigation.push('SceneSelectResult', { taskIndex })
  else afterResult(taskIndex)
}

/** Closes all pages above the editor, or opens it for a new scene. */
export const afterResult = (taskIndex: TaskIndex = 'new') => navigation.navigate('SceneDetail', { taskIndex })

const firstPages = ['SceneSelectCondition', 'SceneDetail']

/** Closes the editor with all pages above it and, for a new scene, those before it. */
export function leaveScene() {
  const routes = navigation.routes()
  const below = routes[routes.findIndex(({ name }) => firstPages.includes(name)) - 1]
  if (below) navigation.navigate(below.name as RouteName, undefined, below.key)
}
