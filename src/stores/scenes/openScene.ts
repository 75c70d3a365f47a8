import { navigation } from '@/services/navigation'
import type { RootStores } from '../registry'

/** Opens a scene of the current home in the editor. */
export const openScene = (id: number, isAuto = false) =>
  navigation.navigate('SceneDetail', { id, isAuto }, 'SceneDetail')

/** Starts a new scene with the choice of its condition. `from` names the caller, for the usage statistics. */
export function beginScene(scenes: Pick<RootStores['scenes'], 'resetDetail'>, from?: string) {
  scenes.resetDetail()
  navigation.navigate('SceneSelectCondition', { taskIndex: 'new', from }, 'SceneSelectCondition')
}
