import { translate } from '@/config/i18n/translate'
import { DOUBLE_TAP_TIME } from '../layers'
import { runManual } from '../rest/scenes'
import { showRefusal, Toast, whileLoading } from '../toast'

/** Milliseconds until the loading box shows. */
const LOADING_BOX_DELAY = 1000

const running = new Set<number>()

/** Runs a manual scene, and shows whether that worked. Further taps meanwhile are ignored. */
export async function runScene(homeId: number, sceneId: number) {
  if (running.has(sceneId)) return
  running.add(sceneId)
  const answer = await whileLoading(runManual(homeId, sceneId), '', LOADING_BOX_DELAY)
  setTimeout(() => running.delete(sceneId), DOUBLE_TAP_TIME)
  if (answer.success) Toast.success(translate('EXECUTE_SUCCESSFULLY'))
  else showRefusal(answer, 'EXECUTE_FAILURE')
}
