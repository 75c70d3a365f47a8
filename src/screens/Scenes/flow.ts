import type { RouteName } from '@/services/navigation'
import { navigation } from '@/services/navigation'

/** Which entry of the scene a page sets: its place in the list, or "new" for the first one of a new scene. */
export type TaskIndex = number | 'new'

export const placeOf = (taskIndex: TaskIndex = 'new') => (taskIndex === 'new' ? 0 : Number(taskIndex))

/** Once a condition stands: a new scene is asked next what it does. */
export function afterCondition(taskIndex: TaskIndex = 'new') {
  if (taskIndex === 'new') navigation.push('SceneSelectResult', { taskIndex })
  else afterResult(taskIndex)
}

/** Closes all pages above the editor, or opens it for a new scene. */
export const afterResult = (taskIndex: TaskIndex = 'new') => navigation.navigate('SceneDetail', { taskIndex })

const beginnings = ['SceneSelectCondition', 'SceneDetail']

/** Closes the editor with every page that led to it or lies on it. */
export function leaveScene() {
  const routes = navigation.routes()
  const below = routes[routes.findIndex(({ name }) => beginnings.includes(name)) - 1]
  if (below) navigation.navigate(below.name as RouteName, undefined, below.key)
}
